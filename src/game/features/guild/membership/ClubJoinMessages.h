#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// --- Getting into a guild ---

// The list comes in several packets.
struct GetClubListHandler : Handler<ProtocolType::PP_GUILD_LIST> {
    // Doesn't ask again within a minute of the last list; then no event follows either.
    static void send();

    void handlePackage(PackageIn& in) override;
};

struct GetClubSelfApplyListHandler : Handler<ProtocolType::PP_GUILD_SELF_APPLY_LIST> {
    static void send() { sendPacket(code); }
    // Asks only if the server hasn't sent the list yet.
    static void sendIfUnknown();

    void handlePackage(PackageIn& in) override;
};

// Applies to a guild, or withdraws the application.
struct RequestJoinClubHandler : Handler<ProtocolType::PP_GUILD_REQUEST> {
    static void send(int64_t clubID, bool isApply);

    void handlePackage(PackageIn& in) override;
};

struct ResponesInviteJoinClubHandler : Handler<ProtocolType::PP_GUILD_INVITE_RESPONSE> {
    static void send(int64_t clubID, bool isAccept) { sendPacket(code, clubID, isAccept); }

    void handlePackage(PackageIn& in) override;
};

// --- Letting others in ---

struct GetClubApplyListHandler : Handler<ProtocolType::PP_UPDATE_GUILD_REQUEST_LIST> {
    // Announces the held list instead of asking again, if it came within this very second.
    static void send();

    void handlePackage(PackageIn& in) override;
};

// The answer comes to the applicant too.
struct AcceptRequestJoinClubHander : Handler<ProtocolType::PP_GUILD_REQUEST_RESPONSE_ACCEPT> {
    static void send(int64_t userID);

    void handlePackage(PackageIn& in) override;
};

// Only the applicant gets the answer. With `nickName`, send() therefore takes the applicant off the list itself.
struct RejectRequestJoinClubHander : Handler<ProtocolType::PP_GUILD_REQUEST_RESPONSE_REFUSE> {
    static void send(int64_t userID, const std::string& nickName = {});

    void handlePackage(PackageIn& in) override;
};

// The answer comes to the invited player.
struct InviteJoinClubHandler : Handler<ProtocolType::PP_GUILD_INVITE> {
    static void send(std::string_view nickName) { sendPacket(code, nickName); }

    void handlePackage(PackageIn& in) override;
};

// Sets the level and the VIP level that applicants need.
struct ApplyClubLimiteRequestHandler : Handler<ProtocolType::PP_GUILD_REQUEST_LIMIT> {
    static void sendRequestCondition(int lev, int vipLev) { sendPacket(code, i16(lev), i8(vipLev)); }

    void handlePackage(PackageIn& in) override;
};

void addClubJoinHandlers(Registrar& add);
