#pragma once

#include "game/core/common/game.h"

class ItemInfo;
class ItemTemplateInfo;
struct EquipCombineTemplateInfo;
struct EquipDipTemplateInfo;
struct EquipGodcastTemplateInfo;

// Panels that items, links and the role sheet lead to.

// These return the parameter with which SetModuleUtils::addEquip opens the panel of mixing, or of god-casting, for
// `equip`.
Value mixPanel(const EquipCombineTemplateInfo& recipe, const ItemInfo& equip);
Value godcastPanel(const EquipGodcastTemplateInfo& step, const ItemInfo& equip);
// Returns the parameter with which the module EQUIP_DIP opens for `equip`.
Value dipWork(const EquipDipTemplateInfo& step, const ItemInfo& equip);

// Returns the parameter with which the flower module opens to send an item. The player has yet to choose a receiver.
Value flowerToSend(int showType, int templateId);

// Opens the role sheet of the wearer `role`, and beside it a tab of the upgrades. A role of 0 or less is nobody: then
// this shows the notice `nobodyKey` and returns false.
bool openUpgradeFor(int64_t role, int tab, std::string_view nobodyKey);

// Opens the system that an item names. When the player can't go there, shows a notice that says why and returns false.
bool openSystemOf(const ItemTemplateInfo& item);
