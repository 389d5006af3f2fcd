/*
 * Sends world boss packets to a logged-in game and checks the icon, notices, rewards and scene
 * event that follow. The entry packet, 42002, is built by enter(), with result 1 for admission.
 * Its data goes to the scene at once if the scene is ready, and otherwise waits for
 * changeSceneComplete. The last test looks growth rows up directly.
 */
#include "game/core/module/ModuleType.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/boss/WorldBossGrowthTemplateList.h"
#include "game/features/boss/WorldBossMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/resultPanels.h"
#include "support/LoggedInGame.h"
#include "support/systemRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct WorldBoss : LoggedInGame {
    WorldBoss() { watch(bus::scene(), {"worldboss_scene_enter"}); }

    // The 9,000,000,000 needs 64 bits and the -10 a signed byte, so a field read too narrow or
    // unsigned shows in the text compared below.
    void enter(int result, int activity = 2)
    {
        receive(42002, result, activity, 3, i64(4), i64(5), i64(6), true, 8, i64(9'000'000'000), i8(-10), false);
    }
};

TEST_F(WorldBoss, ItsStartPutsTheIconUp)
{
    versionedTable("SystemOpenTemplateList.txt", closedSystems({176}));
    receive(42000);
    ASSERT_EQ(ActivityIconDataList::list().size(), 1U);
    EXPECT_EQ(std::pair(ActivityIconDataList::list()[0]->id, ActivityIconDataList::list()[0]->num), std::pair(176, 1));
}

TEST_F(WorldBoss, EnteringStopsThePlayerAndTellsTheScene)
{
    WorldBossEnterSocketHandler::enterScene();
    EXPECT_THAT(sent(), ElementsAre(written(42002)));

    const std::string key = "qorv.core.socketHandlers.worldBoss.WorldBossEnterSocketHandler.lan";
    modules->there.insert(ModuleType::SCENE);
    // Being ready takes both the module and isFacadeSetup; the next test provides the module alone
    // and gets no event at first.
    modules->module->data->set("isFacadeSetup", true);
    for (const int refusal : {0, 2, 3, 4, 5, 6}) enter(refusal);
    EXPECT_THAT(noticed(), ElementsAre(key + '0', key + '1', key + '2', key + '3'));
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_TRUE(selfPlayer().canWalk());

    enter(1);
    EXPECT_FALSE(selfPlayer().canWalk());
    ASSERT_EQ(announced().size(), 1U);
    std::string state;
    // Joining names and values into one text pins their order and spelling too.
    for (const auto& [name, value] : *data.record()) state += name + '=' + value.text() + ' ';
    EXPECT_EQ(state, "result=1 activityId=2 growthLv=3 startTime=4 closeTime=5 rebornTime=6 autoFight=true "
                     "inpsirationTime=8 bossCurHp=9000000000 percentAward=-10 autoRun=false ");
}

TEST_F(WorldBoss, ASceneThatIsNotReadyGetsTheLatestEntryOnce)
{
    enter(1, 20);
    modules->there.insert(ModuleType::SCENE);
    // Entry 21 overwrites the waiting 20, and the first changeSceneComplete uses it up, so the
    // second brings no event.
    enter(1, 21);
    EXPECT_THAT(announced(), IsEmpty());
    bus::scene().emit("changeSceneComplete");
    bus::scene().emit("changeSceneComplete");
    EXPECT_EQ(announced().size(), 1U);
    EXPECT_EQ(data["activityId"].toInt(), 21);
}

TEST_F(WorldBoss, RewardAmountsHave64Bits)
{
    watch(bus::battle(), {"nextCache"});
    receive(42013, i16(2), 1001, i64(5), 3, i64(5'000'000'000));
    const auto panel = data.as<PveBattleResultPanel>();
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->kind, "worldBoss");
    EXPECT_EQ(panel->rewards(), (RewardList{{3, 5'000'000'000}, {1001, 5}}));
}

TEST_F(WorldBoss, IsFoundByActivityAndGrowth)
{
    using namespace WorldBossGrowthTemplateList;
    // Rows are keyed by the monster in the third column, which is why getTemp(1) finds nothing. A
    // pair without a row gives 0 for both ids.
    table("WorldBossGrowthTemplateList.txt", {{1, 1, 50, 60, 70}, {1, 2, 51, 61, 71}, {2, 1, 50, 62, 72}});
    EXPECT_EQ(std::pair(getIdByActAndGrow(1, 2), getMapIdByActAndGrow(1, 2)), std::pair(51, 61));
    // The last row has replaced the first one, since both are for monster 50.
    EXPECT_EQ(std::pair(getIdByActAndGrow(1, 1), getMapIdByActAndGrow(1, 1)), std::pair(0, 0));
    EXPECT_EQ(getTemp(50)->monsterSceneId, 72);
    EXPECT_FALSE(getTemp(1));
}

} // namespace
