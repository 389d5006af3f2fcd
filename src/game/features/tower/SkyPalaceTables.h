#pragma once

#include "game/core/common/game.h"
#include "game/features/tower/FloorDrops.h"

// One floor of the sky palace.
struct SkyPalaceTemplateInfo : FloorDrops {
    void parseData(ByteReader& row);

    int palace = 0;
    int floor = 0;
    int monsterId = 0;
    std::string palaceDescription;
    std::string weaponDescription;
    std::string floorDescription;
};

// By palace and floor; a second row of a floor ends the table.
namespace SkyPalaceTemplate {

void setup(ByteReader& in);
const SkyPalaceTemplateInfo* getInfoByFloor(int palace, int floor);
// The top floor stands for its palace.
const SkyPalaceTemplateInfo* getPalaceInfoById(int palace);

} // namespace SkyPalaceTemplate

// The immortal weapon of a palace.
struct StWeaponPalaceTemplateInfo {
    int subCategoryId = 0;
    std::string name;
    int palace = 0;
};

// Under each of the two keys a later row replaces.
namespace StWeaponPalaceTemplate {

void setup(ByteReader& in);
const StWeaponPalaceTemplateInfo* getInfoByCategory(int subCategoryId);
const StWeaponPalaceTemplateInfo* getInfoByPalace(int palace);

} // namespace StWeaponPalaceTemplate
