/*
 * Keeps the sky palace's floors and immortal weapons in one Palaces object held by PerGame. The
 * two setup functions read rows into it, and the getters then look rows up without changing
 * anything. Floors have a key made of palace and number, while each weapon is stored under two
 * separate keys.
 */
#include "game/features/tower/SkyPalaceTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"
#include "game/features/tower/SkyPalaceModel.h"

namespace {

struct Palaces {
    Table<std::pair<int, int>, SkyPalaceTemplateInfo> floors;
    Table<int, StWeaponPalaceTemplateInfo> weaponsByCategory;
    Table<int, StWeaponPalaceTemplateInfo> weaponsByPalace;
};
PerGame<Palaces> palaces;

} // namespace

void SkyPalaceTemplateInfo::parseData(ByteReader& row)
{
    palace = row.i32();
    floor = row.i32();
    monsterId = row.i32();
    dropId = row.i32();
    palaceDescription = row.text();
    weaponDescription = row.text();
    floorDescription = row.text();
    listDrops("×", "<br>");
}

// The key is built from the parsed row, so parseData has to run before addNew. The error text
// names the floor but not its palace.
void SkyPalaceTemplate::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SkyPalaceTemplateInfo info;
        info.parseData(row);
        if (!palaces->floors.addNew({info.palace, info.floor}, info))
            throw Error("SkyPalaceTemplate ERROR:" + std::to_string(info.floor));
    });
}

const SkyPalaceTemplateInfo* SkyPalaceTemplate::getInfoByFloor(int palace, int floor)
{
    return palaces->floors.find({palace, floor});
}

// Gives nullptr when the palace has no row for FLOOR_MAX, even if its lower floors are present.
const SkyPalaceTemplateInfo* SkyPalaceTemplate::getPalaceInfoById(int palace)
{
    return getInfoByFloor(palace, SkyPalaceModel::FLOOR_MAX);
}

void StWeaponPalaceTemplate::setup(ByteReader& in)
{
    // Each table settles duplicates by its own key. Rows with category 1, palace 5 and then
    // category 2, palace 5 are both found by category, but palace 5 gives only the second.
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        StWeaponPalaceTemplateInfo weapon;
        weapon.subCategoryId = row.i32();
        weapon.name = row.text();
        weapon.palace = row.i32();
        palaces->weaponsByCategory.add(weapon.subCategoryId, weapon);
        palaces->weaponsByPalace.add(weapon.palace, weapon);
    });
}

const StWeaponPalaceTemplateInfo* StWeaponPalaceTemplate::getInfoByCategory(int subCategoryId)
{
    return palaces->weaponsByCategory.find(subCategoryId);
}

const StWeaponPalaceTemplateInfo* StWeaponPalaceTemplate::getInfoByPalace(int palace)
{
    return palaces->weaponsByPalace.find(palace);
}
