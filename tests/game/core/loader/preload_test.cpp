/*
 * Checks what the preloading table makes the game fetch, and when. Tests fill the table with rows,
 * trigger them by entering a map, reaching a level or entering the game, and compare the log of a
 * fake loader with the expected files. Entering the game also reports progress and a single end,
 * while rows with condition 4 load quietly, a step at a time, as frames pass. The last test uses
 * the real loaders and the test server, so that failed files and repeated names go through the
 * whole path.
 */
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/loader/LoaderTest.h"
#include "game/core/loader/preload/PreLoaderManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/view/UiPostionManager.h"
#include "runtime/base/Xml.h"
#include "support/LoggedInGame.h"
#include "support/itemRecords.h"

#include <gmock/gmock.h>

namespace {

struct Row {
    int id = 1;
    std::string conditions;
    int limit = 0;
    std::string platforms, ui, code, maps, battleMaps, buffs, others, skills, souls, shown, worn, battleWorn, monsters,
        battleMonsters, npcs, mounts;
};

// Writes the table in the form that setData reads. The rows go into a block of their own first,
// because its size in bytes stands ahead of it. The order of the texts is part of the format, so
// swapping two of them would put their contents into the wrong columns.
void fill(const std::vector<Row>& rows)
{
    ByteWriter block;
    for (const auto& row : rows) {
        block.i32(row.id);
        block.text(row.conditions);
        block.i16(row.limit);
        for (const auto& text :
             {row.platforms, row.ui, row.code, row.maps, row.battleMaps, row.buffs, row.others, row.skills, row.souls,
              row.shown, row.worn, row.battleWorn, row.monsters, row.battleMonsters, row.npcs, row.mounts})
            block.text(text);
    }
    const Bytes content = block.take();
    ByteWriter out;
    out.flag(true);
    out.text("");
    out.i32(static_cast<int>(rows.size()));
    out.i32(static_cast<int>(content.size()));
    out.raw(content);
    ByteReader in(out.take());
    PreLoaderTemplateList::setData(in);
}

// Type 1 is a skill's effect, type 2 a buff's.
void addEffects(std::initializer_list<int> ids, int type)
{
    std::vector<Fields> rows;
    for (const int id : ids) rows.emplace_back(id, 0, 0, id, 3, 0, -1, 0, false, 0, false, i8(type), 0);
    LoggedInGame::table("MovieTemplateList.txt", rows);
}

// The NPC's picture has the number id + 100.
void addNpc(int id)
{
    LoggedInGame::table("NpcTemplateList.txt", {{id, "Ana", "", "", std::to_string(id + 100), "", 100, i16(0), i16(0),
                                                 "", i8(0), 0, i8(0), "", "", "", ""}});
}

struct Preload : TickingGame {
    Preload()
    {
        api().loaderAPI = loaders;
        api().pathManager = create<PathManager>(Xml());
        player->career = 2;
        player->setSex(true);

        addEffects({1, 11, 12, 21, 22, 30, 31, 41}, 1);
        LoggedInGame::table("ItemTemplateList.txt", itemRows({{.id = 7}, {.id = 51}, {.id = 52}, {.id = 53}}));
        LoggedInGame::table("MonsterBattleTemplateList.txt", {{62, "wolf", "162", 1, 3, 40, i64(500), 2, 1201, "",
                                                               counting(1, 12), i16(0), i16(0), i16(0)}});
        const Fields fight("62", "", "", "", "", "", "", "", "");
        LoggedInGame::table("MonsterSceneTemplateList.txt", {{61, "wolf", "161", counting(1, 6), "", fight, 100, 640,
                                                              480, "", 50, 6, 1, "", i8(5), i8(1), 7}});
        addNpc(63);
        LoggedInGame::table("MountTransformTemplateList.txt", {{64, "Crane", counting(1, 6), i8(7), "", 164, "", 1, 9,
                                                                10, "", 964, 2, 3, "", 0, 11, 12}});
    }

    std::string enterMap(int map)
    {
        player->currentMapID = map;
        manager->loadMapDataComplete();
        return loaders->takeLog();
    }
    // Returns what the next step of the quiet loading asks for.
    std::string quietStep()
    {
        // A quiet step takes 26 frames: the first 25 must bring no request, and the next one may.
        for (int i = 0; i < 25; ++i) frame();
        EXPECT_EQ(loaders->takeLog(), "");
        frame();
        return loaders->takeLog();
    }

    // These members are made before the constructor's body runs, so the manager exists before
    // api() holds the fake loaders and the path manager.
    Ref<FakeLoaders> loaders = create<FakeLoaders>();
    Ref<SelfPlayerInfo> player = game().selfPlayer;
    Ref<PreLoaderManager> manager = create<PreLoaderManager>();
};

} // namespace

TEST_F(Preload, FindsRowsWithAllOfTheConditions)
{
    fill({{.id = 1, .conditions = "3,5|4"}, {.id = 2, .conditions = "3,5"}, {.id = 3, .conditions = "4"}});
    const auto found = [](const IntPairs& wanted) {
        std::vector<int> ids;
        for (const auto* row : PreLoaderTemplateList::getTemplateByCondition(wanted)) ids.push_back(row->templateId);
        return ids;
    };
    // A condition without a number counts as -1, so 4 is looked up as {4, -1}. Row 1 alone has
    // both, and an empty wish matches all three rows.
    EXPECT_THAT(found({{3, 5}, {4, -1}}), testing::ElementsAre(1));
    EXPECT_THAT(found({{3, 5}}), testing::ElementsAre(1, 2));
    EXPECT_THAT(found({}), testing::ElementsAre(1, 2, 3));
}

TEST_F(Preload, LoadsAllThatARowNames)
{
    fill({{.conditions = "3,5",
           .limit = 3,
           .platforms = "acme,tovrin",
           .ui = "a.b.swf",
           .code = "0,1",
           .maps = ",town",
           .battleMaps = "2001,3|2001,1,2",
           .buffs = "11,900",
           .others = "1,21|2,22",
           .skills = "2,30|2,31",
           .souls = "41",
           .shown = "51,900",
           .worn = "52",
           .battleWorn = "53",
           .monsters = "61,900",
           .battleMonsters = "62,900",
           .npcs = "63,900",
           .mounts = "64,900"}});
    game().platform = "acme";
    const std::string module = api().pathManager->getModulePath(1);
    // Nothing is asked for on account of module 0, the empty map name, the short battle map entry
    // or the 900s, which are in none of the tables. The entry 2001,1,2 gives 0_0 and 0_1. Pairs in
    // skills and others count for the player's career, here 2, and of 2,30 and 2,31 the later one
    // wins.
    EXPECT_EQ(enterMap(5), "s:ui/a.b_acme.swf s:" + module
                               + " p:town/pre.jpg p:2001/0_0.jpg p:2001/0_1.jpg"
                                 " f:skill/11.swf f:skill/31.swf f:skill/22.swf f:skill/41.swf"
                                 " f:2/showPlayer_1.swf f:2/scenePlayer_1.swf f:2/battleScenePlayer_1.swf"
                                 " f:161/scenePlayer.swf f:162/battleScenePlayer.swf f:163/scenePlayer.swf"
                                 " s:163/bodyIcon.swf f:164/sceneMount.swf");
    Texts classes;
    for (const auto& package : loaders->packages) classes.push_back(package.className);
    EXPECT_THAT(classes,
                testing::ElementsAre("EffectSourceData_11", "EffectSourceData_31", "EffectSourceData_22",
                                     "EffectSourceData_41", "ShowPlayerData_52_01_02", "SceneItemSourceData_53_01_02",
                                     "BattleSceneItemSourceData_54_01_02", "MonsterSourceData_161",
                                     "BattleMonsterSourceData_162", "NpcSourceData_163", "MountItemSourceData_164_"));
    EXPECT_EQ(enterMap(5), "");
}

TEST_F(Preload, ChoosesFiguresByTheRowsLimit)
{
    // A limit of 0 gives no figure. 1 gives both figures of the player's career, but just the
    // first for career 4, and 2 gives figure 1 of careers 1 to 3. In 21 and 30 the tens name the
    // career: 21 is figure 1 of career 2, and 30 is both figures of career 3.
    const struct {
        int limit;
        int career;
        std::string files;
    } cases[] = {
        {0, 2, ""},
        {1, 2, "f:2/scenePlayer_1.swf f:2/scenePlayer_2.swf"},
        {1, 4, "f:4/scenePlayer_1.swf"},
        {2, 2, "f:1/scenePlayer_1.swf f:2/scenePlayer_1.swf f:3/scenePlayer_1.swf"},
        {21, 1, "f:2/scenePlayer_1.swf"},
        {30, 1, "f:3/scenePlayer_1.swf f:3/scenePlayer_2.swf"},
    };
    int map = 0;
    for (const auto& row : cases) {
        ++map;
        player->career = row.career;
        fill({{.id = map, .conditions = "3," + std::to_string(map), .limit = row.limit, .worn = "7"}});
        EXPECT_EQ(enterMap(map), row.files) << row.limit;
    }
}

TEST_F(Preload, RunsARowWhenItsFirstConditionHolds)
{
    fill({{.id = 1, .conditions = "3,1001|3,1002", .ui = "map"},
          {.id = 2, .conditions = "2,10", .ui = "ten"},
          {.id = 2, .conditions = "2,10", .ui = "same"},
          {.id = 3, .conditions = "1|3,7", .ui = "start"},
          {.id = 4, .conditions = "1,5", .ui = "never"},
          {.id = 5, .conditions = "", .ui = "nowhere"}});
    EXPECT_EQ(enterMap(1002), "");
    EXPECT_EQ(enterMap(1001), "s:ui/map");
    player->updateLevel(10);
    EXPECT_EQ(loaders->takeLog(), "s:ui/ten");
    manager->enterGameLoader({}, {});
    // Row 4 stays out because its condition 1 carries the value 5, and row 5 has no condition that
    // could be met.
    EXPECT_EQ(loaders->takeLog(), "s:ui/start");
    EXPECT_EQ(enterMap(7), "");
    EXPECT_EQ(PreLoaderTemplateList::getTemplateById(4)->getConditionValue(1), 5);
}

TEST_F(Preload, TellsOfItsProgressAndItsEnd)
{
    fill({{.id = 1, .conditions = "1", .ui = "a,b", .buffs = "1"}, {.id = 2, .conditions = "1,-1", .buffs = "1"}});
    std::vector<double> progress;
    int ends = 0;
    manager->enterGameLoader(
        [&](double loaded, double total) {
            EXPECT_EQ(total, 400);
            progress.push_back(loaded);
        },
        [&] { ++ends; });
    const auto a = loaders->loaders[0];
    const auto b = loaders->loaders[1];
    // The total of 400 is 100 for each of a, b and the buff of either row. 0 of 0 must give 0
    // rather than a division by zero, 50 of 200 is worth 25, and the finished package makes it
    // 125. Failures add nothing to the sum.
    a->emit(LoaderEvent(LoaderEvent::LOAD_PROGRESS, {}, 0, 0));
    a->emit(LoaderEvent(LoaderEvent::LOAD_PROGRESS, {}, 50, 200));
    loaders->packages[0].done(nullptr);
    loaders->packages[1].failed();
    a->finish();
    EXPECT_TRUE(a->disposed);
    EXPECT_EQ(ends, 0);
    // A failure counts towards the end just as a finished load does, so the last one outstanding
    // brings the end.
    b->fail();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(progress, (std::vector<double>{0, 25, 125, 125}));
}

TEST_F(Preload, EndsWithNothingToLoad)
{
    int ends = 0;
    manager->enterGameLoader({}, [&] { ++ends; });
    EXPECT_EQ(ends, 1);
    fill({{.conditions = "1", .ui = "here", .maps = "town", .buffs = "900"}});
    // The file is already in the art list, buff 900 does not exist and the map picture is not
    // waited for, so the end must come within the call.
    loaders->art["artResources/ui/ui/here"] = nullptr;
    manager->enterGameLoader({}, [&] { ++ends; });
    EXPECT_EQ(ends, 2);
}

TEST_F(Preload, LoadsQuietlyIntoFreeLines)
{
    fill({{.conditions = "3,1|4",
           .limit = 21,
           .platforms = "acme",
           .ui = "a.swf,b.swf",
           .code = "1",
           .maps = "town",
           .battleMaps = "9,1,2",
           .buffs = "11,12",
           .skills = "2,31",
           .battleWorn = "53",
           .monsters = "61",
           .battleMonsters = "62",
           .npcs = "63",
           .mounts = "64"}});
    game().platform = "acme";
    EXPECT_EQ(enterMap(1), "");
    loaders->packageSlots = -1;
    EXPECT_EQ(quietStep(), "");
    loaders->swfSlots = loaders->pictureSlots = 2;
    loaders->packageSlots = 3;
    // Lists are taken from their end: b.swf before a.swf, 12 before 11, 0_1 before 0_0. The two
    // swf slots go to b and a, so the module waits for the next step. The picture of town and the
    // mount are not asked for, and the names carry no platform.
    EXPECT_EQ(quietStep(), "s:ui/b.swf s:ui/a.swf f:skill/12.swf c:2/battleScenePlayer_1.swf f:skill/11.swf"
                           " c:162/battleScenePlayer.swf f:skill/31.swf p:9/0_1.jpg");
    EXPECT_EQ(quietStep(),
              "s:" + api().pathManager->getModulePath(1) + " c:161/scenePlayer.swf c:163/scenePlayer.swf p:9/0_0.jpg");
    // 60 frames hold two full steps and 8 frames more. Entering the map again must start the count
    // anew, or quietStep would see requests after 18 frames.
    for (int i = 0; i < 60; ++i) frame();
    EXPECT_EQ(loaders->takeLog(), "");

    enterMap(1);
    EXPECT_NE(quietStep(), "");
}

TEST_F(Preload, SkipsQuietRowsThatHaveNothingToLoad)
{
    fill({{.id = 1, .conditions = "4|3,1", .maps = "town", .mounts = "64"},
          {.id = 2, .conditions = "4|3,1", .monsters = "61"}});
    loaders->packageSlots = 1;
    enterMap(1);
    // The first step is spent on row 1, whose map and mount are not loaded quietly. Row 2 gets its
    // turn with the second.
    EXPECT_EQ(quietStep(), "");
    EXPECT_EQ(quietStep(), "c:161/scenePlayer.swf");
}

TEST_F(LoaderTest, EnterGamePreloadEndsWhateverTheSiteAnswers)
{
    api().tickManager = ticks;
    api().uiPostionManager = create<UiPostionManager>();
    api().pathManager =
        create<PathManager>(Xml::read("<root><config><SITE value='" + server.address("/") + "'/></config></root>"));
    addEffects({1, 2}, 2);
    addNpc(5);
    // Mixes good packages, a text that is no package, missing files and a package without the
    // class that the buff needs. The second row repeats names from the first, and the second round
    // meets paths that have loaded or failed before.
    put("artResources/ui/ui/a.swf", package("a"));
    put("artResources/ui/ui/broken.swf", text('x'));
    put("artResources/model/npc/105/bodyIcon.swf", package("body"));
    put("artResources/fx/buff/1.swf", package("not the frames"));
    fill({{.id = 1, .conditions = "1", .ui = "a.swf,broken.swf,missing.swf", .buffs = "1,2", .npcs = "5"},
          {.id = 2, .conditions = "1", .ui = "a.swf,missing.swf", .buffs = "2", .npcs = "5"}});

    const auto manager = create<PreLoaderManager>();
    for (int game = 1; game <= 2; ++game) {
        int ends = 0;
        manager->enterGameLoader({}, [&] { ++ends; });
        EXPECT_TRUE(waitFor([&] {
            ticks->tick();
            return ends > 0;
        }));
        for (int i = 0; i < 10; ++i) loop::turn(1);
        EXPECT_EQ(ends, 1);
    }
    EXPECT_TRUE(domain->has("a") && domain->has("body"));
}
