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

// Reads records that many messages have in common. A record that is cut short throws; what was read by then is kept.
// The numbers and dates of tables are read by tableNumber() and tableDate() instead.
namespace PackageUtil {

// Reads name, sex and level. The user id isn't part of any player's record here.
void readBasePlayer(BasePlayerInfo& player, PackageIn& in);
inline void readTipPlayer(BasePlayerInfo& player, PackageIn& in)
{
    readBasePlayer(player, in);
}
void readStyle(FigurePlayerInfo& player, PackageIn& in);
// Reads a player in the scene, with guild and titles.
void readFigurePlayer(FigurePlayerInfo& player, PackageIn& in);
// Reads a player's sheet, without guild and titles.
void readDetailPlayer(DetailPlayerInfo& player, PackageIn& in);
// Reads the team's power, the guard points and the charm, which follow a player's sheet.
void readPlayerScores(DetailPlayerInfo& player, PackageIn& in);
// Reads the end of the login reply. The partners in it are added to the game's list.
void readSelfPlayer(SelfPlayerInfo& player, PackageIn& in);
void readPartnerInfo(PartnerInfo& partner, PackageIn& in, int64_t ownerId);
// Reads a count and that many partners, and appends them to the list.
void readPartners(PartnerList& list, PackageIn& in, int64_t ownerId);
// Reads a count, then index and value of each property. A later value replaces an earlier one with the same index.
void readRandomProps(RandomProps& props, PackageIn& in);
// Reads an item without its place. Pass an `itemId` when the record doesn't begin with one.
void readItem(ItemInfo& item, PackageIn& in, int64_t itemId = 0);

// Reads "id,value|id,value". Both "" and "undefined" give an empty list.
std::vector<PropertyInfo> parseProperty(std::string_view text);
// Reads entries of two or three fields, the third being the percentage, and skips all others.
std::vector<PropertyInfo> parseRegularProperty(std::string_view text);
std::vector<int> parseClubEnemyList(PackageIn& in);

} // namespace PackageUtil
