#pragma once

#include "game/world/battle/SkillParams.h"
#include "game/world/battle/SkillTypes.h"

// How one movie is placed and timed as a part of a skill.
struct SkillEffectTemplateInfo {
    int effectId = 0;
    std::vector<int> callbackFrames;
    int type = 0; // a SkillEffectType
    int layer = 0;
    int cycleTime = 0; // number of passes
    int path = 0;      // id of the movie
    // Numbers where the text reads as one, else texts. A key that stands alone has a missing value.
    std::map<std::string, Value, std::less<>> exParamDict;

    void parseData(ByteReader& in);
    // Reads "key:value,key:value" in place of the earlier parameters.
    void setExParam(std::string_view text);

    Value param(std::string_view key) const;
    // Returns `otherwise` when the key is absent or its value is no number.
    double number(std::string_view key, double otherwise = 0) const;
};

// Of two rows with one id the later one counts.
namespace SkillEffectTemplateList {

void setup(ByteReader& in);
const SkillEffectTemplateInfo* getSkillEffectInfo(int effectId);

} // namespace SkillEffectTemplateList

// How a fighter presents a skill.
struct SkillActionTemplateInfo {
    int skillId = 0;
    // Each holds a SkillActionType in its last two digits, and a model effect above them.
    int chargeMode = 0;
    int attackMode = 0;
    int retreatMode = 0;
    SkillActionParamInfo chargeParam{SkillPhraseType::CHARGE_PHRASE};
    SkillActionParamInfo attackParam{SkillPhraseType::ATTACK_PHRASE};
    int meleeRange = 0;
    std::vector<int> callbackFrames; // frames at which the hits land
    int actionIndex = 0;             // 2 to 4: a skill animation; else the plain attack
    // Ids of skill effects; 0 is none.
    int castEffectId = 0;
    int bulletEffectId = 0;
    int friendlyHitEffectId = 0;
    int hitEffectId = 0;
    SkillShakeParamInfo hitShakeParam;
    SkillShakeParamInfo castShakeParam;
    int isEsoteric = 0;
    int hitTimes = 0;
    SkillBlackParamInfo blackParam;
    int deadType = 0;
    int attackOverDelay = 0; // ticks on the last frame
    std::map<std::string, std::string, std::less<>> extraParam;

    // Whether the skill's cast, bullet and hit effects exist with their movies.
    bool isLegitimate = false;
    // Ids of the movies that the skill shows. The list is incomplete when `isLegitimate` is false.
    std::vector<int> effectIdList;

    // Reads all fields but the extra parameters. The tables of movies and skill effects must be there already.
    void parseData(ByteReader& in);
};

// Of two rows for one skill the later one counts.
namespace SkillActionTemplateList {

inline constexpr int DEFAULT_SKILL = 999;

void setup(ByteReader& in);
// Returns the row of the default skill for a skill that has none.
const SkillActionTemplateInfo* getSkillActionInfo(int skillId);

} // namespace SkillActionTemplateList
