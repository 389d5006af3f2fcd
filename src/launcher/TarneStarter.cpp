/*
 * Sets up the launcher and picks the player's way into a game. init() creates the helpers, reads
 * the launch parameters and then shows the intro video followed by the login view, asks for
 * missing values in a form, or starts directly. The last two ways meet in startWhenReady(), which
 * waits for the stage and hands over to hgPrepare(). A handler that traces uncaught errors stays
 * registered from init() until the destructor.
 */
#include "launcher/TarneStarter.h"

#include "launcher/IntroVideo.h"
#include "launcher/LaunchForm.h"
#include "launcher/SettingsPanel.h"
#include "launcher/TarneStarterUtil.h"
#include "launcher/login/LoginInfo.h"
#include "launcher/login/LoginView.h"
#include "launcher/login/OperatorLogin.h"
#include "launcher/login/RegisterPanel.h"
#include "launcher/login/SkipMission.h"
#include "launcher/overlay/GameOverlay.h"
#include "launcher/overlay/TextTranslator.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/net/HttpRequest.h"

namespace launcher {

namespace {

Launch launchParameters()
{
    Launch launch{.name = app::parameter("username"),
                  .server = app::parameter("serverIP"),
                  .port = app::parameter("port"),
                  .site = app::parameter("site"),
                  .platform = app::parameter("platform"),
                  .version = app::parameter("version"),
                  .time = app::parameter("time"),
                  .sign = app::parameter("sign"),
                  .cm = app::parameter("cm"),
                  .guest = app::parameter("visitor") == "true"};
    // A missing version is replaced by a random number, and a missing time by the clock's value in
    // whole seconds: 1700000000999 gives 1700000000.
    if (launch.version.empty()) launch.version = numberText(rt::random());
    if (launch.time.empty()) launch.time = numberText(std::floor(clock::now() / 1000));
    return launch;
}

} // namespace

TarneStarter::TarneStarter() = default;

TarneStarter::~TarneStarter()
{
    // The handler is registered outside this object and wouldn't go away with it by itself.
    removeUncaught(uncaught_);
}

void TarneStarter::init()
{
    HttpRequest::enableCookies();
    uncaught_ = onUncaught([](const Uncaught& error) {
        trace("Erro interno ignorado: " + error.text);
        return true;
    });
    operatorLogin = create<OperatorLogin>(*this);
    settingsPanel = create<SettingsPanel>(*this);
    registerPanel = create<RegisterPanel>(*this);
    overlay = create<GameOverlay>(*this);
    skipMission = create<SkipMission>(*this);
    translator = create<TextTranslator>(*this);
    // stage() gives nothing until the launcher has been added to one, so this part of the setup
    // has to wait for the event.
    once(ev::enterStage, [this] { prepareStage(); });

    Launch launch = launchParameters();
    // A name or a server alone is enough to leave the login view out; a port alone isn't.
    if (launch.name.empty() && launch.server.empty()) {
        add(create<IntroVideo>([this] { after(100, Callback<>(this, &TarneStarter::showLogin)); }));
        return;
    }
    TarneStarterUtil::gameStarts();
    // Any text in `visitor` counts here, while launch.guest needs exactly "true". A visit skips
    // the form even if values are missing, and its name is used without decoding.
    const bool visits = !app::parameter("visitor").empty();
    if (!visits && (launch.name.empty() || launch.server.empty() || launch.port.empty())) {
        add(create<LaunchForm>(launch, settings.DEVELOPER_HOST,
                               [this](const Launch& typed) { startWhenReady(typed); }));
        return;
    }
    if (!visits) launch.name = decodeUri(launch.name);
    LoginInfo::setLoginCacheInfo(launch);
    startWhenReady(launch);
}

void TarneStarter::prepareStage()
{
    stage()->setBackground(0);
    stage()->on(ev::resize, this, &TarneStarter::layoutMobileLogin);
    if (!settings.FULL_SCREEN) return;
    // A refusal of full screen is only traced, so the launcher carries on in its window.
    try {
        stage()->setFullScreen(true);
    } catch (const Error& error) {
        trace(error);
    }
}

void TarneStarter::startWhenReady(Launch launch)
{
    // Without a stage the call repeats itself once when the launcher enters one, with its own copy
    // of the launch values. That is why init() may call this early.
    if (!stage()) {
        once(ev::enterStage, [this, launch] { startWhenReady(launch); });
        return;
    }
    // The launcher may be gone when the delay ends. The weak reference then makes the timer do
    // nothing, and the lock keeps the launcher alive during hgPrepare().
    after(100, [self = Weak<TarneStarter>(this), launch = std::move(launch)] {
        if (const auto shell = self.lock()) shell->hgPrepare(launch);
    });
}

void TarneStarter::showLogin()
{
    // The view is made on the first call and kept, so later calls bring back the same one. Until
    // then mobileSetStatus() has nothing to write to.
    if (!mobileLogin) mobileLogin = create<LoginView>(*this);
    add(mobileLogin);
    layoutMobileLogin();
}

void TarneStarter::mobileSetStatus(std::string_view text)
{
    if (mobileLogin) mobileLogin->setStatus(text);
}

} // namespace launcher
