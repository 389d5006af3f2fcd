// The tables of the maps, of who stands on them, and of how they fight.

#include "atlas.h"
#include "runtime/base/numbers.h"
#include "site/site.h"

using namespace rt;
using namespace atlas;

namespace {

constexpr std::string_view boarName = "Javali Sombrio";

ByteWriter maps()
{
    constexpr std::pair<int, std::string_view> rows[]{
        {village, "Vila das Lanternas"}, {woods, "Bosque da Névoa"}, {battleground, "Clareira"}};
    ByteWriter out = table(std::size(rows));
    for (const auto& [id, name] : rows) {
        writeRow(out, id, id, 1, name);              // id of the map and of its folder, an ordinary map
        writeRow(out, false, true, "", 1, "");       // no copy, open, all levels, music, no default point
        writeRow(out, battleground, 0, id == woods); // nothing behind it; fog
    }
    return out;
}

ByteWriter doorRows()
{
    ByteWriter rows;
    for (const auto& door : doors) {
        writeRow(rows, door.id, door.map, door.nextMap);
        for (const double number : {1.0 * door.nextDoor, door.at.x, door.at.y}) rows.i16(std::lround(number));
    }
    return versionedTable(std::size(doors), rows);
}

ByteWriter npcs()
{
    ByteWriter out = table(1);
    writeRow(out, elder, "Ancião Wen", "", "", std::to_string(elder)); // has no function
    writeRow(out, "Que as lanternas guiem você.");
    writeRow(out, village, int16_t{830}, int16_t{900}, ""); // offers nothing
    writeRow(out, int8_t{8}, 0, int8_t{4});                 // looks down to the right; travellers arrive on his right
    writeRow(out, "", "", "", "");                          // always there
    return out;
}

ByteWriter mapMonsters()
{
    const std::string number = std::to_string(boar);
    ByteWriter out = table(1);
    writeRow(out, boar, boarName, number, 1, 1);           // level, kind of attack
    writeRow(out, 0, 0, 0, 0, "");                         // stands still, says nothing
    writeRow(out, number, "", "", "", "", "", "", "", ""); // the monster that one fights
    writeRow(out, village, toInt32(boarPlace.x), toInt32(boarPlace.y));
    writeRow(out, "", 0, 0, 0, "");     // no boxes, no dungeon
    writeRow(out, int8_t{6}, false, 1); // looks down to the left, waits for a click
    return out;
}

ByteWriter battleMonsters()
{
    ByteWriter out = table(1);
    writeRow(out, boar, boarName, std::to_string(boar), 1, 1, 1); // ordinary, kind of attack, level
    writeRow(out, int64_t{200}, 1, tusks * 100 + 1, "");          // life in one bar, skill, no lines
    out.raw(std::string(12 * 4 + 3 * 2, '\0'));                   // no more skills, immune to nothing
    return out;
}

ByteWriter mounts()
{
    ByteWriter out = table(1);
    writeRow(out, deer, "Cervo Branco", deer, 8); // speed
    return out;
}

constexpr struct {
    int id;
    std::string_view name;
    int castEffect;
    std::string_view description = {};
} skillRows[]{
    {moonSlash, "Corte da Lua", slashEffect, "Um golpe em arco."},
    {tusks, "Presas", 0},
};

ByteWriter skills()
{
    ByteWriter out = table(std::size(skillRows));
    for (const auto& skill : skillRows) {
        writeRow(out, skill.id * 100 + 1, skill.id, 0, "1", skill.name); // place, icon
        writeRow(out, 1, 0, 0, "", skill.description);                   // level; needs nothing
        writeRow(out, "default_skill", "", "", "", "", 0, 6000, 0);      // no fury; cooldown
    }
    return out;
}

ByteWriter skillActions()
{
    ByteWriter out = table(std::size(skillRows));
    for (const auto& skill : skillRows) {
        writeRow(out, skill.id, 1, 0, 1, "moveSpeed:22", ""); // the attacker runs up, strikes in place, and runs back
        writeRow(out, 125, "9", 1);                           // reach, frame of the hit, a plain attack
        writeRow(out, skill.castEffect, 0, 0, burstEffect);
        writeRow(out, "", int8_t{0}, 1, "");     // no shaking, one hit, no darkening
        writeRow(out, int8_t{4}, int8_t{2}, ""); // the dead are blown away; ticks on the last frame
    }
    return out;
}

ByteWriter skillEffects()
{
    ByteWriter out = table(2);
    for (const int id : {slashEffect, burstEffect}) writeRow(out, id, 1, "0", 0, 1, id, ""); // shown on the body, once
    return out;
}

} // namespace

void addWorldTables(ZipWriter& archive)
{
    const std::pair<std::string_view, ByteWriter> tables[]{
        {"MapTemplateList.txt", maps()},
        {"DoorTemplateList.txt", doorRows()},
        {"NpcTemplateList.txt", npcs()},
        {"MonsterSceneTemplateList.txt", mapMonsters()},
        {"MonsterBattleTemplateList.txt", battleMonsters()},
        {"MountTemplateList.txt", mounts()},
        {"SkillTemplateList.txt", skills()},
        {"SkillActionTemeplateList.txt", skillActions()},
        {"SkillEffectTemplateList.txt", skillEffects()},
    };
    for (const auto& [name, content] : tables) archive.add(name, content.view());
}
