#pragma once

#include "game/features/soul/SoulInfo.h"

// Souls in words, marked up. A soul without a template has none.
namespace SoulHtmlUtils {

// "#ffae00"; white for an unknown soul.
std::string getSoulHtmlColor(int soulID);
// Its attributes at that level.
std::string getSoulDesc(int soulID, int level, uint32_t color = 0x3DE173);
// What each level adds.
std::string getGrowDesc(int soulID, bool attrOnly = false);
// Name, level and attributes of each.
std::string getSoulPowerDesc(const SoulEquipInfo::SlotList& equips);
// The soul power of one owner, and the souls that make it. User 0 is the own player.
std::string getRoleEquipSoulDesc(int career, int64_t userID, int ownerType, int64_t ownerID);

} // namespace SoulHtmlUtils
