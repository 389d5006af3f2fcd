#pragma once

#include "game/core/common/game.h"

namespace rt {
class Container;
}
class BuffItemInfo;
class OneBuffIcon;

// The bar of the player's buffs. Before setup() buffs are dropped and queries find nothing.
namespace SetBuffIcon {

// Builds the bar and requests the buffs from the server. The module that builds the HUD calls this once.
void setup(Container& parent);
// Adds the buff's icon in place of one with the same template. A buff that has ended only removes that icon.
void addIcon(const Ref<BuffItemInfo>& buff);
// Removes the icon that holds this very record. One with the same template but another record stays.
void removeIcon(const Ref<BuffItemInfo>& buff);
// Shows the buff that the player's kind of VIP gives in dungeons, and removes those of other kinds.
void showVipBuff();
// These add and remove the icon of the guild's talents, which stands after the buffs. Before setup() the icon is
// remembered.
void addClubTalentSkillIcon();
void removeClubTalentSkillIcon();
// Returns the place of the template's icon, or −1.
int getById(int templateId);
// Returns the template's icon, or nullptr.
OneBuffIcon* getIconById(int templateId);
bool hasWorldEXPBuff();
void setBuffVisible(bool visible);

} // namespace SetBuffIcon
