#pragma once

#include "game/core/module/modules.h"
#include "game/core/net/Handler.h"

// What the server tells of the player's own state, mostly as single values for the model.

struct DynUpdateUserInfoSocketHandler : Handler<ProtocolType::DYNAMIC_UPDATE_USER_INFO> {
    void handlePackage(PackageIn& in) override;
};

struct UpdateUserInfoSocketHandler : Handler<ProtocolType::UPDATE_USER_INFO> {
    void handlePackage(PackageIn& in) override;
};

struct UpdateSelfExpSocketHandler : Handler<ProtocolType::UPDATE_SELF_EXP> {
    void handlePackage(PackageIn& in) override;
};

struct UpdateSelfReduceExpSocketHandler : Handler<ProtocolType::REDUCE_EXP> {
    void handlePackage(PackageIn& in) override;
};

struct UpdateSelfPhysicalSocketHandler : Handler<ProtocolType::UPDATE_SELF_PHYSICAL> {
    void handlePackage(PackageIn& in) override;
};

struct PlayerSelfLifeexpSocketHandler : Handler<ProtocolType::PLAYER_SELF_LIFEEXP> {
    void handlePackage(PackageIn& in) override;
};

struct YuanBaoScoreUpdateSocketHandler : Handler<ProtocolType::YUANBAO_SCORE> {
    void handlePackage(PackageIn& in) override;
};

struct ReputationUpdateSocketHandler : Handler<ProtocolType::UPDATE_SELF_RAPUTATION> {
    void handlePackage(PackageIn& in) override;
};

struct PlayerDynamicInfoUpdateSocketHandler : Handler<ProtocolType::PLAYER_DYNAMIC_INFO> {
    void handlePackage(PackageIn& in) override;
};

// The sex of a player, not only of the own one, has changed.
struct PlayerUpdateSexSocketHandler : Handler<ProtocolType::UPDATE_PLAYER_SEX> {
    void handlePackage(PackageIn& in) override;
};

// Asks whether a contact is online, and takes over the answer.
struct SyncPlayerOnlineState : Handler<ProtocolType::PLAYER_ONLINE_STATE> {
    static void send(int64_t userId) { sendPacket(code, userId); }
    void handlePackage(PackageIn& in) override;
};

// Reports to the server what the player does.
struct PlayerFlowSocketHandler : Handler<ProtocolType::PLAYER_FLOW_RECORD> {
    static void send(int action, int id) { sendPacket(code, i8(action), id); }
};

struct TransportSecureHandler : Handler<ProtocolType::PLAYER_TRANSPORT_SECURE> {
    void handlePackage(PackageIn& in) override;
};

struct TransportRobTimeHandler : Handler<ProtocolType::PLAYER_TRANSPORT_ROB_TIME> {
    void handlePackage(PackageIn& in) override;
};

// Announces what the player gained while away, as soon as the scene is set up.
struct OffLineExpSocketHandler : Handler<ProtocolType::PP_OFF_LINE_EXP> {
    OffLineExpSocketHandler();
    void handlePackage(PackageIn& in) override;

private:
    HandOver<Value> gain_;
};
