#pragma once

#include "game/core/bus/DataEvent.h"

class SystemOpenTemplate;

struct IconOptions {
    int count = 1; // 0 shows nothing
    Value data;
    int seconds = -1;   // above 0: counted down beneath the icon
    bool daily = false; // counted only to the end's time of day, and on the next day anew
    int param = 0;
    bool glow = false;
    bool serverTimed = false; // it goes when the server's list of running activities no longer has it
    int timerId = 0;
};

// Replaces the icon of that id. Before the bar exists icons wait, and hideIcon takes them out again. An id without a
// system-open row is traced and skipped.
void showIcon(int id, const IconOptions& options = {});
void hideIcon(int id);
// Whether it is on the bar, folded away or not.
bool hasIcon(int id);
// Acts as the player's click; false when the icon isn't on the bar.
bool pressIcon(int id);

// What a feature hands to the activity bar for one icon. Emits "complete" when the icon's countdown has ended.
class ActivityIconData : public Model {
public:
    // Types of system-open rows. Any other stands in the third row.
    enum RowType : int { FIRST_ROW = 3, SECOND_ROW = 4, NEVER_SHOWN = 6 };
    // The icon of this timer opens the weekly highlights, whatever its system.
    static constexpr int WEEKLY_TIMER = 130717;

    explicit ActivityIconData(int id, const IconOptions& options = {});

    int id;        // of its system
    int num;       // on its badge
    int index = 0; // the type of its system-open row
    Value data;    // of a reward icon: a list of RewardListItem
    int validTime; // seconds of the first countdown, from when the record was made
    int param;
    bool isEffect;
    bool isSend;
    int timerId;

    SystemOpenTemplate* getTemplate() const;
    bool isOpen() const;
    bool isReward() const;
    // Of the rewards in `data`, in their order.
    std::vector<int64_t> rewardIds() const;
    // What the countdown has left now; not below 0.
    int secondsLeft() const;

    Value property(std::string_view name) const override;

private:
    int seconds_; // to the very end
    bool daily_;
    int64_t madeAt_;
};

// The records that have no icon on the bar.
namespace ActivityIconDataList {

using Records = std::vector<Ref<ActivityIconData>>;

// Those that came before the bar: one for each id, in the order of their last arrival.
Records& list();
// For a reward record the reward box waits in its place.
void setList(const Ref<ActivityIconData>& record);
void removeListData(int id);
// Of the records that the server times, only these stay.
void dropTimed(Records& records, const std::vector<int>& ids);
void setListNull();

// The reward icons of the drop-down, in the same order. The bar follows each change.
Records& rewardList();
void setRewardList(const Ref<ActivityIconData>& record);
// Its place in that list, or −1.
int getRewardData(int id);
void removeRewardData(int id);

} // namespace ActivityIconDataList
