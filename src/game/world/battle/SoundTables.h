#pragma once

#include "game/core/common/game.h"

namespace EnumSound {

enum : int { SEX_MALE = 1, SEX_FEMALE = 2 };
enum : int { CHARACTER_TYPE_MAIN = 1, CHARACTER_TYPE_PARTNER = 2, CHARACTER_TYPE_MONSTER = 3 };
enum : int { CHARACTER_ACTION_EXCUTE = 1, CHARACTER_ACTION_HIT = 2, CHARACTER_ACTION_DIE = 3 };
enum : int { SKILL_PHASE_PREPARE = 1, SKILL_PHASE_SLASH, SKILL_PHASE_FIRE, SKILL_PHASE_FLY, SKILL_PHASE_HIT };
// Replaces the fields that don't count for a row's type: the model for main characters, sex and career for all others.
inline constexpr int TYPE_UNUSED = 1;

} // namespace EnumSound

struct SoundCharacterTemplateInfo {
    int id = 0;
    int type = 0;
    int sex = 0;
    int templateId = 0; // model of a monster
    int career = 0;
    int ationType = 0;
    std::string fileName;
};

// What fighters sound like when they attack, are hit and die. Of two rows for the same sound the later one counts.
namespace SoundCharacterTemplateList {

void setup(ByteReader& in);
const SoundCharacterTemplateInfo* getmainCharacterSoundInfo(int sex, int career, int actionType);
// Partners' sounds are looked up here too, so rows of CHARACTER_TYPE_PARTNER are never found.
const SoundCharacterTemplateInfo* getMonsterSoundInfo(int monsterModelId, int actionType);

} // namespace SoundCharacterTemplateList

struct SoundSkillTemplateInfo {
    int soundId = 0;
    int skillId = 0;
    int phase = 0;
    std::string fileName;
};

// The sound of each phase of a skill. A second row for the same phase is an error, and ends the reading of the table.
namespace SoundSkillTemplateList {

void setup(ByteReader& in);
const SoundSkillTemplateInfo* getSoundInfo(int skillId, int skillPhase);

} // namespace SoundSkillTemplateList
