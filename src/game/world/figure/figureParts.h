#pragma once

#include "game/world/figure/LayerCharacterLoader.h"

struct ICharacterInfo;

// The functions return the packages that each kind of figure needs for a record.
namespace figureParts {

// --- Players: a part for each piece of the look that the tables know; no parts for any other record ---
// The parts are body, weapon and wing.
FigureParts scenePlayer(const ICharacterInfo& info);
FigureParts showPlayer(const ICharacterInfo& info);
// The parts are body and weapon.
FigureParts sceneSit(const ICharacterInfo& info);
FigureParts battlePlayer(const ICharacterInfo& info);
// The parts are rider, mount and wing.
FigureParts mounts(const ICharacterInfo& info);

// --- One part, by sex ---
FigureParts spa(const ICharacterInfo& info);
FigureParts swim(const ICharacterInfo& info);
FigureParts marry(const ICharacterInfo& info);
FigureParts parade(const ICharacterInfo& info);

// --- One part, by model ---
FigureParts sceneMonster(const ICharacterInfo& info);
FigureParts worldBoss(const ICharacterInfo& info);
FigureParts battleMonster(const ICharacterInfo& info);
FigureParts scenePartner(const ICharacterInfo& info);
FigureParts battlePartner(const ICharacterInfo& info);
FigureParts showPartner(const ICharacterInfo& info);
FigureParts npc(const ICharacterInfo& info);
FigureParts showMounts(const ICharacterInfo& info);
FigureParts collect(const ICharacterInfo& info);
FigureParts car(const ICharacterInfo& info);
FigureParts paradeCar(const ICharacterInfo& info);
FigureParts sceneEffect(const ICharacterInfo& info);

} // namespace figureParts
