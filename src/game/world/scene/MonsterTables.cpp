/*
 * Reads the tables of battle monsters, of monsters placed on maps and of roaming monsters, and
 * looks up their rows by id or by map. Each setup() turns one row into one object and files it in
 * a table kept per game. Monsters on maps ask the battle table for their type at the time their
 * picture is measured, so the two tables may be loaded in either order before that. The rest picks
 * battle lines and the standing action for each layer.
 */
#include "game/world/scene/MonsterTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/types/LayerType.h"
#include "game/world/figure/actionSets.h"
#include "game/world/scene/RowsByMap.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"

// --- In battles ---

namespace {

PerGame<Table<int, Ref<MonsterBattleInfo>>> battleMonsters;

MonsterBattleInfo::Lines readLines(std::string_view text)
{
    MonsterBattleInfo::Lines turn;
    // The chance is known by its text and may stand anywhere among the parts: "Go;chance$40" gives
    // the single line "Go" and a chance of 40. Without such a part the chance stays 100.
    for (auto& element : split(text, ";"))
        if (element.find("chance$") != std::string::npos)
            turn.chance = numberAt(split(element, "$"), 1);
        else
            turn.lines.push_back(std::move(element));
    return turn;
}

// A column holds template id × 100 + level.
void addSkill(std::vector<int>& skills, int column)
{
    // The division drops the level, so 1203 and 1205 both mean skill 12, and the second isn't
    // added again. A column of 0 or less adds nothing.
    if (const int id = column / 100; column > 0 && !holds(skills, id)) skills.push_back(id);
}

} // namespace

void MonsterBattleInfo::parseDialogs(std::string_view text)
{
    for (const auto& entry : split(text, "|")) {
        // The text is parted by "|", then ":", then ";", so a spoken line can hold none of these
        // characters.
        const Texts fields = split(entry, ":");
        const std::string& key = fields[0];
        if (key.empty() || fields.size() < 2) continue;
        if (key == HP_TRG_KEY)
            hpPercent_ = numberAt(fields, 1);
        else if (key == HP_DLG_KEY)
            hpLine_ = fields[1];
        else if (const int turn = toInt(key); turn == toNumber(key))
            dialogDic[turn] = readLines(fields[1]);
    }
}

std::string MonsterBattleInfo::getDialogRoundStr(int turn) const
{
    const auto found = dialogDic.find(turn);
    if (found == dialogDic.end()) return {};
    const auto& [chance, lines] = found->second;
    // The draw is a whole number from 0 to 99. With a chance of 40 the draws 0 to 40 speak and 41
    // to 99 are silent; with 100 no draw is silent.
    if (std::floor(rt::random() * 100) > chance) return {};
    // A second draw picks the line. It is below 1, so the index stays below the number of lines:
    // with three lines, 0.7 gives 2.1 and so index 2.
    return textAt(lines, static_cast<size_t>(rt::random() * static_cast<double>(lines.size())));
}

// Every value other than TREND_MEGA, also the default 0, gets the physical icon.
std::string_view MonsterBattleInfo::getTrendPath() const
{
    using namespace MonsterBattleList;
    return attackType == TREND_MEGA ? TREND_PATH_MEGA : TREND_PATH_PHYS;
}

Ref<CharacterActionInfo> MonsterBattleInfo::getDefaultAction(std::string_view, int) const
{
    return SceneCharacterActions::battleStand();
}

void MonsterBattleList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto monster = create<MonsterBattleInfo>();
        monster->monsterTempId = row.i32();
        monster->monsterName = row.text();
        monster->picPath = row.text();
        monster->monsterType = row.i32();
        monster->attackType = row.i32();
        monster->monsterLv = row.i32();
        monster->monsterHp = tableNumber(row);
        monster->hpSplit = row.i32();
        // This column comes before the dialogs and the other skills, which puts its skill at the
        // front of the list. When the column is 0 the list starts with one of the SKILL_NUM
        // others, and nothing marks the gap.
        addSkill(monster->skills, row.i32());
        monster->parseDialogs(row.text());
        for (int i = 0; i < MonsterBattleInfo::SKILL_NUM; ++i) addSkill(monster->skills, row.i32());
        // The loop variable is a reference, so each read is stored in `imList`. Only a 1 means
        // immune.
        for (bool& immune : monster->imList) immune = row.i16() == 1;
        battleMonsters->add(monster->monsterTempId, monster);
    });
}

const Table<int, Ref<MonsterBattleInfo>>& MonsterBattleList::list()
{
    return battleMonsters();
}

MonsterBattleInfo* MonsterBattleList::getBattleMonsterTemplate(int templateId)
{
    return rowAt(battleMonsters(), templateId);
}

int MonsterBattleList::geMonsterTypeById(int templateId)
{
    const auto* monster = getBattleMonsterTemplate(templateId);
    return monster ? monster->monsterType : 0;
}

// --- On maps ---

namespace {

struct PlacedMonsters : RowsByMap<MonsterBattleTemplateInfo> {
    // Besides the rows by id and by map, these keep all rows in file order and the lists given to
    // setGuideMonsters(), which setup() doesn't fill.
    Rows all;
    Table<int, Rows> guides;
};

PerGame<PlacedMonsters> placed;
PerGame<RowsByMap<MonsterTemplateInfo>> roaming;

} // namespace

int MapMonsterInfo::getPicWidth(std::string_view) const
{
    // An id that the battle table doesn't know has type 0 and so gets the usual width.
    return MonsterBattleList::geMonsterTypeById(monsterId) == MonsterBattleList::TYPE_WORLD_BOSS ? 1350 : usualPicSize;
}

Ref<CharacterActionInfo> MonsterBattleTemplateInfo::getDefaultAction(std::string_view layerType, int) const
{
    using namespace SceneCharacterActions;
    constexpr int clubBossPicture = 186200;
    // `picPath` is text, so it is compared as a number. The club boss stands differently only on
    // this layer; on others its picture isn't looked at.
    if (layerType == LayerType::SCENE_MONSTER) return toNumber(picPath) == clubBossPicture ? clubBossStand() : stand();
    return layerType == LayerType::SCENE_WORLDBOSS ? wordBossStand() : battleStand();
}

void MonsterBattleTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto monster = create<MonsterBattleTemplateInfo>();
        monster->monsterId = row.i32();
        monster->monsterName = row.text();
        monster->picPath = row.text();
        monster->lev = row.i32();
        monster->attack_type = row.i32();
        monster->move_speed = row.i32();
        monster->patrol_range = row.i32();
        monster->guard_range = row.i32();
        monster->track_range = row.i32();
        monster->dialogStr = row.text();
        // Nine columns in a row, one for each place in the fight. They stay text, so an empty
        // place is kept as "".
        for (auto& id : monster->battleMonsterIds) id = row.text();
        monster->mapId = row.i32();
        monster->sceneX = row.i32();
        monster->sceneY = row.i32();
        monster->dropBoxArr = split(row.text(), "|");
        monster->dropBoxRate = row.i32();
        monster->dupId = row.i32();
        monster->segmentId = row.i32();
        monster->aiType = row.text();
        monster->direction = row.i8();
        monster->battleWhenCollison = row.i8() == 1;
        monster->type = row.i32();
        placed->all.push_back(monster);
        // addNew() keeps the first row of an id, while the lists before and after it take each
        // row. A second row with the same id is therefore on its map but isn't what getMonster()
        // returns.
        placed->byId.addNew(monster->monsterId, monster);
        placed->byMap[monster->mapId].push_back(monster);
    });
}

const MonsterBattleTemplateList::Monsters& MonsterBattleTemplateList::list()
{
    return placed->all;
}

const MonsterBattleTemplateList::Monsters& MonsterBattleTemplateList::mapMonsterList(int mapId)
{
    return placed->onMap(mapId);
}

MonsterBattleTemplateInfo* MonsterBattleTemplateList::getMonster(int id)
{
    return placed->find(id);
}

void MonsterBattleTemplateList::setGuideMonsters(Monsters monsters, int mapId)
{
    placed->guides.add(mapId, std::move(monsters));
}

const MonsterBattleTemplateList::Monsters* MonsterBattleTemplateList::getGuideMonsters(int mapId, Point)
{
    return placed->guides.find(mapId);
}

Point MonsterTemplateInfo::getAPoint() const
{
    // The centre is passed along for a monster without points, as setup() leaves `rndPoints`
    // empty. The factor 1.0 makes the integers doubles, since braces don't allow that conversion
    // by themselves.
    return anyPoint(rndPoints, {1.0 * centerX, 1.0 * centerY});
}

Ref<CharacterActionInfo> MonsterTemplateInfo::getDefaultAction(std::string_view, int) const
{
    return SceneMonsterActionInfos::STAND;
}

void MonsterTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto monster = create<MonsterTemplateInfo>();
        monster->monsterId = row.i32();
        monster->name = row.text();
        monster->picPath = row.text();
        monster->maxHp = row.i32();
        // The centre and the level are 16-bit columns between 32-bit ones. The reads must keep
        // these widths, or the columns after them are misread.
        monster->centerX = row.i16();
        monster->centerY = row.i16();
        monster->sceneId = row.i32();
        monster->level = row.i16();
        roaming->add(monster->monsterId, monster->sceneId, monster);
    });
}

MonsterTemplateInfo* MonsterTemplateList::getMonster(int id)
{
    return roaming->find(id);
}

const std::vector<Ref<MonsterTemplateInfo>>& MonsterTemplateList::mapMonsterList(int sceneId)
{
    return roaming->onMap(sceneId);
}
