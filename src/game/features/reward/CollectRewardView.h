#pragma once

#include "game/widgets/ui/panel/MPanel.h"

namespace ui {
class MCacheAsset1Btn;
}

// Offers the reward for a bookmark. Its art is in "collect.swf"; who shows it closes it when the reward has been given.
class CollectRewardView : public ui::MPanel {
public:
    CollectRewardView();
    ~CollectRewardView() override;

    void dispose() override;

protected:
    void configUI() override;

private:
    void claim();

    Ref<ui::MCacheAsset1Btn> claimBtn_;
};
