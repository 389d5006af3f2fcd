/*
 * Builds the packets of a guild and its members and gives the guild tests a fixture on top of
 * LoggedInGame. A test fills in a record, fields() turns it into packet data, and join() or
 * receiveMembers() hands that to the client. What follows is gathered by listeners: scene texts in
 * sceneLines and, after join(), the names of the guild's changes in changes_. Reading either
 * through lines() or changes() empties it, so each check sees what came since the last one.
 */
#pragma once

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "support/LoggedInGame.h"
#include "support/columns.h"

using testing::ElementsAre;
using testing::IsEmpty;

// The id does not fit into 32 bits, so code that cuts it to an int fails the comparisons.
inline constexpr int64_t ownClub = 0x1'0000'0009;

// Returns the scene's line for a gain. It joins two texts with consecutive numbers.
inline std::string gainLine(const std::string& keys, int first, int gain)
{
    return keys + std::to_string(first) + keys + std::to_string(first + 1) + "<font color='#FFFFFF'>"
           + std::to_string(gain) + "</font>";
}
inline constexpr auto modelTexts = "qorv.core.data.club.clubMain.ClubMainInfo.lan";

// A member of the player's guild, as it stands in packets.
struct MemberRecord {
    int64_t id = LoggedInGame::selfId;
    std::string name = "Me";
    int post = 1;
    int contribute = 100;
    int total = 1000;
    int level = 30;
    int career = 2;
    int fighting = 5000;
    int offline = 0;

    // The order is that of the packet and must stay. The fixed numbers are the VIP type 6, the sex
    // 2 and the levels 11 to 14 of strength, intelligence, armour and health.
    Fields fields() const
    {
        return {Fields(name, i8(post), i8(level), i8(career), i8(6), fighting, total, offline),
                Fields(id, contribute, i8(2), i8(11), i8(12), i8(13), i8(14))};
    }
};

// The reply to the request for the player's guild.
struct GuildRecord {
    int64_t id = ownClub;
    std::string name = "Lanterns";
    int money = 500;
    int cap = 20;
    int huntOpen = 0;
    int huntClose = 0;
    int pearlOpen = 0;
    int pearlClose = 0;
    std::vector<MemberRecord> members{{.post = 3}, {.id = 1, .name = "Ana", .post = 4}};

    // The number of members goes out twice, once as a plain byte and once in front of the rows.
    // The 600 is the rest of the building cooldown in seconds.
    Fields fields() const
    {
        return {Fields(i8(7), id, name, "Ana", i8(4), i8(3), i8(2), i8(1)),
                Fields(money, i8(cap), i8(members.size()), i16(900), i16(8)),
                Fields("555", "Welcome", i8(1), i16(60), 70, i8(21), i8(22), i8(23), i8(24)),
                Fields(600, 1'700'100'000, i8(1), huntOpen, huntClose, pearlOpen, pearlClose),
                counted(column(members, &MemberRecord::fields))};
    }
};

struct GuildTest : LoggedInGame {
    // Stays at the login time while wait() moves the clock, so now + 5 means five seconds after
    // login.
    static constexpr int now = loginTime;

    GuildTest()
    {
        selfPlayer().nick = "Me";
        bus::scene().on(SceneModuleEvent::ADD_EVENTLIST,
                        [this](DataEvent& event) { sceneLines.push_back(event.data.text()); });
    }

    // Puts the player into a guild, and drops the requests and events that follow from it.
    ClubMainInfo& join(const GuildRecord& record = {})
    {
        receive(21003, record.fields());
        sent();
        announced();
        // Listens after the packet has been read, so the changes made by the first loading are not
        // noted.
        noteChanges(*game().clubInfo, ClubDataEvent::CLUB_MAIN_DATA_CHANGED);
        return *game().clubInfo;
    }
    void receiveMembers(int operation, const std::vector<MemberRecord>& members)
    {
        receive(21014, i8(operation), counted(column(members, &MemberRecord::fields)));
    }
    void wait(int64_t seconds) { time.advance(seconds * 1000); }
    static void standOnMapOfKind(int kind)
    {
        table("MapTemplateList.txt", {{50, 50, kind, "map", false, true, "", 0, "", 0, 0, false}});
        game().setCurrentMapId(50);
    }

    // Notes the names of a model's changes. `change` holds the data of the last one.
    void noteChanges(Model& model, std::string_view type)
    {
        model.on(type, [this](ClubDataEvent& event) {
            changes_.push_back(event.name);
            change = event.data;
        });
    }
    Texts changes() { return std::exchange(changes_, {}); }
    Texts lines() { return std::exchange(sceneLines, {}); }

    Value change;
    Texts sceneLines;

private:
    Texts changes_;
};
