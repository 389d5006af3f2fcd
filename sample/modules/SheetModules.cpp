// The role sheet and the bag: two modules whose windows the program puts side by side.

#include "FigureSheet.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/DragActionType.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/libraries.h"
#include "game/core/module/openData.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/chat/ChatMessages.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/item/ItemTables.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/ui/label/MAssetLabel.h"

namespace {

// The program answers a double click by itself: it uses the item, puts it on, or takes it off.
void announceDoubleClick(BaseCell& cell)
{
    bus::cell().emit(CellEvent::CELL_DOUBLECLICK, &cell);
}

// The sheet of the player's own role. It refills its cells from the bag's data whenever equipment
// changes, so the cells keep no state that has to be updated one by one.
class Sheet : public FigureSheet {
public:
    Sheet() : FigureSheet(362) {}

    void init() override
    {
        FigureSheet::init();
        // The sample world has neither suits nor VIPs.
        for (const auto* name : layout::suitButtons) skin::part<skin::Button>(*this, name)->setVisible(false);
        vipIcon_->setVisible(false);
        nameLabel_->setText(selfPlayer().nick);
        setBattlePowerNum(selfPlayer().fight, BATTLE_NUM_PREFIX);

        // The listener belongs to the cell itself, so it captures a plain pointer. A counted
        // reference would make the cell keep itself alive.
        for (const auto& cell : roleBagCells_)
            cell->on(ev::click, [cell = cell.get()] { DoubleClickManager::addClick(cell); });
        game().bagInfo->on(SelfPlayerInfoUpdateEvent::EQUIP_UPDATE, this, &Sheet::fill);
        // The event tells only of later changes, so what is already worn is filled in by hand.
        fill();
    }

protected:
    void doubleClickHandler(RoleCell& cell) override { announceDoubleClick(cell); }
    void removeEvents() override
    {
        // The bag's data belongs to the game and outlasts the sheet, so the listener from init()
        // has to be taken off here.
        game().bagInfo->off(SelfPlayerInfoUpdateEvent::EQUIP_UPDATE, this, &Sheet::fill);
        FigureSheet::removeEvents();
    }

private:
    void fill()
    {
        // Goes through all cells and not just the changed one, so a piece that was taken off
        // doesn't linger in its old place.
        for (const auto& cell : roleBagCells_) cell->setItemInfo(game().bagInfo->getPlayerEquip(cell->place));
    }
};

// Shows whatever lies at one fixed place of the bag. The place never changes, while the item is
// looked up again at each update. A press starts a drag or posts a link to the chat, and a double
// click is passed on to the program.
class BagCell : public BaseItemInfoCell, public IDoubleClick {
public:
    explicit BagCell(int place) : place_(place) {}

    int getSourceType() const override { return CellType::BAGCELL; }
    // Sends the request for a drop on a cell of the sheet. For a drop on the figure, the figure sends it.
    void dragStop(DragData& drag) override
    {
        // Any other outcome of the drag sends nothing from here.
        if (drag.action == DragActionType::TOROLE) announceDoubleClick(*this);
    }
    // A single click has no task of its own, as the press before it has already been handled in
    // pressed().
    void click() override {}
    void doubleClick() override { announceDoubleClick(*this); }

protected:
    void initEvent() override
    {
        BaseItemInfoCell::initEvent();
        count_->move(3, 24);
        add(count_);
        on(ev::pointerDown, this, &BagCell::pressed);
        on(ev::click, [this] { DoubleClickManager::addClick(this); });
        game().bagInfo->on(BagInfoUpdateEvent::ITEM_UPDATE, this, &BagCell::fill);
        fill();
    }
    void removeEvent() override
    {
        game().bagInfo->off(BagInfoUpdateEvent::ITEM_UPDATE, this, &BagCell::fill);
        BaseItemInfoCell::removeEvent();
    }

    // The tip of a piece of equipment shows beside it the piece that it would replace.
    void showTipHandler(const PointerEvent*) override
    {
        const auto& item = itemInfo();
        if (!item) return;
        TipsExtraData extra;
        // Only equipment has a counterpart: its subcategory is turned into the place where it is
        // worn, and the piece there is looked up. For other items `extra` keeps its defaults.
        if (item->isEquip())
            extra.info = game().bagInfo->getTipContrastEquip(
                PlaceCategoryTemaplteList::categoryToPlace(item->getTemplate()->sub_category_id));
        NewTipsUtil::getInstance().show(item, nullptr, figureOnStage(), extra);
    }

private:
    void fill()
    {
        auto* item = game().bagInfo->getItem(place_);
        setItemInfo(item);
        // An empty place, or an item without a template, gets an empty name, so the name of the
        // item that lay here before doesn't remain.
        setName(item && item->getTemplate() ? item->getTemplate()->name() : "");
        // A number appears only on stacks: a count of 5 shows "5", a single item shows nothing.
        count_->setValue(item && item->count > 1 ? std::to_string(item->count) : "");
    }

    void pressed(PointerEvent& event)
    {
        const auto& item = itemInfo();
        if (!item) return;
        // The tip goes first, so that it doesn't stay over the drag or the chat.
        hideTip();
        if (!event.keys.shift) return dragStart();
        // Links name the owner, the item and its template. User 12, item 34 and template 56 give
        // "{I12-34-56}".
        const std::string ids = numberText(item->userId) + '-' + numberText(item->itemId);
        ChatSockethandler::sendMessage(ChannelType::WORLD, "{I" + ids + '-' + std::to_string(item->templateId) + '}');
    }

    const int place_;
    const Ref<ui::MAssetLabel> count_ =
        create<ui::MAssetLabel>("", ui::MAssetLabel::LABELTYPE1, TextField::AutoSize::left);
};

Ref<skin::HPanel> makeWindow(const std::string& title, double width, const std::string& parts = {})
{
    using namespace layout;
    const Rect area{0, 0, width, 408};
    auto panel = create<skin::HPanel>(-1);
    // Positions on the right follow from the width. At 322 the close button starts at 290 and the
    // drag bar ends at 284, so the two don't overlap. `parts` is read between the title and the
    // frame.
    panel->setSkin(skin::Node::read(element("Container", "window", area, "",
                                            element("Button", "close", {width - 32, 6, 20, 20}, "use='pubBtn100'")
                                                + element("DragBar", "dragBar", {6, 4, width - 44, 22})
                                                + label("title", {0, 7, width, 20}, title, "center", "ffd27f") + parts
                                                + element("ScaleImage", "frame", area, "use='pubScaleImg3'"))));
    return panel;
}

// A module with one window. Opening the module a second time closes the window.
class WindowModule : public BaseModule {
public:
    void configure(const Value&) override { window_->doClose(); }
    void dispose() override
    {
        // Keeps the module alive to the end of this method, even if closing the window drops the
        // last other reference to it.
        const Ref<WindowModule> held(this);
        // `window_` is emptied before the window is disposed of. If that leads to panelClosed(),
        // it finds nothing and doesn't dispose of the module a second time.
        if (const auto shown = std::exchange(window_, nullptr)) shown->dispose();
        BaseModule::dispose();
    }

protected:
    void show(const Ref<skin::HPanel>& shown)
    {
        // Stored before the panel is added, so that panelClosed() can tell an open window from one
        // that dispose() has already taken.
        window_ = shown;
        addPanel(shown.get());
    }
    void panelClosed(Event& event) override
    {
        BaseModule::panelClosed(event);
        // True only when the window was closed from outside dispose(), for example by its button.
        // The module then goes with it.
        if (std::exchange(window_, nullptr)) dispose();
    }

private:
    Ref<skin::HPanel> window_;
};

class RoleModule : public WindowModule {
public:
    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        // Decided before a window is built, so a refused request leaves nothing on screen and the
        // module ends at once.
        if (refuses(data)) return dispose();
        const auto shown = makeWindow("Personagem", 322);
        const auto sheet = create<Sheet>();
        sheet->move(12, 34);
        shown->add(sheet);
        show(shown);
    }
    void configure(const Value& data) override
    {
        const auto* asked = readOpenData<ToRoleData>(data);
        // A second request closes the sheet unless it asks for another player or wants the sheet
        // to remain open. In those cases the window stays.
        if (!refuses(data) && !(asked && asked->remainOpen)) WindowModule::configure(data);
    }

private:
    static bool refuses(const Value& data)
    {
        const auto* asked = readOpenData<ToRoleData>(data);
        // An id of 0 stands for no particular player and is accepted like the player's own. Since
        // a refusal also shows the notice, ask once for each request.
        const bool another = asked && asked->playerId != 0 && asked->playerId != selfPlayer().userId;
        if (another) noticeText("Aqui só se vê a própria ficha.");
        return another;
    }
};

class BagModule : public WindowModule {
public:
    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        constexpr int columns = 7;
        constexpr int places = 6 * columns;
        const auto slot = [](int place) {
            // Places count along the rows. Place 9 is row 1, column 2, at (120, 107), and the last
            // one, 41, is at (328, 335), which leaves 16 to the right edge of a window 393 wide.
            const auto [row, column] = std::div(place, columns);
            return Rect{16 + 52. * column, 50 + 57. * row, 49, 49};
        };
        std::string slots;
        // The slots are drawn as part of the window's skin, while the cells are added afterwards
        // as children. Both take their position from `slot`, so they stay aligned.
        for (int place = 0; place < places; ++place) slots += layout::art("slot", slot(place), "sheet.slot");
        const auto shown = makeWindow("Mochila", 393, slots);
        for (int place = 0; place < places; ++place) {
            const auto cell = create<BagCell>(place);
            // Inset by 2 so that the border of the slot shows around the cell.
            cell->move(slot(place).x + 2, slot(place).y + 2);
            shown->add(cell);
        }
        show(shown);
    }
};

// Answers in place of the flower shop, which a player's menu offers.
class NoFlowers : public BaseModule {
public:
    void setup(IModule*, const Value&) override
    {
        noticeText("Não há flores à venda nesta vila.");
        // Nothing was opened, so no panel will close later and end the module. It has to do that
        // itself.
        dispose();
    }
};

} // namespace

extern "C" void registerModule1(Registrar& add)
{
    add.type<RoleModule>("qorv.role.RoleModule");
    add.type<BagModule>("qorv.bag.BagModule");
    // Registered under the name that is asked for and not under its own. FlowerModule.cpp uses the
    // same name for its greeting.
    add.type<NoFlowers>("qorv.flower.FlowerModule");
}
