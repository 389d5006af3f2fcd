#pragma once

#include "game/core/common/tables.h"
#include "runtime/base/text.h"

// What is worth loading before it is asked for, and when.
struct PreLoaderTempalte {
    // Kinds of conditions; the last one has no value.
    enum : int { ENTER_GAME_TYPE = 1, PLAYER_LVE_TYPE = 2, MAP_ENTER_TYPE = 3, SPACE_LOAD_TYPE = 4 };
    // Of a condition that is written without one.
    static constexpr int NULL_VALUE = -1;
    // Whose figures: those of the player's career, of his sex, or of both. From 10 on: career × 10 + sex, 0 for both.
    enum : int { CAREER_LIMIT_TYPE = 1, SEX_LIMIT_TYPE = 2, CAREER_SEX_LIMIT_TYPE = 3 };

    struct BattleMap {
        int mapId;
        int widthValue; // tiles
        int heightValue;
    };
    using Ids = std::vector<int>;
    using IdsByCareer = std::map<int, Ids>;

    explicit PreLoaderTempalte(ByteReader& in);

    // The value of the first condition of that type; NULL_VALUE when there is none.
    int getConditionValue(int type) const;
    // Has all of these types and values. Only the first condition of a type counts.
    bool isSameCondition(const IntPairs& wanted) const;
    // To be loaded while nothing else is.
    bool isSpaceLoadType() const;
    // Of the player's career, or of all where the row isn't limited to one.
    Ids effectsFor(const IdsByCareer& effects) const;

    int templateId;
    IntPairs conditions; // type and value
    int limiteValue;
    Texts platformLimit; // operators with art of their own for `uiPaths`
    Texts uiPaths;
    Ids codePaths; // modules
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

// Rows in file order; the first of an id counts.
namespace PreLoaderTemplateList {

void setData(ByteReader& in);
RowList<PreLoaderTempalte>& templateList();
PreLoaderTempalte* getTemplateById(int id);
std::vector<const PreLoaderTempalte*> getTemplateByCondition(const IntPairs& wanted);

} // namespace PreLoaderTemplateList
