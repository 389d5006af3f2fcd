#pragma once

#include "game/widgets/ui/panel/MPanel.h"

namespace ui {
class MCacheAsset1Btn;
}

// Offers the reward for bookmarking the game's page. Its art is in "collect.swf". Whoever shows this view closes it
// when the reward has been given.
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
