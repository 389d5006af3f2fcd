#pragma once

#include "game/widgets/skin/Panel.h"

class ILoader;

// Explains the pearl and offers to enter. Empty until its art is in; it ends by itself when that fails.
class ClubPearEnterPanel : public skin::HPanel {
public:
    ClubPearEnterPanel();
    ~ClubPearEnterPanel() override;
    void init() override;
    void dispose() override;

protected:
    void configChildren() override;

private:
    void onLoaded();
    void onEnter();

    Ref<ILoader> loader_;
};
