/*
 * Loads two sound tables and finds their rows again through string keys. Setting up a table reads
 * a row, builds a key from its numbers and stores the row under it. A lookup joins its arguments
 * in the same order, so both sides must change together. Sounds of characters and of skills live
 * in separate tables that share just the key function.
 */
#include "game/world/battle/SoundTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"

using namespace EnumSound;

namespace {

PerGame<Table<std::string, SoundCharacterTemplateInfo>> characterSounds;
PerGame<Table<std::string, SoundSkillTemplateInfo>> skillSounds;

// Writes the numbers' digits in a row. The key is unambiguous while at most one of the numbers has several digits.
template <class... Numbers> std::string keyOf(Numbers... numbers)
{
    return (std::to_string(numbers) + ...);
}

} // namespace

void SoundCharacterTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SoundCharacterTemplateInfo sound;
        sound.id = row.i32();
        sound.type = row.i32();
        sound.sex = row.i32();
        sound.templateId = row.i32();
        sound.career = row.i32();
        sound.ationType = row.i32();
        sound.fileName = row.text();
        // The fields that don't count get a fixed one-digit value, so that a lookup can rebuild
        // the key without knowing them. A row of type 3, model 205 and action 2 gets the key
        // 3112052, whatever sex and career it was given.
        if (sound.type == CHARACTER_TYPE_MAIN)
            sound.templateId = TYPE_UNUSED;
        else
            sound.sex = sound.career = TYPE_UNUSED;
        const auto key = keyOf(sound.type, sound.sex, sound.career, sound.templateId, sound.ationType);
        characterSounds->add(key, std::move(sound));
    });
}

const SoundCharacterTemplateInfo* SoundCharacterTemplateList::getmainCharacterSoundInfo(int sex, int career,
                                                                                        int actionType)
{
    return characterSounds->find(keyOf(CHARACTER_TYPE_MAIN, sex, career, TYPE_UNUSED, actionType));
}

const SoundCharacterTemplateInfo* SoundCharacterTemplateList::getMonsterSoundInfo(int monsterModelId, int actionType)
{
    return characterSounds->find(keyOf(CHARACTER_TYPE_MONSTER, TYPE_UNUSED, TYPE_UNUSED, monsterModelId, actionType));
}

void SoundSkillTemplateList::setup(ByteReader& in)
{
    int index = 0;
    readTable(in, AlertTitle::none, [&](ByteReader& row) {
        SoundSkillTemplateInfo sound;
        sound.soundId = row.i32();
        sound.skillId = row.i32();
        sound.phase = row.i32();
        sound.fileName = row.text();
        const auto key = keyOf(sound.skillId, sound.phase);
        // The index counts the rows stored so far, so the message calls the first row 0.
        if (!skillSounds->addNew(key, std::move(sound)))
            throw BadData("SoundSkillTemplate ERROR: " + std::to_string(index));
        ++index;
    });
}

const SoundSkillTemplateInfo* SoundSkillTemplateList::getSoundInfo(int skillId, int skillPhase)
{
    return skillSounds->find(keyOf(skillId, skillPhase));
}
