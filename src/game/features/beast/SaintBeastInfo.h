#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/beast/EnumSaintBeast.h"
#include "game/features/item/attributes.h"

class PackageIn;

// Events on bus::saintBeast(). The comments name their data.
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
    // Replaces all skill slots, then calls refreshSkillAtt().
    void parseSkills(PackageIn& in);
    // Computes randomPros anew.
    void refreshSkillAtt();

    // Returns whether the beast has the skill at that level or a higher one.
    bool hasSkill(int templateID, int level) const;
    bool skillBookCanLearn(int skillBookID) const;

    // These return the highest values that the beast's step allows, or 0 for an unknown step.
    int getMaxLevel() const;
    int getMaxAptitude() const;

    bool isCurrentLevelAwake() const;
    bool isAwakeComplete() const;
    bool inAwakeGap() const { return isCurrentLevelAwake() && !isAwakeComplete(); }

    int id = 0;
    int level = 0;
    int lastLevel = 0; // level in the record that this one has replaced
    int value = 0;     // growth value
    int step = 0;
    int luck = 0;
    int quality = 0;                              // aptitude
    std::map<int, SaintBeastSkillItem> skillList; // keyed by position
    RandomProps randomPros;                       // from level, step, awakening, skills and bloodline
    int wakeLevel = 0;
    int wakeValue = 0;
    int wakeLuck = 0;
    uint32_t flag = 0; // FLAG_… values of EnumSaintBeast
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

    // Reads the beasts in the message, puts them in place of those held, and returns their ids.
    std::vector<int> parseData(PackageIn& in);

    // Returns the beasts, keyed by id.
    const std::map<int, Ref<SaintBeastItemInfo>>& list() const { return list_; }
    SaintBeastItemInfo* getSaintBeastItemById(int id) const;
    // Returns the id of the first beast that is ready for its next step, or the dragon's when none is.
    int getUpgradeSaintId() const;
    // Returns the id of the strongest beast of level 10 or more, or −1.
    int getAttitudeSaintId() const;

    // The first returns the sum of an attribute over all beasts, the second what their aptitudes pass on of it to the
    // player.
    int getSaintBeastAtt(int attType) const;
    int getPlayerSaintBeastAtt(int attType) const;
    int totalFight() const;

    // Returns the level of the suit in force, which is the highest level of awakening that all beasts have filled. When
    // a beast is missing, only those before it in beastList count.
    int getTotalAwakeLevel() const;
    // Returns 1 or 0 for each beast of beastList, depending on whether it has filled that level, and then their number.
    std::array<int, 5> getAwakeDetail(int lv) const;

    std::map<int, int> fightForce; // estimated fighting power, keyed by beast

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

// A unit of an illusion battle, as its tip shows it. Whoever changes currentHp must emit "change".
class BattleIllusionItemInfo : public Model {
public:
    BattleIllusionItemInfo(int monsterTempId, int type) : monsterTempId(monsterTempId), type(type) {}

    const int monsterTempId;
    const int type; // with 0, `level` is a step of the dragon
    int level = 0;
    double totalHp = 0;
    double currentHp = 0;
    int matrixTempId = 0; // id of a row in MatrixEffectTemplateList
};
