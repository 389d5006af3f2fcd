#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/features/rank/RankMessages.h"
#include "game/features/rank/RankPlayerInfoList.h"
#include "runtime/base/numbers.h"
#include "support/LoggedInGame.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Rankings : LoggedInGame {
    Rankings() { watch(ranks, {"RankDataEvent_ReturnRankData"}); }

    RankInfo& ranks = *game().rankInfo;
};

using Describe = std::function<std::string(const BaseRankData&)>;

// Describes a row by the fields that all players have, if it is a player's, and by the given members. Throws when the
// row has another class.
template <class Row> Describe row(auto... members)
{
    return [=](const BaseRankData& base) {
        const auto& read = dynamic_cast<const Row&>(base);
        std::string text;
        const auto add = [&](const auto&... values) { ((text += Value(values).text() + ' '), ...); };
        if constexpr (std::derived_from<Row, BaseSelfRankData>)
            add(read.userID, read.nick, read.sex, read.career, read.clubName, read.level, read.vipType);
        add(read.*members...);
        return std::string(trimmed(text));
    };
}

int secondsAt(int day, int hour, int minute, int second)
{
    return toInt32(localTime(2024, 2, day, hour, minute, second).milliseconds / 1000);
}

} // namespace

TEST_F(Rankings, AreReadInTheLayoutOfTheirCode)
{
    constexpr int64_t big = (int64_t{1} << 32) + 9;
    constexpr int64_t id = 5;
    constexpr int8_t sex = 2, career = 3, vip = 4;
    constexpr int16_t level = 60;
    const Fields stamp(big), filtered(i8(23), stamp);
    const Fields player(id, "Ana", sex, career, "Clan"), vipPlayer(id, vip, "Ana", sex, career, "Clan");
    const Fields floors(id, "Ana", career, i16(300), vip, sex), layers(id, "Ana", career, i8(7), i8(8), vip, sex);
    const Fields rider(id, "Ana", vip, "Crane", i16(6), 700), guild(id, "Clan", i16(6), big);
    using Ride = RideRankData;
    using Club = ClubOverallRankData;
    using Couple = FlowerQinglvRankData;
    using Beast = SaintBeastRankData;
    using Illusion = SaintBeastIllusionRankData;
    const auto ride = row<Ride>(&Ride::rideName, &Ride::rideLevel, &Ride::rideFighting, &Ride::rideChengZhang);
    const auto club = row<Club>(&Club::clubID, &Club::clubName, &Club::level, &Club::clubMoney, &Club::fightValue);
    const auto sprite = row<SpriteRankData>(&SpriteRankData::spriteValue);
    const auto tower = row<TowerRankData>(&TowerRankData::floor);

    const struct {
        int code;
        Fields head;
        Fields row;
        int type;
        uint32_t condition;
        Describe describe;
        const char* read;
    } cases[]{
        {53001,
         filtered,
         {player, big, level, vip},
         11,
         23,
         row<SelfFightingRankData>(&SelfFightingRankData::fighting),
         "5 Ana 2 3 Clan 60 4 9"},
        {53002, filtered, {player, level, vip}, 12, 23, row<SelfLevelRankData>(), "5 Ana 2 3 Clan 60 4"},
        {53006,
         filtered,
         {player, big, level, vip},
         13,
         23,
         row<SelfReputationRankData>(&SelfReputationRankData::reputation),
         "5 Ana 2 3 Clan 60 4 9"},
        {53007,
         filtered,
         {player, big, level, vip},
         14,
         23,
         row<SelfHonorRankData>(&SelfHonorRankData::honor),
         "5 Ana 2 3 Clan 60 4 9"},
        {53100, {stamp, i8(1)}, {vipPlayer, big}, 15, 0, sprite, "5 Ana 2 3 Clan 0 4 9"},
        {53100, {stamp, i8(2)}, {vipPlayer, big}, 16, 0, sprite, "5 Ana 2 3 Clan 0 4 9"},
        {53100, {stamp, i8(3)}, {vipPlayer, big}, 0, 0, sprite, "5 Ana 2 3 Clan 0 4 9"},
        {53104,
         stamp,
         {vipPlayer, big},
         17,
         0,
         row<SelfSBFightingRankData>(&SelfSBFightingRankData::fighting),
         "5 Ana 2 3 Clan 0 4 9"},
        {53103,
         stamp,
         {vipPlayer, big},
         18,
         0,
         row<TitlePowerRankData>(&TitlePowerRankData::titlePower),
         "5 Ana 2 3 Clan 0 4 4294967305"},
        {53030, filtered, floors, 21, 23, tower, "5 Ana 2 3  0 4 300"},
        {53031, filtered, layers, 22, 23,
         row<EightImmortalRankData>(&EightImmortalRankData::floor, &EightImmortalRankData::layer),
         "5 Ana 2 3  0 4 7 8"},
        {53032, filtered, floors, 23, 23, row<FumoRankData>(&FumoRankData::floor), "5 Ana 2 3  0 4 300"},
        {53034, filtered, layers, 25, 23, row<SkyPalaceRankData>(&SkyPalaceRankData::floor, &SkyPalaceRankData::layer),
         "5 Ana 2 3  0 4 7 8"},
        {53040, filtered, rider, 31, 23, ride, "5 Ana 0 0  0 4 Crane 6 700 0"},
        {53041, filtered, rider, 32, 23, ride, "5 Ana 0 0  0 4 Crane 6 0 700"},
        {53005, {i8(1), stamp}, guild, 41, 11, club, "5 Clan 6 9 0"},
        {53005, {i8(2), stamp}, guild, 42, 11, club, "5 Clan 6 0 4294967305"},
        {53070,
         {i8(23), i8(3), stamp},
         {player, 700, vip},
         54,
         23,
         row<FlowerRankData>(&FlowerRankData::value),
         "5 Ana 2 3 Clan 0 4 700"},
        {53080,
         stamp,
         {i16(12), "Rui", i16(0), "Ana", 700},
         55,
         11,
         row<Couple>(&Couple::boyNick, &Couple::girlNick, &Couple::honey),
         "[12]Rui [0]Ana 700"},
        {53090,
         {stamp, i8(2)},
         {id, vip, "Ana", i64(6), big},
         56,
         2,
         row<Beast>(&Beast::index, &Beast::grade, &Beast::value),
         "5 Ana 0 0  0 4 2 6 4294967305"},
        {53101, {i8(5), i8(3), stamp}, {id, vip, "Ana", sex, career, i16(300)}, 57, 30005, tower, "5 Ana 2 3  0 4 300"},
        {53102,
         stamp,
         {id, vip, "Ana", big, i16(300)},
         58,
         0,
         row<Illusion>(&Illusion::totalPower, &Illusion::floor),
         "5 Ana 0 0  0 4 4294967305 300"}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.code);
        EXPECT_THROW(receive(each.code, each.head, i16(2), each.row), EndOfData);
        EXPECT_THAT(announced(), IsEmpty()) << "a reply that breaks off";

        receive(each.code, each.head, i16(2), each.row, each.row);
        EXPECT_EQ(announced().size(), 1U);
        const auto ranking = ranks.getRankListData(each.type, each.condition);
        ASSERT_TRUE(ranking && ranking == data.as<RankListData>());
        EXPECT_EQ(ranking->lastUpdateTime, 9);
        ASSERT_EQ(ranking->listData.size(), 2U);
        EXPECT_EQ(ranking->listData[1]->rank, 2);
        EXPECT_EQ(each.describe(*ranking->listData[1]), each.read);
    }
    EXPECT_EQ(ranks.getRankListData(57, 30005)->subType, 3);

    receive(53005, i8(3), stamp, i16(2));
    EXPECT_EQ(ranks.getRankListData(0, 11)->clubRankType, 3);
    EXPECT_THAT(ranks.getRankListData(0, 11)->listData, IsEmpty());

    const auto couples = ranks.getRankListData(55, 11);
    receive(53070, i8(11), i8(4), stamp, i16(0));
    EXPECT_EQ(data.as<RankListData>()->rankType, 0);
    EXPECT_EQ(ranks.getRankListData(55, 11), couples);
}

TEST_F(Rankings, RequestsHaveTheRightCodesAndFields)
{
    RankSelfFightingHandler::send(23);
    RankFlowerQinglvHandler::send(23);
    RankClubOverallHandler::send(2);
    RankSpriteHandler::send(4);
    RankSaintBeastHandler::send(0);
    RankSaintBeastTowerSocketHandler::send(30005);
    RankFlowerHandler::sendRiMeili(12);
    EXPECT_THAT(sent(),
                ElementsAre(written(53001, i8(23)), written(53080), written(53005, i8(2)), written(53100, i8(1)),
                            written(53090, i8(1)), written(53101, i8(5), i8(3)), written(53070, i8(12), i8(2))));
}

TEST_F(Rankings, HoldForADayOrOnTheFirstDayForAnHour)
{
    config().OPEN_SERVER_TIME = localTime(2024, 2, 10, 8).milliseconds;
    EXPECT_FALSE(ranks.checkRankListDataValid(12, 11));
    const std::tuple<int, int, bool> cases[]{{secondsAt(10, 10, 0, 0), secondsAt(10, 10, 59, 59), true},
                                             {secondsAt(10, 10, 0, 0), secondsAt(10, 11, 0, 0), false},
                                             {secondsAt(10, 23, 59, 59), secondsAt(11, 0, 0, 30), false},
                                             {secondsAt(11, 0, 0, 0), secondsAt(11, 23, 59, 59), true},
                                             {secondsAt(12, 0, 0, 0), secondsAt(11, 23, 59, 59), false}};
    for (const auto& [made, now, current] : cases) {
        receive(53002, i8(11), i64(made), i16(0));
        GameTime::synchronise(now);
        EXPECT_EQ(ranks.checkRankListDataValid(12, 11), current) << made << ' ' << now;
        EXPECT_FALSE(ranks.checkRankListDataValid(12, 12));
    }
}

TEST_F(Rankings, ASheetHoldsForThreeMinutes)
{
    auto& sheets = *game().rankRoleInfo;
    const auto role = create<RoleInfo>();
    role->playerInfo->userId = 5;
    sheets.addPlayerData(role);
    time.advance(180'000);
    EXPECT_TRUE(sheets.checkDataValid(5));
    time.advance(1000);
    EXPECT_FALSE(sheets.checkDataValid(5) || sheets.checkDataValid(6));
}
