/*
 * Feeds quest records into a logged-in game and notes the deploy steps that come out. update()
 * sends the record of one quest under code 24006, all() a whole list under 24007; the handlers
 * that the constructor registers put each step of their type into notes, which led() hands over
 * and empties. A test thus reads only the steps since its last led().
 */
#pragma once

#include "game/features/deploy/DeployEventManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "runtime/base/numbers.h"
#include "support/questRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

using Ids = std::vector<int64_t>;

template <class Quests> Ids idsOf(const Quests& quests)
{
    Ids ids;
    for (const auto& quest : quests) ids.push_back(Value(quest)["taskId"].toInt64());
    return ids;
}

// Writes a deploy record as its type and its first parameter: "103:7".
inline std::string brief(const DeployItemInfo* deploy)
{
    return deploy ? std::to_string(deploy->type) + ':' + numberText(deploy->param1) : "none";
}

// A player of level 30 on map 100. Deploy records aren't carried out, but noted.
struct QuestTest : LoggedInGame {
    struct Noter : IDeployHandler {
        Noter(int type, Texts& notes) : type(type), notes(notes) {}
        int getType() const override { return type; }
        void handler(DeployItemInfo& info) override { notes.push_back(brief(&info)); }

        int type;
        Texts& notes;
    };

    QuestTest()
    {
        selfPlayer().setLevel(30);
        game().setCurrentMapId(100);
        // Each Noter refers to this fixture's notes, so it must not run once the fixture is gone.
        // Steps of other types leave no note.
        for (const int type : {1, 6, 103, 107, 114, 131}) DeployEventManager::addDeploy(create<Noter>(type, notes));
    }

    Texts led() { return std::exchange(notes, {}); }
    void update(int id, int state, const std::vector<int>& counters = {})
    {
        receive(24006, questRecord(id, state, counters));
    }
    template <class... Records> void all(const Records&... records)
    {
        // The number of records goes first, so all() without arguments sends a list of length 0.
        // Tests use that to drop the quests of the round before.
        receive(24007, i16(sizeof...(records)), records...);
    }

    // NPC 7 stands on the player's map, 8 on another, 9 at the dream lake. A teleport ends one cell to their right.
    static void npcs()
    {
        const auto npc = [](int id, int mapId) {
            return Fields(id, "Ana", "", "", "700", "", mapId, i16(300), i16(400), "", i8(0), 0, i8(4), "", "", "", "");
        };
        table("NpcTemplateList.txt", {npc(7, 100), npc(8, 200), npc(9, 300)});
        table("MapTemplateList.txt", {{300, 301, 16, "lake", false, true, "", 0, "", 0, 0, false}});
    }
    static Fields gatherPoint(int id, const char* centre = "10,20", const char* points = "", int mapId = 200)
    {
        return {id,   1,     mapId,  "3001.png", i64(5), "herb", "green", 3,     60,
                true, false, centre, points,     44,     -2,     -3,      "hand"};
    }

    TaskItemList& quests = *game().taskInfo;
    Texts notes;
};
