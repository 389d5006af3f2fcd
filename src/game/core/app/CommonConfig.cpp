/*
 * Works out the game size from the requested size, the registered maps and the forced size, and
 * announces it on the common bus. The public calls store their input first, then fitGame()
 * recomputes everything from it.
 */
#include "game/core/app/CommonConfig.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/texts.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

int wholeSide(double side, int least, int most)
{
    // Capping before the conversion keeps a huge double out of toInt32(). For widths, 3000 gives
    // 2400 and 800 gives 1000.
    return std::max(toInt32(std::min(side, static_cast<double>(most))), least);
}

} // namespace

CommonConfig& config()
{
    static PerGame<CommonConfig> current;
    return current();
}

void CommonConfig::setGameSize(double width, double height)
{
    // The longer side becomes the width: 700 by 1200 is kept as 1200 by 700.
    asked_ = {std::max(width, height), std::min(width, height)};
    if (fitGame() || !announcing_) announceSize();
}

void CommonConfig::addMap(const Object* view, Point size)
{
    maps_[view] = size;
    if (fitGame()) announceSize();
}

void CommonConfig::removeMap(const Object* view)
{
    maps_.erase(view);
    if (fitGame()) announceSize();
}

bool CommonConfig::fitGame()
{
    Point size = asked_;
    for (const auto& [view, map] : maps_) size = {std::min(size.x, map.x), std::min(size.y, map.y)};
    // A forced size still passes the limits below, so 800 by 400 ends as 1000 by 500.
    if (FORCE_GAME_WIDTH > 0 && FORCE_GAME_HEIGHT > 0) size = {1.0 * FORCE_GAME_WIDTH, 1.0 * FORCE_GAME_HEIGHT};
    const bool wider = changed(GAME_WIDTH, wholeSide(size.x, 1000, GAME_MAX_WIDTH));
    const bool higher = changed(GAME_HEIGHT, wholeSide(size.y, 500, GAME_MAX_HEIGHT));
    GAME_HALF_WIDTH = GAME_WIDTH / 2;
    GAME_HALF_HEIGHT = GAME_HEIGHT / 2;
    return wider || higher;
}

void CommonConfig::announceSize()
{
    struct Announcing {
        bool& flag;
        bool outer = std::exchange(flag, true);
        // Restoring the previous value keeps the flag true after a nested announcement, until the
        // outermost one ends.
        ~Announcing() { flag = outer; }
    } const announcing{announcing_};
    bus::common().emit(CommonModuleEvent::GAME_SIZE_CHANGE);
}

void CommonConfig::initConfigData(const Xml& configuration)
{
    document = configuration;
    LANGUAGE = configValue("LANGUAGE");
}
