/*
 * Sends a simulated pointer and keyboard through the button widgets, the pager, the stepper, the
 * check box and the combo box, and compares what they show and tell with fixed expectations.
 * Widgets redraw in a frame and not at the moment of a change, so the tests run a frame before
 * they read a picture, a frame number or a position that depends on a draw. Most of the button
 * tables go through one shared walk that takes five readings of a button. Surface buttons also
 * need their binder attached to the root before the pointer reaches them.
 */
#include "UiTest.h"
#include "game/core/art/ColorUtils.h"
#include "game/core/common/characters.h"
#include "game/core/common/display.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/ui/bar/NumberBar.h"
#include "game/widgets/ui/bar/PageView.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/widgets/ui/button/MSurfaceButton.h"
#include "game/widgets/ui/button/RadioGroup.h"
#include "game/widgets/ui/controls.h"
#include "runtime/package/Clip.h"

namespace ui {

namespace {

struct Buttons : UiTest {
    // The first child is either a movie wrapper or a plain clip, and a null from the first cast
    // selects the second. That second cast is not checked, so a button whose first child is
    // neither must not be passed here.
    static int frameOf(const Container& button)
    {
        const auto* movie = cast<BaseMovieWrapper>(button.child(0));
        return movie ? movie->currentFrame() : cast<Clip>(button.child(0))->frame();
    }
    // Reads the button at rest, under the pointer, pressed, released, and after the pointer has left.
    template <class Read> auto walk(const Ref<Container>& button, Read read)
    {
        // At 100, 100 the button is clear of the corner where the last step sends the pointer, and
        // a shift of one pixel reads as 101.
        shown(button, 100, 100);
        stage.frame();
        // The element type follows from what the reader returns. With the four steps below the
        // list has five entries, so index 2 is the pressed state.
        std::vector seen{read(*button)};
        for (const Fn& step : std::initializer_list<Fn>{[&] { point(*button); }, [&] { stage.press(); },
                                                        [&] { stage.release(); }, [&] { stage.move(0, 0); }}) {
            step();
            stage.frame();
            seen.push_back(read(*button));
        }
        // Makes room for the next button of a table, which is put in the same place. The button is
        // not disposed, so the caller may go on using it.
        button->removeFromParent();
        return seen;
    }
    // The counter belongs to the fixture, so a test that counts for several buttons in turn has to
    // reset it between them.
    void count(Dispatcher& button)
    {
        button.on(ev::click, [this] { ++clicks; });
    }

    int clicks = 0;
};

// --- Sprites ---

struct Drawn : MSprite {
    void draw() override
    {
        // Has to come before the base class draws, while the marks that caused this pass can still
        // be asked for.
        drawn.emplace_back(isInvalid("size") ? "size" : "other");
        // The action is taken out before it runs, so it runs once even when it throws or causes
        // another draw.
        if (const auto act = std::exchange(inside, nullptr)) act();
        MSprite::draw();
    }
    using MSprite::callLater;
    Texts drawn;
    Fn inside;
};

TEST_F(Buttons, ASpriteIsDrawnOnceInTheFrameAfterItWasMarked)
{
    const auto sprite = create<Drawn>();
    stage.frame();
    shown(sprite);
    EXPECT_THAT(sprite->drawn, IsEmpty());
    // Three frames and one draw: a sprite that nobody marks again is left alone.
    stage.frame(3);
    for (int i = 0; i < 3; ++i) sprite->invalidate("state");
    stage.frame(3);
    sprite->invalidate("size", false);
    stage.frame();
    // The first draw counts as a change of size. The three "state" marks share the second one, and
    // the "size" mark made with false causes none.
    EXPECT_THAT(sprite->drawn, ElementsAre("size", "other"));
    // Disposal drops the mark that is still pending, and neither a later mark nor a return to the
    // stage brings a draw back.
    sprite->invalidate();
    sprite->dispose();
    sprite->invalidate();
    shown(sprite);
    stage.frame(2);
    EXPECT_EQ(sprite->drawn.size(), 2U);
}

TEST_F(Buttons, MarksMadeInsideAPassWaitAndAFailureLosesNoCall)
{
    const auto one = shown(create<Drawn>());
    const auto other = shown(create<Drawn>());
    stage.frame();
    // The other sprite is marked while a pass is running, and the same draw then fails, so both
    // effects meet in one pass.
    one->inside = [&] {
        other->invalidate("size");
        throw Error("on purpose");
    };
    one->invalidate();
    one->callLater([this] { ++clicks; });
    // Emitting the event by hand lets the error arrive here, where it can be expected.
    EXPECT_THROW(one->emit(ev::frame), Error);
    stage.frame(2);
    // The one draw is that of the first frame. A mark made during a pass is kept but does not
    // schedule a pass of its own, so two more frames change nothing.
    EXPECT_EQ(other->drawn.size(), 1U);

    // A mark from outside schedules the pass at last. The waiting "size" mark is still set, which
    // is why this draw is recorded as "size" although "state" was asked for.
    other->invalidate("state");
    // The sprite disposes itself in the middle of its draw, and the base class still draws
    // afterwards, so that draw has to cope with a disposed sprite.
    other->inside = [&] { other->dispose(); };
    one->invalidate();
    stage.frame();
    EXPECT_THAT(other->drawn, ElementsAre("size", "size"));
    EXPECT_EQ(clicks, 1);
}

// --- Buttons ---

TEST_F(Buttons, MoveWhenPressedAndReturnWhereverTheReleaseComes)
{
    const auto button = shown(create<MAssetButton>(defineClip("art", 1), "go"), 100, 100);
    point(*button);
    stage.press();
    EXPECT_EQ(button->position(), (Point{101, 101}));
    EXPECT_EQ(button->child(0)->filters(), MAssetButton::overFilter());
    SurfaceButtonBinder::inst().bind(*root); // from now on, events of the buttons that it serves end there
    // Takes the pointer to a button whose events end at the binder. The pressed button gets no
    // release of its own there and must still go back from 101, 101 to 100, 100.
    point(*shown(create<MSurfaceCoreButton>(picture(10, 10))));
    stage.release();
    EXPECT_EQ(button->position(), (Point{100, 100}));
    EXPECT_THAT(button->child(0)->filters(), IsEmpty());
    // A picture is no clip, and the constructor refuses it.
    EXPECT_THROW(create<MAssetButton>(picture(5, 5)), Error);
}

TEST_F(Buttons, CanBeDisabledInThreeWays)
{
    // Each row names a setter, the argument that greys the button, the clicks still heard and the
    // x while pressed. With setClickEnable(false) the button looks grey but clicks and shifts;
    // with setPseudoDisabled(true) it clicks without shifting.
    const struct {
        void (MAssetButton::*set)(bool);
        bool grey;
        int clicks;
        double pressedX;
    } cases[]{{&MAssetButton::setEnabled, false, 0, 100},
              {&MAssetButton::setClickEnable, false, 1, 101},
              {&MAssetButton::setPseudoDisabled, true, 1, 100}};
    for (const auto& each : cases) {
        const auto button = create<MBitmapButton>(picture(30, 30));
        count(*button);
        ((*button).*each.set)(each.grey);
        EXPECT_THAT(button->filters(), ElementsAre(ColorUtils::grayMatrix()));
        EXPECT_EQ(walk(button, [](auto& b) { return b.x(); })[2], each.pressedX);
        // Reads the counter and clears it for the next row.
        EXPECT_EQ(std::exchange(clicks, 0), each.clicks);
        ((*button).*each.set)(!each.grey);
        // The opposite argument has to undo all of it: the grey, the lost hand cursor and the
        // deafness to the pointer.
        EXPECT_TRUE(button->filters().empty() && button->handCursor() && button->takesPointer());
    }
}

TEST_F(Buttons, ShowTheFramesOfTheirArt)
{
    // The cached buttons look their art up by these names, so the clips must exist before the
    // buttons are created.
    for (const char* name : {"BtnAsset1", "PageBtnPreAsset1", "StepBtnAsset1", "SelectBtnAsset1", "TabBtnAsset1",
                             "TabBtnAsset2", "TabBtnAsset6"})
        defineClip(name, 6);
    const auto art = defineClip("art", 3);
    const auto chosen = create<MCacheTab1Btn>(0);
    chosen->setSelected(true);
    // The lists follow the order of the walk: at rest, under the pointer, pressed, released, left.
    // MSelectButton ends on frame 2 because the release selected it, while the tab that was
    // selected beforehand stays on 2 throughout.
    const std::pair<Ref<Container>, std::vector<int>> cases[]{
        {create<MCacheAsset1Btn>(0, "a"), {1, 2, 3, 1, 1}},
        {create<MCachePage1Btn>(7), {1, 2, 3, 1, 1}},
        {create<MCacheStep1Btn>(5), {4, 5, 6, 4, 4}},
        {create<MCacheSelect1Btn>(), {4, 5, 6, 1, 1}},
        {create<MCacheTab1Btn>(0), {1, 3, 4, 1, 1}},
        {create<MCacheTab1Btn>(1), {1, 3, 3, 3, 1}},
        {chosen, {2, 2, 2, 2, 2}},
        {create<MTab6Button>(-3, "a"), {1, 1, 1, 1, 1}},
        {create<MSelectButton>(art), {1, 1, 1, 2, 2}},
        {create<ClipStateButton>(art), {1, 2, 3, 2, 1}},
        {create<MMCButton>(art), {1, 2, 2, 3, 1}},
    };
    for (const auto& [button, frames] : cases) EXPECT_EQ(walk(button, frameOf), frames) << &button - &cases[0].first;
}

TEST_F(Buttons, ShowTheirPicturesAndLeaveThemWhole)
{
    // The three pictures differ in width alone, so a width of 31, 32 or 33 tells which one the
    // button shows.
    const auto normal = picture(31, 30);
    const auto over = picture(32, 30);
    const auto down = picture(33, 30);
    const auto chosen = create<MBitmapButton4>(normal, over, down);
    chosen->setSelected(true);
    const std::pair<Ref<MAssetButton>, std::vector<double>> cases[]{
        {create<MBitmapButton2>(normal, over), {31, 32, 32, 32, 31}},
        {create<MBitmapButton3>(normal, over, down), {31, 32, 33, 32, 31}},
        {chosen, {33, 33, 33, 33, 33}},
        {create<MBitmapButtonTask>(normal, over, 100, 100), {31, 32, 31, 32, 31}},
    };
    for (const auto& [button, widths] : cases) {
        EXPECT_EQ(walk(button, [](auto& b) { return b.child(0)->width(); }), widths);
        // The buttons share these pictures, so disposing one button must not dispose its pictures.
        // The rows after it and the check at the end depend on that.
        button->dispose();
    }
    EXPECT_EQ(normal->width(), 31);
}

TEST_F(Buttons, AreSelectedBeforeTheirOwnerHearsWhoMayDisposeThem)
{
    const auto button = shown(create<MSelectButton>(defineClip("art", 2), "a", -1, -1, 1, 1, std::nullopt, true));
    std::vector<bool> seen;
    // Asks for the selection from within the click, which shows that the button has already
    // changed it when its owner hears.
    button->on(ev::click, [&] { seen.push_back(button->selected()); });
    click(*button);
    EXPECT_EQ(button->labelField()->formatAt(0).color, 0xFEFFFFU);
    // Added after the recording listener, so the second click is still recorded, as false, before
    // the button goes. The label set afterwards meets a disposed button.
    button->once(ev::click, [&] { button->dispose(); });
    click(*button);
    button->setLabel("b");
    stage.frame();
    EXPECT_THAT(seen, ElementsAre(true, false));
}

TEST_F(Buttons, ARadioGroupSelectsOnlyWhatHoldsSomething)
{
    struct Item : RadioItem {
        // Position stands in for content: the item at 0 is empty, and those at 30 and 60 hold
        // something.
        bool hasData() const override { return x() > 0; }
    };
    defineClip("NewLightBorder", 1);
    const auto group = create<RadioGroup>();
    std::vector<Ref<Item>> items;
    for (const int x : {0, 30, 60}) {
        // Gives the item an area of 20 by 20 to hit. With 30 between the items the areas do not
        // overlap.
        hitArea(items.emplace_back(shown(create<Item>(), x))->graphics(), {0, 0, 20, 20});
        items.back()->setGroup(group.get());
    }
    std::vector<RadioItem*> selected;
    group->on(RadioGroupEvent::CLICK_GROUP_ITEM, [&] { selected.push_back(group->selectedItem()); });
    // The empty item comes second on purpose: the group reports the click, but its selected item
    // becomes null.
    for (const size_t i : {1U, 0U, 2U}) click(*items[i]);
    EXPECT_THAT(selected, ElementsAre(items[1].get(), nullptr, items[2].get()));
    EXPECT_FALSE(items[1]->child(0)->visible());
    EXPECT_TRUE(items[2]->child(0)->visible());
    group->dispose();
    // The item outlives its group and can still be clicked, but nothing more is reported.
    click(*items[1]);
    EXPECT_EQ(selected.size(), 3U);
}

// --- Surface buttons ---

TEST_F(Buttons, SurfaceButtonsGlowAndShiftForTheFacesTheyLack)
{
    SurfaceButtonBinder::inst().bind(*root);
    const auto face = picture(30, 30);
    // Rule 0 applies the effects if the button lacks faces of its own, rule 1 applies them
    // although it has them, and rule 2 leaves them out although it has none.
    const struct {
        Ref<Bitmap> more;
        int rule;
        bool effects;
    } cases[]{{nullptr, 0, true}, {face, 0, false}, {face, 1, true}, {nullptr, 2, false}};
    for (const auto& [more, rule, effects] : cases) {
        const auto button = create<MSurfaceButton>(face, more, more);
        button->enableDefaultOver = button->enableDefaultDown = rule;
        // Asks for the filter and the shift together. Under the pointer alone x is still 100, so
        // the pressed reading is the one that can be true.
        const auto seen = walk(button, [](auto& b) { return b.filtered() && b.x() == 101; });
        EXPECT_THAT(seen, ElementsAre(false, false, effects, false, false));
    }
}

TEST_F(Buttons, SurfaceButtonsClickOnlyWithoutLeavingAndStayGrey)
{
    SurfaceButtonBinder::inst().bind(*root);
    const auto button = shown(create<MSurfaceCoreButton>(picture(41, 31)), 100, 100);
    button->handler.click = [this](MSurfaceCoreButton& pressed) {
        ++clicks;
        pressed.setEnabled(false);
    };
    point(*button);
    stage.press();
    // Leaving cancels the press for good: coming back before the release does not make it a click.
    stage.move(0, 0);
    point(*button);
    stage.release();
    EXPECT_EQ(clicks, 0);
    // The handler disables the button during this click. The pointer then leaves and returns,
    // which must neither revive the button nor take away its grey.
    click(*button);
    stage.move(0, 0);
    click(*button);
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(button->filters(), ElementsAre(ColorUtils::grayMatrix()));
}

TEST_F(Buttons, SurfaceTipsHangOnTheirSideInAScaledGame)
{
    SurfaceButtonBinder::inst().bind(*root);
    scaleGame(0.5, {100, 50});
    const auto button = shown(create<MSurfaceCoreButton>(picture(41, 31)), 100, 100);
    // The anchors come from the size of 41 by 31: the middle of the right edge is 41, 15 and the
    // middle of the bottom is 20, 31. Without a direction it is the corner. The halves lost here
    // are why a difference of 1 is allowed.
    const std::pair<int, Point> cases[]{{DirectType::RIGHT, {41, 15}}, {DirectType::BOTTOM, {20, 31}}, {0, {0, 0}}};
    for (const auto& [direction, anchor] : cases) {
        button->tip = {"tip", direction, {0, 2}};
        point(*button);
        stage.pass(200);
        const auto& tip = NewTipsUtil::getInstance().shown().main;
        ASSERT_TRUE(tip);
        // These are positions within the game, so the scale of 0.5 and the offset must not show in
        // them.
        EXPECT_NEAR(tip->x(), 104 + anchor.x, 1);
        EXPECT_NEAR(tip->y(), 106 + anchor.y, 1);
        stage.move(0, 0);
        EXPECT_THAT(textsIn(tipLayer()), IsEmpty());
    }
}

TEST_F(Buttons, ASurfaceTipGoesWithItsOwnerAndWithNoOther)
{
    SurfaceButtonBinder::inst().bind(*root);
    std::vector<Ref<MSurfaceCoreButton>> buttons;
    for (const int x : {100, 200}) {
        buttons.push_back(shown(create<MSurfaceCoreButton>(picture(41, 31)), x, 100));
        buttons.back()->tip = {std::to_string(x)};
        point(*buttons.back());
        stage.pass(200);
    }
    // By now the tip of the second button is up, and the end of the first must not take it down.
    buttons[0]->dispose();
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("200"));
    buttons[1]->dispose();
    stage.move(0, 0);
    EXPECT_THAT(textsIn(tipLayer()), IsEmpty());
}

// --- Pager, stepper, standard controls ---

TEST_F(Buttons, APagerCountsItsPagesAndStaysWithinThem)
{
    const auto pager = shown(create<PageView>(10, true), 100, 100);
    // With 10 records to a page, 11 records need a second page, and no records give page 0 of 0
    // instead of 1 of 1.
    for (const auto& [records, text] : {std::pair{0, "0/0"}, {10, "1/1"}, {11, "1/2"}, {100, "1/10"}}) {
        pager->setTotalRecord(records);
        EXPECT_THAT(textsIn(*pager), ElementsAre(text));
    }
    IntPairs turns;
    pager->on(PageEvent::PAGE_CHANGE, [&](PageEvent& event) { turns.emplace_back(event.lastPage, event.currentPage); });
    auto buttons = all<MCachePage1Btn>(*pager);
    // Sorted from left to right the buttons are first, previous, next and last.
    std::ranges::sort(buttons, {}, &DisplayObject::x);
    // Previous on page 1 and next on page 10 do nothing, so five clicks give three turns: 1 to 2,
    // 2 to 10 and 10 to 1.
    for (const size_t i : {1U, 2U, 3U, 2U, 0U}) click(*buttons[i]);
    // With false the jump to page 8 is not reported. At 50 to a page there are two pages, yet 8
    // stays until the next turn, and previous then leads from 8 to 2.
    pager->setPage(8, false);
    pager->setPageSize(50);
    EXPECT_THAT(textsIn(*pager), ElementsAre("8/2"));
    pager->once(PageEvent::PAGE_CHANGE, [&] { pager->dispose(); });
    click(*buttons[1]);
    EXPECT_EQ(turns, (IntPairs{{1, 2}, {2, 10}, {10, 1}, {8, 2}}));
    // A page size of zero must not be divided by.
    EXPECT_THAT(textsIn(*create<PageView>(0)), ElementsAre("0/0"));
}

TEST_F(Buttons, AStepperKeepsPressesAndTypingWithinItsLimits)
{
    const auto bar = shown(create<NumberBar>(60, 30, 1, 99, 98), 100, 100);
    Texts heard;
    bar->on(NumberBarEvent::VALUE_CHANGED, [&] { heard.push_back(std::to_string(bar->value())); });
    bar->on(NumberBarEvent::CLICK_BTN,
            [&](DataEvent& event) { heard.push_back(event.data["type"].text() + event.data["isLimit"].text()); });
    const auto buttons = all<MCacheStep1Btn>(*bar);
    for (const size_t i : {1U, 1U, 0U}) click(*buttons[i]);
    // A press reports the new value first and then the button, 1 for up and 2 for down. At 99 the
    // second press up changes nothing and reports the limit alone.
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("99", "1false", "1true", "98", "2false"));

    bar->setIsInputType(true);
    click("98");
    // 4294967301 is 2 to the 32nd plus 5, so a 32 bit number would wrap to 5 instead of stopping
    // at 99. The sign and zeros of -007 are dropped, and 0 is raised to the least value, 1.
    for (const char* text : {"4294967301", "-007", "0"}) {
        all<TextField>(*bar).back()->selectAll();
        stage.type(text);
    }
    EXPECT_THAT(heard, ElementsAre("1true", "99", "7", "2true", "1"));

    // The value is 1 here, so adding the step would overflow an int. The sum has to stop at the
    // maximum.
    bar->maxNum = bar->stepValue = INT32_MAX;
    click(*buttons[1]);
    EXPECT_EQ(bar->value(), INT32_MAX);
}

TEST_F(Buttons, ADigitReplacesWhatAnEmptiedStepperShows)
{
    for (const int least : {0, 1}) {
        const auto bar = shown(create<NumberBar>(60, 2, least, 99, 5), 100, 100);
        bar->setIsInputType(true);
        click("5");
        stage.key(key::end);
        stage.key(key::backspace);
        // An emptied field falls back to the least value. The 3 typed next replaces that digit
        // instead of joining it to 13 or 31, and the 0 after it is appended as usual.
        EXPECT_EQ(bar->value(), least);
        stage.type("3");
        EXPECT_EQ(bar->value(), 3);
        stage.type("0");
        EXPECT_EQ(bar->value(), 30);
        bar->removeFromParent();
    }
}

TEST_F(Buttons, ACheckBoxCanBeDeafToClicks)
{
    const auto box = shown(create<MCheckBox>());
    count(*box);
    // While deaf, the box neither changes its tick nor passes the click on, so one of the two
    // clicks is counted.
    for (const bool enabled : {false, true}) {
        box->setClickEnabled(enabled);
        click(*box);
        EXPECT_EQ(box->selected(), enabled);
    }
    EXPECT_EQ(clicks, 1);
}

TEST_F(Buttons, AComboBoxOpensInTheGamesScaleAndIgnoresTheFocus)
{
    scaleGame(2, {10, 10});
    const auto box = shown(create<MComboBox>(), 20, 20);
    box->addItem("a");
    click(*box);
    // The game is doubled and moved by 10. The left edge is 20 * 2 + 10 = 50, and the top of 98 is
    // 44 * 2 + 10, which is 24 below the top of the box in its own scale.
    EXPECT_EQ(box->list().bounds(&*stage), (Rect{50, 98, 312, 72}));
    stage->setFocus(nullptr);
    EXPECT_TRUE(box->isOpen());
    // The list is open at this point and has to close together with its box.
    box->dispose();
    EXPECT_FALSE(box->isOpen() || box->parent());
}

} // namespace

} // namespace ui
