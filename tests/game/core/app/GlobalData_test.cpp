/*
 * Checks the data that game() gives out: name, map, clicks, plots, guide tips and towers, and what
 * stays when the whole object is replaced. Tests change it through its setters and read it back,
 * or listen on an event channel through the fixture's count(). The destructor ends the per-game
 * state after each test.
 */
#include "game/core/app/GlobalData.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/settings.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tower/TowerInfo.h"
#include "support/FakeModules.h"

#include <gtest/gtest.h>

namespace {

struct Global : testing::Test {
    ~Global() override { pergame::end(); }

    // Keeps in told how often the event came, and in data its last payload. The listener writes to
    // the fixture, so it mustn't outlive it.
    void count(Model& channel, std::string_view type)
    {
        channel.on(type, [this](DataEvent& event) {
            ++told;
            data = event.data;
        });
    }

    int told = 0;
    Value data;
};

} // namespace

TEST_F(Global, NamesTheGameAsTheOperatorDoes)
{
    // The platform is appended to the key: "tovrin" leads to lan0tovrin, no platform to plain
    // lan0.
    LanguageManager::setup("qorv.core.data.GlobalData.lan0:one\nqorv.core.data.GlobalData.lan0tovrin:two");
    EXPECT_EQ(game().GAME_NAME(), "one");
    game().platform = "tovrin";
    EXPECT_EQ(game().GAME_NAME(), "two");
}

TEST_F(Global, KeepsTheMapWithThePlayer)
{
    game().setCurrentMapId(5);
    EXPECT_EQ(game().selfPlayer->currentMapID, 5);
    game().selfPlayer->currentMapID = 6;
    EXPECT_EQ(game().currentMapId(), 6);
}

TEST_F(Global, TakesNoClicksOnACoveredMap)
{
    const auto modules = create<FakeModules>();
    api().moduleManager = modules;
    EXPECT_TRUE(game().mapClickEnable());
    modules->there = {ModuleType::SAINT_BEAST};
    EXPECT_TRUE(game().mapClickEnable());
    for (const char* cover : {"hasTemplePanel", "isFairying"}) {
        modules->module->data->set(cover, true);
        EXPECT_FALSE(game().mapClickEnable());
        // Cleared so that each flag is tried alone, and so that the switch below blocks the clicks
        // by itself.
        modules->module->data->clear();
    }
    game().setMapClickEnable(false);
    EXPECT_FALSE(game().mapClickEnable());
}

TEST_F(Global, TellsWhichStoriesAreForBeginners)
{
    // The rows sit on the edges: version 2 takes 10101 to 10499 but not 10100 or 10500, and
    // version 3 takes 340000 but not 340001. Version 1 refuses 10101, which version 2 takes.
    const struct {
        int plot, version;
        bool expected;
    } plots[] = {{10100, 2, false}, {10101, 2, true},  {10499, 2, true},   {10500, 2, false},
                 {310000, 3, true}, {340000, 3, true}, {340001, 3, false}, {10101, 1, false}};
    for (const auto& [plot, version, expected] : plots) {
        game().plotId = plot;
        EXPECT_EQ(game().isNewHandPlot(version), expected) << plot;
    }
}

TEST_F(Global, AnnouncesGuideTips)
{
    count(bus::common(), CommonModuleEvent::SET_GUIDETIP);
    const auto first = create<DeployItemInfo>();
    const auto second = create<DeployItemInfo>();
    first->parseData("6$go there$12");
    game().setGuideTipInfo(first);
    game().setGuideStep(3);
    game().setGuideTipInfo(second);
    game().setGuideTipInfo(second);
    // Two events for three calls, since a tip that is set already isn't announced again. The new
    // tip also put the step back from 3 to 0.
    EXPECT_EQ(told, 2);
    EXPECT_EQ(game().guideStep(), 0);
    EXPECT_EQ(game().lastGuideTipInfo(), first);

    bus::common().on(CommonModuleEvent::SET_GUIDETIP, [&] {
        // While the listeners run, the step reads 999 and the tip is still there; both are cleared
        // afterwards.
        EXPECT_EQ(game().guideStep(), 999);
        EXPECT_EQ(game().guideTipInfo(), second);
    });
    game().setEnableGuideTip(false);
    EXPECT_EQ(told, 3);
    EXPECT_TRUE(!game().guideTipInfo() && !game().lastGuideTipInfo() && game().guideStep() == 0);
    game().setGuideTipInfo(first);
    game().setEnableGuideTip(true);
    EXPECT_EQ(told, 3);
}

TEST_F(Global, AnnouncesTheEndOfAGuide)
{
    count(bus::common(), CommonModuleEvent::FINISH_GUIDETIP);
    game().setGuideStep(0);
    EXPECT_EQ(data.real(), 0);
    const auto tip = create<DeployItemInfo>();
    tip->param1 = 12;
    game().setGuideTipInfo(tip);
    game().setGuideStep(1);
    game().setGuideStep(0);
    // One event came from step 0 without a tip, the other from going back to 0 with one, carrying
    // its param1. Step 1 sent none.
    EXPECT_EQ(told, 2);
    EXPECT_EQ(data.real(), 12);
}

TEST_F(Global, CanBeReplacedExceptForTheGpuSwitch)
{
    game().setting->getById(2005)->setParam(1);
    game().setAutoBattle(7, 1);
    game().setAutoBattle(7, 2);
    game().is3DAvailable = true;
    EXPECT_TRUE(game().getIsAutoBattle(7));

    const auto other = create<GlobalData>();
    setCurrentData(other);
    EXPECT_EQ(&game(), other.get());
    EXPECT_FALSE(game().getIsAutoBattle(7));
    EXPECT_EQ(game().setting->getById(2005)->param(), 0);
    // Was set on the old data and yet outlives it, unlike the auto battle and the setting.
    EXPECT_TRUE(game().is3DAvailable);
}

TEST_F(Global, AnnouncesEveryTower)
{
    count(bus::tower(), TowerModuleEvent::UPDATE_TOWER_INFO);
    const auto tower = create<TowerInfo>();
    game().setTowerInfo(tower);
    game().setTowerInfo(tower);
    // Unlike a guide tip, the same tower is announced again.
    EXPECT_EQ(told, 2);
}
