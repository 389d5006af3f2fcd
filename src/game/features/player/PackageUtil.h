#pragma once

#include "game/features/player/PropertyInfo.h"

#include <cstdint>
#include <string_view>
#include <vector>

class BasePlayerInfo;
class DetailPlayerInfo;
class FigurePlayerInfo;
class ItemInfo;
class PackageIn;
class PartnerInfo;
class PartnerList;
class SelfPlayerInfo;
struct RandomProps;

// The records that many messages have in common. A record that is cut short throws; what was read by then is kept.
// The numbers and dates of tables are read by tableNumber() and tableDate().
namespace PackageUtil {

// Name, sex and level. None of the players' records has the user id.
void readBasePlayer(BasePlayerInfo& player, PackageIn& in);
inline void readTipPlayer(BasePlayerInfo& player, PackageIn& in)
{
    readBasePlayer(player, in);
}
void readStyle(FigurePlayerInfo& player, PackageIn& in);
// A player in the scene, with guild and titles.
void readFigurePlayer(FigurePlayerInfo& player, PackageIn& in);
// A player's sheet, without guild and titles.
void readDetailPlayer(DetailPlayerInfo& player, PackageIn& in);
// Power of the team, flowers and charm: they follow the sheet.
void readPlayerScores(DetailPlayerInfo& player, PackageIn& in);
// The end of the login reply. Its partners join the game's list.
void readSelfPlayer(SelfPlayerInfo& player, PackageIn& in);
void readPartnerInfo(PartnerInfo& partner, PackageIn& in, int64_t ownerId);
// A count, then that many; they are appended.
void readPartners(PartnerList& list, PackageIn& in, int64_t ownerId);
// A count, then index and value of each; the later wins.
void readRandomProps(RandomProps& props, PackageIn& in);
// Without the item's place. With an `itemId` the record has none of its own.
void readItem(ItemInfo& item, PackageIn& in, int64_t itemId = 0);

// "id,value|id,value". "" and "undefined" are the empty list.
std::vector<PropertyInfo> parseProperty(std::string_view text);
// A third field is the percentage; entries with fewer than two or more than three are skipped.
std::vector<PropertyInfo> parseRegularProperty(std::string_view text);
std::vector<int> parseClubEnemyList(PackageIn& in);

} // namespace PackageUtil
