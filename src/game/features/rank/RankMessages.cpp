#include "game/features/rank/RankMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/net/wireFields.h"

namespace {

using namespace ProtocolType;
using namespace wire;

// --- What stands before the rows ---

constexpr auto condition = [](RankListData& list, PackageIn& in) {
    list.condition = static_cast<uint32_t>(in.readByte());
};
constexpr auto stamp = int64Cut(&RankListData::lastUpdateTime);
constexpr auto filtered = fields(condition, stamp);

// Not on the wire.
constexpr auto forAll = [](RankListData& list, PackageIn&) { list.condition = RankInfo::CONDITION_ALL; };

// The sorts `first` to `last` are the layout's type and those after it. An unknown one mustn't take the place of a
// ranking with other rows.
void setSort(RankListData& list, int sort, int first, int last)
{
    list.rankType = sort >= first && sort <= last ? list.rankType + sort - first : 0;
}
constexpr auto spriteSort = [](RankListData& list, PackageIn& in) { setSort(list, in.readByte(), 1, 2); };
constexpr auto flowerSort = [](RankListData& list, PackageIn& in) { setSort(list, in.readByte(), 0, 3); };
constexpr auto guildSort = [](RankListData& list, PackageIn& in) {
    list.clubRankType = in.readByte();
    setSort(list, list.clubRankType, 1, 2);
};
constexpr auto subType = [](RankListData& list, PackageIn& in) {
    list.subType = in.readByte();
    list.condition += static_cast<uint32_t>(list.subType) * RankInfo::perSubType;
};

// --- Rows ---

constexpr auto id = int64(&BaseSelfRankData::userID);
constexpr auto nick = text(&BaseSelfRankData::nick);
constexpr auto sex = int8(&BaseSelfRankData::sex);
constexpr auto career = int8(&BaseSelfRankData::career);
constexpr auto guild = text(&BaseSelfRankData::clubName);
constexpr auto level = int16(&BaseSelfRankData::level);
constexpr auto vip = int8(&BaseSelfRankData::vipType);

constexpr auto player = fields(id, nick, sex, career, guild);
constexpr auto vipPlayer = fields(id, vip, nick, sex, career, guild);
constexpr auto rider = fields(id, nick, vip, text(&RideRankData::rideName), int16(&RideRankData::rideLevel));
constexpr auto place = [](SaintBeastRankData& row, PackageIn&) { row.index = row.rank; };

constexpr auto partner(std::string FlowerQinglvRankData::*member)
{
    return field(member, [](PackageIn& in) {
        const int server = in.readShort();
        return '[' + std::to_string(server) + ']' + in.readString();
    });
}

// Appends one row.
using RowLayout = std::function<void(RankListData&, PackageIn&)>;

template <class Row> RowLayout rows(auto... each)
{
    return [=](RankListData& list, PackageIn& in) {
        const auto row = create<Row>();
        row->rank = static_cast<int>(list.listData.size()) + 1;
        fields(each...)(*row, in);
        list.listData.push_back(row);
    };
}

template <class Row> RowLayout floorRows()
{
    return rows<Row>(id, nick, career, int16(&Row::floor), vip, sex);
}

template <class Row> RowLayout layerRows()
{
    return rows<Row>(id, nick, career, int8(&Row::floor), int8(&Row::layer), vip, sex);
}

// Those of an unknown sort aren't read.
void guildRows(RankListData& list, PackageIn& in)
{
    using Row = ClubOverallRankData;
    constexpr auto identity = fields(int64(&Row::clubID), text(&Row::clubName), int16(&Row::level));
    if (list.clubRankType == 1) rows<Row>(identity, int64Cut(&Row::clubMoney))(list, in);
    if (list.clubRankType == 2) rows<Row>(identity, int64AsReal(&Row::fightValue))(list, in);
}

struct Layout {
    int rankType;
    std::function<void(RankListData&, PackageIn&)> head;
    RowLayout row;
};

const Layout& layoutOf(int code)
{
    using R = RankInfo;
    // clang-format off
    static const std::map<int, Layout> layouts{
        {PP_RANK_FIGHTING, {R::RANK_TYPE_SELF_FIGHTING, filtered,
            rows<SelfFightingRankData>(player, int64Cut(&SelfFightingRankData::fighting), level, vip)}},
        {PP_RANK_LEVEL, {R::RANK_TYPE_SELF_LEVEL, filtered,
            rows<SelfLevelRankData>(player, level, vip)}},
        {PP_RANK_REPUTATION, {R::RANK_TYPE_SELF_REPUTATION, filtered,
            rows<SelfReputationRankData>(player, int64Cut(&SelfReputationRankData::reputation), level, vip)}},
        {PP_RANK_HONOR, {R::RANK_TYPE_SELF_HONOR, filtered,
            rows<SelfHonorRankData>(player, int64Cut(&SelfHonorRankData::honor), level, vip)}},
        {PP_RANK_SPRITE, {R::RANK_TYPE_SELF_SPRITE_POWER, fields(stamp, spriteSort),
            rows<SpriteRankData>(vipPlayer, int64Cut(&SpriteRankData::spriteValue))}},
        {PP_RANK_SHEN_BIN, {R::RANK_TYPE_SELF_SB_FIGHTING, stamp,
            rows<SelfSBFightingRankData>(vipPlayer, int64Cut(&SelfSBFightingRankData::fighting))}},
        {PP_RANK_TITLE_POWER, {R::RANK_TYPE_SLEF_TITLE_POWER, stamp,
            rows<TitlePowerRankData>(vipPlayer, int64AsReal(&TitlePowerRankData::titlePower))}},

        {PP_RANK_TOWER, {R::RANK_TYPE_DUP_TOWER, filtered, floorRows<TowerRankData>()}},
        {PP_RANK_EIGHT_IMMORTAL, {R::RANK_TYPE_DUP_EIGHT_IMMORTAL, filtered, layerRows<EightImmortalRankData>()}},
        {PP_RANK_DUP_HUNT, {R::RANK_TYPE_DUP_FUMO, filtered, floorRows<FumoRankData>()}},
        {PP_RANK_SKY_PALACE, {R::RANK_TYPE_DUP_SKY_PALACE, filtered, layerRows<SkyPalaceRankData>()}},

        {PP_RANK_RIDE_FIGHTING, {R::RANK_TYPE_RIDE_FIGHTING, filtered,
            rows<RideRankData>(rider, int32(&RideRankData::rideFighting))}},
        {PP_RANK_RIDE_CHENGZHANG, {R::RANK_TYPE_RIDE_CHENGZHANG, filtered,
            rows<RideRankData>(rider, int32(&RideRankData::rideChengZhang))}},

        {PP_RANK_CLUB, {R::RANK_TYPE_CLUB_OVERALL, fields(guildSort, stamp, forAll), guildRows}},

        {PP_RANK_FLOWER, {R::RANK_TYPE_FLOWER_ZONG_MEILI, fields(condition, flowerSort, stamp),
            rows<FlowerRankData>(player, int32(&FlowerRankData::value), vip)}},
        {PP_RANK_FLOWER_QINGLV, {R::RANK_TYPE_FLOWER_QINGLV, fields(stamp, forAll),
            rows<FlowerQinglvRankData>(partner(&FlowerQinglvRankData::boyNick),
                                       partner(&FlowerQinglvRankData::girlNick), int32(&FlowerQinglvRankData::honey))}},

        {PP_RANK_SAINT_BEAST, {R::RANK_SAINT_BEAST, fields(stamp, condition),
            rows<SaintBeastRankData>(place, id, vip, nick, int64AsReal(&SaintBeastRankData::grade),
                                     int64AsReal(&SaintBeastRankData::value))}},
        {PP_RANK_SAINT_BEAST_TOWER, {R::RANK_SAINT_BEAST_TOWER, fields(condition, subType, stamp),
            rows<TowerRankData>(id, vip, nick, sex, career, int16(&TowerRankData::floor))}},
        {PP_RANK_SAINT_ILLUSION, {R::RANK_SAINT_ILLUSION, stamp,
            rows<SaintBeastIllusionRankData>(id, vip, nick, int64AsReal(&SaintBeastIllusionRankData::totalPower),
                                             int16(&SaintBeastIllusionRankData::floor))}}};
    // clang-format on
    return layouts.at(code);
}

} // namespace

void readRanking(int code, PackageIn& in)
{
    const Layout& layout = layoutOf(code);
    const auto ranking = create<RankListData>();
    ranking->rankType = layout.rankType;
    layout.head(*ranking, in);
    for (int left = in.readShort(); left > 0; --left) layout.row(*ranking, in);
    game().rankInfo->updateRankListData(ranking);
}
