#pragma once

#include "game/core/common/tables.h"
#include "game/features/loot/DropTemplateList.h"

// The tables of the rewards for topping up and spending. Of two rows with one key the later one counts.

struct AccConsumeAwardInfo {
    int id = 0;
    int dropId = 0;
    int needYuanBao = 0;
    int worthYuanBao = 0;
    bool hasGet = false; // reached by the amount last asked about; it may not be claimed yet
};

namespace AccConsumeAwardList {

void setup(ByteReader& in);
const AccConsumeAwardInfo* getTemplate(int id);
// Returns all steps. `hasGet` is set in those that `spent` ingots reach.
const Table<int, AccConsumeAwardInfo>& getAwardByYuanbao(int spent);

} // namespace AccConsumeAwardList

struct CircleChargeSpendInfo {
    int type = 0;
    int level = 0; // player level from which the row holds
    DropList dropVector;
};

namespace CircleChargeSpendList {

void setup(ByteReader& in);
// Returns the row of that type with the highest level that isn't above `level`, else the type's row of level 0, or
// nullptr.
const CircleChargeSpendInfo* getTemplate(int type, int level);

} // namespace CircleChargeSpendList

// The items that an operator gives for a top-up between two bounds.
struct FeedbackTemplateInfo {
    struct Item {
        int templateId = 0;
        int num = 0;
    };

    int index = 0;
    std::string platForm;
    int lowerBound = 0;
    int upperBound = 0;
    std::vector<Item> itemList;
};

// A pack without items isn't kept, but its operator is known to getPackDict().
namespace FeedbackTemplateList {

inline constexpr std::string_view PLATFORM_ZENFO = "zenfo";

void setup(ByteReader& in);
// Returns nullptr for an operator that no row names.
const Table<int, FeedbackTemplateInfo>* getPackDict(const std::string& platForm);
const FeedbackTemplateInfo* getPackByIndex(const std::string& platForm, int index);

} // namespace FeedbackTemplateList

// What the player gets back for a top-up.
struct ChargeFeedbackInfo {
    int index = 0;
    int conditionValue = 0;
    int feedbackValue = 0;
};

namespace ChargeFeedbackList {

void setup(ByteReader& in);
const ChargeFeedbackInfo* getTemplate(int index);
const Table<int, ChargeFeedbackInfo>& list();
// Returns the number of rows in the file, replaced ones included.
int length();

} // namespace ChargeFeedbackList
