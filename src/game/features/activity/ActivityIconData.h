#pragma once

#include "game/core/bus/DataEvent.h"

class SystemOpenTemplate;

struct IconOptions {
    int count = 1; // number on the badge; with 0 no icon is shown
    Value data;
    int seconds = -1;   // above 0: counted down beneath the icon
    bool daily = false; // the countdown runs to the end's time of day, and starts anew every day
    int param = 0;
    bool glow = false;
    bool serverTimed = false; // the icon goes once the server's list of running activities lacks it
    int timerId = 0;
};

// Shows the icon of the system `id` on the activity bar, and replaces an earlier one. An id without a row in the
// system-open table is traced and skipped. Icons that come before the bar exists are kept for it until hideIcon()
// removes them.
void showIcon(int id, const IconOptions& options = {});
void hideIcon(int id);
// Returns whether the icon is on the bar, folded away or not.
bool hasIcon(int id);
// Does what a click on the icon does. Returns false when the icon isn't on the bar.
bool pressIcon(int id);

// What a feature hands to the activity bar for one icon. Emits "complete" when the icon's countdown has ended.
class ActivityIconData : public Model {
public:
    // Types of system-open rows, which decide where an icon stands. Icons of any other type stand in the third row.
    enum RowType : int { FIRST_ROW = 3, SECOND_ROW = 4, NEVER_SHOWN = 6 };
    // The timer whose icon opens the weekly highlights, whatever system the timer belongs to.
    static constexpr int WEEKLY_TIMER = 130717;

    explicit ActivityIconData(int id, const IconOptions& options = {});

    int id;        // id of the icon's system
    int num;       // number on the badge
    int index = 0; // type of the system's row in the system-open table
    Value data;    // for a reward icon, a list of RewardListItem
    int validTime; // seconds of the first countdown, from the record's creation on
    int param;
    bool isEffect;
    bool isSend;
    int timerId;

    SystemOpenTemplate* getTemplate() const;
    bool isOpen() const;
    bool isReward() const;
    std::vector<int64_t> rewardIds() const;
    int secondsLeft() const;

    Value property(std::string_view name) const override;

private:
    int seconds_; // from the record's creation to the activity's end
    bool daily_;
    int64_t madeAt_;
};

// Records without an icon of their own on the bar: those that came before the bar, and the rewards in the drop-down.
namespace ActivityIconDataList {

using Records = std::vector<Ref<ActivityIconData>>;

// Returns the records that came before the bar: one for each id, the latest last.
Records& list();
// Keeps a record until the bar exists. Instead of a reward record the reward box is kept, once.
void setList(const Ref<ActivityIconData>& record);
void removeListData(int id);
// Removes the records that the server times, except those of `ids`.
void dropTimed(Records& records, const std::vector<int>& ids);
void setListNull();

// Returns the records of the reward icons in the drop-down: one for each id, the latest last. setRewardList() and
// removeRewardData() also update the drop-down.
Records& rewardList();
void setRewardList(const Ref<ActivityIconData>& record);
// Returns the record's place in rewardList(), or −1.
int getRewardData(int id);
void removeRewardData(int id);

} // namespace ActivityIconDataList
