/*
 * Plays pointer and finger input on a simulated stage to check dragging and item cells: who is
 * told what, in which order, and what stays on screen. In the drag tests, targets, sources and the
 * dragComplete event write to one shared log, which is compared as text and emptied with
 * std::exchange between rounds. Root's child count is compared with a number taken at the start,
 * which gives away a drag picture left behind. The touch tests send the begin, move and end of a
 * finger and let time pass on the stage, because the waits decide between a tip and a menu.
 */
#include "game/core/common/display.h"
#include "game/core/common/types/DragActionType.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/menus/itemMenus.h"
#include "game/widgets/cell/BaseCell.h"
#include "game/widgets/cell/DragManager.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/ui/button/MSurfaceButton.h"
#include "runtime/host/app.h"
#include "support/ShownGame.h"

namespace {

using namespace DragActionType;

// Takes drops on an area of 50 by 50. The function runs at the moment of the drop, so besides
// answering it can write to the log or throw.
struct Target : Container, IAcceptDrag {
    explicit Target(std::function<int()> answer) : answer(std::move(answer)) { hitArea(graphics(), {0, 0, 50, 50}); }
    int dragDrop(DragData&) override { return answer(); }
    std::function<int()> answer;
};

// A source that is a target as well, so that a drop on itself can be tried. Its log entry is the
// action's number, then t if the drag has a target and @ if it has a place: "stop3t@" is action 3
// with both.
struct Source : Target, IDragable {
    explicit Source(std::string& log) : Target([] { return TOROLE; }), log(log) {}
    int getSourceType() const override { return CellType::BAGCELL; }
    Ref<DisplayObject> getDragImage() override { return hasImage ? create<BitmapView>(Bitmap::make(40, 40)) : nullptr; }
    void dragStop(DragData& data) override
    {
        log += "stop" + std::to_string(data.action) + (data.dragTarget ? "t" : "") + (data.dragLoc ? "@ " : " ");
    }
    Value getSourceData() const override { return {}; }
    void dispose() override {}

    std::string& log;
    bool hasImage = true;
};

struct Drag : ShownGame {
    Drag()
    {
        manager->setup(*root);
        byClick->setup(*root);
        bus::common().on("dragComplete", [this] { log += "done "; });
    }
    // The name is logged at the moment the target is asked, which shows whether that came before
    // the source's stop.
    Ref<Target> target(int answer, std::string name = "drop")
    {
        return create<Target>([this, answer, name = std::move(name)] {
            log += name + " ";
            return answer;
        });
    }
    // Leaves the button down, so the caller chooses what comes next: a move, a release or
    // something that interrupts.
    void pickUp(bool proxyEnable = false)
    {
        stage.move(10, 10);
        stage.press();
        manager->startDrag(*source, proxyEnable);
    }
    std::string dragTo(double x, double y, bool proxyEnable = false)
    {
        pickUp(proxyEnable);
        stage.move(x, y);
        stage.release();
        EXPECT_EQ(root->count(), layers);
        return std::exchange(log, {});
    }

    // Declared before source, which keeps a reference to it.
    std::string log;
    // Counted before source is shown and still right afterwards, because shown things go below one
    // of root's children. One more child of root is therefore the drag picture, at index layers.
    const int layers = root->count();
    Ref<Source> source = shown(create<Source>(log));
    Ref<DragManager> manager = create<DragManager>();
    Ref<ClickDragManager> byClick = create<ClickDragManager>();
};

TEST_F(Drag, TheTargetAnswersFirstAndTheSourceIsToldLast)
{
    const auto outer = shown(target(TOROLE, "outer"), 100, 0);
    outer->add(target(DRAGIN));
    // The inner target takes no pointer now, yet it is the one that gets the drop: the log says
    // "drop", not "outer".
    outer->setChildrenTakePointer(false);
    shown(create<TextField>(), 90, 0); // lies over both targets
    shown(target(UNDRAG), 300, 0);

    EXPECT_EQ(dragTo(110, 10), "drop stop3t@ done ");
    EXPECT_EQ(dragTo(110, 10, true), "drop stop3t@ done ");
    EXPECT_EQ(dragTo(310, 10), "drop stop0t@ done ");
    // This drop is on the source itself, which could answer as a target, but the entry has no t.
    EXPECT_EQ(dragTo(20, 20), "stop2@ done ");
    EXPECT_EQ(dragTo(500, 400), "stop1@ done ");
    source->hasImage = false;
    EXPECT_EQ(dragTo(110, 10), "");
}

TEST_F(Drag, WithoutMovementOnlyTheSourceHears)
{
    // Set beforehand, so that the last check proves that the flag is cleared.
    game().selfPlayer->isDrag = true;
    pickUp();
    stage.release();
    stage.move(200, 200);
    // No @ and no "done": a press that never moved has no drop place and sends no dragComplete.
    EXPECT_EQ(log, "stop2 ");
    EXPECT_EQ(root->count(), layers);
    EXPECT_FALSE(game().selfPlayer->isDrag);
}

TEST_F(Drag, ThePictureHangsOnThePointerAtAnyScale)
{
    scaleGame(0.5, {4, 4});
    pickUp();
    stage.move(100, 100);
    stage.move(300, 200);
    EXPECT_TRUE(game().selfPlayer->isDrag);
    // At half scale the picture of 40 by 40 measures 20 by 20. The pointer at 300, 200 is 10 from
    // its left edge and 15 from its top.
    EXPECT_EQ(root->children().back()->bounds(&*stage), (Rect{290, 185, 20, 20}));
}

TEST_F(Drag, EveryWayOfEndingTellsOnce)
{
    const std::pair<Fn, std::string_view> ways[]{
        {[&] { root->removeAt(layers); }, "stop1 done "},
        {[&] { manager->acceptDrag(); }, "stop0 done "},
        {[&] { manager->startDrag(*source); }, "stop1 done stop2 "}, // the release ends the new drag
    };
    for (const auto& [end, told] : ways) {
        pickUp();
        stage.move(200, 200);
        end();
        EXPECT_EQ(root->count(), layers);
        // After the first two ways the drag is over, so this release must add nothing to the log.
        stage.release();
        EXPECT_EQ(std::exchange(log, {}), told);
    }
}

TEST_F(Drag, EndsOverWhatKeepsTheReleaseToItself)
{
    const auto bar = shown(create<Container>(), 300, 100);
    ui::SurfaceButtonBinder::inst().bind(*bar);
    bar->add(create<ui::MSurfaceCoreButton>(Bitmap::make(50, 50)));
    EXPECT_EQ(dragTo(310, 110), "stop1@ done ");
    // A drag that had missed its release over the button would still be waiting and would answer
    // this click with another stop.
    stage.click(400, 300);
    EXPECT_EQ(log, "");

    byClick->startDrag(*source, false, true);
    stage.click(310, 110);
    EXPECT_EQ(log, "stop1@ done ");
}

TEST_F(Drag, DropsNothingOnceTheWindowHasLostTheFocus)
{
    shown(target(DRAGIN), 100, 0);
    pickUp();
    stage.move(110, 10);
    stage->input().activate(false);
    // The pointer is over the target, but there is no "drop" in the log: losing the focus ends the
    // drag without asking it.
    EXPECT_EQ(std::exchange(log, {}), "stop0 done ");
    pickUp();
    stage->input().activate(false);
    EXPECT_EQ(log, "stop2 ");
    stage.move(110, 10);
    EXPECT_EQ(root->count(), layers);
}

TEST_F(Drag, DoesNotBeginAfterAReleaseThatTheSourceNeverGot)
{
    // Both ways keep the release from the source: in one it is off the stage, in the other a
    // target covers it.
    const Fn ways[]{[&] { source->removeFromParent(); }, [&] { shown(target(DRAGIN)); }};
    for (const Fn& cover : ways) {
        // Puts the source back, since the first way took it away.
        shown(source);
        pickUp();
        cover();
        stage.release();
        stage.move(200, 200);
        EXPECT_EQ(root->count(), layers);
        EXPECT_EQ(std::exchange(log, {}), "stop2 ");
    }
}

// Reads the item while it is being told, so the cell must still hold the old item when dragStop
// comes. An entry "stop0:1" is action 0 with item 1.
struct TellingCell : BaseItemInfoCell {
    explicit TellingCell(std::string& log) : log(log) {}
    void dragStop(DragData& data) override
    {
        log += "stop" + std::to_string(data.action) + ":" + std::to_string(itemInfo()->itemId) + " ";
    }
    std::string& log;
};

TEST_F(Drag, EndsBeforeItsItemLeavesTheCell)
{
    const auto item = [](int64_t id) {
        auto made = create<ItemInfo>();
        made->itemId = id;
        return made;
    };
    const std::function<void(TellingCell&)> ways[]{[&](auto& cell) { cell.setItemInfo(item(2)); },
                                                   [](auto& cell) { cell.setItemInfo(nullptr); },
                                                   [](auto& cell) { cell.dispose(); }};
    for (const auto& leave : ways)
        for (const bool moved : {false, true}) {
            const auto cell = shown(create<TellingCell>(log));
            cell->setItemInfo(item(1));
            stage.move(10, 10);
            stage.press();
            manager->startDrag(*cell);
            if (moved) stage.move(200, 200);
            cell->setItemInfo(item(1)); // each update of the bag sets the same item again
            // The item set again is a new object with an equal itemId, so the drag must outlast a
            // change of object that is no change of item.
            EXPECT_EQ(log, "");
            leave(*cell);
            // Only a drag that has moved sends dragComplete.
            EXPECT_EQ(std::exchange(log, {}), moved ? "stop0:1 done " : "stop0:1 ");
            stage.move(210, 210);
            stage.release();
            EXPECT_EQ(log, "");
            EXPECT_EQ(root->count(), layers);
        }
}

TEST_F(Drag, ATargetThatThrowsCostsOnlyItsDrag)
{
    shown(create<Target>([]() -> int { throw Error("broken target"); }), 100, 0);
    // The source hears nothing of this drag, but dragTo still checks that the picture has gone,
    // and the next drag runs as usual.
    EXPECT_EQ(dragTo(110, 10), "");
    EXPECT_EQ(dragTo(500, 400), "stop1@ done ");
}

TEST_F(Drag, ByClicksThePickingClickDropsNothing)
{
    shown(target(DRAGIN), 100, 0);
    for (const bool showFast : {false, true}) {
        stage.move(10, 10);
        stage.press();
        byClick->startDrag(*source, false, showFast);
        stage.release();
        EXPECT_EQ(log, "");
        // With showFast the picture is there before the pointer has moved; without it, root has no
        // new child yet.
        EXPECT_EQ(root->count(), layers + (showFast ? 1 : 0));
        stage.click(110, 10);
        EXPECT_EQ(std::exchange(log, {}), "drop stop3t@ done ");
    }
    byClick->startDrag(*source);
    stage.click(20, 20);
    EXPECT_EQ(log, "stop2 stop2@ done ");
}

// --- Fingers ---

// The menu asks first for the cell's kind, so a test sets it.
struct TouchedCell : BaseCell {
    int getSourceType() const override { return kind; }
    int kind = CellType::BAGCELL;
};

struct Touch : ShownGame {
    Touch()
    {
        platform::touch = true;
        for (int i = 0; i < 2; ++i) cells.push_back(shown(create<TouchedCell>(), i * 100, 0));
        cells[0]->setInfo(addItem(1));
        cells[1]->setInfo(addItem(2));
        stage->on(ev::click, [this] { ++clicks; });
    }
    // One finger goes down and up on the same spot. The wait afterwards is the time until the next
    // tap, which decides whether the two count as a pair.
    void tap(double x, int64_t thenWait)
    {
        stage->input().touchBegin(1, {x, 20});
        stage->input().touchEnd(1, {x, 20});
        stage.pass(thenWait);
    }
    static std::string tip() { return textAt(textsIn(tipLayer()), 0); }
    static bool menuIsOpen() { return ItemUseTip::getInstance().parent() != nullptr; }

    platform::Restore restore;
    std::vector<Ref<TouchedCell>> cells;
    int clicks = 0; // clicks that reach the stage, where they would close a menu
};

TEST_F(Touch, ATapShowsTheTipAndASecondOneTheMenu)
{
    tap(20, 800);
    EXPECT_EQ(tip(), "item 1");
    EXPECT_FALSE(menuIsOpen());
    tap(20, 1000);
    EXPECT_EQ(tip(), "");
    EXPECT_TRUE(menuIsOpen());
    // Two taps but one click: the tap that opens the menu keeps its click from the stage, where it
    // would close the menu again.
    EXPECT_EQ(clicks, 1);
}

TEST_F(Touch, SlowTapsAlternatingTapsAndShopCellsOpenNoMenu)
{
    cells[1]->kind = CellType::STORECELL;
    // The first two taps are 1000 apart, too slow to pair, while 800 was quick enough in the test
    // before. Then the cells alternate. The last two taps are a quick pair, but on a STORECELL.
    for (const auto& [x, wait] : {std::pair{20, 1000}, {20, 500}, {120, 500}, {20, 500}, {120, 500}, {120, 500}}) {
        tap(x, wait);
        EXPECT_EQ(tip(), x == 20 ? "item 1" : "item 2");
        EXPECT_FALSE(menuIsOpen());
    }
    EXPECT_EQ(clicks, 6);
}

TEST_F(Touch, AHeldPressOpensTheMenuAndItsReleaseDoesNothing)
{
    // A finger that strays by 14 still holds the cell and gets the menu. At 15 the hold is lost,
    // and the release counts as a plain tap with its click and tip.
    for (const int way : {14, 15}) {
        stage->input().touchBegin(1, {10, 20});
        stage->input().touchMove(1, {10.0 + way, 20});
        stage.pass(700);
        stage->input().touchEnd(1, {10.0 + way, 20});
        stage.pass(1000);
        EXPECT_EQ(menuIsOpen(), way == 14);
        EXPECT_EQ(clicks, way == 14 ? 0 : 1);
        EXPECT_EQ(tip(), way == 14 ? "" : "item 1");
        ItemUseTip::getInstance().dispose(); // the menu would cover the cell
    }
}

TEST_F(Touch, ASecondFingerTapsWithoutAClick)
{
    stage->input().touchBegin(7, {500, 400});
    tap(20, 400);
    EXPECT_EQ(tip(), "item 1");
    EXPECT_FALSE(menuIsOpen()); // the end of the touch and the tap counted once
    stage->input().touchEnd(7, {900, 400});

    const int before = clicks;
    // It lands 5 away from the tap in both directions and is still taken for the same touch, so
    // the stage must not count it.
    stage.click(25, 25); // the click that the system makes of the touch
    EXPECT_EQ(clicks, before);
}

TEST_F(Touch, ATipGoesOnlyWithTheCellThatWasTappedLast)
{
    tap(20, 400);
    // Cell 1 was not tapped, so emptying it must leave the tip of cell 0 alone.
    cells[1]->setInfo(nullptr);
    EXPECT_EQ(tip(), "item 1");
    cells[0]->setInfo(nullptr);
    EXPECT_EQ(tip(), "");
}

TEST_F(Touch, EmptyAndDisposedCellsDoNothing)
{
    cells[1]->setInfo(nullptr);
    tap(120, 300);
    tap(120, 300);
    EXPECT_FALSE(menuIsOpen());
    stage->input().touchBegin(1, {20, 20});
    // The cell goes while the finger is down. The wait of 1000 is longer than the 700 that opens
    // the menu on a held cell, so a timer left running would show.
    cells[0]->dispose();
    stage.pass(1000);
    EXPECT_FALSE(menuIsOpen());
    EXPECT_EQ(tip(), "");
}

} // namespace
