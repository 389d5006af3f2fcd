// Names in chat lines and messages: a click shows the thing's tip, or a player's menu. What the tables don't know has
// no tip.

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/clock/timers.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/markupText.h"
#include "game/features/deploy/handlers/handlers.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mount/MountBeadTables.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/soul/SoulHtmlUtils.h"
#include "game/features/soul/SoulTables.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/menus/playerMenus.h"
#include "game/features/weapon/StweaponTables.h"

using namespace deploys;

namespace {

// The click travels in param4 as one packed number. The decoded point is in stage coordinates: the
// tips take it as it is, and only the player menu converts it.
Point clickOf(const DeployItemInfo& info)
{
    return ClickPoint::decode(toInt32(info.param4));
}

// Ends without a tip when there is nothing to show, so the callers pass on what a table lookup
// gave them without a test of their own.
void showTip(const Value& about, Point at)
{
    if (!about.isNothing()) TipsUtil::getInstance().show(about, {}, {at.x, at.y, 0, 0});
}

// Shows the tip a moment later, when the click has passed.
void showTipSoon(const Value& about, Point at)
{
    // Both values are captured by copy, because the lambda runs after the handler and its
    // arguments are gone.
    afterInGame(100, [about, at] { showTip(about, at); });
}

// Asks the tooltip service for the owner's own item, which it gets from the server.
void askForOwned(std::string_view event, const char* templateKey, const DeployItemInfo& info)
{
    const Point at = clickOf(info);
    // The two ids of the owned item go out as wide ids, the template id as a 32-bit number. The
    // template's key is a parameter because the two events name that field differently:
    // "itemTempId" and "templateId".
    bus::common().emit(event, record({{"userId", wideId(info.param1)},
                                      {"itemId", wideId(info.param2)},
                                      {templateKey, toInt32(info.param3)},
                                      {"posX", at.x},
                                      {"posY", at.y}}));
}

struct ItemTipDeployHandler : BaseDeployHandler<DeployEventType::ITEMTIP> {
    void handler(DeployItemInfo& info) override { askForOwned(CommonModuleEvent::SHOW_ITEMTIP, "itemTempId", info); }
};

struct StWeaponDeployHandler : BaseDeployHandler<DeployEventType::ST_WEAPON_TIP> {
    void handler(DeployItemInfo& info) override
    {
        askForOwned(CommonModuleEvent::SHOW_ST_WEAPON_TIP, "templateId", info);
    }
};

struct ItemTemplateDeployHandler : BaseDeployHandler<DeployEventType::ITEM_TEMPLATE_TIP> {
    void handler(DeployItemInfo& info) override
    {
        // Needs no owner and no server: the template comes straight from the table. It is in
        // param3, as it is for owned items.
        showTipSoon(ItemTemplateList::getTemplate(toInt32(info.param3)), clickOf(info));
    }
};

struct PartnerTemplateDeployHandler : BaseDeployHandler<DeployEventType::PARTNER_TEMPLATE_TIP> {
    void handler(DeployItemInfo& info) override
    {
        // Here the template id is in param1, not in param3 as for items and weapons.
        showTipSoon(PartnerTemplateList::getTemplate(toInt32(info.param1)), clickOf(info));
    }
};

struct StTemplateDeployHandler : BaseDeployHandler<DeployEventType::ST_WEAPON_TEMPLTATE_TIP> {
    void handler(DeployItemInfo& info) override
    {
        // Shown at once, without the delay that the item and partner templates have.
        showTip(StweaponTemplateList::getTemplate(toInt32(info.param3)), clickOf(info));
    }
};

struct SoulTipDeployHandler : BaseDeployHandler<DeployEventType::SOUL_TIP> {
    void handler(DeployItemInfo& info) override
    {
        const int id = toInt32(info.param1);
        const auto* soul = SoulTemplateList::getSoulProp(id);
        // An unknown soul has no name to read, so this must come before the text is put together.
        if (!soul) return;
        // The text is complete before the wait begins, so the delayed call holds a string and no
        // pointer into the soul table. param2 only affects the description; the colour and the
        // name depend on the id alone.
        showTipSoon("<font size='14' color='" + SoulHtmlUtils::getSoulHtmlColor(id) + "'><b>" + soul->name
                        + "</b></font><br/>" + SoulHtmlUtils::getSoulDesc(id, toInt32(info.param2)),
                    clickOf(info));
    }
};

// Returns "" for a stage or a level that the bead doesn't have.
std::string beadText(const RideBeadTemplateInfo& bead, int stageNum, int level)
{
    // In the order of RideAttribute.
    constexpr std::array labels{"ride.addPAttack", "ride.addMAttack", "ride.addPDefend", "ride.addMDefend",
                                "ride.addLife"};
    // The stage row gives the title its name and quality, the level row gives the attribute lines.
    // Both are needed, so one missing row empties the whole text.
    const auto* stage = RideBeadStageTemplateList::getStageTemplateInfo(bead.templateId(), stageNum);
    const auto* gains = RideBeadLevTemplateList::getItem(bead.templateId(), stageNum, level);
    if (!stage || !gains) return {};

    const std::string title = bead.name + "  " + stage->stageName + "Lv." + std::to_string(level);
    std::string text = "<p>" + qualityRun(title, stage->quality) + "</p>";
    // Types and values are parallel lists: the value at i belongs to the type at i, so a row needs
    // at least as many values as types.
    for (size_t i = 0; i < gains->addAttriTypes.size(); ++i) {
        // Attribute types count from 1 and labels from 0: type 1 takes labels[0],
        // "ride.addPAttack". Type 6 gives 5, which is past the end, and type 0 wraps round to the
        // largest size_t. Both fail the range test below, and their line shows the number without
        // a label.
        const size_t label = static_cast<size_t>(gains->addAttriTypes[i]) - 1;
        text += "<p>" + (label < labels.size() ? LanguageManager::getWord(labels[label]) : "")
                + std::to_string(gains->addAttriValues[i]) + "</p>";
    }
    return text;
}

struct MountBeadTipDeployHandler : BaseDeployHandler<DeployEventType::MOUNT_BEAD_TIP> {
    void handler(DeployItemInfo& info) override
    {
        // param1 is the bead, param2 the stage and param3 the level. An unknown bead shows
        // nothing.
        if (const auto* bead = RideBeadTemplateList::getItem(toInt32(info.param1)))
            showTip(beadText(*bead, toInt32(info.param2), toInt32(info.param3)), clickOf(info));
    }
};

struct PlayerMenuDeployHandler : BaseDeployHandler<DeployEventType::PLAYER_MENU> {
    void handler(DeployItemInfo& info) override
    {
        // The menu is placed in the coordinates of the layer container, so the stage point has to
        // be converted first.
        const Point at = api().layerManager->getLayerContainer().fromStage(clickOf(info));
        // Mind the order: param2 goes first as a 32-bit number, then param1 as a wide id.
        ChatPlayerTip::getInstance().show(toInt32(info.param2), wideId(info.param1), info.descript, at, info.fromLv,
                                          info.fromSex, info.fromCareer, info.param);
    }
};

// Tables hold records of these two types, which do nothing. An empty record has the type 0.
using SkillIconPlayDeployHandler = BaseDeployHandler<DeployEventType::SKILL_ICON>;
using PetTipDeployHandler = BaseDeployHandler<0>;

} // namespace

// The event type is the template argument of each handler's base, so a new handler needs only its
// own line here. The last two are the bare base class, registered so that their types have a
// handler too.
void addTipDeploys(Registrar& add)
{
    add.deploy<ItemTipDeployHandler>();
    add.deploy<StWeaponDeployHandler>();
    add.deploy<ItemTemplateDeployHandler>();
    add.deploy<PartnerTemplateDeployHandler>();
    add.deploy<StTemplateDeployHandler>();
    add.deploy<SoulTipDeployHandler>();
    add.deploy<MountBeadTipDeployHandler>();
    add.deploy<PlayerMenuDeployHandler>();
    add.deploy<SkillIconPlayDeployHandler>();
    add.deploy<PetTipDeployHandler>();
}
