#pragma once

#include "game/core/clock/CallBackList.h"
#include "game/features/player/DetailPlayerInfo.h"
#include "game/features/player/PlayerCodes.h"

#include <map>
#include <optional>
#include <span>

// The player's currencies. MONEYUPDATE is announced here, not on the player.
class PlayerMoneyResInfo : public Model {
public:
    int yuanBao = 0; // ingots, bought by top-up
    int copper = 0;
    int liJin = 0; // gift tokens
    int godStone = 0;

    // Less than nothing is stored as 0.
    void updateMoney(int ingots, int coppers, int tokens, int stones);
    // All but the god stones, silently.
    void parseData(ByteReader& in);
};

// All that the server tells when the player's attributes have changed.
struct CombatSheet : CombatValues {
    int career = 0;
    int level = 0;
    int64_t exp = 0;
    int teamFight = 0;
};

struct PlayerField {
    int code; // PlayerFieldType
    int64_t value;
};

// The logged-in player. There from the start of a game; the login reply fills it, later messages update it.
class SelfPlayerInfo : public DetailPlayerInfo {
public:
    static constexpr int MAX_EXTRA_PHYSICAL = 60;

    void init() override;

    std::string userName;      // of the account
    int64_t currentExp = -1;   // −1 until the first value has come
    int64_t totalAmimaNum = 0; // spirit of the saint beasts
    const Ref<PlayerMoneyResInfo> userMoney = create<PlayerMoneyResInfo>();
    int yuanBaoScore = 0;
    int bagMaxCount = 0;
    int wareHouseMaxCount = 0;
    bool isDrag = false; // an item is being dragged

    // Announces every write.
    void setSex(bool male) override;
    void taskAccept(int taskId = 0) { emit(SelfPlayerInfoUpdateEvent::TASK_ACCEPT, taskId); }
    void taskSubmit(int taskId = 0) { emit(SelfPlayerInfoUpdateEvent::TASK_SUBMIT, taskId); }

    // --- Updates from the server. A gain is also told in the scene's event list. ---
    // In order; an unknown code does nothing.
    void DynUpdateUserInfo(std::span<const PlayerField> fields);
    // Who hears of the new level still sees the old attributes.
    void updateUserInfo(const CombatSheet& sheet);
    // These announce only a change.
    void updateLevel(int value);
    void updateExp(int64_t value);
    void updateLifeExp(int value);
    void updateHP(int value);
    void updatePhysical(int value);
    void updateExtraPhysical(int value);
    void updateTeamFight(int value);
    void updataAminaValue(int64_t value);
    void updateEnterMultiDupTimes(int value);
    void updateEnterChildrenMultiDupTimes(int value);
    void updateQixiRestAwardTimes(int value);
    void updateUsedPhysic(int value);
    void updateRideValue(int value);
    void updateMeili(int value);
    void updateHuhua(int value);
    // These announce every call.
    void updateReputation(int value);
    void updateHonor(int value);
    void updateTianfuFree(int value);
    void updateYuanBaoScore(int value);
    // These nothing.
    void updateTotalMeili(int value) { totalMeili = value; }
    void updateTotalHuhua(int value) { totalHuhua = value; }

    // --- Counts of the day ---
    // By FreeInfoConst. A counter that hasn't come is not-a-number, so neither 0 nor below any limit; between the
    // daily reset and the next counter all are 0.
    double getFreeInfo(int id) const;
    // The same as a whole number: 0 for a counter that hasn't come.
    int freeCount(int id) const;
    void setFreeInfo(int id, int64_t value);
    void resetFreeInfo() { freeInfo_.reset(); }

    int enterMultiDupTimes = 0;
    int enterChildrenDupTimes = 0;
    int qixiRestAwardTimes = 0;
    int enterMultiAthTimes = 0;
    int usedPhysic = 0;
    int curDayRideValue = 0;
    int tianfuFree = 0; // free turns of training a partner's talent
    // Calling for wealth and gathering spirit; the setters announce a change.
    int zhaocaiDoneNum = 0;
    int zhaocaiRemainNum() const { return zhaocaiRemainNum_; }
    void setZhaocaiRemainNum(int turns);
    int juhunRemainNum() const { return juhunRemainNum_; }
    void setJuhunRemainNum(int turns);

    // --- These setters announce every write ---
    int todayHonor() const { return todayHonor_; }
    void setTodayHonor(int value);
    const Value& spaData() const { return spaData_; }
    void setSpaData(Value data);
    // Fallen in the demon array.
    bool isFmzDead() const { return isFmzDead_; }
    void setIsFmzDead(bool dead);

    // --- VIP ---
    VipAwardInfo vipAwardInfo;
    // Also swaps the VIP's dungeon buff on the buff bar.
    void updateVipInfo(int type, bool isVip, int vipTime) override;
    void updateVipAwardState(bool weekAwardState, bool buffState);
    void updateVipEffectTip(bool weekAwardEffTip, bool buffEffTip);

    // --- Privacy: a set bit forbids ---
    int clientConfig = 0;
    bool getAllowTrade() const { return !(clientConfig & 1); }
    bool getAllowAddFriend() const { return !(clientConfig & 2); }
    bool getAllowPrivateChat() const { return !(clientConfig & 4); }
    bool getAllowGroupInvite() const { return !(clientConfig & 8); }
    bool getAllowClubInvite() const { return !(clientConfig & 16); }
    bool getAllowFrightInvite() const { return !(clientConfig & 32); }

    // --- Getting about ---
    // False also while the saint beasts cover the map.
    bool canWalk() const;
    // Forbidding it stops the player's figure.
    void setCanWalk(bool allowed);
    void setCanWalkWithoutStopMoving(bool allowed) { canWalk_ = allowed; }
    // A free teleport is left today, or the bag holds the item for one.
    bool canfly() const;
    // What waits for the next scene. One runs when the map is there, unless a module has run one since the player
    // entered it.
    const Ref<CallBackList> sceneChangeCallBack = create<CallBackList>();
    // A walk that the scene module carries on.
    std::vector<Point> scenePath;
    std::optional<Point> scenePathTarget;
    int scenePathStopAtDistance = 0;
    Fn scenePathCallback;

    // --- Kept for the modules; the core neither sets nor reads them ---
    int ownerId = 0;
    int pkState = 0;
    int totalClubContribute = 0;
    int HPRevert = 0;
    int MPRevert = 0;
    int exceptRate = 0;
    int defenseExceptRate = 0;
    int fitEquipType = 0;
    int fitWeaponType = 0;
    int especialStatus = 0;
    int totalHonor = 0;
    bool hasBindSocial = false;
    int64_t curMountId = 0;
    double time = 0;
    double rideTrainTime = 0;
    int followPartnerTempId = 0;

private:
    void sceneChanged() const;
    void updateField(int code, int64_t value);
    void updateCurrency(int PlayerMoneyResInfo::*currency, int value, unsigned moneyType);

    std::optional<std::map<int, int64_t>> freeInfo_{std::in_place};
    int zhaocaiRemainNum_ = 0;
    int juhunRemainNum_ = 0;
    int todayHonor_ = 0;
    Value spaData_;
    bool isFmzDead_ = false;
    bool canWalk_ = true;
};

// Short for *game().selfPlayer.
SelfPlayerInfo& selfPlayer();
