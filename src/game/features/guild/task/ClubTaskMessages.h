/*
 * Declares the requests and replies of the guild's task board. Three requests name a task by its
 * place on the board and differ only in their protocol code, so they share one template.
 */
#pragma once

#include "game/core/net/Handler.h"

class Registrar;

struct GetClubTaskInfoHandler : Handler<ProtocolType::PP_GUILD_TASK_INFO> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct GetClubTaskRankHandler : Handler<ProtocolType::PP_GUILD_TASK_RANK_LIST> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// The server answers each of the requests below with a new board.

struct RefreshClubTaskHandler : Handler<ProtocolType::PP_GUILD_TASK_FALSH> {
    static void send() { sendPacket(code); }
};

template <int Code> struct ClubTaskRequest : Handler<Code> {
    // Uses Code because the name `code` of a base that depends on the template parameter is not
    // found here. The index goes out as one byte.
    static void send(int taskIndex) { sendPacket(Code, i8(taskIndex)); }
};
struct AcceptClubTaskHandler : ClubTaskRequest<ProtocolType::PP_GUILD_TASK_ACCEPT> {};
struct SubmitClubTaskHandler : ClubTaskRequest<ProtocolType::PP_GUILD_TASK_SUBMIT> {};
struct SpeedUpClubTaskHandler : ClubTaskRequest<ProtocolType::PP_GUILD_SPEED_UP_TASK> {};

void addClubTaskHandlers(Registrar& add);
