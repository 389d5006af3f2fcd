/*
 * Carries out the use of an item: depending on the item it opens a panel, asks for confirmation,
 * shows a notice or sends a use request. The tests in useItem run from the special to the general
 * and the first that fits ends the call, so their order decides which action an item gets.
 * useByTemplate handles items known by their template id and reports whether it did; what is left
 * over goes to sendItemUse. Nothing is cached here: level, bag and money are read from the global
 * state, and the rename path reads card and money again once the player confirms.
 */
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/text/WordFilterUtils.h"
#include "game/features/deploy/items/CellDoubleClickHandler.h"
#include "game/features/deploy/items/itemPanels.h"
#include "game/features/equip/GemWorkshop.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/RecipeTables.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/mall/topUp.h"
#include "game/features/mount/FashionTemplateList.h"
#include "game/features/player/RoleMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/panel/MInputPanel.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

using namespace CellDoubleClickHandler;
using LanguageManager::getWord;

namespace {

// Item templates.
constexpr std::array cultivationItems{321001, 321002, 321003};
constexpr int clubRenameCard = 354010;
constexpr int rebirthPill = 354012;
constexpr int ringUpItem = 462101;
constexpr int treasureMap = 441212;

void showInScene(std::string_view event, ItemInfo& item)
{
    bus::scene().emit(event, &item);
}

void openRollGift(ItemInfo& item)
{
    // The VIP test comes first, so a player who fails both tests sees just this notice and not the
    // alert below.
    if (!selfPlayer().vipPlayerInfo.isVip) return notice("qorv.core.utils.CellDoubleClickHandler.lan2");
    if (game().bagInfo->getHasPos(1)) return showInScene(SceneModuleEvent::SHOW_LUCKY_ROLL_GIFT, item);
    alert({.text = getWord("qorv.core.utils.CellDoubleClickHandler.lan3")});
}

void openLunhuiDan(int64_t itemId)
{
    if (selfPlayer().marryPlayerInfo.marryState != MarryPlayerInfo::SINGLE)
        return notice("qorv.core.lunhuiDanNotSingle");
    // The callback keeps the id and not the item, so it doesn't depend on the ItemInfo still
    // existing when the player answers.
    confirm(getWord("qorv.core.lunhuiDanUseTips"), [itemId] { ItemUseSocketHandler::sendItemUse(itemId); });
}

// --- Work on equipment ---

void openBesideWearer(const ItemInfo& equip, const Value& panel)
{
    openRole(equip.owner_id);
    SetModuleUtils::addEquip(panel);
}

void openMix(int reelId)
{
    const auto* recipe = EquipCombineTemplateList::getTemplateByReel(reelId);
    // A reel without a recipe leaves this null too, so both failures end in the same notice.
    const auto* equip = recipe ? game().bagInfo->getMixEquip(recipe->oldEquipId) : nullptr;
    if (!equip) return notice("tarne.equip.noMixEquip");
    openBesideWearer(*equip, mixPanel(*recipe, *equip));
}

void openGodcastByReel(int runeId)
{
    const auto* step = EquipGodcastTemplateList::getTemplateByReel(runeId);
    if (!step) return;
    // A rune is found by the level it leads to, so the equipment must be one level below: a step
    // for level 5 looks for equipment at level 4.
    const auto* equip = game().bagInfo->getGodcastEquip(toInt32(step->godcastLevel - 1.0));
    if (!equip) return notice("tarne.equip.noGodcastEquip");
    openBesideWearer(*equip, godcastPanel(*step, *equip));
}

void openGodcastByMaterial()
{
    const auto* equip = game().bagInfo->getGodcastByMaterial(false);
    if (!equip) return notice("tarne.equip.noGodcastEquip");
    // Equipment at level 4 needs the template for level 5. If there is none for the next level,
    // nothing opens and no notice appears.
    if (const auto* step = EquipGodcastTemplateList::getTemplate(equip->godcastLevel + 1))
        openBesideWearer(*equip, godcastPanel(*step, *equip));
}

// --- Renaming ---

constexpr int narrowestName = 2;
constexpr int widestName = 12;
constexpr int renamePrice = 500; // ingots, for a player without a card

bool hasRenameCard()
{
    return game().bagInfo->getItemCountById(changeNameId) > 0;
}

bool checkNickName(std::string_view name)
{
    // Both limits are inclusive: widths 2 and 12 pass, 1 and 13 get the first notice. The word
    // filter is asked only about a name of valid width.
    const int width = WordFilterUtils::checkLen(name);
    if (width < narrowestName || width > widestName)
        notice("qorv.core.utils.CellDoubleClickHandler.lan6");
    else if (!WordFilterUtils::checkNameAllow(name))
        notice("qorv.core.utils.CellDoubleClickHandler.lan7");
    else
        return true;
    return false;
}

void nameEntered(ui::MInputPanel& panel, const std::string& name)
{
    // A refused name goes back into the field, cut to the widest allowed, and the panel stays open
    // for another try.
    if (!checkNickName(name)) return panel.input().setText(cutToWidth(name, widestName));
    // The weak reference lets the panel close while the question is open. The name is held by
    // value, so the request can still be sent then.
    const auto rename = [asking = Weak<ui::MInputPanel>(&panel), name] {
        // Tested at the moment of the answer, because card and ingots may have changed since the
        // question was shown. Without a card 499 ingots lead to the charge alert, 500 are enough;
        // with a card the price doesn't matter.
        if (!hasRenameCard() && selfPlayer().userMoney->yuanBao < renamePrice) {
            GotoChargeAlert::show();
            return;
        }
        PlayerRenameSocketHandler::send(name);
        if (const auto shown = asking.lock()) shown->dispose();
    };
    confirm(hasRenameCard() ? getWord("qorv.common.changeNameWithCard")
                            : getWord("qorv.common.changeNameWithYuanbao", renamePrice),
            rename);
}

void changeNameUseHandler()
{
    const auto panel =
        create<ui::RenamePanel>(getWord("qorv.common.changeNameTipInput"), getWord("qorv.common.changeNameTip2"),
                                getWord("qorv.common.changeNameTitle"), nameEntered);
    panel->configInput(widestName);
    api().layerManager->addPopPanel(panel.get());
}

// Returns false for an item that has no action of its own.
bool useByTemplate(ItemInfo& item)
{
    constexpr int ringItemTab = 1; // not the tab that items which name the system open
    switch (item.templateId) {
    case changeNameId:
        changeNameUseHandler();
        return true;
    case godcastId:
        openGodcastByMaterial();
        return true;
    case clubRenameCard:
        ModuleOpenUtil::open(ModuleType::CLUB, ToClubData::PT_RENAME_PANEL);
        return true;
    case rebirthPill:
        openLunhuiDan(item.itemId);
        return true;
    case ringUpItem:
        openUpgradeFor(game().bagInfo->getRingUpRole(), ringItemTab, "tarne.ringup.noRingToUp");
        return true;
    case WardrobeUpgradeList::MATERIAL_ID:
        ModuleOpenUtil::open(ModuleType::ROLE, ToRoleData::WARDORBE_UP_PANEL);
        return true;
    case treasureMap:
        showInScene(SceneModuleEvent::SHOW_TREASURE_MAP_PANEL, item);
        return true;
    default:
        // Sends the item on to the general tests at the end of useItem.
        return false;
    }
}

} // namespace

// Runs the tests in order and stops at the first that fits. The second parameter has no effect.
void CellDoubleClickHandler::useItem(ItemInfo& item, bool /*failTip*/)
{
    const auto* kind = item.getTemplate();
    // An item without a template is ignored without a notice.
    if (!kind) return;
    const int sub = kind->sub_category_id;
    const bool isProp = static_cast<unsigned>(kind->categoryId) == CategoryType::OTHERS_TYPE;

    // Gifts may be looked at before their level.
    if (sub == CategoryType::LEVEL_GIFT) return showInScene(SceneModuleEvent::SHOW_LEVEL_GIFT, item);
    if (sub == CategoryType::ROLL_GIFT) return openRollGift(item);
    // An equal level is enough: an item for level 30 works at 30 and not at 29. What follows can
    // rely on this, so a new case that should ignore the level belongs above.
    if (kind->needLevel > selfPlayer().level()) return notice("qorv.core.levelNotEnough");

    if (isProp && kind->effect == "prescription_pkg" && holds(GemFormulaList::gemFormulaList(), item.templateId))
        return notice("tarne.equip.hasGemFormula");
    if (holds(cultivationItems, item.templateId)) return SetModuleUtils::addCulvitation(record({{"index", 1}}));
    if (isProp && sub == CategoryType::REEL) return openMix(item.templateId);
    if (isProp && sub == CategoryType::GOD_CAST_RUNE) return openGodcastByReel(item.templateId);
    // useByTemplate must run first, as its call is what performs the action. A mount skill book
    // without an action of its own ends here, with no request and no notice.
    if (useByTemplate(item) || sub == CategoryType::MOUNT_SKILL_BOOK) return;
    // Applies only to items that no earlier case has taken, so an item with canUse 0 can still
    // open its panel above.
    if (kind->canUse == 0) return notice("qorv.core.utils.CellDoubleClickHandler.lan4");
    ItemUseSocketHandler::sendItemUse(item.itemId);
}
