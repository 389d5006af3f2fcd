#pragma once

#include "game/core/net/Handler.h"

// Asks for a player's mount. The own mount is updated in place, so that its listeners stay.
struct RideInfoSocketHandler : Handler<ProtocolType::PP_GET_MOUNT_INFO> {
    static void send(int64_t id, std::string_view platform = {}) { sendPlayerQuery(code, id, platform); }
    void handlePackage(PackageIn& in) override;
};

// Arrives instead of PP_GET_MOUNT_INFO when the request has failed.
struct RideInfoErrorHandler : Handler<ProtocolType::PP_MOUNT_INFO_FAIL> {
    void handlePackage(PackageIn& in) override;
};

// A mount that a player shows in the chat.
struct RideShowSocketHandler : Handler<ProtocolType::PP_MOUNT_SHOW> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct OpenStyleCardSocketHandler : Handler<ProtocolType::PP_MOUNT_TRANSFORM_CARD_OPEN> {
    void handlePackage(PackageIn& in) override;
};

struct RideBattlePowerUpdateHandler : Handler<ProtocolType::PP_MOUNT_UPDATE_ESTIMATE> {
    void handlePackage(PackageIn& in) override;
};

struct MoveRideBeadHandler : Handler<ProtocolType::PP_MOUNT_BEAD_MOVE> {
    enum : int { BAG_TYPE = 101, EQUIP_TYPE = 102 };

    static void send(int id, int targetType, int targetPos) { sendPacket(code, id, i8(targetType), i8(targetPos)); }
    void handlePackage(PackageIn& in) override;
};

struct UpgradeRideBeadHandler : Handler<ProtocolType::PP_MOUNT_BEAD_UPGRADE> {
    static void send(int id, int type) { sendPacket(code, id, i8(type)); }
    void handlePackage(PackageIn& in) override;
};
