#pragma once

#include "game/core/bus/FieldModel.h"
#include "game/core/net/Handler.h"

namespace EnumInvest {

enum : int { UNINITIALIZED = -1, STATE_NOT_START = 0, STATE_START = 1, STATE_END = 2 };

} // namespace EnumInvest

// These texts are the same in every language. The panel fills in value, day, gold and copper.
namespace LanguageInvest {

inline constexpr std::string_view INVEST = "投资计划";
inline constexpr std::string_view ALREADY_GOT = "已领取";
inline constexpr std::string_view GET_REWARD = "领取";
inline constexpr std::string_view DAY_TO_GET = "第value天可领取";
inline constexpr std::string_view FONT_BORD = "<font><b>value</b></font>";
inline constexpr std::string_view ACCOUNT =
    "您投资<font color='#fffc00'>day</font>天，共领取<font color='#00ff00'>gold</font>元宝，"
    "<font color='#00ff00'>copper</font>铜钱。";

} // namespace LanguageInvest

// The player's investment plan, which pays day by day. The setters emit an event only for a change.
class InvestModel : public FieldModel {
public:
    static constexpr std::string_view EVENT_STATE_CHANGE = "stateChange";
    static constexpr std::string_view EVENT_CURRENT_DAY_CHANGE = "currentDayChange";
    static constexpr std::string_view EVENT_GOT_INDEX_CHANGE = "gotIndexChange";
    // Emitted just before the plan starts: state() still returns STATE_NOT_START.
    static constexpr std::string_view EVENT_STATE_ACTIVE = "StateActive";

    int state() const { return state_; }
    void setState(int state);
    int currentDay() const { return currentDay_; }
    void setCurrentDay(int day) { change(currentDay_, day, EVENT_CURRENT_DAY_CHANGE); }
    // Returns how far the player has claimed the payments.
    int gotIndex() const { return gotIndex_; }
    void setGotIndex(int index) { change(gotIndex_, index, EVENT_GOT_INDEX_CHANGE); }

private:
    int state_ = EnumInvest::UNINITIALIZED;
    int currentDay_ = 0;
    int gotIndex_ = 0;
};

struct InvestSocketHandler : Handler<ProtocolType::INVEST_S2C_INFO_NOTIFY> {
    void handlePackage(PackageIn& in) override;
};

struct InvestTemplateInfo {
    int day = 0;
    int copper = 0;
    int gold = 0;
};

// What each day pays. A day that appears twice is an error and ends the table.
namespace InvestTemplate {

struct Account {
    int64_t gold = 0;
    int64_t copper = 0;
};

void setData(ByteReader& in);
// Finds a row by its day.
const InvestTemplateInfo* getDataById(int id);
// Returns the number of rows.
int max_times();
// Returns the sum of the first `id` rows, whatever their days.
Account getTotalAccountById(int id);

} // namespace InvestTemplate
