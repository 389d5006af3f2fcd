#include "game/core/module/ModuleType.h"
#include "game/core/net/ProtocolCaches.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/result/BattleGMInfo.h"
#include "game/features/result/BattleMessages.h"
#include "game/features/result/BattleReportModel.h"
#include "game/features/result/rewards.h"
#include "support/LoggedInGame.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Battles : LoggedInGame {
    Battles()
    {
        watch(bus::battle(),
              {"closeBattleResult", "battleInit", "battleIllusion", "battleReconnect", "battleReplay", "battleResult"});
    }
    static Fields player(int64_t id, const char* name) { return {id, name, i16(300), i8(2), i8(1)}; }
};

TEST_F(Battles, RewardAmountsHave32Or64Bits)
{
    const auto in = create<PackageIn>(
        packetBytes(0, i16(2), 1, 500, 28, 7001, i16(1), 4, i64(5'000'000'000), i16(-1), i16(30000), 1, 1));
    EXPECT_EQ(readRewards(*in), (RewardList{{1, 500}, {28, 7001}}));
    EXPECT_EQ(readRewards(*in, Amount::wide), (RewardList{{4, 5'000'000'000}}));
    EXPECT_THAT(readRewards(*in), IsEmpty());
    EXPECT_THROW(readRewards(*in), EndOfData);
}

TEST_F(Battles, RequestsHaveTheRightCodesAndFields)
{
    BattleReConnect::send();
    BattleReportInfoHandler::send(1, 90);
    FirstDownHandler::send(2, 17);
    BattleReportEnterHandler::send(3, 57, 1LL << 40);
    BattleReportEnterHandler::sendTest(9);
    EXPECT_THAT(sent(),
                ElementsAre(written(13015), written(13090, i16(1), i16(90)), written(13093, i16(2), i16(17)),
                            written(13091, i16(3), i16(57), i64(1LL << 40)), written(13091, 9, i64(1453280854272))));

    int battleId = 0;
    for (const int wait : {1000, 999, 1, 400}) {
        time.advance(wait);
        BattleInitSocketHandler::sendInitBattle(++battleId);
    }
    EXPECT_THAT(sent(), ElementsAre(written(13001, 1), written(13001, 3)));
}

TEST_F(Battles, AnOpenModuleGetsThePacketsUnread)
{
    modules->finish(ModuleType::BATTLE);
    const std::pair<int, Texts> cases[]{{13001, {"closeBattleResult", "battleInit"}},
                                        {13101, {"closeBattleResult", "battleIllusion"}},
                                        {13015, {"battleReconnect"}},
                                        {13091, {"battleReplay"}}};
    for (const auto& [code, events] : cases) {
        receive(code, code + 1);
        EXPECT_EQ(announced(), events);
        EXPECT_EQ(data.as<PackageIn>()->readInt(), code + 1);
    }
    EXPECT_THAT(modules->opened, IsEmpty());
}

TEST_F(Battles, TheLatestPacketOfEachKindWaitsForTheModule)
{
    receive(13001, 1);
    receive(13015, 2);
    const auto latest = create<PackageIn>(packetBytes(13001, 3));
    connection->handlePackage(*latest);
    latest->readInt(); // a listener to all packets may have read from it
    modules->finish(ModuleType::BAG);
    EXPECT_THAT(announced(), ElementsAre("closeBattleResult", "closeBattleResult"));
    EXPECT_EQ(modules->opened.at(0).first, 11);

    modules->finish(ModuleType::BATTLE);
    modules->finish(ModuleType::BATTLE);
    EXPECT_THAT(announced(), ElementsAre("battleInit", "battleReconnect"));
    EXPECT_EQ(latest->readInt(), 3);
}

TEST_F(Battles, AResultWaitsWithoutAskingForTheModule)
{
    receive(13005, 1);
    receive(13005, 2);
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_THAT(modules->opened, IsEmpty());
    modules->finish(ModuleType::BATTLE);
    modules->finish(ModuleType::BATTLE);
    EXPECT_THAT(announced(), ElementsAre("battleResult"));
    EXPECT_EQ(data.toInt(), 2);
}

TEST_F(Battles, ThatCannotBeShownLeaveNothingToTheNextOne)
{
    receive(13001, 1);
    receive(13005, 1);
    bus::module().emit(ModuleEvent::MODULE_FAILED, +ModuleType::BATTLE);
    modules->finish(ModuleType::BATTLE);
    EXPECT_THAT(announced(), ElementsAre("closeBattleResult"));

    modules->there.clear();
    receive(13005, 2); // arrives after the failure
    receive(13001, 3);
    modules->finish(ModuleType::BATTLE);
    EXPECT_THAT(announced(), ElementsAre("closeBattleResult", "battleInit"));

    modules->there.clear();
    receive(13005, 4);
    receive(13001, 5);
    receive(13005, 6);
    modules->finish(ModuleType::BATTLE);
    EXPECT_THAT(announced(), ElementsAre("closeBattleResult", "battleInit", "battleResult"));
    EXPECT_EQ(data.toInt(), 6);
}

TEST_F(Battles, KeepTheirResultsWhileTheyLoad)
{
    int shown = 0; // whether the module shows the battle that it gets
    bus::battle().on(BattleModuleEvent::BATTLE_INIT, [&] { game().isInBattleScene = shown; });
    const auto left = [&](const std::function<void()>& end) {
        modules->there.clear();
        receive(13001, 1);
        connection->pushBattleCache(create<PackageIn>(packetBytes(ProtocolType::PLAYER_TRANSPORT_ROB)));
        end();
        return connection->recallBattleCache(ProtocolCaches::CLICK_AND_DISCONFIG);
    };
    const auto arrive = [&] { modules->finish(ModuleType::BATTLE); };
    EXPECT_FALSE(left(arrive));
    EXPECT_FALSE(left([] { bus::module().emit(ModuleEvent::MODULE_FAILED, +ModuleType::BATTLE); }));
    shown = 1;
    EXPECT_TRUE(left(arrive));
}

// Who shows the panel has to know who has won.
TEST_F(Battles, TellTheirResultBeforeTheRewards)
{
    watch(bus::battle(), {"nextCache"});
    receive(13001, 1);
    connection->pushBattleCache(create<PackageIn>(packetBytes(ProtocolType::PP_GUILD_HUNT_WIN, true, i16(0))));
    receive(13005, 1);
    modules->finish(ModuleType::BATTLE);
    EXPECT_THAT(announced(), ElementsAre("closeBattleResult", "battleInit", "battleResult", "nextCache"));
}

TEST_F(Battles, OnlyTheFirstSwitchTakesCooldownsAway)
{
    receive(13018, i8(1), i8(1));
    receive(13018, i8(2), i8(0));
    EXPECT_EQ(BattleGMInfo::SKILL_ZERO_CD(), 1);
}

TEST_F(Battles, FloorsSplitIntoStagesAndMakeTitles)
{
    using Reports = BattleReportModel;
    EXPECT_THAT(Reports::splitFloor(2, 16), ElementsAre(2, 8));
    EXPECT_THAT(Reports::splitFloor(2, 17), ElementsAre(3, 1));
    EXPECT_THAT(Reports::splitFloor(1, 90), ElementsAre(10, 9));
    EXPECT_THAT(Reports::splitFloor(3, 57), ElementsAre(57));
    EXPECT_THAT(Reports::splitFloor(4, 57), ElementsAre(57, 1));
    EXPECT_EQ(Reports::combineFloor(1, 10, 9), 90);
    EXPECT_EQ(Reports::combineFloor(3, 4, 57), 57);

    LanguageManager::setup("tarne.battleReport.reportPrefix:<value>\ntarne.battleReport.title1:{0}/{1}\n"
                           "tarne.battleReport.title2:{0}-{1}\ntarne.battleReport.title3:{0} {0} {1}\n"
                           "qorv.tarneTower.skyPalace.tip.palaceName:Gate,Hall");
    EXPECT_EQ(Reports::getTitle(1, 12), "<Hall/3>");
    EXPECT_EQ(Reports::getTitle(1, 0), "</9>");
    EXPECT_EQ(Reports::getTitle(1, 19), "</1>");
    EXPECT_EQ(Reports::getTitle(2, 17), "<3-1>");
    EXPECT_EQ(Reports::getTitle(3, 57), "<57 {0} {1}>");
}

TEST_F(Battles, ReportsAreStoredBySystemAndFloor)
{
    auto& store = *game().battleReportModel;
    watch(store, {"eventFloorInfoChange", "eventFirstDownUpdate"});
    receive(13090, i16(3), i16(57), i16(2), player(5, "A"), player(1LL << 40, "B"));
    const auto reports = store.getReport(3, 57);
    ASSERT_TRUE(reports);
    EXPECT_EQ(std::tie(reports->system, reports->floor, reports->battleName),
              std::tuple(3, 57, "tarne.battleReport.reportPrefix"));
    ASSERT_EQ(reports->reportList.size(), 2U);
    const auto& first = *reports->reportList[0];
    EXPECT_EQ(std::tie(first.id, first.name, first.level, first.career, first.sex),
              std::tuple(1LL << 40, "B", 300, 2, 1));
    EXPECT_EQ(std::pair(data["systemId"].toInt(), data["floorId"].toInt()), std::pair(3, 57));
    EXPECT_EQ(data["info"].as<BattleReportStruct>(), reports);
    EXPECT_FALSE(store.getReport(2, 57));
    EXPECT_FALSE(store.getFirstDown(3, 57));

    EXPECT_THROW(receive(13090, i16(3), i16(57), i16(2), player(5, "cut short")), EndOfData);
    EXPECT_EQ(store.getReport(3, 57), reports);
    receive(13090, i16(3), i16(57), i16(0));
    EXPECT_THAT(store.getReport(3, 57)->reportList, IsEmpty());

    receive(13093, i16(3), i16(57), player(6, "C"));
    EXPECT_EQ(store.getFirstDown(3, 57)->name, "C");
    EXPECT_EQ(data["floorId"].toInt(), 57);
    EXPECT_EQ(data["info"].as<BattleReportInfo>(), store.getFirstDown(3, 57));
    EXPECT_THAT(announced(), ElementsAre("eventFloorInfoChange", "eventFloorInfoChange", "eventFirstDownUpdate"));
}

} // namespace
