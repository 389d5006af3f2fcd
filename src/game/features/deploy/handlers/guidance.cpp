// Actions that steer the tutorial, and open pop-ups and modules.

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/loader/IPreLoader.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/deploy/PopUpDeployType.h"
#include "game/features/deploy/handlers/handlers.h"
#include "game/features/deploy/items/itemPanels.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/equip/StrengthenTables.h"
#include "game/features/item/BagInfo.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/vip/VipMessages.h"
#include "game/world/scene/MapTemplateList.h"

using namespace deploys;

namespace {

// --- The tutorial ---

using LeadDeployHandler = BaseDeployHandler<DeployEventType::LEAD>;

// A tip that comes while a guide runs is only remembered.
struct GuideTipDeployHandler : BaseDeployHandler<DeployEventType::GUIDE_TIP> {
    void handler(DeployItemInfo& info) override
    {
        // Step 0 means that no guide runs, so the tip becomes the current one. At any other step
        // it goes to the separate slot for the last tip, and the current one stays untouched.
        if (game().guideStep() == 0)
            game().setGuideTipInfo(&info);
        else
            game().setLastGuideTipInfo(&info);
    }
};

// Moves the accept lists of the running quests up to two steps on. The parameters are the ids of the guide tips that
// these steps may show.
struct GoNextTwoDeployHandler : BaseDeployHandler<DeployEventType::GO_NEXT_TWO> {
    void handler(DeployItemInfo& info) override
    {
        // One event for each step, the nearer one first. Neither parameter is tested here, so a
        // listener also gets the event when a parameter was left at zero.
        bus::common().emit(CommonModuleEvent::GOTO_NEXT_DEPLOY, info.param1);
        bus::common().emit(CommonModuleEvent::GOTO_NEXT_DEPLOY, info.param2);
    }
};

// Passes on that the map has loaded. Any other value of the first parameter does nothing.
struct PreLoaderDeployHandler : BaseDeployHandler<DeployEventType::PRE_LOADER> {
    void handler(DeployItemInfo& info) override
    {
        if (toInt32(info.param1) == PreLoaderDeployType::MAP_LOAD_COMPLETE) api().preLoaderAPI->loadMapDataComplete();
    }
};

// --- Pop-ups ---

// A quest's reward comes after its deploy list has run.
void afterBagChange(Fn act)
{
    // Listens for one update only. The act has to look up its items when it runs, because at the
    // time of the call they are not in the bag yet.
    game().bagInfo->once(BagInfoUpdateEvent::ITEM_UPDATE, std::move(act));
}

// The scene gets the item from the bag, not the template id, so the panel works on a real piece.
// With several of the same template the first is taken; with none, no event is sent.
void showFromBag(std::string_view event, int templateId)
{
    const ItemList items = game().bagInfo->getItemById(templateId);
    if (!items.empty()) tellScene(event, items.front());
}

// Only the first piece of the drop is offered, and only when it has arrived.
void offerToWear(int dropId)
{
    const auto* drop = DropTemplateList::getTemplate(dropId);
    if (!drop) return;
    // The return leaves the loop at the first entry that is equipment. For a drop of potion, sword
    // and helmet the sword is looked up; if the bag has no sword, the helmet is not tried instead.
    for (const auto& entry : drop->getSelfDropList(false))
        if (const auto* kind = entry.info(); kind && CategoryType::isEquip(kind->categoryId))
            return showFromBag(SceneModuleEvent::SHOW_WEAR_EQUIP_PANEL, entry.itemID);
}

// Runs after the bag has changed. The event for the NPC panel is sent in any case, even if the
// gift then turns out not to be in the bag.
void showLevelGift(int templateId)
{
    bus::task().emit(TaskModuleEvent::SET_NPC_PANEL_VISIBLE_STATE, 0);
    showFromBag(SceneModuleEvent::SHOW_LEVEL_GIFT_FORCE, templateId);
}

// Except for the role sheet, modules open whether or not their system is open: the tutorial comes first.
struct PopupDeployHandler : BaseDeployHandler<DeployEventType::POPUP> {
    // The text of the refusal names level 40 in its key, so the number and the wording have to
    // change together.
    static constexpr int escortLevel = 40;

    void handler(DeployItemInfo& info) override
    {
        using namespace PopUpDeployType;
        using namespace SetModuleUtils;

        // What this number means depends on the case: a shop type for the store, a drop id for the
        // equipment to wear, a template id for the level gift. The other cases ignore it or hand
        // on the raw parameters.
        const int argument = toInt32(info.param2);
        // The first parameter is either a ModuleType or a PopUpDeployType. Both sets share this
        // one switch, so a new value in either must not equal one that is already used here; the
        // compiler rejects duplicate cases.
        switch (toInt32(info.param1)) {
        case ModuleType::ROLE:
        case ModuleType::CULTIVATION:
            return ModuleOpenUtil::open(ModuleType::ROLE);
        case ModuleType::BAG:
            return addBag();
        case ModuleType::SKILL:
            return addSkill();
        case ModuleType::STORE:
            return addStore(openData(ToStoreData{.type = argument, .tabIndex = toInt32(info.param3)}));
        case ModuleType::FURNACE:
            return addEquip(record({{"id", EquipPanel::FURNACE}}));
        case ModuleType::JJC:
            return addJJC();
        case ModuleType::SOUL:
            return addSoul({.panelType = 1, .fouceOpen = false});
        case ModuleType::MULTI_INSTANCE:
            return MultiDupEnterHallSocketHandler::send(MultiDupType::NORMAL);
        case ModuleType::MATRIX:
            return addMatrix();
        case ModuleType::CAISHENDAO:
            return addCaishendao();

        case NPC_COPY_ENTER:
            return tellScene(SceneModuleEvent::SHOW_NPC_COPY_PANEL,
                             record({{"npcId", info.param2}, {"levelId", info.param3}, {"copyType", info.param4}}));
        case COPY_SCENE_EVENT:
            return tellScene(SceneModuleEvent::SHOW_COPY_ACTION, info.param2);
        case TRANSPORT_PANEL:
            return tellScene(SceneModuleEvent::SHOW_TRANSPORT_PANEL);
        case CLUB_SCENE_LEAVE:
            return tellScene(SceneModuleEvent::SHOW_CLUB_SCENE_LEAVE_PANEL, info.param2);
        case VIP_SCENE_LEAVE:
            // Leaving is sent only from the callback of the question, so declining keeps the
            // player on the map.
            return confirm(LanguageManager::getWord("qorv.core.sureLeaveVipMap"), VipMapLeaveSocketHandler::send);
        case SPA_SCENE_ENTER:
            return tellScene(SceneModuleEvent::ENTER_SPA_COPY);
        case SPA_SCENE_LEAVE:
            return tellScene(SceneModuleEvent::LEAVE_SPA_COPY);
        case ACCEPT_TRANSPORT_PANEL:
            if (selfPlayer().level() < escortLevel) return notice("qorv.common.transportNeedLevel40");
            return tellScene(SceneModuleEvent::SHOW_ACCEPT_TRANSPORT_PANEL);
        case WEAR_EQUIP_PANEL:
            // The lambda runs after this handler has returned, so it keeps its own copy of the
            // number and does not refer to the info.
            return afterBagChange([argument] { offerToWear(argument); });
        case LEVEL_GIFT_PANEL:
            return afterBagChange([argument] { showLevelGift(argument); });
        // An unknown value is ignored without a notice.
        default:
            return;
        }
    }
};

struct ModuleEventDeployHandler : BaseDeployHandler<DeployEventType::MODULE_EVENT> {
    // Values of the first parameter. Numbers not listed here, such as 2, match no branch and do
    // nothing.
    enum : int { clearDungeon = 1, swimFirstSide = 3, swimSecondSide = 4 };

    void handler(DeployItemInfo& info) override
    {
        // 3 and 4 become side 1 and 2, with the second parameter as index. 1 depends on where the
        // player is: in open country it sends the door and its map, anywhere else it sends the
        // order to attack, and the other parameters are not used.
        const int what = toInt32(info.param1);
        if (what == swimFirstSide || what == swimSecondSide)
            tellScene(SceneModuleEvent::TO_SWIM,
                      record({{"side", what == swimFirstSide ? 1 : 2}, {"index", info.param2}}));
        else if (what == clearDungeon && MapTemplateList::isInOpenCountry())
            tellScene(SceneModuleEvent::DUP_DOOR_OPEN, record({{"doorId", info.param2}, {"mapId", info.param3}}));
        else if (what == clearDungeon)
            tellScene(SceneModuleEvent::ATTACK_DUP_MONSTER);
    }
};

// --- Modules ---

// Returns {itemId} of the first worn piece whose strengthening allows a higher soul level, or a missing value.
Value equipWithSoulToRaise()
{
    // Goes through the wearers in the order the bag gives them and stops at the first match, so it
    // does not look for the lowest or best piece.
    for (const auto& wearer : game().bagInfo->wearers())
        for (const auto& equip : *wearer.equips) {
            // A slot may be empty, and a strengthening level may have no row in the table. Both
            // leave the row null, and the piece is skipped.
            const auto* row =
                equip ? EquipStrenthenCalculateTemplateList::getTemplate(equip->strengthenLevel) : nullptr;
            // The limit itself does not qualify: with a maximum of 5, a piece at soul level 4 is
            // returned and one at 5 is passed over.
            if (row && equip->soulLevel < row->maxSoulLevel) return record({{"itemId", equip->itemId}});
        }
    return {};
}

// Tests the system first, so a player without it hears that and not that a piece is missing. A
// piece named by the caller is taken as it is; only without one does the search through the worn
// pieces run.
void openEquipSoul(const Value& data)
{
    if (!SystemOpenTemplateList::isOpen(ModuleType::EQUIP_SOUL)) return notice("qorv.core.utils.ModuleOpenUtil.lan0");
    const Value equip = data.isNothing() ? equipWithSoulToRaise() : data;
    if (equip.isNothing()) return notice("tarne.equip.equipSoul.noEquipToUp");
    ModuleOpenUtil::open(ModuleType::EQUIP_SOUL, equip);
}

// Turns the number or text that a link or a quest gives into the parameter that the module wants.
Value openParameter(int moduleId, const Value& data)
{
    // A missing parameter stays missing. Converting it would turn "none given" into a definite
    // choice, such as an index or a tab.
    if (data.isNothing()) return data;
    switch (moduleId) {
    case ModuleType::FLOWER: {
        // The text holds two numbers around a dollar sign: "12$3" gives 12 and 3.
        const Texts values = split(data.text(), "$");
        return flowerToSend(intAt(values, 0), intAt(values, 1));
    }
    case ModuleType::RIDE:
        return record({{"index", data.toInt()}, {"cardId", -1}});
    case ModuleType::STORE:
        // Sets only the tab and leaves the shop type at its default, while the store pop-up of
        // PopupDeployHandler sets both.
        return openData(ToStoreData{.tabIndex = data.toInt()});
    case ModuleType::GODS_BATTLE_FIELD:
        return create<ToMultiPlayerBfData>(data.toInt());
    default:
        return data;
    }
}

struct OpenModuleDeployHandler : BaseDeployHandler<DeployEventType::OPEN_MODULE> {
    static constexpr int ruyiTab = 4;

    void handler(DeployItemInfo& info) override
    {
        // Three ways from here. Soul levels go to openEquipSoul, which has checks of its own. The
        // upgrade module with tab 4 needs a wearer and is handled below. Everything else,
        // including the upgrade module with another tab, opens with the converted parameter.
        const int moduleId = toInt32(info.param1);
        if (moduleId == ModuleType::EQUIP_SOUL) return openEquipSoul(info.param);
        if (moduleId != ModuleType::UP || info.param.toInt() != ruyiTab)
            return ModuleOpenUtil::open(moduleId, openParameter(moduleId, info.param));
        // Only partners wear a ruyi.
        if (!SystemOpenTemplateList::isOpen(ModuleType::RECRUIT_PARTNER)) return notice("tarne.partner.notOpen");
        // The upgrade belongs to a wearer, so the bag is asked whose ruyi it is before the tab
        // opens.
        openUpgradeFor(game().bagInfo->getRuYiRole(), ruyiTab, "tarne.ruyiup.noRuyiCanUpgrade2");
    }
};

} // namespace

// A handler above takes effect only through its line here, since the types are local to this file.
// LeadDeployHandler is the bare base class, so LEAD is registered without code of its own.
void addGuideDeploys(Registrar& add)
{
    add.deploy<LeadDeployHandler>();
    add.deploy<GuideTipDeployHandler>();
    add.deploy<GoNextTwoDeployHandler>();
    add.deploy<PreLoaderDeployHandler>();
    add.deploy<PopupDeployHandler>();
    add.deploy<ModuleEventDeployHandler>();
    add.deploy<OpenModuleDeployHandler>();
}
