/*
 * Both functions share one key in the event's record, so the getter reads back the number that the
 * setter stored, 0 included.
 */
#include "game/core/bus/ModuleEvents.h"

#include "game/core/bus/DataEvent.h"

namespace {

constexpr std::string_view needHideMapObj = "needHideMapObj";

} // namespace

int PlotModuleEvent::getHideMapObj(const DataEvent& event)
{
    const Value needed = event.data[needHideMapObj];
    return needed.isMissing() ? 1 : needed.toInt();
}

void PlotModuleEvent::setHideMapObj(const DataEvent& event, int needed)
{
    if (const auto data = event.data.record()) data->set(needHideMapObj, needed);
}
