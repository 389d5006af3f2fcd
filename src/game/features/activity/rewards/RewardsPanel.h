#pragma once

#include "game/features/loot/pendingRewards.h"
#include "game/widgets/skin/Panel.h"
#include "game/widgets/skin/list/List.h"

class BaseCell;

// One line of RewardsPanel: a cell and a name.
class RewardItem : public skin::ListItemBase {
public:
    RewardItem();
    ~RewardItem() override;

    // Takes a record of `templateID` and `num`, or an empty value. An unknown item gets no cell.
    void setData(Value data) override;
    void dispose() override;

protected:
    void configChildren() override;

private:
    void show(const RewardContentItem& item);
    void showName(std::string_view name, int quality);

    Ref<BaseCell> cell_;
};

// Shows what one fetched reward gave. Closing the panel is the same as confirming it.
class RewardsPanel : public skin::HPanel {
public:
    // `hasReward` adds the button that fetches all pending rewards.
    RewardsPanel(RewardContent reward, Fn cbConfirm, bool hasReward, double mode = 0.5, bool toCenter = true);
    void init() override;

    // Shows the notice that follows when the panel closes: the names and counts of the items.
    static void tellItems(RewardContent reward);
    void doClose() override;

private:
    // Returns the y at which the text ends.
    double addContentText();
    void fetchAll();

    RewardContent reward_;
    Fn cbConfirm_;
    bool hasReward_;
    bool answered_ = false;
};
