#pragma once

#include "game/core/clock/Throttle.h"
#include "game/features/soul/SoulEvents.h"

#include <limits>
#include <map>

class SoulTemplateInfo;

// --- Slots; their positions count from 1 ---

class SoulSlotInfo : public Object {
public:
    SoulTemplateInfo* templateInfo() const;
    // Returns what the soul is worth as food: its own experience and all that it was fed; 0 without a template.
    int totleExp() const;

    int pos = 0;
    int soulID = 0; // the soul's template
    int feedExp = 0;
    int soulLevel = 0;
    bool isLock = false;
    int starLv = 0; // no message carries it
};

class SoulBagSlotInfo : public SoulSlotInfo {};

class SoulEquipSlotInfo : public SoulSlotInfo {
public:
    // The `ownerType` of a player. Any other value means a partner.
    static constexpr int player = 1;

    int ownerType = 0;
    int64_t ownerID = 0; // used for partners only
};

// --- Hunting ---

class SoulCatchInfo : public Model {
public:
    void init() override;

    void addSoul(int pos, int soulID) { souls[pos] = soulID; }
    void removeSoul(int pos) { souls.erase(pos); }
    int soulsNum() const { return static_cast<int>(souls.size()); }
    bool hasSoul() const { return !souls.empty(); }
    void addImmortal(int immortalID);
    void removeImmortal(int immortalID);

    // Returns how often the player can still conjure today: what his kind of VIP grants, less `restConjureNum`.
    int conjureNum() const;
    // Tells whether a new day has begun since `conjureResetTime`.
    bool checkCanReset() const;

    // Returns true while a catch or a conjuring awaits its reply. The wait also ends with a reconnection, and after ten
    // seconds.
    bool optUnfinish() const;
    void setOptUnfinish(bool waiting);

    std::map<int, int> souls;   // caught, and neither picked up nor sold: template id by position
    std::vector<int> immortals; // the immortals with whom souls can be caught now
    int restConjureNum = 0;     // despite its name, how many were used
    double conjureResetTime = std::numeric_limits<double>::quiet_NaN(); // server seconds
    bool autoPickup = false;

private:
    void reconnected() { setOptUnfinish(false); }

    std::optional<int64_t> waitEnd_;
};

// The result of one hunt at high speed. The soul module shows it and changes the model.
class SoulHighSpeedVo : public Object {
public:
    struct Soul {
        int pos = 0;
        int soulID = 0;
        bool isHighSpeed = false;
    };

    int fragment = 0;
    std::vector<Soul> playArr;  // all that were caught, numbered from 1
    std::vector<Soul> spaceArr; // the catch list
    std::vector<int> godsArr;   // the immortals
    std::vector<Ref<SoulBagSlotInfo>> bagArr;
};

// --- Bag ---

class SoulBagInfo : public Model {
public:
    static constexpr std::string_view CHANGED_OPEN_NUM = "changed_openNum";

    // Emits an event only for a change.
    void changeOpenNum(int val);
    void updateBagInfo(const Ref<SoulBagSlotInfo>& info) { slotsInfo[info->pos] = info; }
    void removeBagInfo(int pos) { slotsInfo.erase(pos); }
    SoulBagSlotInfo* getSoulBagInfo(int pos) const;

    // Returns the soul of the highest quality in the first fifteen positions, open or not, or nullptr. Of equal souls
    // the first is chosen; grey ones never are.
    SoulBagSlotInfo* getMaxQualitySoul(bool includeLock) const;
    int getTotleSoulExp(bool includeLock) const;
    // Returns 0 when all open positions are taken.
    int findEmptySlotPos() const;

    int openNum = 0;
    std::map<int, Ref<SoulBagSlotInfo>> slotsInfo;
    bool noShowExtendBagTip = false;
};

// --- Equipped souls ---

// The souls that one player and his partners wear. A soul without a template adds nothing.
class SoulEquipInfo : public Object {
public:
    using Slots = std::map<int, Ref<SoulEquipSlotInfo>>;
    using SlotList = std::vector<Ref<SoulEquipSlotInfo>>;

    void updateEquipInfo(const Ref<SoulEquipSlotInfo>& info);
    void removeEquipInfo(int posType, int64_t ownerID, int pos);

    // These return the souls by position.
    const Slots& selfEquipInfo() const { return own_; }
    const Slots& getPartnerEquipInfo(int64_t ownerID) const;
    SoulEquipSlotInfo* getEquipInfo(int ownerType, int64_t ownerID, int pos) const;
    // Returns the souls with the highest level first.
    SlotList getEquipInfoList(int ownerType, int64_t ownerID) const;

    // Tells whether the owner already wears a soul that shares an attribute with this one.
    bool checkSameTypeSoul(int ownerType, int64_t ownerID, int findSoulID) const;
    // Returns 0 when all open positions are taken.
    int findEmptySlotPos(int ownerType, int64_t ownerID) const;
    // Returns how many positions are open: one for each ten levels, eight at most. The owner is always taken for the
    // own player or an own partner.
    static int getSlotOpenNum(int ownerType, int64_t ownerID);
    int getSoulPower(int career, int ownerType, int64_t ownerID) const;

private:
    const Slots& slotsOf(int ownerType, int64_t ownerID) const;

    Slots own_;
    std::map<int64_t, Slots> partners_;
};

// The souls that other players wear, by user id alone, because the replies name no operator.
class PlayerEquipSoulsList : public Object {
public:
    void setSoulInfo(int64_t userID, const Ref<SoulEquipInfo>& soulEquipInfo)
    {
        playerSoulDict[userID] = soulEquipInfo;
    }
    // For the own player this returns the souls of game().soulInfo, once that exists.
    SoulEquipInfo* getSoulInfo(int64_t userID) const;
    // Returns true only once in thirty seconds for each player.
    bool checkCanGetSoulInfo(int64_t userID);

    std::map<int64_t, Ref<SoulEquipInfo>> playerSoulDict;
    std::map<int64_t, Throttle> playerGetSoulTimer;
};

// The player's souls. game().soulInfo is none until the server has first sent them.
class SoulInfo : public Model {
public:
    static constexpr std::string_view CHANGED_SOUL_FRAGMENT = "Changed_soulFragment";

    // Emits an event only for a change.
    void changeSoulFragment(int val);

    const Ref<SoulCatchInfo> soulCatchInfo = create<SoulCatchInfo>();
    const Ref<SoulBagInfo> soulBagInfo = create<SoulBagInfo>();
    const Ref<SoulEquipInfo> soulEquipInfo = create<SoulEquipInfo>();
    int soulFragment = 0;
    // Settings of the panels, which are kept here.
    int fastHuntAlert = 1;
    bool sellSoulNoShowAngin = false;
};
