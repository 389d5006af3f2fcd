#pragma once

#include "game/core/net/Handler.h"

// The heaven tournament. The replies fill GodInfo, which announces them.

// Phase and own scores.
struct GodInfoSocketHandler : Handler<ProtocolType::PP_HEAVEN_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Whether the player is in the room.
struct GodRoomInfoSocketHandler : Handler<ProtocolType::PP_HEAVEN_ROOM_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Starts or stops matching. A success doesn't tell which: it is what was asked for last, and unasked the other state.
struct GodRoomStartSocketHandler : Handler<ProtocolType::PP_HEAVEN_BEGIN> {
    static void send(bool status);
    void handlePackage(PackageIn& in) override;
};

struct GodTopSocketHandler : Handler<ProtocolType::PP_HEAVEN_TOP> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// The list of the preliminary.
struct GodPreListSocketHandler : Handler<ProtocolType::PP_HEAVEN_PRE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// The own prophecy of a ProphetType.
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
