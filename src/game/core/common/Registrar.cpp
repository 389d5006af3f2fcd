/*
 * Plays back what the features registered; a moment or system without entries does nothing. Start
 * steps are guarded singly, whereas an exception from a request skips the requests after it.
 */
#include "game/core/common/Registrar.h"

#include "runtime/host/errors.h"

void Registrar::run(Moment moment) const
{
    if (const auto it = steps_.find(moment); it != steps_.end())
        for (const auto step : it->second) guarded(step);
}

void Registrar::sendFirstRequests(int systemId) const
{
    if (const auto it = firstRequests_.find(systemId); it != firstRequests_.end())
        for (const auto send : it->second) send();
}

void Registrar::traceTaken(std::string_view name)
{
    trace("There is a class " + std::string(name) + " already: the second one is left out");
}
