#pragma once

#include "game/core/common/tables.h"
#include "game/world/figure/BodyCharacterInfo.h"
#include "runtime/base/text.h"

#include <array>
#include <optional>

// --- In battles ---

class MonsterBattleInfo : public Model, public PicturedCharacterInfo {
public:
    static constexpr int worldBossType = 3;
    static constexpr int SKILL_NUM = 12;
    static constexpr std::string_view HP_TRG_KEY = "hppct";
    static constexpr std::string_view HP_DLG_KEY = "hppctdlg";

    struct Lines {
        double chance = 100; // speaks when a number drawn from 0 to 99 isn't above it
        Texts lines;
    };

    int monsterTempId = 0;
    std::string monsterName;
    int attackType = 0; // one of the TREND_ values
    int monsterType = 0;
    int64_t monsterHp = 0;
    int monsterLv = 0;
    int hpSplit = 0;
    std::map<int, Lines> dialogDic; // by turn
    std::vector<int> skills;        // template ids, each once; the one for low life first
    std::array<bool, 3> imList{};   // whether it is immune to each entry of IM_DATA

    // Reads the lines of each turn with their chance, then the percentage and the line for low life:
    // "1:Ha;Ho|3:Go;chance$40|hppct:30|hppctdlg:Help"
    void parseDialogs(std::string_view text);
    // Picks one of the turn's lines at random. Returns "" when the turn has none, or when chance keeps the monster
    // silent.
    std::string getDialogRoundStr(int turn) const;
    // The line that the monster speaks when its life is down to getHpPct(). The percentage is −1 when the table gives
    // none.
    const std::string& getDialogHpStr() const { return hpLine_; }
    double getHpPct() const { return hpPercent_; }
    // Returns the name of the icon for the monster's attack type.
    std::string_view getTrendPath() const;

    int64_t characterId() const override { return monsterTempId; }
    int getPicWidth(std::string_view) const override { return monsterType == worldBossType ? 1200 : usualPicSize; }
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;

private:
    std::string hpLine_;
    double hpPercent_ = -1;
};

// The monsters of "MonsterBattleTemplateList.txt", keyed by id. Of two rows with one id the later one counts.
namespace MonsterBattleList {

enum : int {
    TYPE_NORMAL = 1,
    TYPE_BOSS = 2,
    TYPE_WORLD_BOSS = 3,
    TYPE_BATTLE_GROUND_MONSTER = 4,
    TYPE_NPC_MONSTER = 5,
    TYPE_GUILD_BOSS = 6,
    TYPE_COPPER_MONSTER = 7,
    TYPE_QINGLONG = 8,
    TYPE_DREAM_LAKE_BOSS = 10
};
enum : int { TREND_PHYSIC_1 = 1, TREND_PHYSIC_2 = 2, TREND_MEGA = 3 };
inline constexpr std::string_view TREND_PATH_PHYS = "physicsIcon";
inline constexpr std::string_view TREND_PATH_MEGA = "magicIcon";
inline constexpr std::array IM_DATA{500001, 500002, 500003};

void setup(ByteReader& in);
const Table<int, Ref<MonsterBattleInfo>>& list();
MonsterBattleInfo* getBattleMonsterTemplate(int templateId);
// Returns 0 for an unknown monster.
int geMonsterTypeById(int templateId);

} // namespace MonsterBattleList

// --- On maps ---

// The base of all monsters on maps. The picture is wider when the battle monster of the same id is a world boss.
class MapMonsterInfo : public Model, public PicturedCharacterInfo {
public:
    int monsterId = 0;

    int64_t characterId() const override { return monsterId; }
    int getPicWidth(std::string_view layerType) const override;
};

// A monster at its place, and the fight that it leads to.
class MonsterBattleTemplateInfo : public MapMonsterInfo {
public:
    enum : int { TOWN_MAP_ACTIVITY_MONSTER_TYPE = 7, TOWN_MAP_ACTIVITY_MONSTER_BOSS_TYPE = 8 };

    std::string monsterName;
    int lev = 0;
    int attack_type = 0;
    int move_speed = 0;
    int patrol_range = 0;
    int guard_range = 0;
    int track_range = 0;
    std::string dialogStr;
    std::array<std::string, 9> battleMonsterIds; // "" for an empty place
    int mapId = 0;                               // or the id of its dungeon
    int sceneX = 0;
    int sceneY = 0;
    Texts dropBoxArr;
    int dropBoxRate = 0;
    int dupId = 0;
    int segmentId = 0;
    std::string aiType;
    int direction = 0;
    bool battleWhenCollison = false;
    int type = 0;

    bool isCommonStillAIType() const { return aiType != "ai_normal"; }
    bool isTownMapActivityType() const { return type == TOWN_MAP_ACTIVITY_MONSTER_TYPE; }
    bool isTownMapActivityBossType() const { return type == TOWN_MAP_ACTIVITY_MONSTER_BOSS_TYPE; }
    // Returns none: these monsters have no points to appear at.
    std::optional<Point> getAPoint() const { return {}; }

    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;
};

// The monsters of "MonsterSceneTemplateList.txt" in file order. Of two rows with one id getMonster() returns the first.
namespace MonsterBattleTemplateList {

using Monsters = std::vector<Ref<MonsterBattleTemplateInfo>>;

void setup(ByteReader& in);
const Monsters& list();
const Monsters& mapMonsterList(int mapId);
MonsterBattleTemplateInfo* getMonster(int id);

// Keep one list of monsters for each map, for the scene module. getGuideMonsters() returns nullptr for a map without a
// list; `enterPoint` has no effect.
void setGuideMonsters(Monsters monsters, int mapId);
const Monsters* getGuideMonsters(int mapId, Point enterPoint = {});

} // namespace MonsterBattleTemplateList

// A kind of monster that roams around a centre.
class MonsterTemplateInfo : public MapMonsterInfo {
public:
    static constexpr Point CLUB_HUNT_BORN_LEFT{574, 3330};
    static constexpr Point CLUB_HUNT_BORN_RIGHT{2300, 3335};
    static constexpr Point CLUB_HUNT_DISAPEAR_POINT{1380, 570};

    std::string name;
    int maxHp = 10;
    int centerX = 0;
    int centerY = 0;
    int sceneId = 0;
    int level = 10;
    std::vector<Point> rndPoints; // for modules to fill

    Point getAPoint() const;
    double getDistance(double x, double y) const { return std::hypot(x - centerX, y - centerY); }

    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;
};

// The roaming monsters, keyed by id; of two rows with one id the later one counts. The archive has no file for this
// table, so it is empty unless a module brings one.
namespace MonsterTemplateList {

void setup(ByteReader& in);
MonsterTemplateInfo* getMonster(int id);
const std::vector<Ref<MonsterTemplateInfo>>& mapMonsterList(int sceneId);

} // namespace MonsterTemplateList
