/*
 * Keeps the time online current between the server's reports. A report stores the seconds it tells
 * together with the server time at which it came, and a query adds what has passed since then. The
 * registration opens as a web page if an address is set, and otherwise as a panel.
 */
#include "game/features/hud/playtime/playTime.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/hud/playtime/CmInfoPanel.h"
#include "runtime/base/numbers.h"

namespace {

struct Report {
    int32_t came = 0; // server time in seconds; 0 without a report, and for one before the login
};
PerGame<Report> lastReport;

} // namespace

void playTime::report(int seconds)
{
    game().onLineTime = seconds;
    lastReport->came = GameTime::currServerTime();
}

int playTime::secondsOnline()
{
    const int32_t since = lastReport->came != 0 ? lastReport->came : toInt32(GameTime::serverLoginTime() / 1000);
    // With 600 reported at server time 5000, a call at 5030 returns 600 + 5030 - 5000 = 630.
    return wrappedDifference(wrappedSum(game().onLineTime, GameTime::currServerTime()), since);
}

void playTime::openRegistration()
{
    if (const auto& address = api().pathManager->getAdlsPath(); !address.empty()) return JSUtils::gotoPage(address);
    const auto form = create<CmInfoPanel>();
    form->configInput(18, false, "0-9xX");
    api().layerManager->addPopPanel(form.get());
}
