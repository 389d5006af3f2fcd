/*
 * Opens panels, message boxes and dialogs on a simulated stage, answers them by pointer, key or
 * the passing of time, and checks their places, their answers and what stays open. Answers reach
 * the fixture through one shared handler, which keeps them in the order of arrival. Message boxes
 * wait in a queue, so a box left open by one step decides what the next step can see. Positions
 * are settled in a frame, and countdowns and effects move only as the test lets time pass.
 */
#include "UiTest.h"
#include "game/core/common/notice.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/input/MyFocusManager.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/ui/controls.h"
#include "game/widgets/ui/panel/CountdownBox.h"
#include "game/widgets/ui/panel/MInputPanel.h"
#include "game/widgets/ui/panel/dialogParts.h"
#include "game/widgets/ui/panel/dialogs.h"
#include "game/widgets/view/UiPostionManager.h"
#include "runtime/host/errors.h"

namespace ui {

namespace {

struct Panels : UiTest {
    // The panel adds 8 to the width and 38 to the height of its content, so 315 by 170 makes 323
    // by 208. Many of the positions expected below follow from that size.
    Ref<MPanel> panel(double mode = 0.5, bool toCenter = true)
    {
        auto made = create<MPanel>(nullptr, true, mode, true, toCenter);
        made->setContentSize(315, 170);
        popLayer().add(made);
        return made;
    }
    AlertOptions asking(int flags, std::string text = "?")
    {
        return {.text = std::move(text), .flags = flags, .close = keep()};
    }
    // The handler keeps a pointer to the fixture, and each call adds the answer to the list but
    // overwrites the state of the tick.
    std::function<void(CloseEvent)> keep()
    {
        return [this](CloseEvent answer) {
            answers.push_back(answer.detail);
            ticked = answer.noShowAngin;
        };
    }
    // Relies on the close button being the first skin button that is found in the panel.
    void clickClose(MPanel& panel) { click(*all<skin::Button>(panel).front()); }

    std::vector<int> answers;
    // The expected states are 0, 1 and -1, so a 9 left here shows that no answer came.
    int ticked = 9;
};

// --- Panels ---

TEST_F(Panels, WaitOutsideUntilTheirFirstDrawPlacesThem)
{
    const auto centred = panel();
    const auto placed = panel(0.5, false);
    for (const auto& each : {centred, placed}) each->move(100, 50);
    // Until its first draw the panel is parked far off the stage, and the position asked for is
    // merely remembered.
    EXPECT_EQ(placed->x(), 5000);
    stage.frame();
    EXPECT_EQ(placed->position(), (Point{100, 50}));
    // Centring wins over the early move: on a stage of 1000 by 500, (1000 - 323) / 2 is 338.5 and
    // (500 - 208) / 2 is 146.
    EXPECT_EQ(centred->position(), (Point{339, 146}));

    // After the first draw a move counts for a centred panel too, and the change of size does not
    // centre it again.
    centred->move(10, 20);
    centred->setPanelSize(400, 300);
    stage.frame();
    EXPECT_EQ(centred->position(), (Point{10, 20}));
    EXPECT_EQ(centred->contentWidth(), 392);
    EXPECT_EQ(centred->contentHeight(), 262);
}

TEST_F(Panels, KeepThePointerFromWhatLiesBeneathUnlessTheyHaveNoShade)
{
    for (const double mode : {-1.0, 0.0}) {
        const auto shown = panel(mode);
        stage.frame();
        // The point 5, 5 lies outside the centred frame, so the shade is the one part of the panel
        // that can catch the pointer there. Mode -1 has none.
        EXPECT_EQ(shown->contains(stage->targetAt({5, 5})), mode == 0);
        shown->dispose();
    }
}

TEST_F(Panels, AreDraggedByTheirOrnamentsTooAndStopAtTheEdgesOfAScaledStage)
{
    definePicture("shared.pubImage30", picture(145, 21));
    scaleGame(0.5, {100, 50});
    const auto shown = panel();
    stage.frame();
    // The game is at half size, so the grip has to be converted before the pointer can go to it.
    const Point grip = shown->toStage({100, 15});
    stage.move(grip.x, grip.y);
    stage.press();
    stage.move(0, 0);
    // The limit is the corner of the stage itself and not that of the game, which begins at 100,
    // 50.
    EXPECT_EQ(shown->toStage({}), Point{});
    stage.move(999, 499);
    EXPECT_EQ(shown->toStage({323, 208}), (Point{1000, 500}));
    // The button is still held down, so disposal has to end the drag as well.
    shown->dispose();
    EXPECT_FALSE(stage->input().dragged());
}

TEST_F(Panels, TellOfTheirEndOnceAlsoWhenTheListenerDisposesThemAgain)
{
    const auto shown = panel();
    int closed = 0;
    // Disposes the panel from within its own close event. If that were to send the event again,
    // the count would pass 1.
    shown->on(ev::close, [&] {
        ++closed;
        shown->dispose();
    });
    // Without a handler, escape leaves the panel open, but its close button goes on working.
    shown->setEscHandler(nullptr);
    api().layerManager->escPress();
    EXPECT_EQ(closed, 0);
    clickClose(*shown);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(popLayer().count(), 0);
}

// --- The close effect ---

TEST_F(Panels, ShrinkWhereTheyWereInAScaledGame)
{
    scaleGame(0.8, {100, 50});
    const auto shown = panel();
    stage.frame();
    shown->disposeWithEffect();
    // Held by a Ref so that its last position can be read after the effect has taken it off the
    // layer.
    const Ref<DisplayObject> picture = tipLayer().child(0);
    ASSERT_TRUE(picture);
    // The picture leaves out the shade. The line of the plain frame adds a pixel on each side.
    EXPECT_NEAR(picture->x(), 339 - 7, 0.01);
    EXPECT_NEAR(picture->width(), 333, 0.01);
    stage.pass(480);
    // The picture has shrunk to its middle. It covered 331 pixels from 333 on, so it ends at 333 +
    // 165.5 = 498.5.
    EXPECT_NEAR(picture->x(), 339 - 6 + 331 / 2.0, 0.01);
    EXPECT_EQ(tipLayer().count(), 0);
}

TEST_F(Panels, FlyToTheIconOfTheirModuleOneAtATime)
{
    scaleGame(0.5, {100, 50});
    const auto module = shown(create<BaseModule>());
    auto& effect = *api().panelCloseEffect;
    // The effect asks where to go, and the listener answers by starting the flight towards a point
    // given in stage coordinates.
    effect.on(PanelCloseEffectEvent::LOC_EFFECT, [&](PanelCloseEffectEvent& event) {
        answers.push_back(event.moduleId);
        effect.tween(event.bitmap, event.moduleId, Point{500, 250});
    });
    for (const bool isLoc : {false, true}) {
        const auto each = panel();
        module->addPanel(each.get(), ModuleType::BAG);
        stage.frame();
        each->disposeWithEffect(isLoc);
    }
    // Two panels close in direct succession, yet there is one request and one picture on the
    // layer.
    EXPECT_THAT(answers, ElementsAre(ModuleType::BAG));
    ASSERT_EQ(tipLayer().count(), 1);
    const Ref<DisplayObject> picture = tipLayer().child(0);
    stage.pass(480);
    // The target is converted to the game: (500 - 100) / 0.5 is 800 and (250 - 50) / 0.5 is 400.
    EXPECT_EQ(picture->position(), (Point{800, 400}));
}

TEST_F(Panels, FindThePositionsThatPackagesCarry)
{
    ByteWriter out;
    // Each record is a name followed by x, y, width and height. The name is written twice to show
    // that the later record, with x 130, is the one that counts.
    for (const int x : {1, 130}) {
        out.text("closeBtn");
        for (const int number : {x, 80, 20, 10}) out.i32(number);
    }
    // A name without its four numbers makes the data end in the middle of a record.
    out.text("cut short");
    PackageWriter package;
    package.data("boundClass_a", record({{"data", out.take()}}));
    Domain::program()->add(*Package::read(package.take()));

    const auto positions = create<UiPostionManager>();
    int done = 0;
    // The lookup uses the name up to its first dot, so "a.b.swf" finds the data of "a". The
    // callback also comes for a file without data, so that whoever waits for it can go on.
    for (const char* file : {"a.b.swf", "none.swf"}) positions->parserUiPos(file, [&] { ++done; });
    EXPECT_EQ(done, 2);
    const auto object = create<BitmapView>(picture(5, 5));
    EXPECT_FALSE(positions->setControlPos({}, "cut short", object.get()));
    EXPECT_TRUE(positions->setControlPos({100, 50}, "closeBtn", object.get()));
    // The picture of 5 by 5 is stretched to 20 by 10, hence 4 and 2. Its place is 130 - 100 and 80
    // - 50, relative to the point passed in.
    EXPECT_EQ(object->matrix(), (Matrix{4, 0, 0, 2, 30, 30}));

    // In debug mode the broken data is no longer passed over: the error gets out and the callback
    // is not called.
    config().ISDEBUG = true;
    EXPECT_THROW(positions->parserUiPos("a.swf", [&] { ++done; }), EndOfData);
    EXPECT_EQ(done, 2);
}

// --- Message boxes ---

TEST_F(Panels, ABoxCanBeReadAndAnsweredWithoutAnyArt)
{
    bool agreed = false;
    confirm("common.swf", [&] { agreed = true; });
    stage.frame();
    EXPECT_THAT(textsIn(popLayer()), ElementsAre("[alertTitle]", "common.swf", "OK", "Cancelar"));
    // The pixel lies inside the box. An opaque colour there shows that a plain frame is drawn when
    // the art is absent.
    EXPECT_EQ(stage.pixel(360, 190), 0xFF262626);
    click("OK");
    EXPECT_TRUE(agreed);
    EXPECT_EQ(popLayer().count(), 0);
}

TEST_F(Panels, BoxesLayTheirButtonsOutInOneOrderAndGrowWithTheirText)
{
    // The order of the flags has no influence on the order of the buttons, and a bit that belongs
    // to no button is ignored.
    const auto box = MAlert::show(asking(MAlert::NO | MAlert::YES | MAlert::OK | 1 << 20));
    EXPECT_THAT(textsIn(*box), ElementsAre("?", "OK", "Sim", "Não"));
    std::vector<Point> places;
    for (const auto& button : box->buttons()) places.push_back(button->position());
    EXPECT_THAT(places, ElementsAre(Point{-33, 134}, Point{111, 134}, Point{255, 134}));
    EXPECT_EQ(box->layoutSize(), (Point{323, 208}));
    EXPECT_EQ(all<TextField>(*box).front()->formatAt(0).align, Align::centre);

    // Seven lines are too many for the usual height. The text is then indented instead of centred,
    // and the buttons and the height move down with it.
    box->setMessage("1<br>2<br>3<br>4<br>5<br>6<br><font color='#ff0000'>7</font>");
    const auto* text = all<TextField>(*box).back();
    EXPECT_EQ(text->formatAt(0).indent, 24);
    // Six digits and six line breaks come before it, so index 12 is the coloured 7.
    EXPECT_EQ(text->formatAt(12).color, 0xFF0000U);
    EXPECT_GT(box->buttons()[0]->y(), text->y() + text->height());
    EXPECT_EQ(box->contentHeight(), box->buttons()[0]->y() + 31);
    // A new message must move the existing buttons and not add a second set.
    EXPECT_EQ(box->buttons().size(), 3U);
}

TEST_F(Panels, BoxesAnswerForEscapeEnterAndTheirCloseButton)
{
    // A box with OK alone reports nothing when it is closed, while others report their refusing
    // button. Enter answers OK or YES, and for ACCEPT with REFUSE it closes the box without an
    // answer.
    const struct {
        int flags;
        std::vector<int> closed;
        std::vector<int> entered;
    } cases[]{
        {MAlert::OK, {}, {MAlert::OK}},
        {MAlert::YES | MAlert::NO | MAlert::CANCEL, {MAlert::CANCEL}, {MAlert::YES}},
        {MAlert::ACCEPT | MAlert::REFUSE, {MAlert::REFUSE}, {}},
    };
    for (const auto& [flags, closed, entered] : cases) {
        clickClose(*MAlert::show(asking(flags)));
        EXPECT_EQ(std::exchange(answers, {}), closed);
        MAlert::show(asking(flags));
        api().layerManager->escPress();
        EXPECT_EQ(std::exchange(answers, {}), closed);
        MAlert::show(asking(flags))->doEnterHandler();
        EXPECT_EQ(std::exchange(answers, {}), entered);
        EXPECT_EQ(popLayer().count(), 0);
    }
}

TEST_F(Panels, BoxesTellOfTheirCheckBoxAndStayForCheck)
{
    auto options = asking(MAlert::OK | MAlert::CHECK);
    options.showTip = options.needMetionParam = true;
    std::vector<int> ends;
    options.clickClose = [&](int state) { ends.push_back(state); };
    const auto box = MAlert::show(options);
    // This button answers but leaves the box open, so the next two clicks still find it.
    click("Ver");
    EXPECT_EQ(ticked, 0);
    click("Não mostrar novamente");
    click("OK");
    // The box has already ended with OK, and a second disposal must not report another end.
    box->dispose();
    EXPECT_THAT(answers, ElementsAre(MAlert::CHECK, MAlert::OK));
    EXPECT_EQ(ticked, 1);
    MAlert::show(options)->dispose();
    // The box answered with its tick set ends with 1, and the one disposed without an answer ends
    // with -1.
    EXPECT_THAT(ends, ElementsAre(1, -1));
}

TEST_F(Panels, BoxesShowOneAfterTheOtherWhateverTheirHandlersDo)
{
    Ref<MAlert> first;
    // The handler of the first box asks for another and disposes the box that is calling it. The
    // new one still has to queue behind those already waiting.
    first = MAlert::show({.text = "1", .close = [&](CloseEvent) {
                              MAlert::show({.text = "4"});
                              first->dispose();
                          }});
    const auto fail = [](auto) { throw Error("on purpose"); };
    MAlert::show({.text = "2", .close = fail, .clickClose = fail});
    // A box disposed while it waits must not come up later, so "3" is missing from the order
    // below.
    MAlert::show({.text = "3"})->dispose();
    int errors = 0;
    // Both handlers of the second box throw. The hook counts the two errors, and the queue has to
    // reach "4" all the same.
    const auto hook = onUncaught([&](const Uncaught&) { return ++errors > 0; });
    for (const char* text : {"1", "2", "4"}) {
        EXPECT_THAT(textsIn(popLayer()), ElementsAre(text, "OK"));
        click("OK");
    }
    // The hook refers to a local counter and must not outlive it.
    removeUncaught(hook);
    EXPECT_EQ(errors, 2);
    EXPECT_EQ(popLayer().count(), 0);

    const auto waiting = MAlert::show({});
    const auto urgent = MAlert::showCurAlert({});
    const auto later = MAlert::show({});
    // The end of the first box must not bring up the last one while the urgent box is still open.
    waiting->dispose();
    EXPECT_THAT(popLayer().children(), ElementsAre(urgent));
}

TEST_F(Panels, ABoxStaysInTheParentThatItWasGivenAndHoldsNobodyUp)
{
    const auto parent = shown(create<Container>());
    const auto asked = MAlert::show({.parent = parent.get()});
    const auto waiting = MAlert::show({.parent = parent.get()});
    const auto last = MAlert::show({});
    // In the first round the parent leaves the stage, and the queue then moves past both of its
    // boxes to the last one, which the second round finds in the common layer.
    for (const Ref<Container>& holder : {parent, Ref<Container>(&popLayer())}) {
        const Ref<DisplayObject> box = holder->child(0); // a box that somebody removes is shown again
        holder->removeAll();
        stage.pass(100);
        EXPECT_THAT(holder->children(), ElementsAre(box));
        parent->removeFromParent();
        stage.pass(100);
    }
    last->dispose();
    EXPECT_EQ(popLayer().count(), 0);
    shown(parent);
    // Both boxes stayed with their parent, so they are there again as soon as it returns.
    EXPECT_THAT(parent->children(), ElementsAre(asked, waiting));
}

TEST_F(Panels, ABoxWhoseParentIsDeletedCallsNobody)
{
    auto parent = shown(create<Container>());
    const auto fail = [](auto) { ADD_FAILURE() << "into the parent"; };
    // The options carry a plain pointer, which does not keep the parent alive.
    const AlertOptions options{.parent = parent.get(), .close = fail, .clickClose = fail};
    const auto asked = MAlert::show(options);
    MAlert::show(options);
    const auto timed = MTimerAlert::show(1, MAlert::OK, options);
    parent->removeFromParent();
    // Drops the last reference, after the stage has let go of the parent. The time that follows is
    // longer than the countdown, so the timed box too gets its chance to call a handler.
    parent = nullptr;
    stage.pass(3000);
    asked->dispose();
    EXPECT_EQ(popLayer().count(), 0);
    // The boxes that lost their parent must not block the queue for the next one.
    const auto next = MAlert::show({});
    EXPECT_THAT(popLayer().children(), ElementsAre(next));
}

TEST_F(Panels, AModulesOwnKindOfBoxWaitsForItsTurn)
{
    struct Own : MAlert {
        Own() : MAlert({.text = "own"}) {}
        // Puts the derived box into the common queue, where it waits like an ordinary one instead
        // of showing itself.
        static Ref<MAlert> ask() { return alertList().append(create<Own>()); }
    };
    const auto first = MAlert::show({});
    const auto own = Own::ask();
    EXPECT_FALSE(own->parent());
    first->dispose();
    EXPECT_THAT(popLayer().children(), ElementsAre(own));
}

TEST_F(Panels, BoxesAndDialogsFollowTheSizeOfTheGame)
{
    const auto box = MAlert::show({});
    const auto warning = WarningMAler::show({});
    const auto payment = MSelectPayAlert::show({});
    stage.frame();
    config().setGameSize(1200, 675);
    stage.frame();
    // The box of 323 by 208 is centred anew in 1200 by 675: half of 877 is 438.5 and half of 467
    // is 233.5.
    EXPECT_EQ(box->position(), (Point{438, 233}));
    EXPECT_EQ(warning->position(), (Point{440, 235}));
    EXPECT_EQ(payment->position(), (Point{439, 234}));
}

TEST_F(Panels, ATimedBoxAnswersASecondAfterZero)
{
    auto options = asking(MAlert::OK);
    options.seconds = 2;
    MAlert::show({.text = "before"});
    const auto box = alert(options);
    MTimerAlert::show(2, MAlert::YES, asking(MAlert::NO)); // has no button that could show the countdown
    // Disposed before its time, so its countdown must not add an OK to the answers.
    MTimerAlert::show(1, MAlert::OK, asking(MAlert::OK))->dispose();
    stage.frame();
    EXPECT_THAT(textsIn(*box), ElementsAre("?", "OK(2)"));
    // At 2.9 seconds the label already reads 0, but the answer is not due until a full second
    // after that, at 3.
    stage.pass(2900);
    EXPECT_THAT(textsIn(*box), ElementsAre("?", "OK(0)"));
    EXPECT_THAT(answers, IsEmpty());
    stage.pass(2000);
    EXPECT_THAT(answers, ElementsAre(MAlert::OK, MAlert::YES));
    // The untimed box stays open, and it did not hold up the countdowns.
    EXPECT_EQ(popLayer().count(), 1);
}

TEST_F(Panels, ABoxThatCountsDownClosesOnlyWithItsCount)
{
    const auto box = MCutDownTimeAlert::show(3, "em", "tip", asking(MAlert::OK | MAlert::IMMEDIATE_ENTER_BATTLE));
    // Both buttons answer, OK with 0, but neither closes the box, and escape does nothing at all.
    click("OK");
    click("Entrar na batalha agora");
    api().layerManager->escPress();
    stage.pass(2500);
    // After 2.5 seconds of 3 the started second still counts, so 1 is shown.
    EXPECT_THAT(textsIn(*box), testing::Contains("1seg"));
    stage.pass(500);
    EXPECT_FALSE(box->parent());
    EXPECT_THAT(answers, ElementsAre(0, MAlert::IMMEDIATE_ENTER_BATTLE));
}

TEST_F(Panels, ACountdownLapsesOnlyForTheBoxThatIsStillOpen)
{
    int lapses = 0;
    const auto countdown = create<CountdownBox>(
        3000, CountdownBox::Button::last, [](int left) { return "Não " + std::to_string(left); }, [&] { ++lapses; });
    countdown->show(alert(asking(MAlert::YES | MAlert::NO, "old")));
    stage.pass(2000);
    // The new box takes over the countdown from the beginning. The old one would have lapsed at
    // 3000, before the check at 3200.
    countdown->show(alert(asking(MAlert::YES | MAlert::NO, "new")));
    stage.pass(1200);
    // 1200 of 3000 are gone, and the remaining 1800 are rounded up to 2 seconds.
    EXPECT_THAT(textsIn(popLayer()), ElementsAre("new", "Sim", "Não 2"));
    stage.pass(1920);
    EXPECT_EQ(lapses, 1);
    EXPECT_EQ(popLayer().count(), 0);

    countdown->show(alert(asking(MAlert::YES | MAlert::NO)));
    // An answer stops the countdown, so the long wait afterwards adds no lapse. A lapse itself
    // does not call the close handler either.
    click("Sim");
    stage.pass(4000);
    EXPECT_EQ(lapses, 1);
    EXPECT_THAT(answers, ElementsAre(MAlert::YES));
}

// --- Dialogs ---

TEST_F(Panels, AWarningTakesOnlyTheRightTextAndHandsTheFocusOn)
{
    const char* typed[]{"y", " Y", "", "[Y]"};
    // All four are opened before the first is answered. The loop below never clicks a field, so
    // each dialog has to take the focus when its turn comes.
    for (size_t i = 0; i < std::size(typed); ++i)
        WarningMAler::show({.matchStr = Texts{"[Y]", "y"}, .closeHandler = keep()});
    for (const char* text : typed) {
        EXPECT_EQ(popLayer().count(), 1);
        stage.type(text);
        stage.key(key::enter);
    }
    // The comparison is exact: "y" and "[Y]" are in the list, while the space in " Y" and the
    // empty text lead to CANCEL.
    EXPECT_THAT(answers, ElementsAre(MAlert::OK, MAlert::CANCEL, MAlert::CANCEL, MAlert::OK));

    answers.clear();
    WarningMAler::show({.closeHandler = keep()});
    click("OK");
    clickClose(*WarningMAler::show({.matchStr = Texts{""}, .closeHandler = keep()}));
    WarningMAler::show({.closeHandler = keep()});
    click("Cancelar");
    // Three dialogs ended in three ways and one answer came, so not every way out reaches the
    // handler.
    EXPECT_THAT(answers, ElementsAre(MAlert::CANCEL));
}

TEST_F(Panels, ADialogKeepsTheFocusWhenThePanelThatOpenedItCloses)
{
    const auto first = panel();
    const auto dialog = WarningMAler::show({});
    first->dispose();
    // The dialog was opened later and owns the focus, which the end of the older panel must not
    // clear.
    EXPECT_EQ(stage->focus(), dialog->inputLabel.get());
    dialog->dispose();
    EXPECT_FALSE(stage->focus());
}

TEST_F(Panels, DialogsGrowWithTheirTexts)
{
    // `below` is what stands under the message.
    const auto places = [](MPanel& dialog, const DisplayObject& below) {
        const auto* message = all<TextField>(dialog).front();
        const auto* button = all<MCacheAsset1Btn>(dialog).front();
        EXPECT_LE(message->y() + message->textHeight() - 6, below.y());
        return std::tuple(below.y(), button->y(), dialog.contentHeight());
    };
    const auto warning = [&](std::string text) {
        // Created without being shown, so the layout has to be ready before any frame.
        const auto dialog = create<WarningMAler>(WarningMAler::Options{.message = std::move(text)});
        return places(*dialog, *dialog->inputLabel);
    };
    const auto payment = [&](std::string text) {
        const auto dialog = create<MSelectPayAlert>(MSelectPayAlert::Options{.message = std::move(text)});
        return places(*dialog, *all<MCheckBox>(*dialog).front());
    };
    EXPECT_EQ(warning("1<br>2"), std::tuple(73, 134, 167));
    // Two lines fit into the usual layout. Each further line moves everything under the message by
    // 22, so two more make 44.
    EXPECT_EQ(warning("1<br>2<br>3<br>4"), std::tuple(73 + 44, 134 + 44, 167 + 44));
    EXPECT_EQ(payment("1"), std::tuple(65, 135, 170));
    EXPECT_EQ(payment("1<br>2"), std::tuple(65 + 22, 135 + 22, 170 + 22));
}

TEST_F(Panels, TabReachesNothingBeneathADialog)
{
    // Has to exist for the whole test, since it is what moves the focus on tab.
    const auto focus = create<MyFocusManager>();
    const auto field = shown(create<TextField>(), 20, 20);
    field->setInput(true);
    const auto first = WarningMAler::show({});
    stage.frame();
    stage.key(key::tab);
    EXPECT_EQ(stage->focus(), first->inputLabel.get());

    // This box has no field of its own, so tab must find nothing, neither in the dialog beneath
    // nor on the stage.
    const auto box = MAlert::showCurAlert({});
    stage.frame();
    stage->setFocus(nullptr);
    stage.key(key::tab);
    EXPECT_FALSE(stage->focus());
    for (const Ref<MPanel>& each : {Ref<MPanel>(box), Ref<MPanel>(first)}) each->dispose();
    stage.key(key::tab);
    EXPECT_EQ(stage->focus(), field.get());

    const auto form = panel();
    for (const int y : {0, 40}) {
        const auto line = create<TextField>();
        line->setInput(true);
        line->setY(y);
        form->addContent(line);
    }
    stage.frame();
    const auto lines = all<TextField>(*form);
    // The third press wraps around from the last field of the panel to its first.
    for (const size_t i : {0, 1, 0}) {
        stage.key(key::tab);
        EXPECT_EQ(stage->focus(), lines[i]);
    }
}

TEST_F(Panels, OneCurrencyIsAlwaysTicked)
{
    definePicture("shared.pubImage42", picture(60, 15));
    const auto dialog = MSelectPayAlert::show({.closeHandler = keep()});
    MSelectPayAlert::show({.closeHandler = keep()});
    const auto boxes = all<MCheckBox>(*dialog);
    // A click on the ticked box does not clear it. Ticking the other one is the way to clear it.
    click(*boxes[0]);
    EXPECT_TRUE(boxes[0]->selected());
    click(*boxes[1]); // on the picture of the coin
    EXPECT_FALSE(boxes[0]->selected());
    click("OK");
    click("Cancelar");
    EXPECT_THAT(answers, ElementsAre(MSelectPayAlert::LJ));
    EXPECT_EQ(ticked, -1);
    EXPECT_EQ(popLayer().count() + tipLayer().count(), 0);
}

TEST_F(Panels, AnInputPanelLimitsNumbersHoweverLongTheyAre)
{
    std::string got;
    // The panel is disposed first and the text is used afterwards, so both the handler and the
    // text must survive the end of the panel.
    const std::vector<MInputPanel::Handler> handlers{[&](MInputPanel& from, const std::string& text) {
        from.dispose();
        got = text;
    }};
    const auto dialog = shown(create<MInputPanel>("", "n", "", "how many", "", Texts{"take", "idle"}, handlers));
    dialog->inputLimit(100);
    EXPECT_THAT(textsIn(*dialog), ElementsAre("n", "how many", "take", "idle"));
    // The prompt vanishes as soon as its field is clicked, so it cannot mix with what is typed.
    click("how many");
    EXPECT_THAT(textsIn(*dialog), ElementsAre("n", "take", "idle"));
    // Text without digits counts as 0. The last two cases do not fit into 32 bits, and the 900
    // digits fit into no integer type, yet both must stop at the limit of 100.
    const std::pair<std::string, int> cases[]{
        {"abc", 0}, {"99", 99}, {"4294967301", 100}, {std::string(900, '9'), 100}};
    for (const auto& [text, value] : cases) {
        dialog->input().selectAll();
        stage.type(text);
        EXPECT_EQ(dialog->value(), value) << text;
    }
    // There are two buttons and one handler. The second button does nothing, and the panel stays
    // open for the first.
    click("idle");
    click("take");
    EXPECT_EQ(got, "100");
    EXPECT_FALSE(dialog->parent());
}

TEST_F(Panels, ALongHintUnderTheInputShowsWhole)
{
    shown(create<MInputPanel>("", "", "", "", "Até doze letras, sem espaços nem sinais", Texts{},
                              std::vector<MInputPanel::Handler>{}));
    const auto* hint = all<TextField>(*stage).back();
    // Nothing to scroll sideways and a last scroll line of 1 mean that the whole text fits into
    // its field.
    EXPECT_EQ(hint->maxScrollH(), 0);
    EXPECT_EQ(hint->maxScrollV(), 1);
}

TEST_F(Panels, ANameIsCutAtTwelveUnitsAndItsFirstKeyIsNoShortcut)
{
    int shortcuts = 0;
    stage->on(ev::keyDown, [&] { ++shortcuts; }, {.priority = 1});
    const auto dialog = shown(create<RenamePanel>("name", "tip", "title"));
    dialog->configInput(12);
    // One of the three presses is kept from the listener on the stage, although that was added
    // before the panel.
    for (const int code : {key::escape, key::a, key::a}) stage.key(code);
    EXPECT_EQ(shortcuts, 2);

    // A Chinese character counts two units and a Latin letter one. A character is kept if fewer
    // than 12 units stand before it, so the one after 11 letters stays although it makes 13, while
    // a seventh Chinese character is cut.
    const std::pair<const char*, const char*> cases[]{
        {"abcdefghijk龙", "abcdefghijk龙"}, {"一二三四五六七", "一二三四五六"}, {"abcdefghijklmnop", "abcdefghijkl"}};
    for (const auto& [typed, kept] : cases) {
        dialog->input().selectAll();
        stage.type(typed);
        EXPECT_EQ(dialog->input().text(), kept);
    }
    click("OK");
    // OK does not close the panel by itself.
    EXPECT_TRUE(dialog->parent());
}

} // namespace

} // namespace ui
