#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

class PackageIn;

// Events on bus::cultivation().
struct CultivationModuleEvent {
    static constexpr std::string_view CUL_INFO_UPDATE = "cul_info_update";
    static constexpr std::string_view SPEED_UP_CUL = "speed_up_cul";
    static constexpr std::string_view FIGHT_INFO_UPDATE = "fight_info_update";
};

// The study of mental methods. All values are −1 until the server has sent them.
class CultivationItemInfo : public Object {
public:
    explicit CultivationItemInfo(int method = -1, int level = -1, int seconds = -1)
        : cul(method), lv(level), leftTime(seconds)
    {
    }

    int cul;      // the method
    int lv;       // level reached in the method
    int leftTime; // seconds that the running study had left when the server sent this

    void setData(int seconds, int method, int level)
    {
        leftTime = seconds;
        cul = method;
        lv = level;
    }
};

// The attributes that cultivation adds in a fight.
class CultivationFightInfo : public Object {
public:
    int fight = 0;
    int life = 0;
    int physicDefense = 0;
    int magicDefense = 0;
    int magicAttack = 0;
    int physicAttack = 0;
    int cri = 0;
    int reCri = 0;
    int blook = 0;
    int reBlook = 0;

    void setData(PackageIn& in);
};

class SpiritrootInfo : public Object {
public:
    SpiritrootInfo(Texts roots, Texts lucks) : spiritrootList(std::move(roots)), luckList(std::move(lucks)) {}

    Texts spiritrootList;
    Texts luckList;
};
