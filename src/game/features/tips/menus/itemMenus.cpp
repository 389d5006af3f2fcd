/*
 * Builds the menus for item cells and turns a clicked row into an event, a request or a question
 * to the player. BaseCellMenu::show() goes through openAt(); when the menu opens, follow() stores
 * the cell and listens for its content leaving, and then cellRows() picks the rows. dispose() ends
 * that subscription and lets go of the cell. The derived menus choose the rows and handle the
 * clicks: ItemUseTip keeps the item it was opened for, while the others go back to the cell at the
 * click.
 */
#include "game/features/tips/menus/itemMenus.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/input/inputs.h"
#include "game/core/text/markupText.h"
#include "game/features/chat/ChatModuleEvent.h"
#include "game/features/equip/EquipModuleEvent.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tips/tipTexts.h"
#include "game/features/weapon/StweaponItem.h"
#include "game/widgets/cell/CellType.h"
#include "game/widgets/cell/drag.h"
#include "game/widgets/ui/panel/dialogs.h"
#include "runtime/base/lists.h"

using LanguageManager::getWord;

namespace {

// Items that have a use without their template's saying so.
constexpr std::array canUseIds{322002};

// The whole stack. What is purple or better is sold only after typing a letter.
void askToSell(const ItemInfo& item)
{
    using namespace CategoryType;
    const auto* kind = item.getTemplate();
    if (!kind || !kind->canSell) return notice("qorv.bag.cannotSell");
    // Widened before multiplying: 99 items at 50,000,000 copper come to 4,950,000,000, which 32
    // bits can't hold.
    const std::string total = std::to_string(int64_t{kind->sellCopper} * item.count);
    const std::string count = std::to_string(item.count);
    const std::string name = qualityRun("[" + kind->name() + "]", item.quality);
    // Copies the id and the count, because the answer comes later, when the item may have changed
    // or gone. The amount sent is thus the one that the question named.
    const auto sell = [id = item.itemId, count = item.count] { ItemSellSocketHandler::sendSell(id, count); };

    // The template's quality picks the kind of question, while the item's own quality colours the
    // text.
    if (!holds(std::array<int, 3>{QUALITY_purple, QUALITY_orange, QUALITY_red}, kind->quality))
        return confirm(getWord("qorv.bag.sureSell", name, count)
                           + getWord("qorv.bag.totalPrice", "<br>", fontRun(total, 0xFFFC00)),
                       sell, {.textType = AlertText::centred});
    ui::WarningMAler::show({.message = getWord("qorv.bag.sureSell", name, qualityRun(count, item.quality))
                                       + tipWord("ItemUseTip.lan6") + total + tipWord("ItemUseTip.lan7"),
                            .title = LanguageManager::getAlertTitle(),
                            .matchStr = Texts{"[Y]", "[y]", "Y", "y"},
                            .closeHandler = [sell](CloseResult answer) {
                                // Closing the dialog in another way sells nothing.
                                if (answer.detail == ui::WarningMAler::OK) sell();
                            }});
}

} // namespace

// --- What they have in common ---

BaseCellMenu::BaseCellMenu(bool closesOnKey) : closesOnKey_(closesOnKey) {}

BaseCellMenu::~BaseCellMenu() = default;

void BaseCellMenu::show(IDragable& cell, Point pos)
{
    // The order matters: cellRows() reads cell_, which follow() sets.
    openAt(pos, [this, cell = Held<IDragable>(&cell)] {
        follow(cell);
        return cellRows();
    });
}

// Closes when the cell's content leaves it.
void BaseCellMenu::follow(const Held<IDragable>& cell)
{
    // The old cell is unsubscribed first, or its content leaving would close a menu that has moved
    // on to another cell. A cell that is no Dispatcher is skipped, and so is null, so
    // follow(nullptr) just unsubscribes.
    if (auto* old = cast<Dispatcher>(cell_.get())) old->off(IDragable::CONTENT_LEAVES, this, &BaseCellMenu::dispose);
    cell_ = cell;
    if (auto* now = cast<Dispatcher>(cell_.get())) now->on(IDragable::CONTENT_LEAVES, this, &BaseCellMenu::dispose);
}

void BaseCellMenu::dispose()
{
    BaseMenuTip::dispose();
    follow(nullptr);
}

Value BaseCellMenu::cellValue() const
{
    return cast<Object>(cell_.get());
}

void BaseCellMenu::initEvent()
{
    BaseMenuTip::initEvent();
    if (closesOnKey_) api().keyboardApi->getKeyListener()->on(ev::keyDown, this, &BaseCellMenu::dispose);
}

void BaseCellMenu::removeEvent()
{
    BaseMenuTip::removeEvent();
    // Done without asking closesOnKey_, though a menu made with false never subscribed.
    api().keyboardApi->getKeyListener()->off(ev::keyDown, this, &BaseCellMenu::dispose);
}

// --- ItemUseTip ---

ItemUseTip& ItemUseTip::getInstance()
{
    static PerGame<ItemUseTip> menu;
    return menu();
}

ItemUseTip::ItemUseTip() : BaseCellMenu(true) {}

ItemUseTip::~ItemUseTip() = default;

ItemUseTip::Rows ItemUseTip::cellRows()
{
    // Replaced at each opening, by null if the cell holds no ItemInfo, so that a click can't act
    // on the item of an earlier cell.
    item_ = cell_->getSourceData().as<ItemInfo>();
    const auto* kind = item_ ? item_->getTemplate() : nullptr;
    if (!kind) return {};
    if (cell_->getSourceType() == CellType::ROLECELL) return {{USE, tipWord.key("ItemUseTip.lan5")}};
    if (cell_->getSourceType() != CellType::BAGCELL) return {};

    const bool usable = kind->canUse || kind->openSystemType > 0 || holds(canUseIds, item_->templateId);
    const bool oneByOne =
        kind->sub_category_id == CategoryType::ROLL_GIFT || kind->sub_category_id == CategoryType::FLOWER;
    // USE stands here twice under different labels, for usable items and for equipment, and both
    // lead to the same event. USE_SEVERAL needs a real stack: with a count of 1 it stays hidden
    // even if canUseMulti is set.
    return {{USE, tipWord.key("ItemUseTip.lan0"), usable},
            {DROP, tipWord.key("ItemUseTip.lan1")},
            {SELL, tipWord.key("ItemUseTip.lan2"), kind->canSell != 0},
            {USE_SEVERAL, tipWord.key("ItemUseTip.lan3"), kind->canUseMulti && item_->count > 1 && !oneByOne},
            {USE, tipWord.key("ItemUseTip.lan4"), CategoryType::isEquip(kind->categoryId)}};
}

void ItemUseTip::clickHandler(int id)
{
    if (!item_) return;
    switch (id) {
    case USE:
        // Stands in for a double click on the cell, so the cell goes along and not the item as in
        // the events below.
        bus::cell().emit(CellEvent::CELL_DOUBLECLICK, cellValue());
        break;
    case DROP:
        bus::cell().emit(CellEvent::DROG_CELL, item_);
        break;
    case USE_SEVERAL:
        bus::cell().emit(CellEvent::USE_BATCH, item_);
        break;
    case SHOW_IN_CHAT:
        bus::chat().emit(ChatModuleEvent::ADD_ITEM, item_);
        break;
    case SELL:
        askToSell(*item_);
        break;
    default:
        break;
    }
}

// --- WareHouseTip ---

WareHouseTip& WareHouseTip::getInstance()
{
    static PerGame<WareHouseTip> menu;
    return menu();
}

WareHouseTip::Rows WareHouseTip::cellRows()
{
    return {{1, "qorv.common.putInBag"}};
}

void WareHouseTip::clickHandler(int)
{
    // Read at the click and not at the opening, so the item moved is the one that the cell holds
    // by then. An empty cell moves nothing.
    const auto item = cell_ ? cell_->getSourceData().as<ItemInfo>() : nullptr;
    if (!item) return;
    const int place = game().bagInfo->namePlace(CommonBagType::BAG_TYPE, item->itemId);
    // A negative place means that there is no room, so no move is sent.
    if (place < 0) return notice("qorv.common.bagFull");
    ItemMoveSocketHandler::sendItemMove(item->itemId, CommonBagType::BAG_TYPE, place, selfPlayer().userId);
}

// --- ImmortalsUseTip ---

ImmortalsUseTip& ImmortalsUseTip::getInstance()
{
    static PerGame<ImmortalsUseTip> menu;
    return menu();
}

ImmortalsUseTip::Rows ImmortalsUseTip::cellRows()
{
    const auto weapon = cell_->getSourceData().as<StweaponItem>();
    const auto* kind = weapon ? weapon->getTemplate() : nullptr;
    // The row is hidden unless the cell belongs to IMMORTALS_BAG and the weapon has a template
    // with canDestory set.
    return {{1, "tarne.immortals.splitItem",
             cell_->getSourceType() == CellType::IMMORTALS_BAG && kind && kind->canDestory}};
}

void ImmortalsUseTip::clickHandler(int)
{
    bus::equip().emit(EquipModuleEvent::IMMORTALS_SPLIT_ITEM, cellValue());
}
