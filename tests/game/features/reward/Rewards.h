#pragma once

#include "game/core/clock/GameTime.h"
#include "game/core/common/Registrar.h"
#include "game/features/activity/ActivityIconData.h"
#include "runtime/base/dates.h"
#include "support/LoggedInGame.h"
#include "support/columns.h"
#include "support/systemRows.h"

struct Rewards : LoggedInGame {
    // These systems stay closed, besides those of the icons.
    static constexpr int closedSystem = 40;
    static constexpr int otherClosedSystem = 41;

    Rewards()
    {
        versionedTable("SystemOpenTemplateList.txt", closedSystems({closedSystem, otherClosedSystem, 73, 74, 75, 76, 77,
                                                                    78, 79, 7402, 7414, 7418, 7419, 7433, 7458}));
    }

    // Returns the record of an icon that waits for the activity bar.
    static ActivityIconData* icon(int id)
    {
        for (const auto& each : ActivityIconDataList::list())
            if (each->id == id) return each.get();
        return nullptr;
    }
    enum Icon { hidden, plain, glowing };
    static Icon lookOf(int id) { return !icon(id) ? hidden : icon(id)->isEffect ? glowing : plain; }

    static int secondsOf(Date date) { return static_cast<int>(date.milliseconds / 1000); }
    static void goTo(Date date) { GameTime::synchronise(secondsOf(date)); }
    // Each text is a list of items like "[{id,count},…]".
    static void addDrop(int id, std::string_view certain, std::string_view ofCareers = "", std::string_view other = "")
    {
        table("DropCatalogTemplateList.txt", {{id, certain, ofCareers, other}});
    }
};
