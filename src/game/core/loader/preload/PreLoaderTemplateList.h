#pragma once

#include "game/core/common/tables.h"
#include "runtime/base/text.h"

// A row of the preload table: files that are worth loading early, and the conditions for it.
struct PreLoaderTempalte {
    // Kinds of conditions; the last one has no value.
    enum : int { ENTER_GAME_TYPE = 1, PLAYER_LVE_TYPE = 2, MAP_ENTER_TYPE = 3, SPACE_LOAD_TYPE = 4 };
    // The value of a condition that is written without one.
    static constexpr int NULL_VALUE = -1;
    // Values of `limiteValue`: figures of the player's career, of the player's sex, or of both. Values from 10 on mean
    // career × 10 + sex, with 0 for both sexes.
    enum : int { CAREER_LIMIT_TYPE = 1, SEX_LIMIT_TYPE = 2, CAREER_SEX_LIMIT_TYPE = 3 };

    struct BattleMap {
        int mapId;
        int widthValue; // tiles
        int heightValue;
    };
    using Ids = std::vector<int>;
    using IdsByCareer = std::map<int, Ids>;

    explicit PreLoaderTempalte(ByteReader& in);

    // Returns the value of the first condition of that type, or NULL_VALUE when there is none.
    int getConditionValue(int type) const;
    // Tells whether the row has all of these conditions. Only its first condition of each type counts.
    bool isSameCondition(const IntPairs& wanted) const;
    // Tells whether the row is to be loaded only while nothing else is loading.
    bool isSpaceLoadType() const;
    // Returns the effects for the player's career, or those for all careers when the row isn't limited to one.
    Ids effectsFor(const IdsByCareer& effects) const;

    int templateId;
    IntPairs conditions; // type and value
    int limiteValue;
    Texts platformLimit; // operators with art of their own for `uiPaths`
    Texts uiPaths;
    Ids codePaths; // ids of modules
    Texts mapPaths;
    std::vector<BattleMap> battleMapPaths;
    Ids buffEffIds;
    IdsByCareer otherEffects;
    IdsByCareer skillEffects;
    Ids soulEffIds;
    Ids showPlayerIds; // items on the figures of players
    Ids playerIds;
    Ids battlePlayerIds;
    Ids monsterIds;
    Ids monsterBattleIds;
    Ids npcIds;
    Ids mountIds;
};

// The rows are in file order. Of two rows with one id the first one counts.
namespace PreLoaderTemplateList {

void setData(ByteReader& in);
RowList<PreLoaderTempalte>& templateList();
PreLoaderTempalte* getTemplateById(int id);
std::vector<const PreLoaderTempalte*> getTemplateByCondition(const IntPairs& wanted);

} // namespace PreLoaderTemplateList
