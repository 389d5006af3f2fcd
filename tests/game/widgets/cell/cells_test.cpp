/*
 * Puts icon cells on a test stage and checks which pictures they ask for, where these land and
 * what lies over them: counts, locks, tips and cooldown sectors. A cell is given a record, its
 * request waits in the loaders, and arrive() or a picture placed in loaders->held answers it, so a
 * test can look at the cell before and after. Tips and sectors need time, which passes through
 * stage.frame() and stage.pass(). Disposing a cell has to end its loads, tips and listeners, and
 * several tests close with that check.
 */
#include "game/core/art/ColorUtils.h"
#include "game/core/common/types/CategoryType.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/mount/RideTables.h"
#include "game/features/skill/SkillItemInfo.h"
#include "game/features/skill/battleBuffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/weapon/StweaponTables.h"
#include "game/widgets/cell/ImmortalsCell.h"
#include "game/widgets/cell/ListCellBase.h"
#include "game/widgets/cell/LoadingImg.h"
#include "game/widgets/cell/TimerEffect.h"
#include "game/widgets/cell/buffCells.h"
#include "game/widgets/cell/skillCells.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "support/ShownGame.h"

namespace {

using CategoryType::getGlowByQuality;
using testing::ElementsAre;
using testing::IsEmpty;

struct Cells : ShownGame {
    static Ref<Bitmap> picture(double width = 40, double height = 40)
    {
        return Bitmap::make(width, height, {.fill = 0xFFFFFFFF});
    }
    // Answers the newest request in the list, so there must be one. To answer an older request,
    // call loaders->arrive with its path.
    void arrive(double width = 40, double height = 40)
    {
        loaders->arrive(std::string(loaders->pictures.back().path), picture(width, height));
    }
    static void addLoadingMovie()
    {
        LoggedInGame::table("MovieTemplateList.txt", {{800019, 0, 0, 1, 0, 0, 60000, 0, false, 0, false, i8(4), 0}});
    }
    // Adds the table row before creating the record that refers to it. Skill 7 gets row 701 and
    // the icon s7; the record is made with level number 1.
    static Ref<SkillItemInfo> addSkill(int id, int cooldown, std::string_view script = "")
    {
        LoggedInGame::table("SkillTemplateList.txt", {{id * 100 + 1, id, 0, "s" + std::to_string(id), "", 1, 0, 0, "",
                                                       "", "", "", "", script, "", 0, cooldown, 2}});
        return create<SkillItemInfo>(id, 1);
    }
    static Ref<BattleBuffItemInfo> addBattleBuff(int id, std::string_view beneficial)
    {
        LoggedInGame::table("BuffTemplateList.txt", {{id, "", "", beneficial, "", 0, true, "", "", "b"}});
        auto buff = create<BattleBuffItemInfo>();
        buff->templateId = id;
        return buff;
    }
    // Looks at the lowest byte of the colour. The pictures are white, so a low value means that a
    // shade lies over them.
    bool dark(int x, int y) { return (stage.pixel(x, y) & 0xFF) < 0xA0; }
};

TEST_F(Cells, EachKindOfRecordHasItsOwnFolder)
{
    const auto card = create<RideStyleCardTemplateInfo>();
    card->ridePath = 42;
    const auto weapon = create<StweaponTemplateInfo>();
    weapon->setIconPath("w");
    LoggedInGame::table("BuffOutBattleTemplateList.txt", {{9, 0, "", "", 0, "", "outside", "", true}});
    const auto buff = create<BuffItemInfo>();
    buff->templateId = 9;
    buff->lv = 0;

    create<BaseCell>(addItem(60));
    create<BaseCell>(addSkill(7, 0)->getTemplate());
    create<BaseCell>(card.get());
    create<BaseBuffCell>()->setBuffItemInfo(buff);
    create<BattleBuffCell>()->setBattleBuffItemInfo(addBattleBuff(5, "true"));
    create<ImmortalsCell>()->setInfo(weapon.get());
    // An item given to this cell asks for nothing: seven cells are filled, but the log holds six
    // paths.
    create<ImmortalsCell>()->setInfo(addItem(61));
    EXPECT_EQ(loaders->takeLog(),
              "p:item/60.png p:skill/s7.png p:42/42.png p:item/outside.png p:buff/b.png p:immortals/w.png");
    // The cells were temporaries and are gone by now, and their unanswered requests went with
    // them.
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(Cells, ABattleBuffThatEndsTakesOnlyItsOwnTipAlong)
{
    for (const int wait : {50, 200}) { // before its tip opens, and after
        const auto cell = shown(create<BattleBuffCell>(), 100, 100);
        const auto other = shown(create<BattleBuffCell>(), 200, 100);
        for (const auto& each : {cell, other}) each->setBattleBuffItemInfo(addBattleBuff(5, "true"));
        cell->showTips();
        stage.pass(wait);
        // The other cell shows the same buff, yet its end must leave the tip alone. With a wait of
        // 50 the tip is still to come, and dispose() further down has to cancel it as well.
        other->dispose();
        stage.pass(200);
        EXPECT_TRUE(NewTipsUtil::getInstance().shown().main);
        cell->showTips();
        stage.pass(wait);
        cell->dispose();
        stage.pass(200);
        EXPECT_FALSE(NewTipsUtil::getInstance().shown().main);
    }
}

TEST_F(Cells, PicturesAreFittedOnEachAxis)
{
    const auto cell = create<BaseCell>();
    int id = 60;
    // The picture area is 40 by 40 and starts at 2, 2. Each axis is cut to 40 by itself and then
    // centred: 50 by 30 becomes 40 by 30 at y = 2 + (40 - 30) / 2 = 7, and a width of 31 starts at
    // 6.5.
    for (const auto& [size, expected] : {std::pair<Point, Rect>{{50, 30}, {2, 7, 40, 30}},
                                         {{30, 30}, {7, 7, 30, 30}},
                                         {{30, 80}, {7, 2, 30, 40}},
                                         {{31, 40}, {6.5, 2, 31, 40}}}) {
        cell->setInfo(addItem(id++));
        arrive(size.x, size.y);
        EXPECT_EQ(cell->pic().bounds(cell.get()), expected);
        EXPECT_EQ(cell->getDragImage()->width(), expected.width);
        EXPECT_EQ(loaders->pictures.size(), 1U);
    }
}

TEST_F(Cells, TheSameIconIsNotLoadedAgain)
{
    const auto cell = create<BaseItemInfoCell>();
    int changes = 0;
    cell->on("cellChange", [&] { ++changes; });
    auto* kind = addItem(60);
    for (const int quality : {2, 5}) {
        const auto item = create<ItemInfo>();
        item->templateId = 60;
        item->quality = quality;
        // Setting an item lifts this lock: the filters checked below hold the glow without the
        // grey.
        cell->setLocked(true);
        cell->setItemInfo(item);
        arrive();
        EXPECT_THAT(cell->pic().filters(), ElementsAre(getGlowByQuality(quality)));
        EXPECT_EQ(cell->getSourceData().as<ItemInfo>(), item);
    }
    EXPECT_EQ(loaders->takeLog(), "p:item/60.png");
    EXPECT_EQ(changes, 1);

    // A skill may have the same id and icon as an item, but its picture comes from another folder.
    const auto skill = create<SkillTemplateInfo>();
    skill->setTemplateId(60);
    skill->setIconPath(kind->iconPath());
    cell->setInfo(skill.get());
    EXPECT_EQ(loaders->takeLog(), "p:skill/60.png");

    cell->setItemInfo(nullptr);
    // One change for the first item, one for the skill and one for the empty cell. The second item
    // had the same template and announced nothing.
    EXPECT_EQ(changes, 3);
    EXPECT_THAT(loaders->pictures, IsEmpty());
    EXPECT_EQ(cell->pic().bitmap(), nullptr);
}

TEST_F(Cells, LockedCellsAreGreyAndItemsGlowByQuality)
{
    loaders->held = picture();
    const Filter grey = ColorUtils::grayMatrix();
    const auto* skill = addSkill(7, 0)->getTemplate();
    // The third number given to addItem is the quality behind the glow. The first two items differ
    // in the second number, and that decides whether a locked item keeps its glow beside the grey.
    // Skills have no glow.
    const struct {
        const ILayerInfo* info;
        bool locked;
        Filters filters;
    } cases[]{{addItem(60, 1, 4), true, {grey, getGlowByQuality(4)}},
              {addItem(61, 3, 4), true, {grey}},
              {addItem(62, 3, 4), false, {getGlowByQuality(4)}},
              {skill, true, {grey}},
              {skill, false, {}}};
    for (const auto& [info, locked, filters] : cases) {
        const auto cell = create<BaseCell>(info);
        cell->setLocked(locked);
        EXPECT_EQ(cell->pic().filters(), filters) << info->templateId();
    }

    const auto weapon = create<StweaponTemplateInfo>();
    weapon->quality = 3;
    const auto cell = create<ImmortalsCell>();
    cell->setInfo(weapon.get());
    // Unlike the cells above, this one does not turn grey when locked.
    cell->setLocked(true);
    EXPECT_THAT(cell->pic().filters(), ElementsAre(getGlowByQuality(3)));
}

TEST_F(Cells, OnlyALatePictureCostsAnAnimation)
{
    addLoadingMovie();
    const auto cell = shown(create<BaseCell>());
    cell->setInfo(addItem(60));
    // The picture comes before the next frame, so no loading effect is created. The second item
    // below is still waiting when the frame runs and gets one.
    arrive();
    stage.frame();
    EXPECT_THAT(all<BaseLoadEffect>(*cell), IsEmpty());

    cell->setInfo(addItem(61));
    stage.frame();
    ASSERT_EQ(all<BaseLoadEffect>(*cell).size(), 1U);
    const Ref<BaseLoadEffect> effect = all<BaseLoadEffect>(*cell)[0];
    EXPECT_EQ(effect->sceneX(), 2);

    // The effect ends by itself and then serves another cell. It stays there when the first cell's picture arrives.
    effect->dispose();
    const auto other = shown(create<BaseCell>(addItem(62)));
    stage.frame();
    // Named by its path because the request for 62 is newer and arrive() would answer that one.
    // The first cell must not take away an effect that has moved on to another.
    loaders->arrive("http://s/artResources/ui/icon/item/61.png", picture());
    EXPECT_EQ(effect->parent(), other.get());
    other->dispose();
    EXPECT_EQ(effect->parent(), nullptr);
}

TEST_F(Cells, TheFillLiesUnderThePicture)
{
    loaders->held = picture(20, 20);
    shown(create<BaseCell>(addItem(60), true, true, 0x0000FF));
    // A picture of 20 by 20 is centred in the area from 2 to 42 and covers 12 to 32. The point 22,
    // 22 lies on it, while 6, 22 lies beside it and shows the fill.
    EXPECT_EQ(stage.pixel(22, 22), 0xFFFFFFFF);
    EXPECT_EQ(stage.pixel(6, 22), 0xFF0000FF);
}

TEST_F(Cells, CountsAndLevelsWaitForThePicture)
{
    auto* gem = addItem(60, 2);
    gem->mixLevel = 3;
    auto* sword = addItem(61, 1);
    sword->item_leve = 45;
    const auto cell = create<ItemTemplateCell>(0, 123456, true, 46, 46);
    cell->setInfo(gem);
    // The gem's level is shown without waiting for the picture; the count is held back until it
    // arrives.
    EXPECT_THAT(textsIn(*cell), ElementsAre("3"));
    cell->setInfo(sword);
    cell->setJinJie(true);
    EXPECT_THAT(textsIn(*cell), IsEmpty());
    arrive(60, 60);
    // Large counts are cut to whole units of ten thousand: 123456 / 10000 gives 12.
    EXPECT_THAT(textsIn(*cell), ElementsAre("12万", "45"));
    EXPECT_EQ(cell->pic().bounds(cell.get()), (Rect{1, 1, 44, 44}));
    EXPECT_EQ(all<TextField>(*cell)[0]->bounds(cell.get()), (Rect{4, 28, 42, 18}));
    EXPECT_EQ(all<TextField>(*cell)[1]->position(), (Point{2, 25}));

    cell->setJinJie(false);
    // A count of 1 is hidden unless setCountVisible asks for it.
    cell->setCount(1);
    EXPECT_THAT(textsIn(*cell), IsEmpty());
    cell->setCountVisible(true);
    EXPECT_THAT(textsIn(*cell), ElementsAre("1"));
}

TEST_F(Cells, ARowKeepsTheCountOfItsDrop)
{
    loaders->held = picture();
    addItem(60);
    const auto row = create<ListCellBase>(Rect{5, 5, 30, 30});
    row->setSkin(skin::Node::read(R"(<Item size="100 40"/>)"));
    row->setDrop({.itemID = 60, .originalNum = 5});
    // setData changes the item but keeps the 5 set by the drop; setTemplateInfo further down
    // clears it.
    row->setData(addItem(61));
    EXPECT_EQ(loaders->takeLog(), "p:item/60.png p:item/61.png");
    EXPECT_THAT(textsIn(*row), ElementsAre("5"));
    row->setTemplateInfo(addItem(62));
    EXPECT_THAT(textsIn(*row), IsEmpty());
    row->dispose();
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(Cells, TheLockLiesOverThePictureAndThePictureFitsTheBackground)
{
    const auto cell = shown(create<BaseBgCell>());
    cell->setBg(ui::BackgroundType::DISPLAY, {0, 0, 60, 60}, create<BitmapView>(picture()));
    cell->setInfo(addItem(60));
    const auto lock = create<BitmapView>(picture(21, 20));
    cell->setLock(lock);
    EXPECT_EQ(lock->parent(), nullptr);
    arrive(116, 116);
    EXPECT_EQ(cell->pic().bounds(cell.get()), (Rect{0, 0, 58, 58}));
    EXPECT_EQ(cell->children().back(), lock);
    // Centred in the background of 60 by 60, not in the picture of 58: (60 - 21) / 2 = 19.5 is
    // rounded down to 19, and (60 - 20) / 2 = 20.
    EXPECT_EQ(lock->position(), (Point{19, 20}));

    const auto button = create<Container>();
    button->add(create<BitmapView>(picture()));
    std::vector<int> clicked;
    // The handler removes the button in the middle of its own click. The second click at the same
    // place then finds nothing, so 60 is recorded once.
    cell->addDropDownBtn(button, [&](const ILayerInfo* info) {
        cell->removeDropDownBtn();
        clicked.push_back(info->templateId());
    });
    stage.click(10, 70);
    stage.click(10, 70);
    EXPECT_THAT(clicked, ElementsAre(60));

    cell->dispose();
    EXPECT_THAT(loaders->pictures, IsEmpty());
    EXPECT_EQ(cell->parent(), nullptr);
}

TEST_F(Cells, TheTipStandsBesideTheFigureAtAnyScale)
{
    scaleGame(0.75, {100, 20});
    const auto cell = shown(create<ItemTemplateCell>(0, 1), 200, 100);
    cell->setInfo(addItem(7));
    const Point middle = cell->toStage({20, 20});
    stage.move(middle.x, middle.y);
    stage.pass(200);
    ASSERT_THAT(textsIn(tipLayer()), ElementsAre("item 7"));
    // Given in the unscaled units of the game: the cell stands at 200, 100 and the tip 45 further
    // on both axes, whatever the scale and offset.
    EXPECT_EQ(tipLayer().child(0)->position(), (Point{245, 145}));
    stage.move(1, 1);
    EXPECT_EQ(tipLayer().count(), 0);

    // The mouse stays where it is, so no roll-out closes the tip; leaving the stage or being
    // disposed has to do it.
    for (const Fn& end : {Fn([&] { cell->removeFromParent(); }), Fn([&] { cell->dispose(); })}) {
        stage.move(middle.x, middle.y);
        stage.pass(200);
        EXPECT_EQ(tipLayer().count(), 1);
        end();
        EXPECT_EQ(tipLayer().count(), 0);
        shown(cell, 200, 100);
        stage.move(1, 1);
    }
}

TEST_F(Cells, ATipGoesWithItsItemAndStaysWhenOthersDo)
{
    const auto item = [](int64_t id) {
        auto made = create<ItemInfo>();
        made->itemId = id;
        made->templateId = addItem(7)->templateId();
        return made;
    };
    std::vector<Ref<BaseItemInfoCell>> cells;
    // Three separate records with the same itemId and template. The tip must follow the cell under
    // the mouse, not the id, when the other two let go of theirs.
    for (const int x : {0, 100, 200}) {
        cells.push_back(shown(create<BaseItemInfoCell>(), x, 0));
        cells.back()->setItemInfo(item(1));
    }
    const Fn ways[]{[&] { cells[0]->setItemInfo(item(2)); }, [&] { cells[0]->setItemInfo(nullptr); },
                    [&] { cells[0]->dispose(); }};
    for (const Fn& leave : ways) {
        cells[0]->setItemInfo(item(1));
        stage.move(300, 300);
        stage.move(20, 20);
        stage.pass(200);
        cells[1]->setItemInfo(nullptr);
        cells[2]->dispose();
        cells[0]->setItemInfo(item(1)); // each update of the bag sets the same item again
        EXPECT_EQ(tipLayer().count(), 1);
        leave();
        EXPECT_EQ(tipLayer().count(), 0);
        cells[1]->setItemInfo(item(1));
    }
}

TEST_F(Cells, ALoadingImageKeepsItsSizeAndOnePicture)
{
    addLoadingMovie();
    const auto holder = create<Container>();
    const auto image = create<LoadingImg>(true, holder.get());
    holder->add(image);
    image->move(10, 20);
    image->setSize(100, 100);
    std::string calls;
    image->loadingImg("a/b/1", [&] { calls += "1"; });
    // The second request replaces the first, whose callback is not called any more.
    image->loadingImg("a/b/2", [&] { calls += "2"; });
    EXPECT_EQ(loaders->pictures.size(), 1U);
    const auto* effect = cast<BaseLoadEffect>(holder->child(0));
    ASSERT_TRUE(effect);
    // The effect is centred in the image as a box of 40: 10 + (100 - 40) / 2 = 40 and 20 + 30 =
    // 50.
    EXPECT_EQ((Point{effect->sceneX(), effect->sceneY()}), (Point{40, 50}));

    // A size of -1 leaves that axis to the picture: 60 by 40 is shown 30 wide and 40 high.
    image->setSize(30, -1);
    arrive(60, 40);
    EXPECT_EQ(calls, "2");
    EXPECT_EQ(holder->bounds(), (Rect{10, 20, 30, 40}));
    EXPECT_EQ(holder->count(), 1);

    image->dispose();
    EXPECT_THAT(loaders->pictures, IsEmpty());
    loaders->held = picture(10, 10);
    image->loadingImg("a/b/3", [&] { calls += "3"; });
    // The held picture is delivered within the call, and the image works again after dispose()
    // with its set width of 30.
    EXPECT_EQ(calls, "23");
    EXPECT_EQ((Point{image->width(), image->height()}), (Point{30, 10}));
}

TEST_F(Cells, TheSectorUncoversClockwiseAndCountsSeconds)
{
    const auto sector = shown(create<TimerEffect>(0, Rect{0, 0, 40, 40}));
    std::vector<int> told;
    for (const auto& type : {ev::change, ev::complete})
        sector->on(type, [&] { told.push_back(sector->getLeftSecond()); });
    sector->setTime(3600);
    sector->begin();
    stage.frame();
    EXPECT_TRUE(dark(38, 38) && dark(1, 1));
    EXPECT_FALSE(dark(45, 20));
    // Together with the frame before, about half of the 3600 ms has passed. The right half is
    // clear and the left still dark, which shows that the shade opens clockwise from the top.
    stage.pass(1760);
    EXPECT_TRUE(dark(10, 10) && dark(10, 30));
    EXPECT_FALSE(dark(30, 10) || dark(30, 30));
    stage.pass(1800);
    // Seconds are rounded up, so 3600 ms left reads as 4.
    EXPECT_THAT(told, ElementsAre(4, 3, 2, 1, 0, -1));
    EXPECT_FALSE(api().tickManager->inTick(sector.get()));

    // Without a time the sector stays dark. A listener may stop it.
    sector->setTime(1);
    sector->setTime(0);
    sector->begin();
    stage.pass(5000);
    EXPECT_TRUE(dark(30, 10));
    sector->stop();
    sector->begin();
    sector->once(ev::change, [&] { sector->stop(); });
    stage.frame();
    EXPECT_FALSE(dark(30, 10));

    auto dropped = create<TimerEffect>(1000, Rect{0, 0, 40, 40});
    dropped->begin();
    // The completion comes from within setTime, as no frame runs here. The listener drops the
    // test's reference meanwhile, so the sector has to survive until its own call returns.
    dropped->on(ev::complete, [&] { dropped = nullptr; });
    dropped->setTime(2000);
    EXPECT_FALSE(dropped);
}

TEST_F(Cells, ASkillCellFollowsWhatItsRecordAnnounces)
{
    loaders->held = picture(51, 50);
    const auto skill = addSkill(7, 3600);
    const auto cell = shown(create<BaseSkillItemCell>(skill->getTemplate()));
    EXPECT_TRUE(cell->locked());
    EXPECT_TRUE(cell->getSourceData().isNothing());

    skill->setLock(true);
    // The lock set before the handover is not taken over, so the cell counts as unlocked. It
    // follows what the record announces from now on.
    cell->setSkillInfo(skill);
    EXPECT_FALSE(cell->locked());
    skill->setLock(false);
    skill->setLock(true);
    EXPECT_TRUE(cell->locked());

    const Ref<TimerEffect> sector = all<TimerEffect>(*cell).at(0);
    skill->setLastUseTime(clock::now());
    skill->setInCooldown(true);
    // 1000 of 3600 ms opens 100 of 360 degrees. That clears the upper right, at 40, 15, and leaves
    // the upper left, at 15, 15, dark.
    stage.pass(1000);
    EXPECT_TRUE(dark(15, 15));
    EXPECT_FALSE(dark(40, 15));

    const auto next = addSkill(8, 1000);
    cell->setSkillInfo(next);
    // The cell has moved on to the next skill, so a cooldown announced by the old record must not
    // start the sector.
    skill->setInCooldownForce(true, 0);
    EXPECT_FALSE(api().tickManager->inTick(sector.get()));
    next->setLastUseTime(clock::now());
    next->setInCooldown(true);
    stage.frame();
    EXPECT_TRUE(dark(15, 15)); // the new picture is covered too

    cell->dispose();
    EXPECT_FALSE(api().tickManager->inTick(sector.get()));
    EXPECT_FALSE(next->has("cooldownUpdate"));
}

TEST_F(Cells, SkillCellsLoadThePictureOfTheirType)
{
    struct Typed : BaseSkillCell {
        using BaseSkillCell::loadTypeIcon;
    };
    const auto cell = create<Typed>();
    for (const auto& skill : {addSkill(8, 0, "uac_partner_attack"), addSkill(7, 0)}) {
        cell->setInfo(skill->getTemplate());
        cell->loadTypeIcon();
    }
    // Skill 7 gets the type picture 002; the script of skill 8 leads to none, so its own icon is
    // followed directly by that of 7.
    EXPECT_EQ(loaders->takeLog(), "p:skill/s8.png p:skill/s7.png p:skill/002.png");
    cell->dispose();
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(Cells, ABattleBuffHasOneFrameAndOneRecord)
{
    const auto good = addBattleBuff(5, "TRUE");
    const auto bad = addBattleBuff(6, "false");
    const auto cell = shown(create<BattleBuffCell>());
    cell->setBattleBuffItemInfo(good);
    EXPECT_EQ(stage.pixel(15, 1), 0xFF33C2A9);
    good->setStackNum(3);
    EXPECT_THAT(textsIn(*cell), ElementsAre("3"));

    cell->setBattleBuffItemInfo(bad);
    EXPECT_EQ(stage.pixel(15, 1), 0xFF6A0D0D);
    good->setStackNum(4);
    bad->setStackNum(1);
    // The 4 belongs to the record the cell has let go of and is ignored. The 1 belongs to the
    // current one, but a single stack shows no number.
    EXPECT_THAT(textsIn(*cell), IsEmpty());
    EXPECT_EQ(cell->print(), "\n\t\t\t\t buff uid: 0 buff template id: 6");

    cell->dispose();
    EXPECT_FALSE(bad->has("BattleBuffUpdate"));
    EXPECT_FALSE(cell->showTips());
}

} // namespace
