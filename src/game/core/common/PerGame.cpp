/*
 * Keeps the clean-up calls of the running game as a stack, which end() empties from the back.
 */
#include "game/core/common/PerGame.h"

#include <vector>

namespace pergame {

namespace {

std::vector<std::function<void()>>& drops()
{
    static auto& list = *new std::vector<std::function<void()>>;
    return list;
}

} // namespace

void onEnd(std::function<void()> drop, Turn turn)
{
    drops().insert(turn == Turn::last ? drops().begin() : drops().end(), std::move(drop));
}

void end()
{
    while (!drops().empty()) {
        // Taken off the list first, because drop() may register new state.
        const auto drop = std::move(drops().back());
        drops().pop_back();
        drop();
    }
}

} // namespace pergame
