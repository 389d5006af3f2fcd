#pragma once

#include "game/core/clock/CallBackList.h"
#include "game/features/player/DetailPlayerInfo.h"
#include "game/features/player/PlayerCodes.h"

#include <map>
#include <optional>
#include <span>

// The player's currencies. This object emits MONEYUPDATE, not the player.
class PlayerMoneyResInfo : public Model {
public:
    int yuanBao = 0; // ingots, bought by top-up
    int copper = 0;
    int liJin = 0; // gift tokens
    int godStone = 0;

    // Stores negative amounts as 0.
    void updateMoney(int ingots, int coppers, int tokens, int stones);
    // Reads all currencies but the god stones, and emits no event.
    void parseData(ByteReader& in);
};

// The values that the server sends when the player's attributes have changed.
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

// The logged-in player. The object exists from the start of a game; the login reply fills it, later messages update it.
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

    // Emits an event at every call.
    void setSex(bool male) override;
    void taskAccept(int taskId = 0) { emit(SelfPlayerInfoUpdateEvent::TASK_ACCEPT, taskId); }
    void taskSubmit(int taskId = 0) { emit(SelfPlayerInfoUpdateEvent::TASK_SUBMIT, taskId); }

    // --- Updates from the server. Gains are also shown in the scene's event list. ---
    // Applies the fields in order and ignores unknown codes.
    void DynUpdateUserInfo(std::span<const PlayerField> fields);
    // Sets the level first, so that listeners for the new level still see the old attributes.
    void updateUserInfo(const CombatSheet& sheet);
    // These emit an event only for a change.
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
    // These emit an event at every call.
    void updateReputation(int value);
    void updateHonor(int value);
    void updateTianfuFree(int value);
    void updateYuanBaoScore(int value);
    // These emit no event.
    void updateTotalMeili(int value) { totalMeili = value; }
    void updateTotalHuhua(int value) { totalHuhua = value; }

    // --- Counts of the day ---
    // Returns the counter with that FreeInfoConst. A counter that hasn't come yet is not-a-number, so it is neither 0
    // nor below any limit. From the daily reset until the next counter comes, all are 0.
    double getFreeInfo(int id) const;
    // Returns the counter as a whole number; 0 for one that hasn't come yet.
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
    // Turns of calling for wealth (zhaocai) and of gathering spirit (juhun). The setters emit an event only for a
    // change.
    int zhaocaiDoneNum = 0;
    int zhaocaiRemainNum() const { return zhaocaiRemainNum_; }
    void setZhaocaiRemainNum(int turns);
    int juhunRemainNum() const { return juhunRemainNum_; }
    void setJuhunRemainNum(int turns);

    // --- These setters emit an event at every call ---
    int todayHonor() const { return todayHonor_; }
    void setTodayHonor(int value);
    const Value& spaData() const { return spaData_; }
    void setSpaData(Value data);
    // Tells whether the player has fallen in the demon array.
    bool isFmzDead() const { return isFmzDead_; }
    void setIsFmzDead(bool dead);

    // --- VIP ---
    VipAwardInfo vipAwardInfo;
    // Also updates the VIP's dungeon buff on the buff bar.
    void updateVipInfo(int type, bool isVip, int vipTime) override;
    void updateVipAwardState(bool weekAwardState, bool buffState);
    void updateVipEffectTip(bool weekAwardEffTip, bool buffEffTip);

    // --- Privacy: a bit that is set in `clientConfig` forbids ---
    int clientConfig = 0;
    bool getAllowTrade() const { return !(clientConfig & 1); }
    bool getAllowAddFriend() const { return !(clientConfig & 2); }
    bool getAllowPrivateChat() const { return !(clientConfig & 4); }
    bool getAllowGroupInvite() const { return !(clientConfig & 8); }
    bool getAllowClubInvite() const { return !(clientConfig & 16); }
    bool getAllowFrightInvite() const { return !(clientConfig & 32); }

    // --- Getting about ---
    // Returns false also while the saint beasts cover the map.
    bool canWalk() const;
    // Also stops the player's figure when walking is forbidden.
    void setCanWalk(bool allowed);
    void setCanWalkWithoutStopMoving(bool allowed) { canWalk_ = allowed; }
    // Tells whether a free teleport is left today, or the bag holds the item for one.
    bool canfly() const;
    // Callbacks that wait for the next scene. One runs in the frame after the map is there, unless a module has already
    // run one since the player entered the map.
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

// Returns *game().selfPlayer.
SelfPlayerInfo& selfPlayer();
