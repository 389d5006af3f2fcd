#pragma once

#include "game/widgets/skin/Panel.h"

class ILoader;

// Explains the guild's pearl and offers to enter its map. The panel is empty until its art has loaded, and disposes of
// itself when loading fails.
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
