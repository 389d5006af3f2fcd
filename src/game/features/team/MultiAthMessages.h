#pragma once

#include "game/core/net/Handler.h"

// --- Hall and room of the arena for teams. `isKF` is 1 across servers, 0 on the player's own. ---

struct MultiAthEnterHallSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_ENTER_HALL> {
    static void send(int isKF) { sendPacket(code, i8(isKF)); }
    void handlePackage(PackageIn& in) override;
};

struct MultiAthTeamInfoUpdateSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_UPDATE_TEAM_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Leaves the room. The model is emptied by TeamLeaveSocketHandler.
struct MultiAthExitRoomSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_LEAVE_TEAM> {
    static void send();
    void handlePackage(PackageIn& in) override;
};

struct MultiAthKickPlayerSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_KICK_MEMBER> {
    static void send(int64_t userId) { sendPacket(code, userId); }
};

struct MultiAthChangeLeaderSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_CHANGE_LEADER> {
    static void send(int64_t userId) { sendPacket(code, userId); }
};

// Shows the result of a battle. When its panel closes, the room is shown again.
struct MultiAthResultSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_BATTLE_RESULT> {
    void handlePackage(PackageIn& in) override;
};

// --- Invitations ---

struct MultiAthInviteRequestSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_INVITE> {
    void handlePackage(PackageIn& in) override;
};

struct MultiAthInviteResponseSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_INVITE_ANSWER> {
    static void send(int roomId, bool deny, int isKF) { sendPacket(code, roomId, deny, i8(isKF)); }
    void handlePackage(PackageIn& in) override;
};

// Joins the room to which a link in the chat leads.
struct MultiAthWorldInviteResponseSocketHandler : Handler<ProtocolType::PP_MULTI_ARENA_WORLD_INVITE_AGREE> {
    static void send(int roomId, int isKF) { sendPacket(code, roomId, i8(isKF)); }
    void handlePackage(PackageIn& in) override;
};

// Texts that tell why the arena has refused a request.
namespace MultiAthErrorCodes {

// Returns "" for an unknown code and for 0.
std::string getTip(int code);
void showTip(int code);

} // namespace MultiAthErrorCodes
