#pragma once

#include "game/core/common/contracts.h"

class PackageIn;

// Lasting effects on the player, outside battles.

class BuffTemplateInfo : public Object, public LayerInfo {
public:
    static constexpr int PHYSICAL_BUFF_ID = 100001; // vigour
    // The buffs that the kinds of VIP have in dungeons.
    static constexpr int VIP_DUP_BUFF_1 = 317101;
    static constexpr int VIP_DUP_BUFF_2 = 317102;
    static constexpr int VIP_DUP_BUFF_3 = 317103;

    static bool getIsTime() { return false; }

    int lv = 0;
    std::string effect_value; // "{type,value,'+'}…"; with '*' and '/' the value is in hundredths
    std::string effect_place;
    int limitTotalTime = 0;
    std::string name;     // "%s" stands for a buff's title
    std::string descript; // each "%s" for the value of one effect
    bool isBenefit = false;
};

// Rows are found by template id and level. Of two rows with one key the later one counts.
namespace BuffTemplateList {

void setup(ByteReader& in);
BuffTemplateInfo* getBuff(int templateId, int level);
BuffTemplateInfo* getBuffByName(std::string_view name);

} // namespace BuffTemplateList

class BuffItemInfo : public Model {
public:
    enum Type { ENDED = 0, ACTIVE = 1, TITLED = 2 };

    void readBuff(PackageIn& in);
    BuffTemplateInfo* getTemplate() const { return BuffTemplateList::getBuff(templateId, lv); }

    int type = ENDED;
    int templateId = 0;
    int lv = 0;
    int stackNum = 0;
    int restNum = 0;  // uses left; 0 when they aren't counted
    int restTime = 0; // seconds left when the message came; 0 when the buff doesn't run out
    int endTime = 0;  // seconds of the server's clock
    std::string title;
};

struct BuffItemInfoUpdateEvent {
    static constexpr std::string_view BATTLE_BUFF_UPDATE = "BattleBuffUpdate";
    static constexpr std::string_view PAUSE_UPDATE = "pauseUpdate";
};
