/*
 * Trims the runtime's caches on request, and from the frame clock once start() has added the
 * instance.
 */
#include "game/core/clock/GCUtil.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"

GCUtil& GCUtil::instance()
{
    static PerGame<GCUtil> only;
    return only();
}

void GCUtil::gc()
{
    if (game().GCTIME > 0) gc2();
}

void GCUtil::gc2()
{
    try {
        trimCaches();
    } catch (const std::exception& error) {
        trace(error);
    }
}

void GCUtil::start()
{
    last_ = clock::millis();
    api().tickManager->addTick(this);
}

void GCUtil::update(int, double)
{
    // GCTIME is read in every frame, so a new value counts at once; 0 pauses the trimming.
    if (game().GCTIME <= 0 || clock::millis() - last_ < game().GCTIME) return;
    last_ = clock::millis();
    gc();
}
