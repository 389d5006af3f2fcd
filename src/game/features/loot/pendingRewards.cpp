/*
 * Shows the server's pending rewards as icons of the activity bar and reports what a fetch gave.
 * An answer with all rewards is grouped by icon, and getAllRewards() later collects the ids from
 * the bar again, so it asks for what the icons hold at that moment. The outcome of a fetch comes
 * in two messages: GetRewardHandler warns of a full bag, and GetRewardSuccessHandler shows the
 * goods.
 */
#include "game/features/loot/pendingRewards.h"

#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/readList.h"
#include "game/core/net/writeList.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/rewards/ShowRewardAlert.h"

namespace {

// Returns lists of RewardListItem, by the id of their icon.
std::map<int, Ref<List>> readPending(PackageIn& in)
{
    std::map<int, Ref<List>> icons;
    for (int count = in.readShort(); count > 0; --count) {
        const auto reward = create<RewardListItem>();
        reward->rewardID = in.readNumber();
        reward->rewardType = in.readInt();
        // Reward types with the same icon share one list. A new icon starts with an empty Ref, and
        // the reference lets the next line fill it inside the map.
        auto& rewards = icons[ShowRewardAlert::getRewardTypeID(reward->rewardType)];
        if (!rewards) rewards = list();
        rewards->items.emplace_back(reward);
    }
    return icons;
}

// Leaves out titles, and items of count 0.
RewardContent readContent(PackageIn& in)
{
    RewardContent reward;
    reward.rewardID = in.readNumber();
    reward.rewardType = in.readInt();
    reward.title = in.readString();
    reward.content = in.readString();
    for (int items = in.readShort(); items > 0; --items) {
        RewardContentItem item;
        item.templateID = in.readInt();
        item.num = in.readInt();
        // The filter comes after both numbers are read; skipping earlier would leave the stream in
        // the middle of an item.
        if (item.templateID != CategoryType::TITLE_TEMPLATE_ID && item.num != 0) reward.rewardItems.push_back(item);
    }
    return reward;
}

// Shows what a fetch gave: a single reward in a panel, several as notices.
struct GetRewardSuccessHandler : Handler<ProtocolType::PP_AWARD_FETCH_SUCCEED_DETAIL> {
    void handlePackage(PackageIn& in) override
    {
        const int flag = in.readByte();
        auto contents = readList(in, readContent);
        // A reward with nothing but titles or zero counts is empty by now, and gets no notice.
        std::erase_if(contents, [](const RewardContent& content) { return content.rewardItems.empty(); });
        if (flag == GetRewardHandler::ONE) return ShowRewardAlert::showRewardPanel(contents);
        for (const auto& content : contents) noticeText(ShowRewardAlert::getRewardDesc(content));
    }
};

} // namespace

void GetAllRewardInfoHandler::handlePackage(PackageIn& in)
{
    using namespace ActivityIconType;

    const auto icons = readPending(in);
    if (icons.empty())
        hideIcon(GET_REWARD);
    else
        showIcon(GET_REWARD, {.glow = true});
    // Three rewards behind one icon and one behind another give two icons, with counts 3 and 1.
    for (const auto& [id, rewards] : icons)
        showIcon(id, {.count = static_cast<int>(rewards->size()), .data = rewards, .param = REWARD_TYPE});
    // Icons of reward systems missing from this answer are hidden, or those of fetched rewards
    // would stay in the bar.
    for (const auto& system : SystemOpenTemplateList::getTemplateByType(REWARD_TYPE))
        if (!icons.contains(system->systemId)) hideIcon(system->systemId);
}

void GetRewardHandler::send(std::span<const int64_t> rewardIDs, Flag flag)
{
    sendPacket(code, i8(flag), rewardIDs);
}

void GetRewardHandler::getAllRewards()
{
    std::vector<int64_t> ids;
    for (const auto& icon : ActivityIconDataList::rewardList())
        std::ranges::copy(icon->rewardIds(), std::back_inserter(ids));
    // The request goes out even when the icons hold no ids.
    send(ids, ALL);
}

void GetRewardHandler::handlePackage(PackageIn& in)
{
    constexpr int bagFull = 1;
    in.readByte(); // the flag of the request
    // Other results end here without a word.
    if (in.readByte() != bagFull) return;
    AlertOptions box;
    box.text = LanguageManager::getWord("tarne.getReward.bagFull");
    box.title = LanguageManager::getAlertTitle();
    box.textAlign = "left";
    box.mode = 0;
    alert(std::move(box));
}

void addPendingRewardHandlers(Registrar& add)
{
    add.handler<GetAllRewardInfoHandler>();
    add.handler<GetRewardHandler>();
    add.handler<GetRewardSuccessHandler>();
}
