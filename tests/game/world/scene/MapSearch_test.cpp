/*
 * Checks the search for a route of doors between scenes. The fixture writes a door table whose
 * rows are derived from the ids, the test adds maps with minimum levels, and the found door ids
 * are compared at player levels 29 and 30.
 */
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapSearch.h"
#include "game/world/scene/MapTemplateList.h"
#include "support/LoggedInGame.h"

namespace {

struct Routes : LoggedInGame {
    // The last two digits of a door's id tell between which scenes it leads: 12 and 112 go from scene 1 to scene 2.
    static void doors(const std::vector<int>& ids)
    {
        std::vector<Fields> rows;
        rows.reserve(ids.size());
        for (const int id : ids) rows.emplace_back(id, id / 10 % 10, id % 10, i16(0), i16(0), i16(0));
        versionedTable("DoorTemplateList.txt", rows);
    }
};

} // namespace

TEST_F(Routes, TakeTheFewestDoorsThatTheLevelAllows)
{
    for (const int map : {1, 2, 3, 4, 5, 6}) MapTemplateList::list().add(map, {.minLevel = map == 4 ? 30 : 0});
    doors({112, 12, 21, 23, 32, 35, 14, 45, 51, 17, 78, 81, 56});
    selfPlayer().setLevel(29);
    using Route = std::optional<std::vector<int>>;
    // At level 29, map 4 can be a goal but not a way through, so 1 to 5 takes three doors. Scene 6
    // would need a fourth, 56, and gets no route. Scene 8 lies behind 7, which isn't in the map
    // list.
    const std::tuple<int, int, Route> cases[] = {{1, 2, {{112}}},     {1, 5, {{112, 23, 35}}},
                                                 {1, 4, {{14}}},      {1, 7, {{17}}},
                                                 {1, 1, {{112, 21}}}, {1, 8, {}},
                                                 {1, 6, {}},          {9, 1, {}}};
    for (const auto& [from, to, route] : cases) EXPECT_EQ(MapSearch::find(from, to), route) << from << " to " << to;
    selfPlayer().setLevel(30);
    EXPECT_EQ(MapSearch::find(1, 5), (Route{{14, 45}}));
}
