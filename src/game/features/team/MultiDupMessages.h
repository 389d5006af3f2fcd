#pragma once

#include "game/core/net/Handler.h"

// --- Hall and room of the dungeons for teams ---

struct MultiDupEnterHallSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_ENTER_HALL> {
    // `kind` is a MultiDupType.
    static void send(int kind = 0) { sendPacket(code, i8(kind)); }
    void handlePackage(PackageIn& in) override;
};

struct MultiDupTeamInfoUpdateSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_UPDATE_TEAM_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Leaves the room. The model is emptied by TeamLeaveSocketHandler.
struct MultiDupExitRoomSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_LEAVE_TEAM> {
    static void send();
    void handlePackage(PackageIn& in) override;
};

struct MultiDupKickPlayerSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_KICK_PLAYER> {
    static void send(int64_t userId) { sendPacket(code, userId); }
};

struct MultiDupChangeLeaderSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_CHANGE_LEADER> {
    static void send(int64_t userId) { sendPacket(code, userId); }
};

// The client doesn't read the reply.
struct GetEnterMultiDupCountSocketHandler {
    static void send(int type) { sendPacket(ProtocolType::PP_MULTI_DUP_GET_ENTER_DUP_COUNT, i8(type)); }
};

// Members apply to lead the room. The leader is asked about one applicant after the other. If he doesn't answer within
// COUNT_TIME milliseconds, he agrees.
struct MultiDupRequestLeaderSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_REQUEST_TO_TEAM_LEADER> {
    static constexpr int COUNT_TIME = 60'000;

    static void requestApply() { sendPacket(ProtocolType::PP_MULTI_DUP_TEAM_LEADER_REQUEST); }
    static void responseApply(bool agree, int64_t userId)
    {
        sendPacket(ProtocolType::PP_MULTI_DUP_TEAM_LEADER_REPLY, agree, userId);
    }
    // Closes the question and forgets all applicants without answering them.
    static void dropApplications();

    void handlePackage(PackageIn& in) override;
};

// --- Invitations. A room is identified by its id and the time at which it was created. ---

struct MultiDupInviteRequestSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_INVITE_REQUEST> {
    void handlePackage(PackageIn& in) override;
};

struct MultiDupInviteResponseSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_INVITE_REQUEST_REJECT_AGREE> {
    static void send(int roomId, int createTime, bool deny) { sendPacket(code, roomId, createTime, deny); }
    void handlePackage(PackageIn& in) override;
};

// Looks up the room to which a link in the chat leads, and joins it. Asks the player first when the room's run has
// begun.
struct MultiDupWorldSearchRoomSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_SEARCH_ROOM_FOR_WORLD_REQUEST> {
    static void send(int roomId, int createTime) { sendPacket(code, roomId, createTime); }
    void handlePackage(PackageIn& in) override;
};

struct MultiDupWorldInviteResponseSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_AGREE_WORLD_REQUEST> {
    static void send(int roomId, int createTime) { sendPacket(code, roomId, createTime); }
};

struct MultiDupWorldInviteRetSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_AGREE_WORLD_REQUEST_RET> {
    void handlePackage(PackageIn& in) override;
};
