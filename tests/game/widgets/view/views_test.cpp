/*
 * Checks notices, speech bubbles, the waiting box, windows and rolling or painted numbers on a
 * simulated stage. Time passes when a test asks for it with stage.frame() or stage.pass(), so
 * expectations can name the frame in which something moves or vanishes. Art comes from fake
 * loaders: a test puts pictures into loaders->art, or finishes or fails a request by hand, to fix
 * the moment at which a view gets its graphics. Results are read from the display tree, as texts,
 * positions and single pixels, rather than from the views' internals.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/module/ModuleList.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/view/InputView.h"
#include "game/widgets/view/LocalStorePanel.h"
#include "game/widgets/view/NumberText.h"
#include "game/widgets/view/Paopao.h"
#include "game/widgets/view/QuickTips.h"
#include "game/widgets/view/TweenRollNumeric.h"
#include "game/widgets/view/WaitingLoadingPanel.h"
#include "game/widgets/view/connectionViews.h"
#include "game/world/effect/NavigationEffect.h"
#include "support/FakeCache.h"
#include "support/ShownGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Views : ShownGame {
    // Returns the numbers that the reels show in their middle row.
    static std::string faces(DisplayObject& roller)
    {
        // Reels are read in the order in which all() lists them, one number per reel, so four
        // reels that show 0, 0, 7 and 2 give "0072".
        std::string text;
        for (const auto* reel : all<OneTweenRollNum>(roller)) text += std::to_string(reel->getCenterNum()->num);
        return text;
    }
};

// --- Notices ---

TEST_F(Views, ANoticeRisesHoldsAndFades)
{
    const auto notices = create<QuickTips>();
    notices->show("<b>one</b>");
    const auto* line = all<TextField>(tipLayer()).at(0);
    EXPECT_EQ(line->toStage({}), (Point{150, 140}));
    // The frame counts add up: the checks fall 10, 30, 80 and 90 frames after the start. An alpha
    // of 1.5 is meant, because the surplus above 1 is part of the same counter that later fades
    // the line.
    for (const auto& [frames, y, alpha] : {std::tuple{10, 80, 0.5}, {20, 60, 1.5}, {50, 60, 1.0}, {10, 40, 0.5}}) {
        stage.frame(frames);
        EXPECT_EQ(line->y(), y);
        EXPECT_NEAR(line->alpha(), alpha, 1e-9);
    }
    // A change of the game's size must move a line that is already on its way. No frame passes
    // between the resize and the check, so the shift from x 150 to 250 can't wait for the next
    // tick.
    config().setGameSize(1200, 600);
    EXPECT_EQ(line->toStage({}), (Point{250, 140}));
    // 90 + 19 = 109 frames leave the line in place, and the 110th removes it together with the
    // tick registration.
    stage.frame(19);
    EXPECT_EQ(tipLayer().count(), 1);
    stage.frame();
    EXPECT_EQ(tipLayer().count(), 0);
    EXPECT_FALSE(api().tickManager->inTick(notices.get()));
}

TEST_F(Views, NoticesMoveUpAsPlainTextAndTakeOverTheLinesClocks)
{
    const auto notices = create<QuickTips>();
    notices->show("1");
    stage.frame(60);
    // Three lines are the limit here, so the fourth notice pushes out "1". Entities are decoded
    // once, which turns "&amp;amp;" into "&amp;" and not into "&", and the colour of a font tag
    // gives way to the standard one.
    for (const auto* text : {"a &lt;b&gt; &amp;amp;", "<font color='#ff0000'>3</font>", "4"}) notices->show(text);
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("a <b> &amp;", "3", "4"));
    EXPECT_EQ(all<TextField>(tipLayer())[1]->formatAt(0).color, 0xFFFC00U);
    // A single notice lasts 110 frames. The clock begun by "1" has reached 60 + 55 = 115, so the
    // line at the top goes, although its present text was shown for 55 frames.
    stage.frame(55);
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("3", "4"));
}

// --- Bubbles ---

TEST_F(Views, ABubbleFitsItsTextAndStaysFiveSecondsFromTheLastOne)
{
    loaders->art["qorv.common.PaopaoAsset"] = create<BitmapView>(Bitmap::make(10, 10, {.fill = 0xFF00FF00}));
    game().paopaoSource = create<PaopaoSoure>();
    // The art measures 10 × 10, so a green pixel at (180, 113) proves that the source enlarged it
    // to nearly the size of the largest bubble, 182 × 115.
    EXPECT_EQ(game().paopaoSource->bgAsset4->pixel(180, 113), 0xFF00FF00);

    const auto role = create<Container>();
    const auto bubble = create<PaopaoPanel>();
    bubble->show("olá", role.get(), {10, -20});
    EXPECT_EQ(role->child(0)->bounds(role.get()), (Rect{-70, -245, 182, 55}));
    EXPECT_EQ(role->child(1)->position(), (Point{-66, -240}));
    stage.pass(3000);
    // The second text comes 3000 ms after the first and restarts the five seconds. The bubble is
    // therefore still there 8000 ms after the first call and goes one frame later. A count of two
    // children shows that background and text were reused, not added again.
    bubble->show("1\n2\n3\n4\n5\n6\n7\n8", role.get());
    EXPECT_EQ(role->child(0)->height(), 115);
    stage.pass(5000);
    EXPECT_EQ(role->count(), 2);
    stage.frame();
    EXPECT_EQ(role->count(), 0);
    EXPECT_FALSE(api().tickManager->inTick(bubble.get()));
}

TEST_F(Views, WithoutArtABubbleIsItsText)
{
    game().paopaoSource = create<PaopaoSoure>();
    const auto role = create<Container>();
    const auto bubble = create<PaopaoPanel>();
    bubble->show("olá", role.get());
    EXPECT_THAT(textsIn(*role), ElementsAre("olá"));
    bubble->dispose();
    // After dispose() a further show() must add nothing to the role.
    bubble->show("tarde", role.get());
    EXPECT_EQ(role->count(), 0);
}

// --- The waiting box ---

TEST_F(Views, TheWaitingBoxShowsTheLastRequestOnceItsArtIsIn)
{
    const auto box = create<WaitingLoadingPanel>();
    EXPECT_EQ(loaders->takeLog(), "s:ui/logo.swf");
    int cancelled = 0;
    // Both requests and the progress arrive before the art. The later request replaces the earlier
    // one, and finish() then brings up "second" alone.
    box->showLoading("first");
    box->showLogin("second", [&] { ++cancelled; });
    box->setProgress(1, 2);
    loaders->loaders.back()->finish();
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("second"));
    EXPECT_EQ(tipLayer().child(0)->position(), (Point{372, 172}));
    // The point lies far from the box, near the corner of the stage. That it still hits the tip
    // layer means that the view catches the mouse around the box too.
    EXPECT_TRUE(tipLayer().contains(stage->targetAt({990, 490})));

    auto* close = all<skin::Button>(tipLayer()).at(0);
    click(*close);
    EXPECT_EQ(cancelled, 1);
    EXPECT_EQ(tipLayer().count(), 0);

    // Closing must not wipe out what the callback itself opens: the request made from inside it
    // has to be on show after the click.
    box->showLogin("third", [&] { box->showLoading("in its place"); });
    click(*close);
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("in its place"));
    box->hide();

    box->showModuleLoading(ModuleType::BAG);
    EXPECT_FALSE(close->visible());
    // 3 of 8 is 37.5%, and the extra text goes between the module's name and the percentage.
    // Below, an unknown module leaves the name out, and a total of 0 gives 0.0% instead of a
    // division by zero.
    box->setProgress(3, 8, "!");
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre(ModuleList::getInfo(ModuleType::BAG)->name() + "![lan0]37.5%"));
    box->showModuleLoading(-5);
    box->setProgress(3, 0);
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("[lan0]0.0%"));
}

TEST_F(Views, AnOperatorHasItsOwnBoxAndHidingForgetsARequest)
{
    // The platform has to be set before the box is created, since the box requests its art on
    // creation.
    game().platform = "tovrin";
    const auto box = create<WaitingLoadingPanel>();
    EXPECT_EQ(loaders->takeLog(), "s:ui/logo_tovrin.swf");
    box->showLoading("early");
    // hide() drops the waiting request, so the art that arrives afterwards brings up nothing. The
    // next request appears at once because the art is in by then.
    box->hide();
    loaders->loaders.back()->finish();
    EXPECT_EQ(tipLayer().count(), 0);
    box->showLoading("now");
    config().setGameSize(1200, 600);
    EXPECT_EQ(tipLayer().child(0)->position(), (Point{476, 175}));
}

TEST_F(Views, TheWaitingBoxComesWhenItsArtHasFailedOnce)
{
    const auto box = create<WaitingLoadingPanel>();
    box->showLoading("early");
    loaders->loaders.back()->fail();
    // After the failure a second loader is created within these 4000 ms. The request made before
    // the failure is kept and shown when that one finishes.
    stage.pass(4000);
    ASSERT_EQ(loaders->loaders.size(), 2U);
    loaders->loaders.back()->finish();
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("early"));
}

// --- Windows ---

TEST_F(Views, TheVeilCoversAllLayers)
{
    ReconnectView::inst().show();
    EXPECT_EQ(stage->targetAt({999, 499}), &ReconnectView::inst());
    EXPECT_THAT(textsIn(*root), ElementsAre("[reconnectTip]"));
    ReconnectView::hide();
    EXPECT_THAT(textsIn(*root), IsEmpty());
}

TEST_F(Views, TheDelayWindowFollowsTheHeartbeats)
{
    // The reference keeps the old panel alive after dispose(). Otherwise a new panel could get the
    // same address, and the last comparison would mean nothing.
    const Ref<NetDelayPanel> panel = &NetDelayPanel::inst();
    panel->show();
    EXPECT_THAT(textsIn(*panel), testing::Contains("[lan2]"));
    auto& beats = *game().debugInfo->socketInfo;
    // The mean of 30 and 45 is 37.5, printed with two decimals. The list below it puts the latest
    // delay first.
    for (const int delay : {30, 45}) {
        beats.heartTimerSend(1000);
        beats.heartTimerReceive(1000 + delay);
    }
    EXPECT_THAT(textsIn(*panel),
                testing::Contains("[lan1]" + Date::now().timeText()
                                  + "\n[lan3]5[lan4]37.50ms\n-----------\n[lan5]1[lan6]45ms\n[lan5]2[lan6]30ms\n"));
    panel->doEscHandler();
    panel->dispose();
    EXPECT_NE(&NetDelayPanel::inst(), panel.get());
}

TEST_F(Views, HoweverTheStorePromptClosesTheCacheIsOn)
{
    struct Cache : FakeCache {
        void setCanCache(bool on) override { log += on ? "on " : "off "; }
        // Appends its word and returns true, as the log can't be empty after that.
        bool saveCacheList() override { return !(log += "saved ").empty(); }
        std::string log;
    };
    const auto cache = create<Cache>();
    api().cacheManager = cache;
    for (const bool confirm : {true, false}) {
        const auto panel = create<LocalStorePanel>();
        api().layerManager->addPopPanel(panel.get());
        // Held by a reference so that the button can still be asked about its effect after the
        // panel is disposed of.
        const Ref<DisplayObject> button = all<ui::MCacheAsset1Btn>(*panel).at(0);
        EXPECT_TRUE(NavigationEffect::hasEffect(button.get()));
        stage.frame();
        EXPECT_EQ(panel->position(), (Point{264, 60}));
        if (confirm)
            click(*button);
        else
            api().layerManager->escPress();
        EXPECT_EQ(panel->parent(), nullptr);
        panel->dispose();
        // The cache must be switched on before the list is saved, and dispose() must not repeat
        // either step after the prompt has closed. The exchange empties the log for the second
        // round.
        EXPECT_EQ(std::exchange(cache->log, {}), "on saved ");
        EXPECT_FALSE(NavigationEffect::hasEffect(button.get()));
    }
}

TEST_F(Views, TheNumberInputConfirmsOnlyWhatIsAboveZero)
{
    std::vector<int> told;
    // With a maximum of 5 the untouched input confirms 1. With a maximum of 0 nothing above zero
    // is possible, so the view closes without telling a value.
    for (const int most : {5, 0}) {
        const auto view = create<InputView>(0, most, "title");
        api().layerManager->addPopPanel(view.get());
        view->on("INPUT_CLICK_OK", [&, asked = view.get()] { told.push_back(asked->value()); });
        click(*all<ui::MCacheAsset1Btn>(*view).at(0));
        EXPECT_EQ(view->parent(), nullptr);
    }
    EXPECT_THAT(told, ElementsAre(1));
}

// --- Rolling numbers ---

TEST_F(Views, AReelBeginsWithItsFaceInTheCentre)
{
    for (const auto& [direction, fromTop] : {std::pair{OneTweenRollNum::UP, "901"}, {OneTweenRollNum::DOWN, "109"}}) {
        const auto reel = create<OneTweenRollNum>(3, direction);
        reel->setStartNum(0);
        // Rows are 20 high, so a face at y 0, 20 or 40 fills place 0, 1 or 2. Faces parked outside
        // the window are left out, and a dot would remain where a row has no face.
        std::string rows = "...";
        for (const auto* face : all<RollNumBitmap>(*reel))
            if (face->y() >= 0 && face->y() < 60) rows[static_cast<size_t>(face->y() / 20)] = "0123456789"[face->num];
        EXPECT_EQ(rows, fromTop);
    }
}

TEST_F(Views, ReelsStopOneAfterAnotherAndThenFlash)
{
    for (const auto& [side, order] : {std::pair{OneTweenRollNum::RIGHT, "6543"}, {OneTweenRollNum::LEGT, "3456"}}) {
        const auto roller = shown(create<TweenRollNumeric>(1, 4, 3, OneTweenRollNum::DOWN, 20, 20, side));
        roller->setStartNum(72);
        // Four reels take the last four digits of 123456, and until play() they keep the start
        // number, padded to "0072". RIGHT stops the reel of the 6 first, LEGT that of the 3.
        roller->setStopNum(123456);
        EXPECT_EQ(faces(*roller), "0072");
        std::string stopped;
        int64_t lastStop = 0;
        int64_t flashed = 0;
        for (auto* reel : all<OneTweenRollNum>(*roller))
            reel->on(ev::complete, [&, reel] {
                stopped += faces(*reel);
                lastStop = clock::millis();
                EXPECT_EQ(reel->getCenterNum()->y(), 20);
            });
        // The roller reports its own end about 2800 ms after the last reel has stopped, which is
        // the time of the flashing.
        roller->on(ev::complete, [&] { flashed = clock::millis() - lastStop; });
        roller->play();
        stage.pass(1600); // its rolling time and the three slow steps
        EXPECT_EQ(stopped, "");
        stage.pass(12000);
        EXPECT_EQ(stopped, order);
        EXPECT_NEAR(static_cast<double>(flashed), 2800, 40);
        roller->dispose();
    }
}

TEST_F(Views, PictureReelsShareTheirPicturesUntilTheLastOneGoes)
{
    for (int face = 0; face < 6; ++face) OneTweenRollPic::pushSource(face, Bitmap::make(20, 20, {.fill = 0xFF0000FF}));
    const auto first = create<TweenRollPic>(1, 1);
    const auto second = shown(create<TweenRollPic>(100, 2));
    // The second roller still needs the pictures that the first one used, so disposing of the
    // first must leave them in place.
    first->dispose();
    second->setStartNum(0);
    second->setStopNum(51);
    // The roller is disposed of inside its own completion event, so it must bear that. Pixel (1,
    // 21) lies in the middle row, which begins at y 20.
    second->on(ev::complete, [&, roller = second.get()] {
        EXPECT_EQ(faces(*roller), "51");
        EXPECT_EQ(stage.pixel(1, 21), 0xFF0000FF);
        roller->dispose();
    });
    second->play();
    second->stop();
    stage.pass(4000);
    EXPECT_EQ(create<OneTweenRollPic>(3)->rollNum(), 4);
}

TEST_F(Views, PaintedNumbersAreMadeOfThePicturesOfTheirDigits)
{
    // The blue of a picture tells the digit, the red tells the set.
    for (const auto& [set, red] : {std::pair{"SG", 1U}, {"SR", 2U}, {"BG", 3U}, {"BR", 4U}})
        for (uint32_t digit = 0; digit < 10; ++digit)
            loaders->art["qorv.common." + std::string(set) + "Number" + std::to_string(digit)] =
                Bitmap::make(11, 13, {.fill = 0xFF000000 | red << 16 | digit});
    loaders->art["qorv.common.SRNumberDec"] = Bitmap::make(8, 4, {.fill = 0xFF123456});

    const auto number = shown(create<NumberText>());
    number->setValue(-25);
    // The last digit begins at x 28 and is 11 wide, which gives 39. The sign, 4 high, sits at y 6,
    // about the middle of digits that reach from 2 to 15.
    EXPECT_EQ(number->bounds(), (Rect{0, 2, 39, 13}));
    EXPECT_THAT((std::array{stage.pixel(0, 6), stage.pixel(11, 2), stage.pixel(28, 2)}),
                ElementsAre(0xFF123456, 0xFF020002, 0xFF020005));
    number->setValue(0); // the picture of the sign is missing
    EXPECT_EQ(stage.pixel(3, 2), 0xFF010000U);

    const auto strip = shown(create<RollNumData>(), 100, 200);
    // Going up from 8 passes 9 and wraps to 0; going down from 2 wraps to 9. A start of −4 upwards
    // gives one blank before the 0, while −1 downwards begins at the 9.
    for (const auto& [isUp, from, to, expected] :
         {std::tuple{true, 8, 2, "89012"}, {false, 2, 8, "21098"}, {true, -4, 1, " 01"}, {false, -1, 7, "987"}}) {
        strip->setData(isUp, from, to);
        std::string digits;
        for (int i = 0; i < strip->len(); ++i) {
            // Digits are 30 apart, downwards for a rising strip and upwards for a falling one. The
            // red part must name the set of that direction, or else the place counts as blank; the
            // low four bits are the digit.
            const uint32_t pixel = stage.pixel(110, 215 + (isUp ? 30 : -30) * i) & 0xFFFFFF;
            digits += pixel >> 16 == (isUp ? 3U : 4U) ? std::to_string(pixel & 15) : " ";
        }
        EXPECT_EQ(digits, expected);
    }
}

} // namespace
