#pragma once

#include "game/features/soul/SoulInfo.h"

// Describes souls in marked-up texts. The description of a soul without a template is empty.
namespace SoulHtmlUtils {

// Returns a colour such as "#ffae00"; white for an unknown soul.
std::string getSoulHtmlColor(int soulID);
// Returns the soul's attributes at that level.
std::string getSoulDesc(int soulID, int level, uint32_t color = 0x3DE173);
// Returns what each level adds. With `attrOnly` the soul's name is left out.
std::string getGrowDesc(int soulID, bool attrOnly = false);
// Returns name, level and attributes of each soul.
std::string getSoulPowerDesc(const SoulEquipInfo::SlotList& equips);
// Returns the soul power of one owner, and the souls that it comes from. A `userID` of 0 is the own player.
std::string getRoleEquipSoulDesc(int career, int64_t userID, int ownerType, int64_t ownerID);

} // namespace SoulHtmlUtils
