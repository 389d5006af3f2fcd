#pragma once

#include "game/core/common/game.h"

class ItemInfo;
class ItemTemplateInfo;
struct EquipCombineTemplateInfo;
struct EquipDipTemplateInfo;
struct EquipGodcastTemplateInfo;

// Panels that items, links and the role sheet lead to.

// For SetModuleUtils::addEquip: that piece on the panel of mixing, or of god-casting.
Value mixPanel(const EquipCombineTemplateInfo& recipe, const ItemInfo& equip);
Value godcastPanel(const EquipGodcastTemplateInfo& step, const ItemInfo& equip);
// The `data` of the panel of dipping.
Value dipWork(const EquipDipTemplateInfo& step, const ItemInfo& equip);

// The flower module's open parameter, for sending that item to somebody not yet chosen.
Value flowerToSend(int showType, int templateId);

// The role sheet of the wearer, and beside it that tab of the upgrades. A role of 0 or less is nobody: then the notice.
bool openUpgradeFor(int64_t role, int tab, std::string_view nobodyKey);

// The system that an item names. False when the player can't go there, and has been told why.
bool openSystemOf(const ItemTemplateInfo& item);
