// Links that lead straight to a task: work on equipment, a purchase, a seasonal event, a page on the web.

#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/deploy/handlers/handlers.h"
#include "game/features/deploy/items/itemPanels.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/RecipeTables.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

// Opens the work panel first and then the role sheet of the one who wears the piece, so that both
// show the same wearer.
void openWithWearer(const Value& panel, int64_t wearer)
{
    SetModuleUtils::addEquip(panel);
    openRole(wearer);
}

struct EquipMixDeployHandler : BaseDeployHandler<DeployEventType::EQUIP_MIX> {
    void handler(DeployItemInfo&) override
    {
        // A reel that has had its prompt still counts here.
        const int64_t itemId = game().bagInfo->checkMix(BagInfo::Offer::always);
        // An item id of 0 means that the bag found nothing to combine.
        if (itemId == 0) return notice("tarne.equip.noMixEquip");
        const auto* equip = game().bagInfo->searchItemByItemId(itemId);
        if (const auto* recipe = equip ? EquipCombineTemplateList::getTemplate(equip->templateId) : nullptr)
            openWithWearer(mixPanel(*recipe, *equip), equip->owner_id);
    }
};

struct EquipGodCastDeployHandler : BaseDeployHandler<DeployEventType::EQUIP_GOD_CAST> {
    void handler(DeployItemInfo&) override
    {
        // The table is asked for the next level: a piece at level 3 needs row 4. A null step
        // therefore covers two cases, no piece found and no further level, and a player below the
        // required level gets the same notice.
        const auto* equip = game().bagInfo->getGodcastByMaterial(true);
        const auto* step = equip ? EquipGodcastTemplateList::getTemplate(equip->godcastLevel + 1) : nullptr;
        if (!step || selfPlayer().level() < EquipGodcastTemplateList::PLAYER_LV)
            return notice("tarne.equip.noGodcastEquip");
        openWithWearer(godcastPanel(*step, *equip), equip->owner_id);
    }
};

// The parameters are shop, group and item. Only group 0, the single item, is sold: the shops' table has no groups.
struct QuickBuyDeployHandler : BaseDeployHandler<DeployEventType::QUICK_BUY> {
    void handler(DeployItemInfo& info) override
    {
        // The panel takes a list of items, so the single id is wrapped in one.
        if (info.param2 == 0) BuyPanel::getInstance()->show({toInt32(info.param3)}, {.type = toInt32(info.param1)});
    }
};

struct SeasonActivityDeployHandler : BaseDeployHandler<DeployEventType::SEASON_ACTIVITY> {
    void handler(DeployItemInfo& info) override
    {
        const int id = toInt32(info.param1);
        // If the icon could be pressed, the work is done. What follows only picks the reason for
        // the refusal: first a level that is too low, then an event that is over. An id without a
        // row skips the level test.
        if (pressIcon(id)) return;
        const auto* row = SystemOpenTemplateList::getTemplateById(id);
        if (row && selfPlayer().level() < row->openValue) return notice("qorv.common.transportLevelNotEnough");
        // The id is appended to the shared key, so id 12 looks for
        // "tarne.seasonActivity.activityOver12". If that yields no text, the shared message is
        // shown.
        const std::string over = "tarne.seasonActivity.activityOver";
        const std::string own = LanguageManager::getWord(over + std::to_string(id));
        if (own.empty())
            notice(over);
        else
            noticeText(own);
    }
};

// The word "charge" is reserved for the payment page; any other text is handed on as the page to
// open.
struct GotoWebHandler : BaseDeployHandler<DeployEventType::GOTO_WEB> {
    void handler(DeployItemInfo& info) override
    {
        const std::string page = info.param.text();
        if (page == "charge")
            JSUtils::gotoFill();
        else
            JSUtils::gotoPage(page);
    }
};

// Opens the text as a page without exceptions, so "charge" has no special meaning here, unlike in
// GotoWebHandler.
struct LinkDeployHandler : BaseDeployHandler<DeployEventType::LINK> {
    void handler(DeployItemInfo& info) override { JSUtils::gotoPage(info.param.text()); }
};

} // namespace

// The handlers are local to this file, so a new one has to be added here before its event type
// reaches it.
void addShortcutDeploys(Registrar& add)
{
    add.deploy<EquipMixDeployHandler>();
    add.deploy<EquipGodCastDeployHandler>();
    add.deploy<QuickBuyDeployHandler>();
    add.deploy<SeasonActivityDeployHandler>();
    add.deploy<GotoWebHandler>();
    add.deploy<LinkDeployHandler>();
}
