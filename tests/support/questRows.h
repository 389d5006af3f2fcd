/*
 * Builds quest data for tests in two forms: rows of the quest table and the record of a single
 * quest. A test sets just the members of a row that matter to it, and questTable turns all rows
 * into fields and hands them over in one call. Nothing here checks that a record's id has a row.
 */
#pragma once

#include "support/LoggedInGame.h"

// A row of the quest table. Unless a test says otherwise, it is a quest of the main line for everybody.
struct QuestRow {
    int id = 0;
    int type = 1;
    std::string needs = {}; // requirements
    int from = 0;           // NPCs
    int to = 0;
    int minLevel = 0;
    int maxLevel = 0;
    std::string sites = {};
    int career = 0;
    int sex = 0;
    int after = 0;
    int next = 0;
    std::string begin = {};
    std::string end = {};
    std::string opened = {};
    int cycleDays = 0;
    int acceptStory = 0;
    int finishStory = 0;
    int submitStory = 0;
    std::string event = {};
    std::string guide = {};
    std::string lastSteps = {};
    std::string award = {};
    int sortId = 0;
    bool shown = true;
    bool byItself = false;
    std::string link = {};

    Fields fields() const
    {
        // The order differs from that of the members: needs, declared third, comes sixth in the
        // last group. The id is widened to i64 here, while questRecord writes it as an int.
        return {Fields(i64(id), type, "quest", "offer", "", minLevel, maxLevel, sites, career, sex, 0, i64(0), 0),
                Fields(i64(after), i64(next), begin, end, opened),
                Fields(i64(from), "", acceptStory, event, guide, finishStory, i64(to), "", submitStory, "", lastSteps),
                Fields(award, "", sortId, shown, byItself, needs, link, "", cycleDays, "")};
    }
};

inline void questTable(const std::vector<QuestRow>& quests)
{
    std::vector<Fields> rows;
    rows.reserve(quests.size());
    for (const auto& quest : quests) rows.push_back(quest.fields());
    LoggedInGame::versionedTable("TaskTemplateList.txt", rows);
}

// A quest's record as in the messages 24006 and 24007.
inline Fields questRecord(int id, int state, const std::vector<int>& counters = {})
{
    Fields record(id, i8(state), i16(counters.size()));
    // Each pass puts one counter behind the record so far, so {4, 7} gives id, state, 2, 4, 7.
    for (const int counter : counters) record = Fields(record, i16(counter));
    return {record, LoggedInGame::loginTime};
}
