#pragma once

#include "game/core/common/tables.h"
#include "game/features/loot/DropTemplateList.h"

// The tables of the rewards for topping up and spending. In all of them a later row replaces.

struct AccConsumeAwardInfo {
    int id = 0;
    int dropId = 0;
    int needYuanBao = 0;
    int worthYuanBao = 0;
    bool hasGet = false; // reached by the amount last asked about; not: claimed
};

namespace AccConsumeAwardList {

void setup(ByteReader& in);
const AccConsumeAwardInfo* getTemplate(int id);
// All steps, marked for that many ingots spent.
const Table<int, AccConsumeAwardInfo>& getAwardByYuanbao(int spent);

} // namespace AccConsumeAwardList

struct CircleChargeSpendInfo {
    int type = 0;
    int level = 0; // from which it holds
    DropList dropVector;
};

namespace CircleChargeSpendList {

void setup(ByteReader& in);
// The highest row of that type that the level reaches, else its row of level 0.
const CircleChargeSpendInfo* getTemplate(int type, int level);

} // namespace CircleChargeSpendList

// What an operator gives for a top-up within a band.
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

// A pack without items isn't kept, but makes its operator known.
namespace FeedbackTemplateList {

inline constexpr std::string_view PLATFORM_ZENFO = "zenfo";

void setup(ByteReader& in);
// None for an operator that no row names.
const Table<int, FeedbackTemplateInfo>* getPackDict(const std::string& platForm);
const FeedbackTemplateInfo* getPackByIndex(const std::string& platForm, int index);

} // namespace FeedbackTemplateList

// What a top-up brings back.
struct ChargeFeedbackInfo {
    int index = 0;
    int conditionValue = 0;
    int feedbackValue = 0;
};

namespace ChargeFeedbackList {

void setup(ByteReader& in);
const ChargeFeedbackInfo* getTemplate(int index);
const Table<int, ChargeFeedbackInfo>& list();
// Rows in the file, replaced ones too.
int length();

} // namespace ChargeFeedbackList
