#pragma once

#include "game/features/skill/buffs.h"

#include <array>

// Effects on the units of a battle. The battle module drives them.

namespace BattleBuffConst {

inline constexpr int TYPE_CLEARCASTING = 0;
inline constexpr std::array<std::string_view, 1> typeArr{"buff_effect_reduce_fury_cost_base"};

} // namespace BattleBuffConst

class BattleBuffTemplateInfo : public Object, public LayerInfo {
public:
    std::string type;
    std::string effectType;
    bool buffOrDebuff = false; // true is beneficial
    std::string stackType;
    int effectValue = 0;
    bool isShowIcon = false;
    std::string name;
    std::string des; // "%s" stands for a buff's effectNum, "%f" for a hundredth of it
    int value = 0;
    int ongoing = 0;
};

// Rows are found by template id. Of two rows with one id the later one counts.
namespace BattleBuffTemplateList {

void setup(ByteReader& in);
BattleBuffTemplateInfo* getBattleBuff(int templateId);

} // namespace BattleBuffTemplateList

struct BattleBuffMovieTemplateInfo {
    int id = 0;
    int uniqueMovieId = 0;
    int uniquePriority = 0;
    int uniqueLayer = 0;
    int stackMovieId = 0;
    int stackPriority = 0;
    int stackLayer = 0;
    int popId = 0;
    int showTimes = 0;
};

// Animations by id. Of two rows with one id the later one counts. A type belongs to the first id that names it.
namespace BattleBuffMovieTemplateList {

void setup(ByteReader& in);
const BattleBuffMovieTemplateInfo* getBuffMovieInfo(int id);
// Returns the row with id 0 for an unknown type.
const BattleBuffMovieTemplateInfo* getBuffMovieInfoByType(std::string_view type);

} // namespace BattleBuffMovieTemplateList

// One buff on one unit. The setters emit an event at every call.
class BattleBuffItemInfo : public Model {
public:
    BattleBuffTemplateInfo* getTemplate() const { return BattleBuffTemplateList::getBattleBuff(templateId); }
    void update() { emit(BuffItemInfoUpdateEvent::BATTLE_BUFF_UPDATE); }

    int stackNum() const { return stackNum_; }
    void setStackNum(int stacks) { store(stackNum_, stacks); }
    // Returns what is left of the duration, as the battle counts it. At −1 the buff's tooltip hides name and duration.
    int remain() const { return remain_; }
    void setRemain(int remain) { store(remain_, remain); }
    int effectNum() const { return effectNum_; }
    void setEffectNum(int number) { store(effectNum_, number); }

    int onlyId = 0; // unique within the battle
    int templateId = 0;
    bool active = false; // only an active buff gets a cell

private:
    void store(int& field, int value)
    {
        field = value;
        update();
    }

    int stackNum_ = 1;
    int remain_ = 0;
    int effectNum_ = 0;
};
