#pragma once

#include "game/core/bus/FieldModel.h"
#include "game/core/net/Handler.h"

#include <array>

// Gifts that a player gets only once: for a code, a reservation or a bookmark.

namespace ItemQuickTipsUtil {

// Shows one notice of what the player has received: the items of a drop, and one more item. Without `contains` the
// drop's currencies and experience are left out.
void show(int dropId = -1, int templateId = -1, int templateNum = 0, bool contains = true);

} // namespace ItemQuickTipsUtil

// Redeems an operator's code. Only the module and the server know what `type` means.
struct OperateGetSerialHandler : Handler<ProtocolType::PP_OPERATION_KEY_FETCH> {
    static void send(int type, std::string_view serial) { sendPacket(code, i8(type), serial); }
    void handlePackage(PackageIn& in) override;
};

// Claims the gift for players who reserved a place on the first server.
struct FetchYuYueRewardHandler : Handler<ProtocolType::PP_FIRST_SERVER_FETCH> {
    static void send(std::string_view serial) { sendPacket(code, serial); }
    void handlePackage(PackageIn& in) override;
};

// The gift for bookmarking the game's page.
struct CollectRewardSocketHandler : Handler<ProtocolType::PP_PLAYER_STORE_AWARD> {
    static constexpr int claim = 1;

    static void send(int type = 0) { sendPacket(code, i8(type)); }
    void handlePackage(PackageIn& in) override;
};

// --- The pack for a code from the player's phone ---

namespace EnumMobileGift {

enum : int { ACTIVITY_TYPE_MOBILE_GIFT = 100, STATUS_START = 0, STATUS_END = 1, GET_SUCCESS = 0 };

} // namespace EnumMobileGift

// These texts are the same in every language.
namespace LanguageMobileGift {

inline constexpr std::string_view MOBILE_GIFT = "手机礼包";
inline constexpr std::string_view ENTER_ACTIVE_CODE = "输入手机激活码";
inline constexpr std::array<std::string_view, 6> GET_RESULT{"领取成功",     "活动过期",     "此序列号已经被使用",
                                                            "错误的服务器", "序列号不存在", "已经参加过该活动"};

} // namespace LanguageMobileGift

class MobileGiftModel : public FieldModel {
public:
    static constexpr int DROP_TEMPLATE_ID = 54191; // what is in the pack
    static constexpr std::string_view EVENT_STATE_CHANGE = "eventStateChange";
    static constexpr std::string_view RESULT_CHANGE = "resultChange";

    int status() const { return status_; }
    // Emits an event only for a change.
    void setStatus(int status) { change(status_, status, EVENT_STATE_CHANGE); }
    // Returns the result of the last code, or −1 before the first.
    int result() const { return result_; }
    // Emits an event at every call.
    void setResult(int result) { write(result_, result, RESULT_CHANGE); }

private:
    int status_ = EnumMobileGift::STATUS_START;
    int result_ = -1;
};

struct MobileGiftSerial : Handler<ProtocolType::MOBILE_C2S_GET_REWARD> {
    static void send(std::string_view serial) { sendPacket(code, serial); }
    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addGiftHandlers(Registrar& add);
