/*
 * Runs the tips and the guide arrow inside a test game and checks what reaches the screen. The
 * first fixture asks for tips through `NewTipsUtil`, lets time pass until they are built and reads
 * the texts back from the display tree. The second completes the load of the guide's art by hand,
 * so a test decides whether the art comes before or after the request. Expected positions follow
 * from the sizes set up in the fixtures.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/common/display.h"
#include "game/features/beast/SaintTempleTables.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/tips/GuideTip.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/TipsPool.h"
#include "game/features/tips/kinds/simpleTips.h"
#include "game/features/tower/MysteryPlaceTemplate.h"
#include "game/features/tower/TowerInfo.h"
#include "game/widgets/cell/LoadingImg.h"
#include "runtime/package/Clip.h"
#include "support/ShownGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Something with a tip of 200 × 124. When the request brings data to compare with, there are two tips.
struct Pair : Object {};

struct Tips : ShownGame {
    Tips()
    {
        tips.addKind<Pair>([](Pair&, const TipsExtraData& data) {
            const auto blank = [](int height) {
                auto tip = create<NewBaseDynamicTips>();
                tip->addBlankLine(height);
                return tip;
            };
            // The frame adds 24 to the height, so the two tips are 84 and 124 high. The position
            // cases below reckon with these heights and the width of 200.
            return BuiltTips{blank(60), data.info.isNothing() ? nullptr : blank(100), 200};
        });
    }
    Texts show(const Value& info, const TipsExtraData& data = {}, const Rect& rect = {})
    {
        tips.show(info, nullptr, rect, data);
        return settled();
    }
    Texts settled()
    {
        stage.pass(160);
        return textsIn(*root);
    }
    NewBaseDynamicTips& tip() const { return *tips.shown().main; }
    uint32_t colourOf(size_t line) const { return all<TextField>(tip()).at(line)->formatAt(0).color.value_or(0); }

    NewTipsUtil& tips = NewTipsUtil::getInstance();
};

TEST_F(Tips, OnlyTheLastRequestIsBuiltAndAnyClickEndsIt)
{
    tips.show("first", nullptr, {});
    stage.pass(80);
    tips.show("second", nullptr, {});
    stage.pass(80);
    // By now 160 has passed since the first request, which is long enough for a tip to be built.
    // The empty layer shows that the second request started the wait again.
    EXPECT_EQ(tipLayer().count(), 0);
    EXPECT_THAT(settled(), ElementsAre("second"));
    stage.click(900, 400);
    EXPECT_EQ(tipLayer().count(), 0);

    // The handler asks for a tip while the click is still being handled, and that same click drops
    // the request.
    root->on(ev::click, [&] { tips.show("inside a click", nullptr, {}); });
    hitArea(root->graphics(), {0, 0, 50, 50});
    stage.click(10, 10);
    EXPECT_THAT(settled(), IsEmpty());
}

TEST_F(Tips, TheyKeepInsideTheGameAtAnyScale)
{
    // The tip stands 5 beyond the far corner of the rectangle: 100 + 40 + 5 = 145. At 755, 371 it
    // just fits, ending at 800 + 200 = 1000 and 416 + 84 = 500. One step further it flips to the
    // near side, 756 - 5 - 200 = 551 and 372 - 5 - 84 = 283. With a comparison the taller tip
    // counts: 360 - 5 - 124 = 231.
    const struct {
        Rect rect;
        bool compare;
        Point main;
        // The comparison stands on the outer side, at 145 + 200 or 695 - 200. If neither side has
        // room for 400, as with the rectangle 300 wide, the pair starts at the left edge with the
        // comparison at 0 and the main tip at 200.
        double compareX = 0;
    } cases[]{{{100, 100, 40, 40}, false, {145, 145}},     {{100, 100, -1, -1}, false, {104, 104}},
              {{755, 371, 40, 40}, false, {800, 416}},     {{756, 372, 40, 40}, false, {551, 283}},
              {{100, 100, 40, 40}, true, {145, 145}, 345}, {{900, 360, 40, 40}, true, {695, 231}, 495},
              {{360, 100, 300, 40}, true, {200, 145}, 0},  {{10.5, 50, 0, 400}, false, {15, 0}}};
    for (const double scale : {1.0, 0.7, 1.3}) {
        scaleGame(scale, {33 * (1 - scale), 7});
        for (const auto& [rect, compare, main, compareX] : cases) {
            // The request takes stage coordinates, so the rectangle is shifted and scaled here.
            // The tip's position is in game coordinates and must come out the same at each scale.
            const Point corner = root->toStage({rect.x, rect.y});
            show(create<Pair>(), {.info = compare ? Value(1) : Value()},
                 {corner.x, corner.y, rect.width * scale, rect.height * scale});
            EXPECT_EQ(tip().position(), main) << scale << " " << rect.x;
            if (compare) {
                EXPECT_EQ(tips.shown().compare->position(), (Point{compareX, main.y}));
            }
        }
    }
}

TEST_F(Tips, TheKindOfThingChoosesTheTip)
{
    const auto coins = create<ItemInfo>();
    coins->templateId = addItem(50)->templateId();
    const struct {
        Value info;
        std::string type;
        Texts lines;
    } cases[]{
        {"a <b>b</b>", "unknown", {"a b"}},
        {nullptr, "", {"\n\n   Loading...\n\n\n"}},
        {addItem(3), "", {"item 3"}},
        {coins, "", {"item 50"}},
        {create<ItemInfo>(), "", {}},
        {17, "", {}},
        {create<Container>(), "", {}},
        {create<CommonTipContent>("t", Texts{"1", "2"}), "", {"t", "1", " ", "2"}},
        {"x", "clubAwardTip", {"[lan0]", "x"}},
        {"x", "godsBfRewardTip", {"[awardBtnTip1]", "[awardBtnTip2]", "[awardBtnTip3]"}},
        {create<MysteryPlaceEntranceInfo>(), "", {"通天秘境", "[entrance]"}},
    };
    for (const auto& [info, type, lines] : cases) EXPECT_EQ(show(info, {.type = type}), lines);

    show("x");
    EXPECT_EQ(colourOf(0), ColorType::BLUE_9B);
    show("x", {.type = "htmlText"});
    EXPECT_EQ(colourOf(0), 0xFFFFFFU);

    const SaintBeastTowerTemplateInfo row{.stageNum = 4, .des = "boss"};
    const auto ready = create<SaintTowerTip>();
    ready->setSaintTowerInfo(&row);
    EXPECT_THAT(show(ready, {.info = plainTip("beside").main}), ElementsAre("[stageStr 4]", "[bossDes]boss", "beside"));

    game().isInBattleScene = true;
    show("x");
    EXPECT_EQ(tip().parent(), &api().layerManager->getBattleTip());
}

TEST_F(Tips, AFloorTellsWhetherItIsOpen)
{
    const auto floor = create<MysteryPlaceTemplateInfo>();
    floor->floor = 3;
    floor->description = "dark";
    floor->numCopper = 500;
    floor->numCoin = 7;
    // Values left unset still get their lines, with 0. Even a needed floor of 0 counts as not
    // passed while the game has no `TowerInfo`, so the condition, the last line, is red.
    EXPECT_THAT(show(floor), ElementsAre("    秘境3层", "dark", "挑战奖励：", "经验：0", "铜钱：500", "通天币：7",
                                         "挑战条件：", "通关通天塔0层"));
    EXPECT_EQ(colourOf(7), ColorType::RED_FF);
    game().setTowerInfo(create<TowerInfo>());
    floor->needTowerFloor = 40;
    for (const int passed : {39, 40}) {
        game().towerInfo()->maxPassFloorID = passed;
        show(floor);
        EXPECT_EQ(colourOf(7), passed == 40 ? ColorType::GREEN_3D : ColorType::RED_FF);
    }
}

TEST_F(Tips, LinesFollowEachOtherAndNarrowingWrapsNothingAnew)
{
    std::string text;
    for (int words = 0; words < 40; ++words) {
        text += words % 3 == 0 ? "装备" : "word ";
        const auto tip = create<NewBaseDynamicTips>();
        const auto& first = words % 2 == 0 ? tip->addCommonContent(text) : tip->addStringToField(text);
        const auto wide = TipsPool::inst().getText();
        wide->setWidth(180);
        wide->setText(text);
        wide->applyFormat(NewBaseTips::DEFAULT_FORMAT());
        EXPECT_EQ(first.lineCount(), wide->lineCount()) << text;

        // A string with its own place takes no part in the flow. After a text of two lines the
        // next one still goes to 12 + 19 × 2 = 50, and the height checked below ignores the 300.
        tip->addStringWithLoc(".", {}, false, 50, 300);
        EXPECT_EQ(tip->addStringToField(".").position(), (Point{10, 12.0 + 19 * first.lineCount()}));
        tip->show();
        // `show()` narrows the tip to its text: a text 100 wide gives 100 + 6 + 20 = 126, and the
        // most is 200. The wrapping must survive that, or the height would no longer fit the
        // lines.
        EXPECT_EQ(tip->width(), std::min(first.textWidth() + 6, 180.0) + 20);
        EXPECT_EQ(tip->height(), 24 + 19 * (first.lineCount() + 1));
        tip->hide();
    }
}

TEST_F(Tips, PooledPartsServeOneTipAtATimeAndComeBackClean)
{
    const auto first = create<NewBaseDynamicTips>();
    const auto* field = &first->addCommonContent("<b>red</b>", 0xFF0000, 20);
    first->addIconToField(Bitmap::make(10, 10), {0, 0, 30, 30});
    first->addLoadingImgToField("a/b/c", {0, 0, 15, 15});
    const auto* background = first->child(0);
    first->hide();
    EXPECT_THAT(loaders->pictures, IsEmpty());

    const auto second = create<NewBaseDynamicTips>();
    // The same address proves that the field came back from the pool. Its colour and size must be
    // reset, and the icon must lose its 30 × 30 stretch, or a new tip would inherit the look of
    // the old one.
    EXPECT_EQ(&second->addStringToField("plain"), field);
    EXPECT_EQ(field->formatAt(0).color, ColorType::BLUE_9B);
    EXPECT_EQ(field->textHeight(), 19);
    EXPECT_EQ(second->addIconToField(Bitmap::make(10, 10), {1, 2}).bounds(second.get()), (Rect{1, 2, 10, 10}));
    // `first` has already given its parts back, so hiding it again must not take them from
    // `second`, and showing it must not bring it back.
    first->hide();
    first->show();
    EXPECT_EQ(background->parent(), second.get());
    EXPECT_EQ(first->parent(), nullptr);

    auto& pool = TipsPool::inst();
    std::vector<Weak<TextField>> given;
    // Each field is returned twice and then held only weakly, so just those kept by the pool
    // survive. If a double return took two of the 32 places, only 16 different fields would fit.
    for (int i = 0; i < 40; ++i) {
        const auto text = create<TextField>();
        given.emplace_back(text);
        pool.gcText(text);
        pool.gcText(text);
    }
    EXPECT_EQ(std::ranges::count_if(given, [](const auto& text) { return static_cast<bool>(text); }), 32);
}

TEST_F(Tips, ObjectsShowTheirOwnTipsAtThePointer)
{
    std::vector<Ref<Container>> boxes;
    for (const int x : {0, 100}) {
        boxes.push_back(shown(create<Container>(), x, 0));
        hitArea(boxes.back()->graphics(), {0, 0, 50, 50});
        tips.addTipShow(boxes.back().get(), "old");
        tips.addTipShow(boxes.back().get(), std::to_string(x));
    }
    stage.move(10, 10);
    EXPECT_THAT(settled(), ElementsAre("0"));
    stage.move(110, 20);
    EXPECT_THAT(settled(), ElementsAre("100"));
    EXPECT_EQ(tip().position(), (Point{118, 28}));
    boxes[0]->setX(200);
    stage.move(210, 20);
    EXPECT_THAT(settled(), ElementsAre("0"));
    // The tip on the screen belongs to the other box, so this removal leaves it alone. Removing
    // its own box ends it, although the pointer has not moved.
    boxes[1]->removeFromParent();
    EXPECT_THAT(settled(), ElementsAre("0"));
    boxes[0]->removeFromParent();
    EXPECT_THAT(settled(), IsEmpty());
    shown(boxes[0]);
    tips.removeTipShow(boxes[0].get());
    stage.move(10, 10);
    EXPECT_THAT(settled(), IsEmpty());
}

TEST_F(Tips, LinksAskTheServerAndOnlyTheLatestCounts)
{
    addItem(3);
    addItem(4);
    const auto click = [](int64_t itemId, int templateId) {
        bus::common().emit(
            "showItemTip",
            record({{"userId", 9}, {"itemId", itemId}, {"itemTempId", templateId}, {"posX", 30}, {"posY", 40}}));
    };
    // The item that comes back has template 4 while the clicks name 3, so "item 4" means that the
    // server's item was used and "item 3" that the click's own template was. An id of 0 sends a
    // value that is no item, which counts as a refusal.
    const auto answer = [&](int64_t itemId) {
        const auto item = create<ItemInfo>();
        item->itemId = itemId;
        item->templateId = 4;
        bus::common().emit("loadItemInfoComplete", itemId > 0 ? Value(item) : Value(1));
        return settled();
    };
    click(0, 999);
    EXPECT_THAT(settled(), IsEmpty());
    click(0, 3);
    EXPECT_THAT(settled(), ElementsAre("item 3"));
    EXPECT_EQ(tip().position(), (Point{35, 45}));
    tips.hide();

    click(11, 3);
    click(12, 3);
    bus::common().emit("showStWeaponTip", record({{"userId", 9}, {"itemId", 13}, {"templateId", 5}}));
    EXPECT_THAT(connection->news(), ElementsAre(written(14045, i64(9), i64(11), 3), written(14045, i64(9), i64(12), 3),
                                                written(56200, i64(9), i64(13), 5)));
    EXPECT_THAT(answer(11), IsEmpty());
    EXPECT_THAT(answer(12), ElementsAre("item 4"));
    tips.hide();
    EXPECT_THAT(answer(0), IsEmpty());
    click(14, 3);
    EXPECT_THAT(answer(0), ElementsAre("item 3"));
    tips.hide();
    EXPECT_THAT(answer(0), IsEmpty());

    // The server refuses an earlier click. The last one still gets its item.
    click(15, 3);
    click(16, 3);
    EXPECT_THAT(answer(0), ElementsAre("item 3"));
    EXPECT_THAT(answer(16), ElementsAre("item 4"));
}

TEST_F(Tips, WithEffectsTheyGlideInFromTheLastOneAndFadeOut)
{
    tips.ENABLE_EFFECT = true;
    show("first", {}, {100, 100});
    stage.pass(400);
    tips.show(create<Pair>(), nullptr, {300, 110}, {.info = 1});
    EXPECT_EQ(all<BitmapView>(tipLayer()).size(), 1U);
    stage.pass(120);
    EXPECT_LT(tip().x(), 300);
    // The target is 300 + 5 = 305 and the first tip stood at 105, so the new one is still on its
    // way from the left. The comparison stays invisible meanwhile.
    EXPECT_GE(tip().x(), 280);
    EXPECT_EQ(tip().y(), 115);
    EXPECT_EQ(tips.shown().compare->alpha(), 0);
    stage.pass(600);
    EXPECT_EQ(tips.shown().compare->position(), (Point{505, 115}));
    EXPECT_EQ(tipLayer().count(), 2);
}

// --- The guide arrow ---

struct Guide : ShownGame {
    static Ref<Clip> box(const Rect& area)
    {
        auto clip = create<Clip>();
        hitArea(clip->graphics(), area);
        return clip;
    }
    // Finishes the load under way with art made here. The names `tipMc` and `txt` are set before
    // `finish()`, because the guide gets its text field from this art. A loader must already
    // exist, which is so even before the first `show()`.
    void artArrives()
    {
        const auto body = create<Container>();
        body->setName("tipMc");
        text->setName("txt");
        text->setHeight(40);
        body->add(text);
        bubble->add(body);
        loaders->art = {{"qorv.common.GuideTipAsset4", light},
                        {"qorv.common.GuideTipAsset2", box({0, 0, 30, 20})},
                        {"qorv.common.GuideTipAsset3_up", bubble}};
        loaders->loaders.back()->finish();
    }
    void show(std::string_view message, int dir, bool addLight = false)
    {
        guide.show(
            message, dir, {100, 200, 54, 56}, [](GuideTip& tip) { tipLayer().add(&tip); }, addLight,
            [this] { ++clicks; });
    }

    GuideTip& guide = GuideTip::getInstance();
    Ref<Clip> light = box({0, 0, 10, 10});
    Ref<Clip> bubble = box({-50, 0, 100, 40});
    Ref<TextField> text = create<TextField>();
    int clicks = 0;
};

TEST_F(Guide, ABubbleThatCameBeforeItsArtHasItsTextAndAloneTakesClicks)
{
    show("<b>here</b>", 3, true);
    EXPECT_EQ(guide.parent(), &tipLayer());
    artArrives();
    EXPECT_TRUE(loaders->loaders.at(0)->disposed);
    EXPECT_THAT(guide.children(), ElementsAre(bubble, light));
    // The bubble's origin is the middle of its top edge, so below the target it goes to 54 / 2 =
    // 27 and 56. The 10 × 10 light is stretched over the whole target.
    EXPECT_EQ(bubble->position(), (Point{27, 56}));
    EXPECT_EQ(light->bounds(root.get()), (Rect{100, 200, 54, 56}));
    EXPECT_EQ(text->text(), "here");

    show("one<br>two<br>three", 3);
    EXPECT_THAT(guide.children(), ElementsAre(bubble));
    EXPECT_EQ(text->y() + text->height() / 2, 20);
    stage.click(120, 220);
    // The bubble covers 256 to 296 down the stage, so this click hits it, while the one before
    // landed on the target and does not count.
    stage.click(120, 270);
    EXPECT_EQ(clicks, 1);

    show("without art", 1);
    guide.hide();
    EXPECT_FALSE(guide.parent());
}

TEST_F(Guide, ShowsWhenItsArtComesAfterAFailure)
{
    show("here", 3);
    loaders->loaders.back()->fail();
    // Within this time a second loader replaces the failed one. The request made before the
    // failure is kept and shown once the art is there.
    stage.pass(4000);
    ASSERT_EQ(loaders->loaders.size(), 2U);
    artArrives();
    EXPECT_THAT(guide.children(), ElementsAre(bubble));
}

TEST_F(Guide, TheBareArrowStandsInTheMiddleOfItsSide)
{
    artArrives();
    // The arrow is 80 long and 20 thick. Left of the target it stands at -80 and (56 - 20) / 2 =
    // 18, below it at (54 - 20) / 2 = 17 and 56. Directions 4 and 5 both put it above.
    const Rect places[]{{-80, 18, 80, 20}, {54, 18, 80, 20}, {17, 56, 20, 80}, {17, -80, 20, 80}, {17, -80, 20, 80}};
    for (int dir = 1; dir <= 5; ++dir) {
        show("", dir);
        ASSERT_EQ(guide.count(), 2);
        EXPECT_EQ(guide.child(0), light.get());
        const Rect arrow = guide.child(1)->bounds(&guide);
        const Rect rounded{std::round(arrow.x), std::round(arrow.y), std::round(arrow.width), std::round(arrow.height)};
        EXPECT_EQ(rounded, places[dir - 1]) << dir;
    }
}

} // namespace
