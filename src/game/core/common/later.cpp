#include "game/core/common/later.h"

#include "game/core/common/PerGame.h"
#include "runtime/host/errors.h"

#include <set>

// Traces a function's name on its first call only, since emplace tells whether the name is new to
// the set.
NotYet later(std::string_view function)
{
    static PerGame<std::set<std::string, std::less<>>> told;
    if (told().emplace(function).second) trace("not there yet: " + std::string(function));
    return {};
}
