#pragma once

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/result/resultPanels.h"

// Takes the panels that the event "nextCache" brings, as the battle module would.
struct QueuedResults : Object {
    void init() override { bus::battle().on(BattleModuleEvent::BATTLE_CHECK_NEXT_CACHE, this, &QueuedResults::take); }

    // Returns the rewards of the panels that have come since the last call.
    std::vector<RewardList> rewards()
    {
        std::vector<RewardList> lists;
        for (const auto& panel : std::exchange(panels, {})) lists.push_back(panel->rewards());
        return lists;
    }

    std::vector<Ref<ResultPanel>> panels;
    int closed = 0; // how many events came without a panel

private:
    void take(DataEvent& event)
    {
        if (auto panel = event.data.as<ResultPanel>())
            panels.push_back(std::move(panel));
        else
            ++closed;
    }
};
