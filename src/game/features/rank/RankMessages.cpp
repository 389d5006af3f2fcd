/*
 * Turns leaderboard replies into RankListData objects. A table gives each message code a ranking
 * type, a function for the fields before the rows and a function for one row. readRanking creates
 * the list, sets its type, lets the head function read, takes the row count, adds the rows and
 * hands the list to game().rankInfo. The packet is read strictly in sequence, so each reader has
 * to take exactly its own fields, in the right width and order; one field too many or too few
 * shifts everything after it.
 */
#include "game/features/rank/RankMessages.h"

#include "game/core/app/GlobalData.h"
#include "runtime/base/numbers.h"

namespace {

using namespace ProtocolType;

// --- What stands before the rows ---

void readCondition(RankListData& list, PackageIn& in)
{
    list.condition = static_cast<uint32_t>(in.readByte());
}

// Layouts whose head is only a time use this directly; list.condition then keeps its initial
// value.
void readTime(RankListData& list, PackageIn& in)
{
    list.lastUpdateTime = toInt32(in.readNumber());
}

void readConditionAndTime(RankListData& list, PackageIn& in)
{
    readCondition(list, in);
    readTime(list, in);
}

// Sets the ranking's type by the sort in the message: `first` is the list's own type, and each further sort the next
// type. An unknown sort gives type 0, so that it can't replace a ranking that has other rows.
void setSort(RankListData& list, int sort, int first, int last)
{
    // Builds on the type that readRanking has already stored, so it may run only once per list.
    // With first 1 and last 2, sort 1 keeps the type, sort 2 adds 1, and sort 3 gives 0.
    list.rankType = sort >= first && sort <= last ? list.rankType + sort - first : 0;
}

// The time comes before the sort here, and there is no condition to read.
void readSpriteHead(RankListData& list, PackageIn& in)
{
    readTime(list, in);
    setSort(list, in.readByte(), 1, 2);
}

// The sort is also kept in clubRankType, because addGuild needs it later to choose the row layout.
// The message has no condition, so the list is filed under CONDITION_ALL.
void readGuildHead(RankListData& list, PackageIn& in)
{
    list.clubRankType = in.readByte();
    setSort(list, list.clubRankType, 1, 2);
    readTime(list, in);
    list.condition = RankInfo::CONDITION_ALL;
}

// Sorts count from 0 here, unlike sprites and guilds: sort 3 gives the layout's type plus 3.
void readFlowerHead(RankListData& list, PackageIn& in)
{
    readCondition(list, in);
    setSort(list, in.readByte(), 0, 3);
    readTime(list, in);
}

void readCoupleHead(RankListData& list, PackageIn& in)
{
    readTime(list, in);
    list.condition = RankInfo::CONDITION_ALL;
}

// Same two fields as readConditionAndTime, but in the opposite order, so the two can't be swapped.
void readSaintBeastHead(RankListData& list, PackageIn& in)
{
    readTime(list, in);
    readCondition(list, in);
}

void readSaintBeastTowerHead(RankListData& list, PackageIn& in)
{
    readCondition(list, in);
    list.subType = in.readByte();
    // Packs both bytes into one condition, the reverse of the split in
    // RankSaintBeastTowerSocketHandler::send. Condition 3 with sub type 2 becomes 2 * perSubType +
    // 3, which send takes apart into 3 and 2 again, as long as the first byte is below perSubType.
    list.condition += static_cast<uint32_t>(list.subType) * RankInfo::perSubType;
    readTime(list, in);
}

// --- Rows ---

void readPlayer(BaseSelfRankData& row, PackageIn& in)
{
    row.userID = in.readNumber();
    row.nick = in.readString();
    row.sex = in.readByte();
    row.career = in.readByte();
    row.clubName = in.readString();
}

// Differs from readPlayer by the VIP type straight after the id. Rows that begin with readPlayer
// get their VIP type at the end instead.
void readVipPlayer(BaseSelfRankData& row, PackageIn& in)
{
    row.userID = in.readNumber();
    row.vipType = in.readByte();
    row.nick = in.readString();
    row.sex = in.readByte();
    row.career = in.readByte();
    row.clubName = in.readString();
}

// The ranked value stands between the shared player fields and the level, which is why readPlayer
// can't read level and VIP type itself.
void readFighting(SelfFightingRankData& row, PackageIn& in)
{
    readPlayer(row, in);
    row.fighting = toInt32(in.readNumber());
    row.level = in.readShort();
    row.vipType = in.readByte();
}

void readLevel(SelfLevelRankData& row, PackageIn& in)
{
    readPlayer(row, in);
    row.level = in.readShort();
    row.vipType = in.readByte();
}

void readReputation(SelfReputationRankData& row, PackageIn& in)
{
    readPlayer(row, in);
    row.reputation = toInt32(in.readNumber());
    row.level = in.readShort();
    row.vipType = in.readByte();
}

void readHonor(SelfHonorRankData& row, PackageIn& in)
{
    readPlayer(row, in);
    row.honor = toInt32(in.readNumber());
    row.level = in.readShort();
    row.vipType = in.readByte();
}

void readSprite(SpriteRankData& row, PackageIn& in)
{
    readVipPlayer(row, in);
    row.spriteValue = toInt32(in.readNumber());
}

void readWeapon(SelfSBFightingRankData& row, PackageIn& in)
{
    readVipPlayer(row, in);
    row.fighting = toInt32(in.readNumber());
}

void readTitle(TitlePowerRankData& row, PackageIn& in)
{
    readVipPlayer(row, in);
    row.titlePower = static_cast<double>(in.readNumber());
}

// A template because the row types that use it each declare their own `floor`; their common base
// has none.
template <class Row> void readFloor(Row& row, PackageIn& in)
{
    row.userID = in.readNumber();
    row.nick = in.readString();
    row.career = in.readByte();
    row.floor = in.readShort();
    row.vipType = in.readByte();
    row.sex = in.readByte();
}

// Here the floor is a byte, while readFloor takes a short, and the layer follows it.
template <class Row> void readFloorAndLayer(Row& row, PackageIn& in)
{
    row.userID = in.readNumber();
    row.nick = in.readString();
    row.career = in.readByte();
    row.floor = in.readByte();
    row.layer = in.readByte();
    row.vipType = in.readByte();
    row.sex = in.readByte();
}

// The shared start of both mount rankings. Sex, career, club name and player level aren't in the
// message and keep their defaults.
void readRide(RideRankData& row, PackageIn& in)
{
    row.userID = in.readNumber();
    row.nick = in.readString();
    row.vipType = in.readByte();
    row.rideName = in.readString();
    row.rideLevel = in.readShort();
}

void readRideFighting(RideRankData& row, PackageIn& in)
{
    readRide(row, in);
    row.rideFighting = in.readInt();
}

void readRideGrowth(RideRankData& row, PackageIn& in)
{
    readRide(row, in);
    row.rideChengZhang = in.readInt();
}

// The shared start of both guild rankings; the ranked value follows it.
void readGuild(ClubOverallRankData& row, PackageIn& in)
{
    row.clubID = in.readNumber();
    row.clubName = in.readString();
    row.level = in.readShort();
}

void readGuildFunds(ClubOverallRankData& row, PackageIn& in)
{
    readGuild(row, in);
    row.clubMoney = toInt32(in.readNumber());
}

void readGuildPower(ClubOverallRankData& row, PackageIn& in)
{
    readGuild(row, in);
    // Kept as a double instead of going through toInt32 like the funds, so power may exceed the
    // range of an int. Whole numbers stay exact up to 2^53.
    row.fightValue = static_cast<double>(in.readNumber());
}

void readFlower(FlowerRankData& row, PackageIn& in)
{
    readPlayer(row, in);
    row.value = in.readInt();
    row.vipType = in.readByte();
}

std::string readPartner(PackageIn& in)
{
    // Read in a statement of its own, because C++ doesn't fix the order in which the operands of +
    // are evaluated; inside the expression, the name could be read before the server.
    const int server = in.readShort();
    return '[' + std::to_string(server) + ']' + in.readString();
}

void readCouple(FlowerQinglvRankData& row, PackageIn& in)
{
    row.boyNick = readPartner(in);
    row.girlNick = readPartner(in);
    row.honey = in.readInt();
}

void readSaintBeast(SaintBeastRankData& row, PackageIn& in)
{
    // Relies on addRow having set the rank before it calls the reader.
    row.index = row.rank;
    row.userID = in.readNumber();
    row.vipType = in.readByte();
    row.nick = in.readString();
    row.grade = static_cast<double>(in.readNumber());
    row.value = static_cast<double>(in.readNumber());
}

// Fills the same row type as readFloor, but from another field order: VIP type, sex and career
// come earlier, and the floor is last.
void readSaintBeastTower(TowerRankData& row, PackageIn& in)
{
    row.userID = in.readNumber();
    row.vipType = in.readByte();
    row.nick = in.readString();
    row.sex = in.readByte();
    row.career = in.readByte();
    row.floor = in.readShort();
}

void readSaintBeastIllusion(SaintBeastIllusionRankData& row, PackageIn& in)
{
    row.userID = in.readNumber();
    row.vipType = in.readByte();
    row.nick = in.readString();
    row.totalPower = static_cast<double>(in.readNumber());
    row.floor = in.readShort();
}

// --- Lists ---

template <class Row> using ReadRow = void (*)(Row&, PackageIn&);

// The reader is a template argument, so every instance has the plain signature that Layout::addRow
// needs, whatever its row type.
template <class Row, ReadRow<Row> read> void addRow(RankListData& list, PackageIn& in)
{
    const auto row = create<Row>();
    // The rank isn't in the message but follows from the position: the new row isn't in the list
    // yet, so with two rows stored it gets rank 3.
    row->rank = static_cast<int>(list.listData.size()) + 1;
    read(*row, in);
    list.listData.push_back(row);
}

// Rows of an unknown sort aren't read.
void addGuild(RankListData& list, PackageIn& in)
{
    // Depends on readGuildHead having set clubRankType. Reading a row doesn't change it, so at
    // most one of the two branches runs.
    if (list.clubRankType == 1) addRow<ClubOverallRankData, readGuildFunds>(list, in);
    if (list.clubRankType == 2) addRow<ClubOverallRankData, readGuildPower>(list, in);
}

// How to read one message code. `rankType` is the type before setSort adjusts it, `readHead` must
// stop right before the row count, and `addRow` reads and appends exactly one row.
struct Layout {
    int rankType;
    void (*readHead)(RankListData&, PackageIn&);
    void (*addRow)(RankListData&, PackageIn&);
};

const Layout& layoutOf(int code)
{
    using R = RankInfo;
    // Built on the first call and kept until the program ends, so the returned reference stays
    // valid.
    static const std::map<int, Layout> layouts{
        {PP_RANK_FIGHTING,
         {R::RANK_TYPE_SELF_FIGHTING, readConditionAndTime, addRow<SelfFightingRankData, readFighting>}},
        {PP_RANK_LEVEL, {R::RANK_TYPE_SELF_LEVEL, readConditionAndTime, addRow<SelfLevelRankData, readLevel>}},
        {PP_RANK_REPUTATION,
         {R::RANK_TYPE_SELF_REPUTATION, readConditionAndTime, addRow<SelfReputationRankData, readReputation>}},
        {PP_RANK_HONOR, {R::RANK_TYPE_SELF_HONOR, readConditionAndTime, addRow<SelfHonorRankData, readHonor>}},
        {PP_RANK_SPRITE, {R::RANK_TYPE_SELF_SPRITE_POWER, readSpriteHead, addRow<SpriteRankData, readSprite>}},
        {PP_RANK_SHEN_BIN, {R::RANK_TYPE_SELF_SB_FIGHTING, readTime, addRow<SelfSBFightingRankData, readWeapon>}},
        {PP_RANK_TITLE_POWER, {R::RANK_TYPE_SLEF_TITLE_POWER, readTime, addRow<TitlePowerRankData, readTitle>}},
        {PP_RANK_TOWER, {R::RANK_TYPE_DUP_TOWER, readConditionAndTime, addRow<TowerRankData, readFloor>}},
        {PP_RANK_EIGHT_IMMORTAL,
         {R::RANK_TYPE_DUP_EIGHT_IMMORTAL, readConditionAndTime, addRow<EightImmortalRankData, readFloorAndLayer>}},
        {PP_RANK_DUP_HUNT, {R::RANK_TYPE_DUP_FUMO, readConditionAndTime, addRow<FumoRankData, readFloor>}},
        {PP_RANK_SKY_PALACE,
         {R::RANK_TYPE_DUP_SKY_PALACE, readConditionAndTime, addRow<SkyPalaceRankData, readFloorAndLayer>}},
        {PP_RANK_RIDE_FIGHTING,
         {R::RANK_TYPE_RIDE_FIGHTING, readConditionAndTime, addRow<RideRankData, readRideFighting>}},
        {PP_RANK_RIDE_CHENGZHANG,
         {R::RANK_TYPE_RIDE_CHENGZHANG, readConditionAndTime, addRow<RideRankData, readRideGrowth>}},
        {PP_RANK_CLUB, {R::RANK_TYPE_CLUB_OVERALL, readGuildHead, addGuild}},
        {PP_RANK_FLOWER, {R::RANK_TYPE_FLOWER_ZONG_MEILI, readFlowerHead, addRow<FlowerRankData, readFlower>}},
        {PP_RANK_FLOWER_QINGLV, {R::RANK_TYPE_FLOWER_QINGLV, readCoupleHead, addRow<FlowerQinglvRankData, readCouple>}},
        {PP_RANK_SAINT_BEAST, {R::RANK_SAINT_BEAST, readSaintBeastHead, addRow<SaintBeastRankData, readSaintBeast>}},
        {PP_RANK_SAINT_BEAST_TOWER,
         {R::RANK_SAINT_BEAST_TOWER, readSaintBeastTowerHead, addRow<TowerRankData, readSaintBeastTower>}},
        {PP_RANK_SAINT_ILLUSION,
         {R::RANK_SAINT_ILLUSION, readTime, addRow<SaintBeastIllusionRankData, readSaintBeastIllusion>}},
    };
    // Throws std::out_of_range for a code without a layout, so every RankHandler needs an entry
    // above.
    return layouts.at(code);
}

} // namespace

void readRanking(int code, PackageIn& in)
{
    const Layout& layout = layoutOf(code);
    const auto ranking = create<RankListData>();
    // Has to come before readHead, since setSort adds to this type or replaces it.
    ranking->rankType = layout.rankType;
    layout.readHead(*ranking, in);
    // The count is read once, after the head. Zero or a negative count adds no rows, and the empty
    // list is still passed on.
    for (int left = in.readShort(); left > 0; --left) layout.addRow(*ranking, in);
    game().rankInfo->updateRankListData(ranking);
}
