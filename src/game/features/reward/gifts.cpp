/*
 * Turns the server's replies about gifts into notices, activity icons and model changes. The
 * replies for an operator's code and for a reservation share `tellRedeemed`, which on success has
 * `ItemQuickTipsUtil::show` spell out the drop. The phone gift takes another path: its status and
 * result go into `mobileGiftModel`, whose setters emit the events. `addGiftHandlers` registers the
 * six handlers, two of which are local to these functions.
 */
#include "game/features/reward/gifts.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/numberedNotices.h"
#include "game/core/common/types/CategoryType.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/loot/DropTemplateList.h"

namespace {

// Reads the reply to a code and tells the player what he has received, or why he gets nothing. Returns true if the code
// was accepted.
bool tellRedeemed(PackageIn& in, const Words& refusals)
{
    const int result = in.readByte();
    // The drop id is read only after a 0, the one result that means success.
    if (result == 0) ItemQuickTipsUtil::show(in.readInt());
    noticeNumbered(result, refusals, {.last = 5, .firstText = 1});
    return result == 0;
}

// Tells whether the reward for a reservation can still be claimed.
struct ReturnYuYueStateHandler : Handler<ProtocolType::PP_FIRST_SERVER> {
    void handlePackage(PackageIn& in) override
    {
        const int state = in.readByte();
        // States 0 and 1 keep the claim open. Any other, such as 2, marks the reward as fetched
        // and hides the icon.
        const bool open = state == 0 || state == 1;
        game().hasFetchYuYueReward = !open; // set first: the bar refuses the icon while this is true
        open ? showIcon(ActivityIconType::YUYUE_LINGQV) : hideIcon(ActivityIconType::YUYUE_LINGQV);
    }
};

struct MobileGiftStatusHandler : Handler<ProtocolType::MOBILE_S2C_STATUS> {
    void handlePackage(PackageIn& in) override { game().mobileGiftModel->setStatus(in.readByte()); }
};

} // namespace

void ItemQuickTipsUtil::show(int dropId, int templateId, int templateNum, bool contains)
{
    std::string items;
    const auto name = [&](int id, int count) {
        const auto* item = ItemTemplateList::getTemplate(id);
        // An id without a template is skipped, and so is the title template, without a trace in
        // the notice.
        if (!item || id == CategoryType::TITLE_TEMPLATE_ID) return;
        if (!items.empty()) items += ' ';
        items += item->name() + LanguageManager::getWord("qorv.core.socketHandlers.operate.ItemQuickTipsUtil.lan1")
                 + std::to_string(count);
    };
    // Both 0 and the default −1 mean no drop. An id without a drop list is passed over too, and
    // the single item below is still named.
    if (const auto* drop = dropId > 0 ? DropTemplateList::getTemplate(dropId) : nullptr)
        for (const auto& entry : drop->getSelfDropList(contains)) name(entry.itemID, entry.num());
    if (templateId != -1) name(templateId, templateNum);
    // With nothing to name there is no notice, where otherwise an empty bracket would appear.
    if (items.empty()) return;
    // The first text opens the bracket.
    noticeText(LanguageManager::getWord("qorv.core.socketHandlers.operate.ItemQuickTipsUtil.lan0") + items + "]");
}

void OperateGetSerialHandler::handlePackage(PackageIn& in)
{
    tellRedeemed(in, {"qorv.core.socketHandlers.operate.OperateGetSerialHandler."});
}

void FetchYuYueRewardHandler::handlePackage(PackageIn& in)
{
    // After a refusal the icon stays, so the player can try another code.
    if (tellRedeemed(in, {"qorv.core.socketHandlers.yuyue.FetchYuYueRewardHandler."}))
        hideIcon(ActivityIconType::YUYUE_LINGQV);
}

void CollectRewardSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int given = 1;
    // Any value but 1 leaves the gift open: the icon glows and the view is not told to close.
    if (in.readByte() != given) return showIcon(ActivityIconType::COLLECTION_REWARD, {.glow = true});
    hideIcon(ActivityIconType::COLLECTION_REWARD);
    bus::common().emit(CommonModuleEvent::CLOSE_COLLECT_REWARD_VIEW);
}

void MobileGiftSerial::handlePackage(PackageIn& in)
{
    using LanguageMobileGift::GET_RESULT;
    const int result = in.readByte();
    // Results 0 to 5 have a text. A 6 or a −1 shows no notice but still reaches the model below.
    if (result >= 0 && result < std::ssize(GET_RESULT)) noticeText(GET_RESULT[static_cast<size_t>(result)]);
    game().mobileGiftModel->setResult(result);
}

void addGiftHandlers(Registrar& add)
{
    add.handler<OperateGetSerialHandler>();
    add.handler<ReturnYuYueStateHandler>();
    add.handler<FetchYuYueRewardHandler>();
    add.handler<CollectRewardSocketHandler>();
    add.handler<MobileGiftStatusHandler>();
    add.handler<MobileGiftSerial>();
}
