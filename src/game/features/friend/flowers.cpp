/*
 * Sends flowers and gifts to other players, handles the replies, and shows presents that arrive.
 * Both kinds of request go through one helper, which writes the packet and keeps the receiver's
 * name. A flower request is also kept whole, because its reply is a bare result byte and the
 * notices and effect are chosen from the request. A present that arrives is read into a record and
 * handed to the flower module; effects go out over the scene bus.
 */
#include "game/features/friend/flowers.h"

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/features/player/SelfPlayerInfo.h"

using namespace FlowerStatic;

namespace {

constexpr std::string_view boughtKey = "qorv.core.socketHandlers.flower.FlowerSendSocketHandler.lan0";
constexpr std::string_view sentKey = "qorv.core.socketHandlers.flower.FlowerSendSocketHandler.lan1";

// The two fields are written at different times: `name` with flowers and gifts alike, `flowers`
// with flowers only. A gift sent while a flower reply is still due therefore changes the name, but
// not the template id and buy type that the reply needs.
struct LastSent {
    std::string name; // of flowers or a gift
    FlowerRequest flowers;
};
PerGame<LastSent> last;

void sendRequest(int code, const FlowerRequest& request)
{
    sendPacket(code, request.userId, request.name, request.templateId, request.num, i8(request.sendType),
               i8(request.buyType));
    last->name = request.name;
}

void playEffectOf(int templateId)
{
    // From this level on the large effect comes with the message to everybody.
    constexpr int broadcastLevel = 25;
    // For FLOWER3 a player of level 24 gets the large effect here, while one of level 25 gets it
    // from OtherReveiveFlowerSocketHandler; without the level check it would play twice. FLOWER1
    // plays nothing.
    if (templateId == FLOWER2) bus::scene().emit(SceneModuleEvent::PLAY_FLOWER, EFFECT_99);
    if (templateId == FLOWER3 && selfPlayer().level() < broadcastLevel)
        bus::scene().emit(SceneModuleEvent::PLAY_FLOWER, EFFECT_999);
}

// Opens the flower module to show what was received. Returns the item's template id.
int showReceived(int showType, PackageIn& in)
{
    // The fields must be read in the order of the packet, one statement each, since C++ doesn't
    // fix the order in which the arguments of a call are evaluated.
    ReceiveFlowerInfo received;
    received.senderId = in.readNumber();
    received.name = in.readString();
    received.level = in.readByte();
    received.sex = in.readByte() == 1;
    received.career = in.readByte();
    received.templateId = in.readInt();
    received.flowerNum = in.readInt();

    FlowerData data;
    data.setRecvData(showType, received);
    ModuleOpenUtil::open(ModuleType::FLOWER, openData(std::move(data)));
    return received.templateId;
}

} // namespace

std::string& FlowerStatic::lastSendName()
{
    // The caller gets a reference to the stored name, so writing to it changes what later callers
    // see.
    return last->name;
}

// --- For the flower module ---

Ref<Record> ReceiveFlowerInfo::fields() const
{
    return record({{"senderId", senderId},
                   {"name", name},
                   {"level", level},
                   {"sex", sex},
                   {"career", career},
                   {"templateId", templateId},
                   {"flowerNum", flowerNum}});
}

void FlowerData::setSendData(int show, std::string_view toName, int templateId)
{
    type = SEND;
    showType = show;
    sendToName = toName;
    itemTemplateId = templateId;
}

void FlowerData::setRecvData(int show, ReceiveFlowerInfo received)
{
    type = RECEIVE;
    showType = show;
    recvData = std::move(received);
}

Ref<Record> FlowerData::fields() const
{
    // `recvData` is null until setRecvData has been called, so a reader has to test it first.
    return record({{"type", type},
                   {"showType", showType},
                   {"sendToName", sendToName},
                   {"itemTemplateId", itemTemplateId},
                   {"recvData", recvData ? recvData->fields() : nullptr}});
}

// --- Sending ---

void FlowerSendSocketHandler::send(const FlowerRequest& request)
{
    sendRequest(code, request);
    last->flowers = request;
}

void FlowerSendSocketHandler::handlePackage(PackageIn& in)
{
    // Only 0 is success. Any other result ends here without a notice or an effect.
    if (in.readByte() != 0) return;
    if (last->flowers.buyType == 1) notice(boughtKey);
    notice(sentKey);
    playEffectOf(last->flowers.templateId);
}

void GiftSendSocketHandler::send(const FlowerRequest& request)
{
    sendRequest(code, request);
}

void GiftSendSocketHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() != 0) return;
    notice(sentKey);
    bus::flower().emit(FlowerModuleEvent::SEND_SUCCESS, SHOW_TYPE_QIXI);
}

// --- Receiving ---

void FlowerReceiveSocketHandler::handlePackage(PackageIn& in)
{
    playEffectOf(showReceived(SHOW_TYPE_FLOWER, in));
}

void GiftRecvSocketHandler::handlePackage(PackageIn& in)
{
    // The returned template id is dropped, so a gift opens the module but plays no effect.
    showReceived(SHOW_TYPE_QIXI, in);
}

void OtherReveiveFlowerSocketHandler::handlePackage(PackageIn&)
{
    bus::scene().emit(SceneModuleEvent::PLAY_FLOWER, EFFECT_999);
}
