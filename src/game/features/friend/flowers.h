#pragma once

#include "game/core/net/Handler.h"

#include <optional>

// Flowers that players send each other, and the gifts of the festival.
namespace FlowerStatic {

enum : int { SEND = 1, RECEIVE = 2 };
enum : int { SHOW_TYPE_FLOWER = 1, SHOW_TYPE_QIXI = 2 };
// Item templates: FLOWER1 is offered first, the others have an effect on the screen.
enum : int { FLOWER1 = 441001, FLOWER2 = 441002, FLOWER3 = 441003 };
enum : int { EFFECT_99 = 0, EFFECT_999 = 1 };

// The name of the player to whom the last request went.
std::string& lastSendName();

} // namespace FlowerStatic

struct FlowerModuleEvent {
    // The data is a list of the contact and a number: 1 when the contact has become a friend or come online, else 0.
    static constexpr std::string_view UPDATE_FRIEND = "updateFriend";
    static constexpr std::string_view SEND_SUCCESS = "sendSuccess"; // the show type
};

struct ReceiveFlowerInfo {
    int64_t senderId = 0;
    std::string name;
    int level = 0;
    bool sex = false; // true is male
    int career = 0;
    int templateId = 0;
    int flowerNum = 0;

    Ref<Record> fields() const;
};

// Opens the flower module: ModuleOpenUtil::open(ModuleType::FLOWER, openData(data)).
struct FlowerData {
    int type = 0; // SEND or RECEIVE
    int showType = 0;
    std::string sendToName;
    int itemTemplateId = 0;
    std::optional<ReceiveFlowerInfo> recvData;

    void setSendData(int show, std::string_view toName = {}, int templateId = 0);
    void setRecvData(int show, ReceiveFlowerInfo received);
    Ref<Record> fields() const;
};

struct FlowerRequest {
    int64_t userId = 0; // of the receiver
    std::string name;
    int templateId = 0;
    int num = 0;
    int sendType = 0;
    int buyType = 0; // 1 buys them too
};

// The reply doesn't repeat the request, so it counts for the last one.
struct FlowerSendSocketHandler : Handler<ProtocolType::PP_SEND_FLOWER> {
    static void send(const FlowerRequest& request);
    void handlePackage(PackageIn& in) override;
};

struct GiftSendSocketHandler : Handler<ProtocolType::PP_SEND_GIFT> {
    static void send(const FlowerRequest& request);
    void handlePackage(PackageIn& in) override;
};

struct FlowerReceiveSocketHandler : Handler<ProtocolType::PP_RECEIVE_FLOWER> {
    void handlePackage(PackageIn& in) override;
};

struct GiftRecvSocketHandler : Handler<ProtocolType::PP_RECEIVE_GIFT> {
    void handlePackage(PackageIn& in) override;
};

// Somebody else has got the largest bunch.
struct OtherReveiveFlowerSocketHandler : Handler<ProtocolType::PP_OTHERS_RECEIVE_FLOWER> {
    void handlePackage(PackageIn& in) override;
};
