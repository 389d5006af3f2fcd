#pragma once

#include "game/core/common/game.h"

#include <vector>

class PackageIn;

// The sheet of a fighter, in the order in which the server sends it.
struct CombatSheet {
    int career;
    int level;
    int64_t exp;
    int str;
    int magic;
    int armor;
    int pAtk;
    int pDef;
    int mAtk;
    int mDef;
    int totalHP;
    int currentHP;
    int cri;
    int criValue;
    int reCri;
    int block;
    int reBlock;
    int atkSpeed;
    int fight;
    int teamFight;
};

struct PropertyInfo {
    int propertyId = 0;
    int64_t propertyValue = 0;
};

// Escort of goods.
struct TransportInfo {
    int secureType = 0; // how much of its reward a robbed escort keeps
    double additionRatio = 1;
    int nextRobTime = 0;
};

struct VipPlayerInfo {
    int type = 0; // 0 is none
    bool isVip = false;
};

// Types of the counters of the day.
namespace FreeInfoConst {

inline constexpr int USE_FLY_SHOE_COUNT = 5;
inline constexpr int BUY_VIGOUR_COUNT = 9;

} // namespace FreeInfoConst

// Codes of the values in the player's generic update.
namespace PlayerFieldType {

inline constexpr int EXP = 4;
inline constexpr int AMIMA = 13;

} // namespace PlayerFieldType

// What the frame of the core needs of the logged-in player. Each update announces what it changes.
class ISelfPlayer : public Dispatcher {
public:
    int64_t userId = 0;
    std::string platform;
    int level = 0;
    int career = 0;
    int sex = 2; // 1 male, 2 female
    int currentMapID = 0;
    TransportInfo transportInfo;
    VipPlayerInfo vipPlayerInfo;
    int zhaocaiDoneNum = 0;

    // The record at the end of the login reply.
    virtual void readSelfPlayer(PackageIn& in) = 0;
    virtual void clearClubEnemyList() = 0;

    virtual void setSex(bool male) = 0;
    // Values by their PlayerFieldType, in order.
    virtual void DynUpdateUserInfo(const std::vector<int>& codes, const std::vector<int64_t>& values) = 0;
    virtual void updateUserInfo(const CombatSheet& sheet) = 0;
    virtual void updateExp(int64_t value) = 0;
    virtual void updatePhysical(int value) = 0;
    virtual void updateLifeExp(int value) = 0;
    virtual void updateYuanBaoScore(int value) = 0;
    virtual void updateReputation(int value) = 0;
    virtual void setFreePropertys(std::vector<PropertyInfo> properties) = 0;

    // Counters of the day, by type.
    virtual void setFreeInfo(int type, int64_t value) = 0;
    virtual void resetFreeInfo() = 0;
    // 0 for a counter that never came.
    virtual int getFreeInfo(int type) const = 0;

    virtual int yuanBao() const = 0;
    // Turns left today, of calling for wealth and of gathering spirit.
    virtual int zhaocaiRemainNum() const = 0;
    virtual void setZhaocaiRemainNum(int turns) = 0;
    virtual int juhunRemainNum() const = 0;
    virtual void setJuhunRemainNum(int turns) = 0;
};

// Throws where nobody is logged in.
ISelfPlayer& selfPlayer();
