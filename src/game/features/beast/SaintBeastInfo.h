#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/beast/EnumSaintBeast.h"
#include "game/features/item/attributes.h"

class PackageIn;

// On bus::saintBeast(). The comments name the data.
struct SaintBeastModuleEvent {
    static constexpr std::string_view SAINT_BEAST_INFO_UPDATE = "saintBeastInfoUpdate";
    static constexpr std::string_view SAINT_BEAST_FIGHT_FORCE_UPDATE = "saintBeastFightForceUpdate";
    static constexpr std::string_view SAINT_BEAST_FIGHTING_INFO = "saintBeastFightingInfo"; // SaintBeastFightingVo
    static constexpr std::string_view SAINT_BEAST_PLAYER_INFO = "saintBeastPlayerInfo";     // PlayerSaintBeastInfo
};

// A slot for a skill.
struct SaintBeastSkillItem {
    enum : int { STATE_LOCK = 0, STATE_EMPTY = 1, STATE_LEARN = 2 };

    int pos = 0;
    int state = STATE_LOCK;
    int id = 0; // the skill's template
    int level = 0;
};

// One beast. Each update brings a new object.
class SaintBeastItemInfo : public Object {
public:
    void parseData(PackageIn& in);
    // Replaces all slots, and with them the attributes.
    void parseSkills(PackageIn& in);
    // Composes randomPros anew.
    void refreshSkillAtt();

    // At that level or a higher one.
    bool hasSkill(int templateID, int level) const;
    bool skillBookCanLearn(int skillBookID) const;

    // What its step allows; 0 for an unknown step.
    int getMaxLevel() const;
    int getMaxAptitude() const;

    bool isCurrentLevelAwake() const;
    bool isAwakeComplete() const;
    bool inAwakeGap() const { return isCurrentLevelAwake() && !isAwakeComplete(); }

    int id = 0;
    int level = 0;
    int lastLevel = 0; // of the record that this one has replaced
    int value = 0;     // of growth
    int step = 0;
    int luck = 0;
    int quality = 0;                              // its aptitude
    std::map<int, SaintBeastSkillItem> skillList; // by position
    RandomProps randomPros;                       // from level, step, awakening, skills and bloodline
    int wakeLevel = 0;
    int wakeValue = 0;
    int wakeLuck = 0;
    uint32_t flag = 0; // FLAG_… of EnumSaintBeast
    int bloodStep = 0;
    int bloodLevel = 0;
    int64_t bloodExp = 0;
};

// The beasts of one player.
class SaintBeastInfo : public Object {
public:
    static constexpr EnumSaintBeast::PerBeast beastList{
        EnumSaintBeast::BEAST_TYPE_DRAGON, EnumSaintBeast::BEAST_TYPE_TIGER, EnumSaintBeast::BEAST_TYPE_PHINIX,
        EnumSaintBeast::BEAST_TYPE_TORTOISE};

    // Replaces the beasts that the message carries, and gives their ids.
    std::vector<int> parseData(PackageIn& in);

    // By id.
    const std::map<int, Ref<SaintBeastItemInfo>>& list() const { return list_; }
    SaintBeastItemInfo* getSaintBeastItemById(int id) const;
    // The first that is ready for its next step, else the dragon.
    int getUpgradeSaintId() const;
    // The strongest of level 10 or more, else −1.
    int getAttitudeSaintId() const;

    // One attribute over all beasts, and what their aptitudes pass on to the player.
    int getSaintBeastAtt(int attType) const;
    int getPlayerSaintBeastAtt(int attType) const;
    int totalFight() const;

    // The suit in force: the level that all have filled, up to the first beast that is missing.
    int getTotalAwakeLevel() const;
    // For each of beastList 1 when it has filled that level; then how many have.
    std::array<int, 5> getAwakeDetail(int lv) const;

    std::map<int, int> fightForce; // battle estimate by beast

private:
    std::map<int, Ref<SaintBeastItemInfo>> list_;
};

class PlayerSaintBeastInfo : public SaintBeastInfo {
public:
    int64_t userId = 0;
    std::string platform;
};

class SaintBeastFightingVo : public Object {
public:
    int beastId = 0;
    int level = 0;
    int doubled = 0;
};

// A unit of an illusion battle, for its tip. Whoever changes currentHp announces "change".
class BattleIllusionItemInfo : public Model {
public:
    BattleIllusionItemInfo(int monsterTempId, int type) : monsterTempId(monsterTempId), type(type) {}

    const int monsterTempId;
    const int type; // 0: `level` is a step of the dragon
    int level = 0;
    double totalHp = 0;
    double currentHp = 0;
    int matrixTempId = 0; // of MatrixEffectTemplateList
};
