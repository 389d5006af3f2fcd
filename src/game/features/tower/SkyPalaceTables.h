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

// Floors are found by palace and number. A second row for a floor is an error and ends the table.
namespace SkyPalaceTemplate {

void setup(ByteReader& in);
const SkyPalaceTemplateInfo* getInfoByFloor(int palace, int floor);
// Returns the row of the top floor, which also describes the palace.
const SkyPalaceTemplateInfo* getPalaceInfoById(int palace);

} // namespace SkyPalaceTemplate

// The immortal weapon of a palace.
struct StWeaponPalaceTemplateInfo {
    int subCategoryId = 0;
    std::string name;
    int palace = 0;
};

// Weapons are found by category and by palace. Of two rows with one key the later one counts.
namespace StWeaponPalaceTemplate {

void setup(ByteReader& in);
const StWeaponPalaceTemplateInfo* getInfoByCategory(int subCategoryId);
const StWeaponPalaceTemplateInfo* getInfoByPalace(int palace);

} // namespace StWeaponPalaceTemplate
