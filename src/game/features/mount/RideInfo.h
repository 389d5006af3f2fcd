#pragma once

#include "game/core/bus/DataEvent.h"

#include <array>

class PackageIn;
class RideStyleCardTemplateInfo;
struct RideTemplateInfo;

// Events of a RideInfo. The comments tell what they carry.
struct RideInfoUpdateEvent {
    static constexpr std::string_view CHANGE_STYLE = "change_style";
    static constexpr std::string_view CHANGE_LV = "change_lv";
    static constexpr std::string_view CHANGE_INUSE = "change_inUse";
    static constexpr std::string_view CHANGE_LOYALTYNUM = "change_loyaltyNum";
    static constexpr std::string_view CHANGE_SKILLS = "change_skills";
    static constexpr std::string_view CHANGE_STYLECARD = "change_stylecard"; // {newCardId}
    static constexpr std::string_view CHANGE_CARD = "change_card";
    static constexpr std::string_view CHANGE_BATTLE_POWER = "changeBattlePower";
    static constexpr std::string_view CHAGGE_TRAIN_INFO = "changeTrainInfo"; // the kind of training
    static constexpr std::string_view CHANGE_BEAD_POS = "changeBeadPos";     // {info, len}
    static constexpr std::string_view CHANGE_STAGE_NUM = "changeStageNum";   // the bead
    static constexpr std::string_view CHANGE_BEAD_LEV = "changeBeadlev";     // the bead
    static constexpr std::string_view CHANGE_PRACTISE_TIME = "changePractiseTime";

    // These are used by the mount module only.
    static constexpr std::string_view CHANGE_GROWNUM = "change_growNum";
    static constexpr std::string_view CHANGE_GROWPOINT = "change_growPoint";
    static constexpr std::string_view CHANGE_TRANSFROMVALUE = "change_transfromValue";
    static constexpr std::string_view CHAGE_PRACTISE_INFO = "changePractiseInfo";
};

// Events on bus::ride(). The comments tell what they carry.
struct RideModuleEvent {
    static constexpr std::string_view RETURN_RIDE_INFO = "RideModuleEvent_returnRideInfo"; // {id, name, info}
    static constexpr std::string_view FAIL_TO_GET_RIDE_INFO = "failToGetRideInfo";         // the user id
};

struct TrainInfo {
    int trainType = 0;
    int growNum = 0; // key of the growth table
    int growStepNum = 0;
};

// A mount has at most one bead of each template.
class RideBeadInfo : public Object {
public:
    // Converts a slot of the server, which counts from 1, to one that counts from 0. Lower numbers stay as they are.
    static int slotOf(int place) { return place > 0 ? place - 1 : place; }

    // Returns the slot in which the bead is worn, from 0; negative while it isn't worn.
    int equipIndex() const { return equipIndex_; }
    void setEquipIndex(int index) { preEquipIndex = std::exchange(equipIndex_, index); }

    int templateId = 0;
    int stageNum = 0;
    int levNum = 0;
    int bagIndex = 0; // from 0
    int preEquipIndex = 0;

private:
    int equipIndex_ = 0;
};

// A track of practice. It remembers its previous values, from which the panel's progress bar starts.
class RidePractiseInfo : public Object {
public:
    explicit RidePractiseInfo(int id = 0, int level = 0, int progress = 0)
        : id(id), level_(level), lastLevel_(level), progress_(progress), lastProgress_(progress)
    {
    }

    int level() const { return level_; }
    int lastLevel() const { return lastLevel_; }
    void setLevel(int level) { lastLevel_ = std::exchange(level_, level); }
    int progress() const { return progress_; }
    int lastProgress() const { return lastProgress_; }
    void setProgress(int progress) { lastProgress_ = std::exchange(progress_, progress); }

    int id;

private:
    int level_;
    int lastLevel_;
    int progress_;
    int lastProgress_;
};

class RideInfo : public Model {
public:
    // parseData() keeps at most this many skills.
    static constexpr size_t UP_LIMITE_SKILL_NUM = 3;

    // Replaces all values and emits no event.
    void parseData(PackageIn& in);

    // These setters emit an event when the value changes.
    int templateId() const { return templateId_; }
    void setTemplateId(int id);
    int cardId() const { return cardId_; }
    void setCardId(int id);
    bool inUse() const { return inUse_; }
    void setInUse(bool inUse);
    int lev() const { return lev_; }
    void setLev(int lev);
    int loyaltyNum() const { return loyaltyNum_; }
    void setLoyaltyNum(int loyalty);
    int battleNum() const { return battleNum_; }
    void setBattleNum(int power);

    const RideTemplateInfo* rideTemplate() const;
    // Returns the look that the mount shows, or nullptr.
    RideStyleCardTemplateInfo* rideStyleCarTemplate() const;
    // Returns the look's name, or the template's when the mount has no look.
    std::string getRideName() const;
    void addStyleCard(int id);

    const std::vector<int>& skillArr() const { return skillArr_; }
    void setSkillArr(std::vector<int> skills);
    // These tell the player and emit an event. addSkill() gives a known skill its new level.
    void addSkill(int skillId, int skillLv);
    void removeSkill(int skillId);

    void addTrainInfo(int type, int curStep, int curNum);
    static const TrainInfo* getTrainInfo(int type, const RideInfo* rideInfo);

    // The setters ignore a bead that the mount lacks. `changeLen` is how many beads move together.
    RideBeadInfo* getBeadInfo(int beadId) const;
    void setBeadEquipIndex(int beadId, int index, int changeLen);
    void setBeadStageNum(int beadId, int num);
    void setBeadLev(int beadId, int value);

    RidePractiseInfo* getPractiseInfo(int id) const;
    // Reads one track, whether new or known, and emits no event.
    void setPractiseInfo(PackageIn& in);

    std::vector<int> skillLevArr;  // levels, in the order of skillArr()
    std::vector<int> styleCardArr; // all looks that the player owns
    int trainType = 0;
    std::vector<TrainInfo> trainInfoArr;
    std::vector<Ref<RideBeadInfo>> rideBeadList;
    std::vector<Ref<RidePractiseInfo>> practiseList;

private:
    int templateId_ = 0;
    int cardId_ = 0;
    bool inUse_ = false;
    int lev_ = 0;
    int loyaltyNum_ = 0;
    int battleNum_ = 0;
    std::vector<int> skillArr_;
};

// A mount that somebody shows in the chat.
class RideShowInfo : public RideInfo {
public:
    int64_t ownerId = 0;
    std::string ownerName;
    int serverId = 0;
};

namespace RideInfoUtils {

// One value for each RideAttribute, in that order.
using Attributes = std::array<int, 5>;
inline constexpr Attributes LEV_RADIO{10, 10, 8, 8, 50}; // added for each level

// Returns what the mount's level, looks, training, worn beads and practice give together.
Attributes getAddValue(const RideInfo& info);
// Returns the speed that all owned looks add, in hundredths of a percent.
int getCardSpeedAdd(const RideInfo* info);

} // namespace RideInfoUtils
