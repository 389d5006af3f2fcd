#pragma once

#include "game/core/bus/FieldModel.h"

namespace EnumMysteryTower {

enum : int { BATTLE_RESULT_WIN = 1, BATTLE_RESULT_LOSE = 2 };
enum : int { FLOOR_LOW = 0, FLOOR_MIDDLE = 1, FLOOR_HIGH = 2 };

} // namespace EnumMysteryTower

// The side climb of the challenge tower. The setters emit an event at every call, even without a change.
class MysteryPlaceModel : public FieldModel {
public:
    static constexpr std::string_view EVENT_IN_BATTLE_CHANGE = "inBattleChange";
    static constexpr std::string_view EVEN_IN_MYSTERY_TOWER_CHANGE = "eventInMysteryTowerChange";
    static constexpr std::string_view EVENT_CURRENT_LEVEL_CHANGE = "eventCurrentLevelChange";
    static constexpr std::string_view EVENT_BATTLE_RESULT_CHANGE = "eventBattleResultChange";

    // Returns 0 on the outer level.
    int currentLevel() const { return currentLevel_; }
    void setCurrentLevel(int level) { write(currentLevel_, level, EVENT_CURRENT_LEVEL_CHANGE); }
    // Returns true while the view of the mystery place is open.
    bool inMysteryTower() const { return inMysteryTower_; }
    void setInMysteryTower(bool inside) { write(inMysteryTower_, inside, EVEN_IN_MYSTERY_TOWER_CHANGE); }
    bool inBattle() const { return inBattle_; }
    void setInBattle(bool fighting) { write(inBattle_, fighting, EVENT_IN_BATTLE_CHANGE); }
    int battleResult() const { return battleResult_; }
    void setBattleResult(int result) { write(battleResult_, result, EVENT_BATTLE_RESULT_CHANGE); }

    bool infoInit = false; // the server has sent the level
    // These are used by the view only.
    int characterPosition = 0;
    bool isTransport = false;

private:
    int currentLevel_ = 0;
    bool inMysteryTower_ = false;
    bool inBattle_ = false;
    int battleResult_ = 0;
};
