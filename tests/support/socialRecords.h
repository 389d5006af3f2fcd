#pragma once

#include "support/LoggedInGame.h"

// Records of the messages for chat, friends, mail and team rooms.

// A chat line from a man of level 31 and career 2, on server 12 of "op", with VIP kind 3 and guild post 4.
inline Fields chatLine(int type, int64_t fromId, const std::string& text, int64_t toId = 0)
{
    return {i8(type), "Ana", "op", fromId, i16(12), i16(3), i8(31), i8(1), i8(2), "Bia", toId, text, i8(4)};
}

struct ContactRecord {
    int64_t id = 0;
    std::string nick;
    int relation = 1;
    int64_t group = 0;
    int honey = 0;

    // The record of a woman of level 40 and career 3, who is online.
    Fields fields() const { return {id, i8(2), i8(relation), nick, 40, i8(3), i8(1), group, honey, i8(2), 600, i8(5)}; }
};

inline Fields friendList(const std::vector<ContactRecord>& contacts, const std::vector<Fields>& groups = {})
{
    std::vector<Fields> records;
    records.reserve(contacts.size());
    for (const auto& contact : contacts) records.push_back(contact.fields());
    return {counted(groups), counted(records)};
}

// A mail of the guild, valid for a day. `goods` begins with the number of goods.
inline Fields mailRecord(int64_t id, bool read = false, int minutesOld = 0, const Fields& goods = 0)
{
    const int sent = LoggedInGame::loginTime - minutesOld * 60;
    return {Fields(id, i64(5), i16(12), "Ana", LoggedInGame::selfId, "Me", "Title", "Body", sent, read, 7),
            Fields(i64(1), i64(2), i64(3), i64(4), i64(5), 6, "Remark", 11, 24), goods};
}

struct RoomMember {
    int64_t id = 0;
    std::string nick;
    int slot = 1;
    int level = 30;

    // The records show a member with life 900 and power 5000 at place 6 of the formation, not ready, online,
    // strengthened 7 and god-cast 8.
    Fields figure() const { return {nick, i8(1), i8(level), i8(2), 11, 12, 13, 14, 15, 16, true, 900}; }
    Fields seat() const { return {"Guild", i8(slot), i8(6), i8(0), true}; }
    Fields ofDungeon() const { return {id, "op", figure(), seat(), 5000, i16(7), i8(8), true, 99}; }
    Fields ofArena() const { return {id, figure(), 5000, seat(), i16(7), i8(8)}; }
};

// The record of room 5. As a dungeon's room, it is for dungeon 1001 of kind 2.
struct RoomRecord {
    int64_t leader = 0;
    std::vector<RoomMember> members;
    bool started = false;
    std::string password;
    int inviteSeconds = 0;

    Fields ofDungeon() const { return {5, 1001, i8(2), leader, rest(&RoomMember::ofDungeon)}; }
    Fields ofArena() const { return {5, leader, true, rest(&RoomMember::ofArena)}; }

private:
    Fields rest(Fields (RoomMember::*layout)() const) const
    {
        std::vector<Fields> records;
        records.reserve(members.size());
        for (const auto& member : members) records.push_back((member.*layout)());
        return {password, started, inviteSeconds, counted(records)};
    }
};

// The row of map 1 in MapTemplateList.txt, a common map.
inline Fields townRow()
{
    return {1, 2, 1, "town", false, true, "", 0, "", 0, 0, false};
}
