// The way to where an item is won.

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/Words.h"
#include "game/features/dungeon/DungeonPlaces.h"
#include "game/features/dungeon/DungeonProgress.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/item/ItemTables.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamRoom.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/numbers.h"

using LanguageManager::getWord;
using SystemOpenTemplateList::isOpen;

namespace {

// What to ask the player and what to do on a yes. Callers test only `go`, so a closed place can
// return an empty Way without a question.
struct Way {
    std::string question;
    Fn go; // none: the place isn't open
};

constexpr Words word{"qorv.core.data.item.ItemMapTemplateInfo."};

// The hall needs its module unlocked, a team that hasn't started, and no module instance that the
// manager already returns.
bool canEnterHall()
{
    return isOpen(ModuleType::MULTI_INSTANCE) && !game().multiDupTeamData->isStart
           && !api().moduleManager->getModule(ModuleType::MULTI_INSTANCE);
}

// Returns an empty function when the dungeon can't be entered now or is of another type. The
// functions run later, from the alert box, so they capture the id by value and not the dungeon.
Fn wayInto(const CopyTemplateItem& dungeon)
{
    const int id = dungeon.copyId;
    if (dungeon.type == CopyTemplateItem::TYPE_SINGLE && dungeon.subType == CopyTemplateItem::SINGLE_NORMAL) {
        const auto* progress = game().singleDupList->getSingleDup(id);
        // A dungeon without a progress record counts as closed.
        if (!progress || !progress->isOpen()) return {};
        return [id] {
            // The door is looked up only when the player agrees, not while the question is being
            // prepared.
            const int door = DuplicateDoorTempList::getDoorByDupId(id);
            bus::scene().emit(SceneModuleEvent::WALKTODUPDOOR,
                              record({{"doorId", door}, {"showDup", true}, {"showDupId", id}}));
        };
    }
    if (dungeon.type == CopyTemplateItem::TYPE_MULTI && canEnterHall() && game().multiDups->isOpen(id))
        return [] { MultiDupEnterHallSocketHandler::send(); };
    return {};
}

Way wayTo(const ItemMapTemplateInfo& source, const ItemTemplateInfo& item)
{
    const std::string colour = hexText(CategoryType::getQualityColor(item.quality));
    switch (source.dropType) {
    case ItemMapTemplateInfo::DUP:
        // The first dungeon with an open way wins, in the order of dupIds; ids without a template
        // are passed over. If the first is closed and the second open, the question names the
        // second.
        for (const int id : source.dupIds) {
            const auto* dungeon = CopyTemplateList::getCopy(id);
            if (!dungeon) continue;
            if (Fn go = wayInto(*dungeon))
                return {getWord("tarne.equip.goToDupTip", dungeon->name, colour, item.name()), std::move(go)};
        }
        return {};
    case ItemMapTemplateInfo::TOWER: {
        if (!isOpen(ModuleType::TOWER)) return {};
        // For a rune of this category a general word replaces the item's own name in the question.
        const bool rune =
            item.categoryId == CategoryType::OTHERS_TYPE && item.sub_category_id == CategoryType::GOD_CAST_RUNE;
        // Copied into the function below, since `source` needn't outlive the box.
        const ToTowerData page{.panelType = ToTowerData::TOWER_AND_SHOP, .templateID = source.templateId};
        return {getWord("tarne.equip.goToTower", colour, rune ? word(5) : item.name()),
                [page] { SetModuleUtils::addTower(false, page); }};
    }
    case ItemMapTemplateInfo::JJC:
        if (!isOpen(ModuleType::JJC)) return {};
        // Shares the dungeon question, with a fixed word in place of the dungeon's name.
        return {getWord("tarne.equip.goToDupTip", word(3), colour, item.name()), SetModuleUtils::addJJC};
    case ItemMapTemplateInfo::CLUB:
        if (!isOpen(ModuleType::CLUB)) return {};
        return {getWord("tarne.equip.goToClubTip", word(6), colour, item.name()), [] { SetModuleUtils::addClub(); }};
    default:
        return {};
    }
}

} // namespace

std::string ItemMapTemplateInfo::tip(int dropType)
{
    // The texts are numbered from DUP on, so they must follow the order of the drop types. Any
    // other type gives "".
    return dropType >= DUP && dropType <= CLUB ? word(dropType - DUP) : "";
}

void ItemMapTemplateInfo::walkTo() const
{
    if (!MapTemplateList::isInOpenCountry()) return notice("qorv.common.specialScene");
    const auto* item = ItemTemplateList::getTemplate(templateId);
    // Ends silently: without a template there is no name to ask with, and without dungeons no
    // place to lead to.
    if (!item || (dropType == DUP && dupIds.empty())) return;

    Way way = wayTo(*this, *item);
    // The type's tip comes before the general text; for a type outside DUP to CLUB only the
    // general text remains.
    if (!way.go) return noticeText(tip(dropType) + word(8));
    AlertOptions box;
    box.text = std::move(way.question);
    box.title = LanguageManager::getAlertTitle();
    box.flags = MAlertFlag::YES | MAlertFlag::NO;
    box.close = [go = std::move(way.go)](CloseResult answer) {
        // Any answer but yes just closes the box.
        if (answer.detail == MAlertFlag::YES) go();
    };
    alert(std::move(box));
}
