#pragma once

#include "game/core/net/Handler.h"

// Messages of the heaven tournament. The replies fill GodInfo, which announces the changes.

// Reads the phase and the player's scores.
struct GodInfoSocketHandler : Handler<ProtocolType::PP_HEAVEN_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Tells whether the player is in the tournament's room.
struct GodRoomInfoSocketHandler : Handler<ProtocolType::PP_HEAVEN_ROOM_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Starts or stops matching. A successful reply doesn't tell which, so it stands for the latest request; a reply without
// a request switches to the other state.
struct GodRoomStartSocketHandler : Handler<ProtocolType::PP_HEAVEN_BEGIN> {
    static void send(bool status);
    void handlePackage(PackageIn& in) override;
};

struct GodTopSocketHandler : Handler<ProtocolType::PP_HEAVEN_TOP> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Reads the list of players of the preliminary.
struct GodPreListSocketHandler : Handler<ProtocolType::PP_HEAVEN_PRE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Requests the player's bet on the place `type`, a ProphetType.
struct MyProphetSocketHandler : Handler<ProtocolType::PP_HEAVEN_MY_PREDICTION> {
    static void send(int type) { sendPacket(code, i8(type)); }
    void handlePackage(PackageIn& in) override;
};

struct GodShopBuySockethandler : Handler<ProtocolType::PP_HEAVEN_MALL_BUY> {
    static void send(int templateId, int count) { sendPacket(code, templateId, count); }
};

struct GodBattleResultSocketHandler : Handler<ProtocolType::PP_HEAVEN_BATTLE_RESULT> {
    void handlePackage(PackageIn& in) override;
};
