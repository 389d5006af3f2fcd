/*
 * Keeps a row of times and sizes for each web request, filled in by listeners on the request
 * itself. Call add() before the request loads, or its start may be missed.
 */
#include "game/core/loader/LoaderStatistic.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/net/HttpRequest.h"

namespace {

struct Statistic {
    WeakMap<LoaderStatistic::Row> rows;
    double totalBytes = 0;
};

Statistic& statistic()
{
    static PerGame<Statistic> state;
    return state();
}

} // namespace

void LoaderStatistic::add(const std::string& path, HttpRequest& request)
{
    rows()[&request].path = path;
    // Captures a plain reference: the request holds this listener, so a counted one would keep the
    // request alive for good.
    request.on(ev::open, [&request] { rows()[&request].startTime = clock::now(); });
    request.on(ev::complete, [&request] {
        auto& row = rows()[&request];
        row.completeTime = clock::now();
        row.bytesLoaded = static_cast<double>(request.bytes().size());
        row.bytesTotal = request.total();
        statistic().totalBytes += row.bytesTotal;
    });
}

WeakMap<LoaderStatistic::Row>& LoaderStatistic::rows()
{
    return statistic().rows;
}

double LoaderStatistic::totalBytes()
{
    return statistic().totalBytes;
}
