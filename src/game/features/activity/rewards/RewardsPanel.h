#pragma once

#include "game/features/loot/pendingRewards.h"
#include "game/widgets/skin/Panel.h"
#include "game/widgets/skin/list/List.h"

class BaseCell;

// One line of the panel: a cell and a name.
class RewardItem : public skin::ListItemBase {
public:
    RewardItem();
    ~RewardItem() override;

    // A record of `templateID` and `num`, or none. An unknown item has no cell.
    void setData(Value data) override;
    void dispose() override;

protected:
    void configChildren() override;

private:
    void show(const RewardContentItem& item);
    void showName(std::string_view name, int quality);

    Ref<BaseCell> cell_;
};

// What one fetched reward gave. Closing it is the same as confirming it.
class RewardsPanel : public skin::HPanel {
public:
    // `hasReward` adds the button that fetches all pending rewards.
    RewardsPanel(RewardContent reward, Fn cbConfirm, bool hasReward, double mode = 0.5, bool toCenter = true);
    void init() override;

    // The notice with which it closes.
    static void tellItems(RewardContent reward);
    void doClose() override;

private:
    // Gives where the text ends.
    double addContentText();
    void fetchAll();

    RewardContent reward_;
    Fn cbConfirm_;
    bool hasReward_;
    bool answered_ = false;
};
