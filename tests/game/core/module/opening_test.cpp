/*
 * Opens features by number, as the game's menus and links do, and compares what happened with a
 * short line of text. The fixture's open() calls ModuleOpenUtil and returns story(), which holds
 * the modules, texts and followed events since it was last read. Packets are checked separately
 * with sent(), which also empties itself. Tests therefore set up the state first (tower floor,
 * systems, map, busy states), then open and read, and a reading left out would spill into the next
 * comparison.
 */
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/activity/ActivityTables.h"
#include "game/features/soul/SoulInfo.h"
#include "game/features/tower/TowerInfo.h"
#include "game/widgets/skin/Panel.h"
#include "runtime/base/dates.h"
#include "support/ActingGame.h"
#include "support/questRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The tests append a number to this key to name one of its texts, so lan + "0" is the text 0.
const std::string lan = "qorv.core.utils.ModuleOpenUtil.lan";
const std::string onEscort = "qorv.common.transportNonAccess";
const std::string onLake = "qorv.scene.dreamLake.notAssetInTransport";
const std::string wrongState = "qrov.common.canNotDoByState";

struct Opening : ActingGame {
    // Reading the story right after opening leaves nothing behind, so the result belongs to this
    // call alone.
    std::string open(int moduleId, const Value& with = {})
    {
        ModuleOpenUtil::open(moduleId, with);
        return story();
    }

    // Module 1721 depends on this floor: it opens at 100, and at 99 it is refused with text 0 of
    // lan.
    static void climbTower(int floor)
    {
        game().setTowerInfo(create<TowerInfo>());
        game().towerInfo()->maxPassFloorID = floor;
    }
};

TEST_F(Opening, EachFeatureGetsItsOpenParameterAndItsArt)
{
    climbTower(100);
    game().soulInfo = create<SoulInfo>();
    // Feature 152 opens no module but emits this event, so it has to be followed to appear in the
    // story.
    follow(bus::task(), {"showMainPanel"});
    const auto tab = [](const Value& index) { return record({{"index", index}}); };
    // Each row holds the feature, the value it is opened with and the expected story: the module,
    // its data and its art. The two numbers may differ: 104 with "12" opens module 22 with panelId
    // 2 and partnerId 12. For 106 the index picks the panel of module 7: 2 gives id 4, 3 gives id
    // 6 and 4 gives id 10, while 5, -1 or a bare number instead of a record open nothing. A dash
    // stands where no data is passed on.
    const std::tuple<int, Value, const char*> cases[]{
        {53, 5, "53 <>"},
        {91, {}, "91 <type=1>"},
        {91, openData(ToStoreData{2, 3}), "91 <type=2 tabIndex=3>"},
        {104, "12", "22 <panelId=2 partnerId=12>"},
        {22, {}, "22 <playerId=77>"},
        {22, "3", "22 <panelId=3 playerId=77>"},
        {22, openData(ToRoleData{.playerId = 5}), "22 <playerId=5>"},
        {22, record(), "22 -"},
        {12, 1, "12 -"},
        {14, true, "14 false"},
        {103, 0, "7 {id=0 data=0} furnace.swf"},
        {106, tab(2), "7 {id=4 data={index=2}} up.swf"},
        {106, tab(3), "7 {id=6 data={index=3}} up.swf"},
        {106, tab(4.0), "7 {id=10 data={index=4}} up.swf"},
        {106, tab(5), ""},
        {106, tab(-1), ""},
        {106, 2, ""},
        {1042, {}, "7 {id=11 data=-} gemForge.swf"},
        {1011, {}, "7 {id=12 data=-} equipSoul.swf"},
        {108, {}, "7 {id=7 data=-} immortals.swf"},
        {107, {}, "7 {id=5 data=-} gemRefine.swf"},
        {93, {}, "7 {id=3 data=-} equipShop.swf"},
        {1040, {}, "7 {id=9 data=-} mix.swf"},
        {121, 9, "121 <panelType=1>"},
        {121, openData(ToSoulData{2}), "121 <panelType=2 fouceOpen=true>"},
        {141, {}, "141 <panelType=2 opt=1>"},
        {141, 8, "141 <panelType=8 opt=1>"},
        {141, openData(ToClubData{5, 2}), "141 <panelType=5 opt=2>"},
        {132, 4, "132 {index=4}"},
        {132, "4", "132 4"},
        {111, 1, "111 1"},
        {152, 6, "showMainPanel 6"},
        {23, 1, "23 1"},
        {31, 1, "31 -"},
        {82, 1, "82 -"},
        {84, 1, "84 <isMainPanel=true>"},
        {83, 1, "83 <>"},
        {900, 3, "900 {id=3}"},
        {8601, {}, "8601 -"},
        {8603, {}, "8601 <panelId=10>"},
        {-1, {}, "-1 {id=0} rcEffect.swf rc.swf"},
        {85, openData(FlowerData{1, 1}), "85 <type=1 showType=1> flower.swf"},
        {85, openData(FlowerData{2, 2}), "85 <type=2 showType=2> gift.swf unseen"},
        {85, {}, "85 - unseen"},
        {1721, {}, "1721 -"},
        {187, create<ToMultiPlayerBfData>(2), "187 field2"},
        {187, 2, "187 -"},
        {170, openData(ToSaintBeastData{5, 2}), "170 <panelId=5 data=2>"},
        {170, 5, "170 -"},
        {172, "3", "172 <panelType=3>"},
        {172, 0, "172 <>"},
        {172, openData(ToTowerData{2, 8}), "172 <panelType=2 templateID=8>"},
        {172, {}, ""},
        {1704, {}, "qorv.common.sbHuntOpenTip"}};
    // All rows run in one game, so the id and the value are printed to tell which one failed.
    for (const auto& [id, with, expected] : cases) EXPECT_EQ(open(id, with), expected) << id << " " << spelled(with);
}

TEST_F(Opening, LaunchersChooseArtAndWaitingPanel)
{
    using namespace SetModuleUtils;
    // The launchers are called without a reading in between, so their entries are joined in one
    // story. Of the three records only the one with id 8 brings art along.
    addEquip(record({{"id", 7}}));
    addEquip(record());
    addEquip(record({{"id", 8}}));
    addGarden(1, false);
    addMultiInstance(record({{"id", -1}}));
    addChat();
    // The story shows the file name without its folder.
    addSaintBeast(std::nullopt, {"a/temple.swf"});
    EXPECT_EQ(story(), "7 {id=7}; 7 {}; 7 {id=8} mutiRandom.swf; 32 1 bare unseen; 174 {id=-1} bare; 81 - unseen; "
                       "170 - temple.swf");
}

TEST_F(Opening, TheSettingsAreFetchedOnce)
{
    // The first request only asks the server, and the module opens when the answer arrives. From
    // then on the settings are known, so the second request opens at once and sends nothing.
    EXPECT_EQ(open(61), "");
    EXPECT_THAT(sent(), ElementsAre(written(50002)));
    receive(50002, i16(1), 1001, i8(1));
    EXPECT_EQ(story(), "61 -");
    EXPECT_EQ(open(61), "61 -");
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Opening, ClosedSystemsAreNamedAndTheFurnaceOpensOnTheSystemsTab)
{
    // Systems 53 and 103 are listed with level 99, which keeps them closed to this player.
    systems({{.id = 53, .level = 99}, {.id = 1033, .type = 10, .iconPos = 2}, {.id = 103, .level = 99}});
    EXPECT_EQ(open(53), "System" + lan + "0");
    climbTower(99);
    EXPECT_EQ(open(1721), lan + "0");
    // The index comes from the system's iconPos, 2, and replaces the caller's 6, while the other
    // fields of the record are kept. The furnace opens this way although system 103, which leads
    // to it directly, is closed.
    EXPECT_EQ(open(1033, record({{"index", 6}, {"script", "x"}})), "7 {id=0 data={index=2 script=x}} furnace.swf");
    // Without a record to extend, a new one is made that holds just the index.
    for (const Value& with : {Value(), Value(4)}) EXPECT_EQ(open(1033, with), "7 {id=0 data={index=2}} furnace.swf");
}

TEST_F(Opening, EachChainOfGuardsHasItsOwnOrderAndTexts)
{
    climbTower(100);
    const std::string garden = "32 {id=0 data={playerId=77}}", special = "qorv.common.specialScene";
    const std::string inTeam = "qorv.common.inTeamNAOP";
    // Several states at once show which guard comes first. With "DAG" the garden tells text 2, and
    // without the D it tells text 3, so D is asked before A there. The same row gives the palace
    // its team text and the guild wrongState. "UG" shows a difference between the chains: U lifts
    // the block of G for the palace, but not for the garden. An empty guild text means that entry
    // is allowed.
    const struct {
        const char* states;
        int map;
        std::string garden, beast, palace, guild;
    } cases[]{{"", 1, garden, "170 -", "1721 -", ""},
              {"ELD", 2, onEscort, onEscort, onEscort, onEscort},
              {"L", 5, garden, "170 -", onLake, onLake},
              {"", 13, garden, "170 -", special, wrongState},
              {"D", 16, lan + "1", lan + "6", inTeam, wrongState},
              {"", 16, lan + "1", "170 -", "1721 -", ""},
              {"DAG", 1, lan + "2", lan + "6", inTeam, wrongState},
              {"AG", 1, lan + "3", lan + "6", inTeam, wrongState},
              {"G", 1, wrongState, wrongState, wrongState, ""},
              {"P", 1, wrongState, wrongState, wrongState, wrongState},
              {"R", 1, wrongState, wrongState, wrongState, wrongState},
              {"U", 1, garden, "170 -", "1721 -", ""},
              {"UG", 1, wrongState, wrongState, "1721 -", ""}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.states + std::to_string(each.map));
        // The states of a row replace those of the row before: after "ELD", the row "L" no longer
        // meets the escort text.
        beBusy(each.states);
        enterMap(each.map);
        EXPECT_EQ(open(32), each.garden);
        EXPECT_EQ(open(170), each.beast);
        EXPECT_EQ(open(1721), each.palace);
        // The result and the text have to agree: a refusal tells its reason, and a permission
        // tells nothing.
        EXPECT_EQ(ModuleOpenUtil::judgeClubActivityCanEnter(), each.guild.empty());
        EXPECT_EQ(story(), each.guild);
    }
}

TEST_F(Opening, OfTheModulesInTheWayOfTheSkyPalaceTheLastTells)
{
    climbTower(100);
    modules->module->data->set("isWipeOutPanelOn", true);
    for (const auto& [id, text] : {std::pair(171, "sweepingNAOP"), {181, "inJJCNAOP"}, {177, "inEightNAOP"}}) {
        // The modules stay and add up, yet each time one text is told, that of the module added
        // last.
        modules->there.insert(id);
        EXPECT_EQ(open(1721), std::string("qorv.common.") + text);
    }
}

TEST_F(Opening, ARefusedGardenStillLosesItsHints)
{
    // Both events are followed to show the order: the hints are taken away first, and then the
    // guard refuses.
    follow(bus::navigation(), {"showNavigationEffect"});
    follow(bus::scene(), {"prompt_cancel"});
    beBusy("E");
    EXPECT_EQ(open(32), "showNavigationEffect {type=32 param=0}; prompt_cancel {id=7}; " + onEscort);
}

TEST_F(Opening, ThePlayerWalksToTheSpringAndSitsDownUnlessSweeping)
{
    follow(bus::scene(), {"walkToPoint", "sit"});
    // The event's data is kept as well, because the test needs the callback in it.
    watch(bus::scene(), {"walkToPoint"});
    EXPECT_EQ(open(164), "walkToPoint {sceneId=710003 target=2775/1700 walkComplete=() stopAtDistance=0}");
    // Calling this plays the arrival. The player must not sit down before it.
    data["walkComplete"]();
    EXPECT_EQ(story(), "sit true");
    modules->there.insert(171);
    modules->module->data->set("isWipeOutPanelOn", true);
    EXPECT_EQ(open(164), "qorv.common.sweepingNAOP");
}

TEST_F(Opening, TheCopperDungeonTakesVigourOrTheFreeEntry)
{
    addKind({.id = 5, .subCategory = 11});
    put(5);
    selfPlayer().setFreeInfo(9, 1); // the server reports free entries only after the first one
    // This first entry only brings the game to the point from which free entries are counted.
    open(178);
    answer();
    EXPECT_THAT(sent(), ElementsAre(written(55001)));
    // Either 20 vigour or a free entry is enough: the first pair has the vigour, the second has
    // none and relies on the entry. One answer then sends the entry packet, and nothing goes out
    // before it.
    for (const auto& [vigour, entries] : {std::pair(20, 1), {0, 0}}) {
        selfPlayer().currentPhysical = vigour;
        selfPlayer().setFreeInfo(19, entries);
        EXPECT_EQ(open(178), "?tarne.copperDup.enterTip");
        EXPECT_THAT(sent(), IsEmpty());
        answer();
        EXPECT_THAT(sent(), ElementsAre(written(55001)));
    }
    // One vigour short of 20 and without a free entry, the first answer leads to a second
    // question. The second one sends 14009, and it has to go out before the entry packet.
    selfPlayer().currentPhysical = 19;
    selfPlayer().setFreeInfo(19, 1);
    open(178);
    answer();
    EXPECT_THAT(sent(), IsEmpty());
    answer();
    EXPECT_THAT(sent(), ElementsAre(written(14009, i64(1000), 1), written(55001)));
}

TEST_F(Opening, TheBookmarkCountsForItsQuestAlsoWithoutAPage)
{
    questTable({{.id = 5, .needs = "{50,0,0,1}"}});
    // The quest is in the table, but the player doesn't have it yet, so there is nothing to
    // report.
    open(77);
    EXPECT_THAT(sent(), IsEmpty());
    receive(24006, questRecord(5, 3, {0}));
    // Throws away what receiving the quest may have sent, so that the next check sees the
    // bookmark's packet alone.
    sent();
    open(77);
    EXPECT_THAT(sent(), ElementsAre(written(24006, 5, i8(50), i64(0), i16(1))));
}

TEST_F(Opening, AnActivityWithoutItsIconTellsWhenItRuns)
{
    systems({{174}, {176}});
    const auto timer = [](int id, int system) { return Fields(id, system, "", "", "", "", 0, 0, "", ""); };
    // Timers 1 and 3 both belong to system 174, so its activity runs twice a day.
    table("TimerTemplateList.txt", {timer(1, 174), timer(2, 176), timer(3, 174)});
    table("DailyActivityList.txt", {{174, "Teams", "", "", ""}, {183, "Arena", "", "", ""}});
    const auto run = [](int id, int hour, int minute) {
        return Fields(id, localTime(2024, 5, 6, hour, minute), localTime(2024, 5, 6, 23), 0);
    };
    AllActivityDataList::initList(
        *create<PackageIn>(packetBytes(1, counted({run(1, 9, 0), run(2, 10, 0), run(3, 20, 30)}), i16(0))));

    // The text joins the two starts, 09:00 and 20:30, with text 5 of lan. The literal "520:30" is
    // that 5 followed by the second time.
    EXPECT_EQ(open(179), "qorv.common.activityOpenTip(Teams,09:00" + lan + "520:30)");
    EXPECT_EQ(open(176), ""); // this activity has no description
    EXPECT_EQ(open(183), ""); // this activity has no times
}

TEST_F(Opening, AGuildActivityClosesThePanelsInItsWay)
{
    // Counts the requests to close without acting on them, so the panel stays listed for the next
    // call.
    struct Window : skin::HPanel {
        void doClose() override { ++closed; }
        int closed = 0;
    };
    // This one can't be asked to close. It counts how often it is disposed of directly.
    struct Plain : Container, virtual IDispose {
        void dispose() override { ++closed; }
        int closed = 0;
    };
    struct Module : FakeModules::Module {
        const Panels& modulePanels() const override { return panels; }
        bool canDispose() const override { return willing; }
        Panels panels;
        bool willing = false;
    };
    const auto tower = create<Window>(), other = create<Window>();
    const auto arena = create<Plain>();
    const auto module = create<Module>();
    // Panel 5 doesn't stand in the way of a guild activity, so its count has to stay 0 throughout.
    module->panels = {{172, {tower}}, {181, {arena}}, {5, {other}}};
    modules->module = module;
    // The counts are never reset, so each result holds the sum of all calls so far.
    const auto closedAfter = [&](std::set<int> there, bool allowed) {
        modules->there = std::move(there);
        EXPECT_EQ(ModuleOpenUtil::judgeClubActivityCanEnter(), allowed);
        return std::array{tower->closed, arena->closed, other->closed};
    };

    // Module 172 is there and unwilling, so the check ends before 181 is touched.
    EXPECT_THAT(closedAfter({172, 181}, false), ElementsAre(0, 0, 0));
    EXPECT_THAT(closedAfter({181, 1721}, true), ElementsAre(0, 1, 0)); // a plain panel closes without being asked
    // The story wasn't read since the first call, so this also shows that the refusal for 172 was
    // silent.
    EXPECT_EQ(story(), "");
    module->willing = true;
    module->data->set("hasTemplePanel", true);
    // The tower now closes and adds its 1, then 170 refuses. The arena's 1 is from the call
    // before, so 181 wasn't closed again.
    EXPECT_THAT(closedAfter({172, 170, 181}, false), ElementsAre(1, 1, 0));
    EXPECT_EQ(story(), "qorv.common.saintBeastTempleNAOP");
}

} // namespace
