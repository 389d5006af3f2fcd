/*
 * Takes one game from its start parameters through loading to the login, and ends it again. init()
 * fills the data, the configuration and the first services; entering the stage then queues the
 * files. The table archive starts ParseData, whose end starts the preloader, while check() looks
 * in each frame whether everything is done and then calls enterGame(). Callbacks and the socket in
 * param_ are taken out as they are used, so dispose() finds only what is left. Callbacks that may
 * come late hold a weak reference to this object.
 */
#include "game/core/app/Tarne.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/app/LoadingProgress.h"
#include "game/core/app/ParseData.h"
#include "game/core/app/ParseTemplate.h"
#include "game/core/art/IMovieManager.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/contracts.h"
#include "game/core/common/notice.h"
#include "game/core/common/texts.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/IPreLoader.h"
#include "game/core/loader/files/WebserviceLoader.h"
#include "game/core/loader/files/ZipArchive.h"
#include "game/core/loader/untilLoaded.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/net/ProtocolType.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/core/net/messages/LoginSocketProxy.h"
#include "game/core/net/sendPacket.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/text/WordFilterUtils.h"
#include "game/widgets/view/IWaitLoading.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/gpu/Stage.h"
#include "runtime/host/errors.h"
#include "runtime/tween/Tween.h"

namespace {

// Makes a service by its registered class name. It throws when there is none, so a missing
// registration shows here and not later as an empty service.
template <class T> Ref<T> needed(std::string_view className)
{
    auto service = Domain::program()->make<T>(className);
    if (!service) throw Error("the program lacks " + std::string(className));
    return service;
}

// Writes the value only where the configuration has none, so a site given in the document wins
// over the one in the parameters.
void fillEmpty(const Xml& document, std::string_view key, std::string_view value)
{
    Xml element = document.child("config").child(key);
    if (element.attribute("value").empty()) element.setAttribute("value", value);
}

// Looks for a line that begins with one of the game's keys. A colon alone proves nothing, because web pages have lines
// with colons too.
bool isLanguageFile(const Bytes& file)
{
    // The added line break lets a key on the very first line match too: "qorv.a" becomes
    // "\nqorv.a".
    const std::string lines = '\n' + cleanUtf8(file.view());
    return lines.find("\nqorv.") != std::string::npos || lines.find("\ntarne.") != std::string::npos;
}

} // namespace

Tarne::~Tarne()
{
    // The hook outlives dispose(), since init() may run again on the same object. It is removed
    // only here.
    removeUncaught(errorHook_);
}

// --- Hand-over ---

void Tarne::init(TarneParam param)
{
    // Ends what belongs to an earlier game. This has to come before the steps below fill game()
    // for the new one.
    pergame::end();
    // The next game may come from another site, with other art under the same names.
    pergame::onEnd([] { Domain::program()->clear(); });
    trace("DIAG MAIN: Tarne.init entrou");
    // 0 means that no hook is installed yet, so a second init() doesn't add another.
    if (errorHook_ == 0)
        errorHook_ = onUncaught([](const Uncaught& error) {
            trace("Erro interno ignorado no jogo: " + error.text);
            return true;
        });
    param_ = std::move(param);
    registerComplete_ = param_.isRegister;

    const Registrar& doors = features(); // registers the services that are looked up by name below
    applyLogin();
    applyConfiguration();
    createServices();
    // The handlers of both moments run after the steps above, so they find the login data, the
    // configuration and the first services in place.
    doors.run(Moment::models);
    doors.run(Moment::init);

    on(ev::enterStage, this, &Tarne::entered);
    trace("DIAG MAIN: Tarne.init terminou");
}

void Tarne::applyLogin()
{
    auto& data = game();
    data.tmpId = param_.tmpID;
    data.tmpUserName = param_.name;
    data.tmpSign = param_.sign;
    data.tmpTime = param_.time;
    data.tmpSite = param_.fromSite;
    // An empty value keeps the default "1" of tmpCM.
    if (!param_.cm.empty()) data.tmpCM = param_.cm;
    data.isFirstLogin = param_.isFirstLogin;
    // Only the exact text "true" makes a visitor; "1" or "True" doesn't.
    data.isVisitor = param_.guest == "true";
    data.clientType = toInt(param_.from_launcher);
    data.platform = param_.platform;
    data.platParams = param_.platParams;
    data.tmpIp = data.bgpIp = param_.server;
    data.tmpPort = data.bgpPort = param_.port;
}

void Tarne::applyConfiguration()
{
    const Xml& document = param_.configData;
    fillEmpty(document, "SITE", param_.fromSite);
    fillEmpty(document, "SITE_CLIENT", param_.clientSite);

    auto& settings = config();
    // Both sizes must be above 0: a width of 1000 with a height of 0 changes neither setting.
    if (param_.gameWidth > 0 && param_.gameHeight > 0) {
        settings.FORCE_GAME_WIDTH = param_.gameWidth;
        settings.FORCE_GAME_HEIGHT = param_.gameHeight;
    }
    settings.ISDEBUG = param_.isDebug;
    // This follows fillEmpty(), so the document already has its sites, and precedes the
    // configValue() calls below.
    settings.initConfigData(document);
    WordFilterUtils::setup(param_.filterWord);

    auto& data = game();
    data.useCache = param_.useCache;
    data.isLocalSwf = false;
    data.clientVersion = param_.clientVersion;
    data.fullScene = configValue("FULLSCENE") == "true";
    data.GCTIME = param_.gcTime;
    data.ASSET_PRE = configValue("SITE");
}

void Tarne::createServices()
{
    auto& services = api();
    // Made first, because the path of bloods.swf below comes from it.
    services.pathManager = create<PathManager>(param_.configData);
    services.decodeApi = param_.decode;
    services.layerManager = create<LayerManager>(*this);
    services.cacheManager = param_.cacheAPI;
    services.panelCloseEffect = needed<IPanelCloseEffect>("qorv.core.view.PanelCloseEffect");

    trace("DIAG MAIN: antes initLoader");
    services.loaderAPI = needed<ILoaderApi>("qorv.loader.LoaderManager");
    // The loader gets the cache only if useCache is set, whereas cacheManager above holds it in
    // either case.
    services.loaderAPI->setup(Domain::program(), param_.useCache ? param_.cacheAPI : nullptr);
    services.preLoaderAPI = needed<IPreLoader>("qorv.loader.preLoader.PreLoaderManager");
    services.movieManagerApi = needed<IMovieManager>("qorv.moviewrapper.MovieManager");
    services.movieManagerApi->setup(CommonConfig::tick);
    trace("DIAG MAIN: initLoader OK");

    // This file is not part of files_, so check() doesn't wait for it and dispose() doesn't end
    // its loader. The art moment runs before the loader is disposed of.
    loadForGame(
        services.pathManager->getUiPath("bloods.swf"),
        [](ILoader* loader) {
            features().run(Moment::numberArt);
            loader->dispose();
        },
        3);
    trace("DIAG MAIN: bloods.swf solicitado");
}

void Tarne::setIdAndName(int64_t id, std::string_view name)
{
    game().tmpId = id;
    game().tmpUserName = name;
}

// --- Loading ---

void Tarne::entered()
{
    trace("DIAG MAIN: ADDED_TO_STAGE entrou");
    // Reset here, so that entering the stage again waits for the new loading and not for the
    // results of the last one. registerComplete_ stays, because it comes from the parameters.
    queueLoaderComplete_ = preLoaderComplete_ = false;
    auto* stage = this->stage();
    stage->on(ev::activate, this, &Tarne::activated);
    stage->on(ev::deactivate, this, &Tarne::deactivated);
    stage->on(ev::resize, this, &Tarne::resized);
    // Only visitors are watched, and only until pointerMoved() has set hasRoll.
    if (!param_.hasRoll && game().isVisitor) stage->on(ev::pointerMove, this, &Tarne::pointerMoved);

    loadFiles();
    // Called directly, so that the game has its size before any resize event comes.
    resized();
}

void Tarne::loadFiles()
{
    constexpr int tries = 3;
    auto& loaders = *api().loaderAPI;
    const auto& paths = *api().pathManager;
    // Adds progress and error handling to a loader. The callback keeps `caption` as a view, so it
    // must refer to text that outlives the loader, as the LoadingProgress constants do.
    const auto reported = [this](Ref<ILoader> loader, std::string_view caption) {
        loader->on(LoaderEvent::LOAD_PROGRESS, [self = Weak<Tarne>(this), caption](LoaderEvent& event) {
            if (self) self->report(caption, event.bytesLoaded, event.bytesTotal);
        });
        loader->on(LoaderEvent::LOAD_ERROR, this, &Tarne::loadFailed);
        return loader;
    };

    const auto language = loaders.createRequestLoader(
        paths.getLanagerPath(config().LANGUAGE), {}, {this, &Tarne::languageLoaded}, !config().LANGUAGE.empty(), tries);
    language->recognise = isLanguageFile;

    using namespace LoadingProgress;
    // Kept as a member, so that dispose() can end these loaders at any time. shared.swf has no
    // handler of its own; only the queue waits for it.
    files_ = {
        reported(loaders.createSwfLoader(paths.getUiPath("shared.swf"), {}, tries), MAIN_APP2),
        reported(loaders.createSwfLoader(paths.getUiPath("common.swf"), {this, &Tarne::commonArtLoaded}, tries),
                 MAIN_APP2),
        reported(language, MAIN_APP3),
        reported(loaders.createZipLoader(paths.getConfigZipPath(), {this, &Tarne::tablesLoaded}, tries), MAIN_APP4)};
    // The queue disposes of itself even if this object is already gone.
    const auto queue = loaders.createQueueLoader(files_, [self = Weak<Tarne>(this)](ILoader* queue) {
        queue->dispose();
        if (self) self->queueLoaderComplete_ = true;
    });
    queue->loadSync();
    trace("DIAG MAIN: queue loadSync chamado");
}

// The game can't start without these files. So the player sees an error box, and the file is requested again when that
// box closes.
void Tarne::loadFailed(Event& event)
{
    trace("#加载数据出错");
    auto* file = cast<ILoader>(event.target());
    const auto* error = dynamic_cast<const LoaderEvent*>(&event);
    const std::string text = error ? error->data.text() : "";
    if (text.empty())
        alertFileError(file->path(), [file = Weak<ILoader>(file)] {
            // The box may stay open longer than the loader exists, hence the weak reference.
            if (file) file->loadSync();
        });
    else
        alert({.text = escapeMarkup(utf16Cut(text, 0, 300))});
}

void Tarne::commonArtLoaded()
{
    api().waitingLoading = needed<IWaitLoading>("qorv.core.view.WaitingLoadingPanel");
    // Makes the tick manager among others, so the next line can't come earlier. createServices()
    // had to set up the loader without it.
    api().setup(*this);
    api().loaderAPI->setTickManager(api().tickManager.get());
    // Runs last, so that its handlers can already use the services made above.
    features().run(Moment::commonArt);
}

void Tarne::languageLoaded(ILoader* loader)
{
    LanguageManager::setup(loader->getData().bytes().view());
}

void Tarne::tablesLoaded(ILoader* loader)
{
    // ParseData listens to the frames before check() does, so that each frame loads its tables first.
    ParseData::start(*this, [self = Weak<Tarne>(this)] {
        if (self) self->preload();
    });
    on(ev::frame, this, &Tarne::check);
    // Tables may be added only after ParseData::start(), because it first cancels the earlier run
    // and drops all tables that wait.
    for (const auto& file : *loader->getZip()) ParseTemplate::parse(file);
    loader->dispose();
}

// Called by ParseData in the frame after the last table, so the preloader begins with all queued
// tables dealt with.
void Tarne::preload()
{
    const Weak<Tarne> self(this);
    api().preLoaderAPI->enterGameLoader(
        [self](double done, double total) {
            if (self) self->report(LoadingProgress::MAIN_APP5, done, total);
        },
        [self] {
            if (self) self->preLoaderComplete_ = true;
        });
}

void Tarne::check()
{
    // Slot 4 is reported as 4 of 10. From slot 11 on nothing is reported here.
    if (ParseData::index() <= ParseData::TOTAL_FRAME)
        report(LoadingProgress::PARSE_TEMPLATE, ParseData::index(), ParseData::TOTAL_FRAME);
    // These conditions become true in different callbacks and in no fixed order, so they are
    // polled in each frame.
    if (!preLoaderComplete_ || !queueLoaderComplete_ || !registerComplete_ || !ParseData::over()) return;
    // Removed before entering, so that the next frame can't enter the game a second time.
    off(ev::frame, this, &Tarne::check);
    enterGame();
}

// --- Into the game ---

void Tarne::enterGame()
{
    // Set before showLogin() begins to listen, since that measures from this time.
    startTime_ = clock::millis();
    on(ev::frame, this, &Tarne::showLogin);
    // The module that shows the first scene calls it.
    game().enterGameDispose = [self = Weak<Tarne>(this)] {
        if (self) self->endLoadingScreen();
    };

    features().run(Moment::enterGame);
    // The game's own handlers are added before the old listener is detached, and both happen
    // before loginSocket() receives the connection.
    SetSocketHandler::add();
    if (const auto detach = std::exchange(param_.removeSocketEvt, nullptr)) detach();
    // Taking the socket out of param_ hands it over: dispose() then no longer closes it itself but
    // disconnects through socketManager.
    LoginSocketProxy::loginSocket(std::exchange(param_.socket, nullptr));
    features().run(Moment::loggedIn);
}

void Tarne::showLogin()
{
    constexpr double span = 3000;
    // The bar shows only elapsed time: after 1500 ms it stands at half, and from 3000 ms on it
    // stays full until endLoadingScreen() runs.
    report(LoadingProgress::LOGIN_REQUEST, std::min(static_cast<double>(clock::millis() - startTime_), span), span);
}

void Tarne::endLoadingScreen()
{
    off(ev::frame, this, &Tarne::showLogin);
    // Cleared first, so that a report() which still comes does nothing once the loading screen has
    // ended.
    param_.setProgress = nullptr;
    // The exchange makes this run once, whether here or in dispose().
    if (const auto end = std::exchange(param_.disposeFunc, nullptr)) end();
}

void Tarne::report(std::string_view caption, double done, double total) const
{
    if (param_.setProgress) param_.setProgress(caption, done, total);
}

// --- The stage ---

void Tarne::resized()
{
    if (!stage()) return;
    auto& settings = config();
    // Each side falls back by itself: a forced width of 1000 without a height gives 1000 × 675.
    // The size of the stage plays no part.
    settings.setGameSize(settings.FORCE_GAME_WIDTH > 0 ? settings.FORCE_GAME_WIDTH : 1200,
                         settings.FORCE_GAME_HEIGHT > 0 ? settings.FORCE_GAME_HEIGHT : 675);

    if (auto* gpu = gpu::Stage::current()) {
        gpu->setVisible(true);
        gpu->start();
    }
}

void Tarne::activated()
{
    setActive(true);
}

void Tarne::deactivated()
{
    setActive(false);
}

void Tarne::setActive(bool active)
{
    // Set before the event, so that listeners which read the setting see the new state.
    config().ISACTIVITY = active;
    bus::common().emit(active ? CommonModuleEvent::ACTIVATE : CommonModuleEvent::DEACTIVATE);
}

// A guest who moves the pointer to the top of the screen is probably about to leave. The server is told once.
void Tarne::pointerMoved()
{
    auto* stage = this->stage();
    if (!stage || !api().socketManager) return; // there is no connection before the common art
    const double y = stage->input().pointer().y;
    // 1 and 49 count, 0 and 50 don't. Written as a negation, the test also turns away a coordinate
    // that is not a number.
    if (!(y > 0 && y < 50)) return;
    // The listener goes before the message is sent, and hasRoll keeps entered() from adding it
    // again.
    stage->off(ev::pointerMove, this, &Tarne::pointerMoved);
    param_.hasRoll = true;
    sendPacket(ProtocolType::PP_MISC_GUEST_MOVE_TOP);
}

// --- The end ---

void Tarne::dispose()
{
    // The modules end first, because they rely on all services.
    if (const auto modules = api().moduleManager) modules->end();

    off(ev::enterStage, this, &Tarne::entered);
    off(ev::frame, this, &Tarne::check);
    off(ev::frame, this, &Tarne::showLogin);
    // There is no stage if this object never entered one or has already left it.
    if (auto* stage = this->stage()) {
        stage->off(ev::activate, this, &Tarne::activated);
        stage->off(ev::deactivate, this, &Tarne::deactivated);
        stage->off(ev::resize, this, &Tarne::resized);
        stage->off(ev::pointerMove, this, &Tarne::pointerMoved);
    }
    // files_ is emptied before the loop runs, so nothing that happens while a loader ends can
    // reach the list. Each call is guarded by itself, so that one error doesn't keep the other
    // loaders from ending.
    for (const auto& file : std::exchange(files_, {})) guarded([&] { file->dispose(); });
    // Drops the waiting tables and the callback, so preload() can't start after the end.
    ParseData::cancel();
    Tween::stopAll(this, true);

    // This callback and the socket are still here only if the game ends before enterGame() has
    // taken them.
    if (const auto detach = std::exchange(param_.removeSocketEvt, nullptr)) guarded(detach);
    if (const auto socket = std::exchange(param_.socket, nullptr)) socket->close();
    // The service is emptied before the connection closes, so code that runs during disConnect()
    // finds no connection to send on.
    if (const auto manager = std::exchange(api().socketManager, nullptr)) guarded([&] { manager->disConnect(); });
    if (auto* gpu = gpu::Stage::current()) {
        gpu->stop();
        gpu->setVisible(false);
        gpu->dispose();
    }
    // Still set only if the loading screen was never ended.
    if (const auto end = std::exchange(param_.disposeFunc, nullptr)) guarded(end);
    // Comes last, because the steps above take their callbacks from it. It also lets go of
    // setProgress.
    param_ = {};
}
