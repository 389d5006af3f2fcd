#pragma once

#include "game/core/module/modules.h"
#include "game/core/module/openData.h"
#include "game/core/net/Handler.h"

class SoulHighSpeedVo;

// Until the first reply of GetSoulInfoHandler, messages and requests that work on the model are ignored.

// Asks for everything about the player's souls.
struct GetSoulInfoHandler : Handler<ProtocolType::PP_SOUL_GET_SOUL_INFO_RET> {
    // With `toData` the next reply also opens the soul module.
    static void send(const std::optional<ToSoulData>& toData = {});
    void handlePackage(PackageIn& in) override;
};

struct SoulErrorRetHandler : Handler<ProtocolType::PP_SOUL_ERROR_RET> {
    void handlePackage(PackageIn& in) override;
};

struct UpdateSoulFragmentHandler : Handler<ProtocolType::PP_SOUL_UPDATE_FRAGMENT> {
    void handlePackage(PackageIn& in) override;
};

// Asks which souls another player wears. The reply is stored without an event.
struct GetPlayerSoulInfoHandler : Handler<ProtocolType::PP_SOUL_GET_PLAYER_SOUL> {
    // Sends at most one request in thirty seconds for each player.
    static void send(int64_t userID, std::string_view platform = {});
    void handlePackage(PackageIn& in) override;
};

// --- Hunting. While a catch or a conjuring awaits its reply, no catch, conjuring, pick-up or sale is sent. ---

struct CatchSoulHandler : Handler<ProtocolType::PP_SOUL_CATCH_SOUL_RET> {
    static void send(int immortalID);
    void handlePackage(PackageIn& in) override;
};

struct OneKeyCatchSoulHandler : Handler<ProtocolType::PP_SOUL_ONE_CLICK_CATCH_SOUL_RET> {
    static void send();
    void handlePackage(PackageIn& in) override;
};

struct ConjureImmortalHandler : Handler<ProtocolType::PP_SOUL_CONJURE_RET> {
    static void send();
    void handlePackage(PackageIn& in) override;
};

struct PickupSoulHandler : Handler<ProtocolType::PP_SOUL_PICK_UP> {
    static void send(int pos, bool autoMerge);
    void handlePackage(PackageIn& in) override;
};

struct OneKeyPickupSoulHandler : Handler<ProtocolType::PP_SOUL_ONE_CLICK_PICK_UP> {
    static void send(bool autoMerge);
};

struct SellSoulHandler : Handler<ProtocolType::PP_SOUL_SELL_RET> {
    static void send(int pos);
    void handlePackage(PackageIn& in) override;
};

struct OneKeySellSoulHandler : Handler<ProtocolType::PP_SOUL_ONE_CLICK_SELL> {
    static void send();
};

struct UpdateSoulCatchListHandler : Handler<ProtocolType::PP_SOUL_SPACE_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

// Asks how often the player has conjured today.
struct UpdateSoulConjureCount : Handler<ProtocolType::PP_SOUL_UPDATE_CONJURE_COUNT> {
    static void send();
    void handlePackage(PackageIn& in) override;
};

// Hunts at high speed. The latest result waits for the soul module, which is opened to show it.
class HighSpeedHuntHandler : public Handler<ProtocolType::PP_SOUL_FAST_CATCH> {
public:
    HighSpeedHuntHandler();
    ~HighSpeedHuntHandler() override;

    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;

private:
    HandOver<Ref<SoulHighSpeedVo>> toModule_;
};

// --- Bag and equipment. A place is a kind of container, a kind of owner, the owner's id and a position. ---

// Answers those requests below that have no reply of their own.
struct UpdateSoulBagHandler : Handler<ProtocolType::PP_SOUL_COMMON_EQUIP_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

struct SoulMoveHandler : Handler<ProtocolType::PP_SOUL_MOVE> {
    static void send(int fromBagType, int fromSoulType, int64_t fromOwnerID, int fromPos, int toBagType, int toSoulType,
                     int64_t toOwnerID, int toPos, bool canMerge = false)
    {
        sendPacket(code, i8(fromBagType), i8(fromSoulType), fromOwnerID, i8(fromPos), i8(toBagType), i8(toSoulType),
                   toOwnerID, i8(toPos), canMerge);
    }
};

struct OneKeyMergeSoulHandler : Handler<ProtocolType::PP_SOUL_ONE_CLICK_MERGE> {
    static void send() { sendPacket(code); }
};

struct OneKeyTakeOffSoulHandler : Handler<ProtocolType::PP_SOUL_ONE_CLICK_UNLOAD> {
    static void send(int soulType, int64_t ownerID) { sendPacket(code, i8(soulType), ownerID); }
};

template <int Code> struct SoulPlaceRequest : Handler<Code> {
    static void send(int bagType, int soulType, int64_t ownerID, int pos)
    {
        sendPacket(Code, i8(bagType), i8(soulType), ownerID, i8(pos));
    }
};
struct LockSoulHandler : SoulPlaceRequest<ProtocolType::PP_SOUL_LOCK_UNLOCK> {};
struct ResolveSoulHandler : SoulPlaceRequest<ProtocolType::PP_SOUL_RESOLVE> {};

struct ExpandSoulBagHandler : Handler<ProtocolType::PP_SOUL_EXPAND_BAG> {
    static void send(int pos) { sendPacket(code, i8(pos)); }
    void handlePackage(PackageIn& in) override;
};

// Exchanges fragments for a soul of that template.
struct ExchangeSoulHandler : Handler<ProtocolType::PP_SOUL_EXCHANGE> {
    static void send(int soulID) { sendPacket(code, soulID); }
};
