#include "game/core/loader/LoaderState.h"

#include "game/core/clock/ITick.h"
#include "game/core/common/PerGame.h"
#include "game/core/loader/files/ModuleLoader.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"

namespace {

std::string withCode(const std::string& path, const std::string& code)
{
    return path + (path.find('?') == std::string::npos ? "?" : "&rnd=") + code;
}

} // namespace

LoaderState::~LoaderState() = default;

// Ends all loads with the game. One that somebody still holds would otherwise go on into the next game.
void LoaderState::init()
{
    pergame::onEnd([this] {
        sharedLoads.clear(); // so that no other request takes over a load
        while (!running.empty()) Ref(*running.begin())->dispose();
    });
}

LoaderState& loading()
{
    static PerGame<LoaderState> state;
    return state();
}

std::string addVersionCode(const std::string& path, int failures)
{
    return withCode(path, std::to_string(loading().localCache->getFileVersion(path) + failures));
}

std::string addRandomCode(const std::string& path)
{
    return withCode(path, numberText(rt::random()));
}

std::string addCode(const std::string& path, int failures)
{
    return loading().localCache ? addVersionCode(path, failures) : addRandomCode(path);
}
