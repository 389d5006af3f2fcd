/*
 * Checks that the setting for hiding map objects lives in the event's data record: it reads 1
 * until set, and data that isn't a record ignores it.
 */
#include "game/core/bus/ModuleEvents.h"

#include "game/core/bus/DataEvent.h"

#include <gtest/gtest.h>

TEST(PlotModuleEvent, MayHideTheObjectsOfTheMap)
{
    const DataEvent plain(PlotModuleEvent::PLOT_PLAY_END, 10101);
    PlotModuleEvent::setHideMapObj(plain, 0);
    EXPECT_EQ(PlotModuleEvent::getHideMapObj(plain), 1);

    const DataEvent event(PlotModuleEvent::PLOT_PLAY_START, record());
    EXPECT_EQ(PlotModuleEvent::getHideMapObj(event), 1);
    PlotModuleEvent::setHideMapObj(event, 0);
    EXPECT_EQ(PlotModuleEvent::getHideMapObj(event), 0);
}
