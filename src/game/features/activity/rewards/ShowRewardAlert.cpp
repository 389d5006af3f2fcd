/*
 * Walks through a list of fetched rewards and shows them one at a time. showRewardPanel() takes
 * the first, wraps the rest in a callback that calls it again, and hands that callback to a
 * message box or a RewardsPanel; an empty list ends the chain. Both displays get their item texts
 * by way of joinItems(), and both offer to fetch everything when more than one reward is pending.
 */
#include "game/features/activity/rewards/ShowRewardAlert.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/notice.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/Words.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/captions.h"
#include "game/features/activity/rewards/RewardsPanel.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/widgets/ui/art.h"
#include "runtime/base/numbers.h"

using namespace ActivityIconType;

namespace {

constexpr Words alertWord{"qorv.core.view.activityIcon.reward.ShowRewardAlert."};

// Joins the texts of all items. Each text must end with a separator of one character; the last separator is cut off.
// Unknown items are left out.
std::string joinItems(const RewardContent& content, const std::function<std::string(const std::string&, int)>& text)
{
    std::string joined;
    for (const auto& item : content.rewardItems)
        if (const auto* row = ItemTemplateList::getTemplate(item.templateID)) joined += text(row->name(), item.num);
    return std::string(inner(joined, 0, 1));
}

bool isRank(int type)
{
    return type == REWARD_ICON_ARENA || type == REWARD_ICON_WORLD_BOSS || type == REWARD_ICON_WORLD_BOSS_DP;
}

} // namespace

void ShowRewardAlert::showRewardPanel(const std::vector<RewardContent>& contents)
{
    if (contents.empty()) return;
    const RewardContent& first = contents.front();
    // The rest is copied, because `contents` may be gone when the player confirms. From three
    // rewards, the calls get 3, 2, 1 and 0 entries.
    const Fn next = [rest = std::vector(contents.begin() + 1, contents.end())] { showRewardPanel(rest); };
    // Counted anew for each reward, so the button can disappear in the middle of a chain.
    const bool hasReward = getRestRewardNum() > 1;
    if (isRank(first.rewardType)) return showRewardAlert(first, next, hasReward);
    // Captures copies, since the art may arrive after this function has returned.
    const auto show = [first, next, hasReward] {
        api().layerManager->addScenePanel(create<RewardsPanel>(first, next, hasReward).get());
    };
    // The rewards are the player's by now, so they are told without the panel too.
    ui::loadArt("rewardsPanel.swf", show, [first, next] {
        RewardsPanel::tellItems(first);
        next();
    });
}

void ShowRewardAlert::showRewardAlert(const RewardContent& rewardCont, Fn cbConfirm, bool hasReward)
{
    // The content of a rank reward is a number in text form, shown with two decimals for
    // REWARD_ICON_WORLD_BOSS_DP and as a whole number for the other types.
    const std::string rank = rewardCont.rewardType == REWARD_ICON_WORLD_BOSS_DP
                                 ? alertWord("lan2", fixedText(toNumber(rewardCont.content), 2))
                                 : alertWord("lan1", toInt(rewardCont.content));
    const std::string items =
        joinItems(rewardCont, [](const std::string& name, int count) { return alertWord("lan0", count, name); });

    AlertOptions box;
    box.text = rank + (items.empty() ? "" : "，" + items) + "。";
    box.title = rewardCont.title;
    box.flags = hasReward ? MAlertFlag::OK | MAlertFlag::YES : MAlertFlag::OK;
    box.mode = 0;
    // The notice is built now, because `rewardCont` is only a reference and may not outlive the
    // box.
    box.close = [told = getRewardDesc(rewardCont), confirmed = std::move(cbConfirm)](CloseResult answer) {
        // YES fetches everything and then stops at the next line. Only OK tells the items and goes
        // on to the next reward.
        if (answer.detail == MAlertFlag::YES) GetRewardHandler::getAllRewards();
        if (answer.detail != MAlertFlag::OK) return;
        if (!told.empty()) noticeText(told);
        if (confirmed) confirmed();
    };
    relabelButton(alert(std::move(box)), MAlertFlag::YES, alertWord("lan4"));
}

std::string ShowRewardAlert::getRewardDesc(const RewardContent& content)
{
    return describeItems(content, alertWord("lan3"), "，");
}

std::string ShowRewardAlert::describeItems(const RewardContent& content, std::string_view prefix,
                                           std::string_view separator)
{
    const std::string items = joinItems(content, [separator](const std::string& name, int count) {
        return name + "*" + std::to_string(count) + std::string(separator);
    });
    // With the separator "，", the items A and B with counts 3 and 1 become "A*3，B*1" after the
    // prefix. Without known items the prefix is dropped too, so callers can test for an empty
    // text.
    return items.empty() ? items : std::string(prefix) + items;
}

int ShowRewardAlert::getRestRewardNum()
{
    int pending = 0;
    // Adds up the counts, not the icons: two icons with 2 and 1 give 3.
    for (const auto& icon : ActivityIconDataList::rewardList()) pending += icon->num;
    return pending;
}
