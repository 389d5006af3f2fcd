#pragma once

#include "game/core/common/game.h"

namespace rt {
class Container;
}
class BuffItemInfo;
class OneBuffIcon;

// The bar of the player's buffs. While there is none, buffs are dropped and questions answered with nothing.
namespace SetBuffIcon {

// Once, by the module that builds the HUD. Asks the server for the buffs.
void setup(Container& parent);
// Takes the place of the icon of that template; an ended buff takes it away.
void addIcon(const Ref<BuffItemInfo>& buff);
// The icon that holds this very record.
void removeIcon(const Ref<BuffItemInfo>& buff);
// The buff that the player's own VIP gives in dungeons, and no other kind's.
void showVipBuff();
// The icon of the guild's talents, after the buffs. This one is remembered until there is a bar.
void addClubTalentSkillIcon();
void removeClubTalentSkillIcon();
// The place of that template's icon, or −1.
int getById(int templateId);
// That template's icon, or none.
OneBuffIcon* getIconById(int templateId);
// The buff of the world's double experience is shown.
bool hasWorldEXPBuff();
void setBuffVisible(bool visible);

} // namespace SetBuffIcon
