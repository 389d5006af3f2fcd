#pragma once

#include "game/core/bus/FieldModel.h"
#include "game/features/tower/EnumSkyPalace.h"

class ItemTemplateInfo;
class PackageIn;
struct SkyPalaceTemplateInfo;

// One reward of a floor.
struct SkyPalaceDropInfo {
    static SkyPalaceDropInfo read(PackageIn& in);
    ItemTemplateInfo* itemTemplate() const;
    // Returns name and amount, or "" without a template.
    std::string toString() const;
    bool operator==(const SkyPalaceDropInfo&) const = default;

    int templateId = 0;
    int amount = 0;
};
using SkyPalaceDrops = std::vector<SkyPalaceDropInfo>;

// One floor that the sweep has cleared.
struct SkyPalaceSweepInfo {
    static SkyPalaceSweepInfo read(PackageIn& in);
    bool operator==(const SkyPalaceSweepInfo&) const = default;

    int palace = 0;
    int floor = 0;
    SkyPalaceDrops dropList;
};

// The player's climb through ten palaces of nine floors. Floor 0 means that nothing is cleared yet in that palace.
// Where a palace and a floor belong together, only the floor's setter emits an event, so write the palace first. The
// setters emit an event at every call, unless a comment says otherwise.
class SkyPalaceModel : public FieldModel {
public:
    static constexpr int FLOOR_MAX = 9;
    static constexpr int PALACE_MAX = 10;

    static constexpr std::string_view EVENT_IN_PALACE_CHANGE = "eventInPalaceChange";
    static constexpr std::string_view EVENT_RECORD_FLOOR_CHANGE = "eventRecordFloorChange";
    static constexpr std::string_view EVENT_NEXT_FLOOR_CHANGE = "eventNextFloorChange";
    static constexpr std::string_view EVENT_NEXT_REWARD_CHANGE = "eventNextRewardChange";
    static constexpr std::string_view EVENT_BATTLE_REWARD_UPDATE = "eventBattleRewardUpdate";
    static constexpr std::string_view EVENT_INBATTLE_CHANGE = "eventInBattleChange";
    static constexpr std::string_view EVENT_BATTLE_RESULT_CHANGE = "eventBattleResultChange";
    static constexpr std::string_view EVENT_SWEEP_UPDATE = "eventSweepUpdate";
    static constexpr std::string_view EVEN_SWEEP_COUNT_UPDATE = "eventSweepCountUpdate";
    static constexpr std::string_view EVEN_ON_FLOOR_CHANGE = "eventOnFloorChange";
    static constexpr std::string_view EVENT_IS_FIRST_DAY_CHANE = "eventIsFirstDayChange";
    static constexpr std::string_view EVENT_SWEEP_STATE_CHANGE = "eventSweepStateChange";
    static constexpr std::string_view EVENT_SWEEP_NEXT_CHANGE = "eventSweepNextChange";
    static constexpr std::string_view EVENT_SWEEP_ONE_CHANGE = "eventSweepOneChange";
    static constexpr std::string_view EVENT_SWEEP_LIST_CHANGE = "eventSweepListChange";
    static constexpr std::string_view EVENT_INFO_INIT = "eventInfoInit";

    // --- Progress. The setters of infoInit, recordFloor and nextFloor emit an event only for a change. ---
    bool infoInit() const { return infoInit_; }
    void setInfoInit(bool known) { change(infoInit_, known, EVENT_INFO_INIT); }
    // The highest floor that was ever cleared.
    int recordPalace = 0;
    int recordFloor() const { return recordFloor_; }
    void setRecordFloor(int floor) { change(recordFloor_, floor, EVENT_RECORD_FLOOR_CHANGE); }
    // The next floor to fight.
    int nextPalace = 1;
    int nextFloor() const { return nextFloor_; }
    void setNextFloor(int floor);

    // Returns the row of the next floor, or nullptr.
    const SkyPalaceTemplateInfo* nextReward() const { return nextReward_; }
    void setNextReward(const SkyPalaceTemplateInfo* row) { write(nextReward_, row, EVENT_NEXT_REWARD_CHANGE); }
    int isFirstDay() const { return isFirstDay_; }
    void setIsFirstDay(int flag) { write(isFirstDay_, flag, EVENT_IS_FIRST_DAY_CHANE); }

    // --- Battle ---
    bool inBattle() const { return inBattle_; }
    void setInBattle(bool fighting) { write(inBattle_, fighting, EVENT_INBATTLE_CHANGE); }
    int battleResult() const { return battleResult_; }
    void setBattleResult(int result) { write(battleResult_, result, EVENT_BATTLE_RESULT_CHANGE); }
    const SkyPalaceDrops& getBattleReward() const { return battleReward_; }
    void setBattleReward(SkyPalaceDrops drops) { write(battleReward_, std::move(drops), EVENT_BATTLE_REWARD_UPDATE); }

    // --- Sweep ---
    bool canSweep() const { return sweepPalaceNext != 0 || sweepFloorNext_ != 0 || sweepcount_ <= 0; }
    // Returns how many floors the sweep can still clear, up to the record. The very last floor is never swept.
    int getRestSweepFloor() const;
    int sweepcount() const { return sweepcount_; }
    void setSweepcount(int count) { write(sweepcount_, count, EVEN_SWEEP_COUNT_UPDATE); }
    int sweepState() const { return sweepState_; }
    void setSweepState(int state) { write(sweepState_, state, EVENT_SWEEP_STATE_CHANGE); }
    int sweepPalaceNext = 0;
    int sweepFloorNext() const { return sweepFloorNext_; }
    void setSweepFloorNext(int floor) { write(sweepFloorNext_, floor, EVENT_SWEEP_NEXT_CHANGE); }
    // The floor that was swept last.
    int sweepPalaceCurrent = 1;
    int sweepFloorCurrent() const { return sweepFloorCurrent_; }
    void setSweepFloorCurrent(int floor) { write(sweepFloorCurrent_, floor, EVENT_SWEEP_ONE_CHANGE); }
    const SkyPalaceDrops& getSweepReward() const { return sweepReward_; }
    void setSweepReward(SkyPalaceDrops drops) { write(sweepReward_, std::move(drops), EVENT_SWEEP_UPDATE); }
    // All floors of a sweep that was sped up.
    using Swept = std::vector<SkyPalaceSweepInfo>;
    const Swept& sweepList() const { return sweepList_; }
    void setSweepList(Swept floors) { write(sweepList_, std::move(floors), EVENT_SWEEP_LIST_CHANGE); }

    // --- The view ---
    bool inPalace() const { return inPalace_; }
    // Emits an event only for a change.
    void setInPalace(bool inside) { change(inPalace_, inside, EVENT_IN_PALACE_CHANGE); }
    bool onFloor() const { return onFloor_; }
    void setOnFloor(bool standing) { write(onFloor_, standing, EVEN_ON_FLOOR_CHANGE); }
    // Returns the palace that the view looks at. The setter emits no event.
    int positionPalace() const { return positionPalace_; }
    void setPositionPalace(int palace);
    // These return the last cleared floor, as seen from the palace that the view looks at.
    int currentPalace() const { return currentPalace_; }
    int currentFloor() const { return currentFloor_; }
    bool currentPalaceFinished = false;
    bool sweepPanelOpen = false;

private:
    void findCurrentFloor();

    bool infoInit_ = false;
    int recordFloor_ = 0;
    int nextFloor_ = 0;
    const SkyPalaceTemplateInfo* nextReward_ = nullptr;
    int isFirstDay_ = EnumSkyPalace::WHETHER_FIRST_DAY_YES;

    bool inBattle_ = false;
    int battleResult_ = 0;
    SkyPalaceDrops battleReward_;

    int sweepcount_ = 0;
    int sweepState_ = EnumSkyPalace::SWEEP_END;
    int sweepFloorNext_ = 0;
    int sweepFloorCurrent_ = 0;
    SkyPalaceDrops sweepReward_;
    Swept sweepList_;

    bool inPalace_ = false;
    bool onFloor_ = false;
    int positionPalace_ = 0;
    int currentPalace_ = 0;
    int currentFloor_ = 0;
};
