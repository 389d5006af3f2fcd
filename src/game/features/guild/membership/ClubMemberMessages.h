#pragma once

#include "game/core/net/Handler.h"

class Registrar;
enum class ClubExit;

// Drops all data of the player's guild and announces how the membership ended. Shows no notice. Does nothing for a
// player without a guild.
void endMembership(ClubExit how);

// Founding, running and leaving a guild. Changes to its members arrive through UpdateClubMemberInfoHandler.

struct CreateClubHandler : Handler<ProtocolType::PP_GUILD_CREATE> {
    static void send(std::string_view clubName) { sendPacket(code, clubName); }

    void handlePackage(PackageIn& in) override;
};

// The answer comes to all members.
struct DismissClubHandler : Handler<ProtocolType::PP_GUILD_DISMISS> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// The answer comes to the player who leaves and to the members who stay.
struct ExitClubHandler : Handler<ProtocolType::PP_GUILD_EXIT> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// When it succeeds, the answer comes to the removed player.
struct KickOutFromClubHandler : Handler<ProtocolType::PP_GUILD_KICKOUT> {
    static void send(int64_t userID) { batSend({userID}); }
    static void batSend(const std::vector<int64_t>& userIDs);

    void handlePackage(PackageIn& in) override;
};

struct SetClubPositionHander : Handler<ProtocolType::PP_GUILD_SET_JOB> {
    static void send(int64_t userID, int position) { sendPacket(code, userID, i8(position)); }
};

struct ViceMasterRightHandler : Handler<ProtocolType::PP_GUILD_VICE_LIMIT> {
    static void send(bool isGiven) { sendPacket(code, isGiven); }

    void handlePackage(PackageIn& in) override;
};

// Changes the guild's contact, advert or name.
struct ModifyClubAdHandler : Handler<ProtocolType::PP_UPDATE_GUILD_AD> {
    static void modifyContact(std::string_view text) { sendPacket(code, i8(contact), text); }
    static void modifyAd(std::string_view text) { sendPacket(code, i8(ad), text); }
    static void modifyClubName(std::string_view text) { sendPacket(code, i8(name), text); }

    void handlePackage(PackageIn& in) override;

private:
    enum : int { contact = 1, ad = 2, name = 3 };
};

void addClubMemberHandlers(Registrar& add);
