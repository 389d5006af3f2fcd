/*
 * Searches the doors of the maps breadth first for the shortest way between two scenes.
 * DoorTemplateList gives the doors out of a scene, MapTemplateList the level that the next scene
 * asks for.
 */
#include "game/world/scene/MapSearch.h"

#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapElementTables.h"
#include "game/world/scene/MapTemplateList.h"

#include <deque>
#include <set>

std::optional<std::vector<int>> MapSearch::find(int startScene, int endScene)
{
    if (DoorTemplateList::sceneDoorList(endScene).empty()) return std::nullopt;

    // Breadth first: scenes in the order of their distance, each with the doors that lead there.
    std::deque<std::pair<int, std::vector<int>>> waiting{{startScene, {}}};
    std::set<int> seen{startScene};
    for (; !waiting.empty(); waiting.pop_front()) {
        // The reference stays valid while routes are appended, since adding at the end of a deque
        // moves none of its elements.
        const auto& [scene, soFar] = waiting.front();
        for (const auto& door : DoorTemplateList::sceneDoorList(scene)) {
            std::vector<int> route = soFar;
            route.push_back(door->templateId);
            // Tested before the level and `seen`, so that the last scene may have any level and
            // may be the start itself.
            if (door->nextMapId == endScene) return route;
            const auto* next = MapTemplateList::getMapTemplate(door->nextMapId);
            if (next && selfPlayer().level() >= next->minLevel && seen.insert(door->nextMapId).second)
                waiting.emplace_back(door->nextMapId, std::move(route));
        }
    }
    return std::nullopt;
}
