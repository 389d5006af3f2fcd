#pragma once

#include "game/core/common/game.h"

class BuffItemInfo;

// The bar of the player's buffs.
namespace SetBuffIcon {

// Takes the place of the icon of that template; an ended buff takes it away. Dropped while there is no bar.
void addIcon(const Ref<BuffItemInfo>& buff);
// The icon that holds this very record.
void removeIcon(const Ref<BuffItemInfo>& buff);
// The record that the icon of that template shows, or none.
Ref<BuffItemInfo> getBuffById(int templateId);
// The buff of the world's double experience is shown.
bool hasWorldEXPBuff();

} // namespace SetBuffIcon
