/*
 * Runs the start of a game as a chain of asynchronous steps. The configuration comes first, then
 * the version list, whose arrival opens the connection and fills a queue; a step calls
 * doNextLoad() as soon as the next one may start. An existing role and the loading background meet
 * in checkBgProgress(), an account without a role goes through role creation, and both ways end in
 * loadMain(). The results are collected in param_, of which the core gets a copy. Failures that
 * rule out a start end in fail(), and after dispose() the callbacks wrapped by whileRunning() do
 * nothing.
 */
#include "launcher/bootstrap/TarnePrepare.h"

#include "game/core/common/tables.h"
#include "game/core/loader/CacheManager.h"
#include "launcher/SettingsPanel.h"
#include "launcher/bootstrap/Loading.h"
#include "launcher/bootstrap/RoleCreateView.h"
#include "launcher/bootstrap/SocketProxy.h"
#include "launcher/bootstrap/TarneLoader.h"
#include "launcher/login/LanguageChoice.h"
#include "launcher/web.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/Package.h"

#include <cmath>

namespace launcher {

namespace {

// An empty path becomes "/", so loadConfig() tests for an empty one before it calls this.
std::string folder(std::string path)
{
    if (!path.ends_with('/')) path += '/';
    return path;
}

// Returns two texts: the words that are forbidden in names, then those forbidden in chat. Throws when the file is
// incomplete.
Texts readFilterWords(const Bytes& file)
{
    ByteReader in(inflate(file, Packing::raw));
    // This result has no elements at all, which filterWordLoaded() treats like a file that
    // couldn't be read.
    if (!in.flag()) return {};
    in.text();
    Texts words(2);
    for (int count = in.i32(); count > 0; --count) {
        const int type = in.i32();
        const int64_t length = tableNumber(in);
        // Tested before the cast, while the length is still a signed 64-bit number.
        in.need(length);
        const std::string text = in.text(static_cast<size_t>(length));
        // Entries of other types are read and dropped, since the next entry starts after their
        // text. Of two entries with the same type the later one wins.
        if (type == 0 || type == 1) words[type] = text;
    }
    return words;
}

} // namespace

TarnePrepare::TarnePrepare(TarneStarter& shell, Launch launch)
    : shell_(shell), launch_(std::move(launch)), site_(folder(shell.settings.DEFAULT_ASSET_PATH)),
      loader_(create<TarneLoader>()), connection_(create<SocketProxy>())
{
    param_.name = launch_.name;
    param_.fromSite = launch_.site;
    param_.platform = launch_.platform;
    param_.time = launch_.time;
    param_.sign = launch_.sign;
    param_.cm = launch_.cm;
    param_.guest = launch_.guest ? "true" : "false";
    param_.gameWidth = launch_.gameWidth;
    param_.gameHeight = launch_.gameHeight;
    // One switch for both: the loader then puts random numbers in its addresses, and the core
    // finds the flag in param_.
    param_.isDebug = loader_->isDebug = app::parameter("debug") == "true";
}

TarnePrepare::~TarnePrepare()
{
    dispose();
}

// The weak reference doesn't prolong the object's life, but the lock holds it until `next`
// returns, even if `next` releases the last other reference. Callbacks given to getCache() and
// loadView() may therefore capture a plain `this`: the loader's callbacks that lead to them are
// wrapped.
template <class F> auto TarnePrepare::whileRunning(F next)
{
    return [self = Weak<TarnePrepare>(this), next = std::move(next)](auto&&... values) {
        const auto running = self.lock();
        if (running && !running->disposed_) next(std::forward<decltype(values)>(values)...);
    };
}

void TarnePrepare::init(Container* container)
{
    // Tries again every 100 ms until the container is on a stage. Until then container_ stays
    // null, and dispose() relies on that.
    if (!container->stage()) {
        after(100, whileRunning([this, held = Ref<Container>(container)] { init(held.get()); }));
        return;
    }
    trace("DIAG: iniciou TarnePrepare");
    container_ = container;
    container->stage()->on(ev::resize, this, &TarnePrepare::layout);
    preloading_ = create<Preloading>();
    container->add(preloading_);
    progress_ = mobileLabel("", {0, 0, 600, 30}, {.size = 14, .color = look::white, .centred = true});
    container->add(progress_);
    layout();
    loadConfig();
}

void TarnePrepare::dispose()
{
    // Set before anything is released, so that a callback set off by the clean-up finds the
    // bootstrap ended. The destructor's second call stops here.
    if (std::exchange(disposed_, true)) return;
    heartbeat_->stop();
    loader_->dispose();
    if (!mainIsInit_) connection_->close(); // after the hand-over the core owns it
    // Without a completed init() there are no views, and progress_ is still null.
    if (!container_) return;
    if (auto* stage = container_->stage()) {
        stage->off(ev::resize, this, &TarnePrepare::layout);
        stage->off(ev::pointerMove, this, &TarnePrepare::pointerMoved);
    }
    if (preloading_) preloading_->dispose();
    if (loading_) loading_->dispose();
    if (roleCreation_) roleCreation_->removeFromParent();
    progress_->removeFromParent();
    container_ = nullptr;
    param_ = {};
}

void TarnePrepare::layout()
{
    const Point stage = stageSize(*container_);
    if (roleCreation_) fitPicture(*roleCreation_, {0, 0, stage.x, stage.y}, PictureFit::atMost);
    for (DisplayObject* view : std::initializer_list<DisplayObject*>{preloading_.get(), loading_.get()})
        if (view) view->move((stage.x - view->width()) / 2, (stage.y - view->height()) / 2);
    // Once showLoading() has replaced the label with a text of the loading view, that view decides
    // its place.
    if (progress_->parent() == container_) progress_->move((stage.x - progress_->width()) / 2, stage.y / 2 + 70);
    shell_.settingsPanel->layout(); // stays in front while it is open
}

void TarnePrepare::setProgress(std::string_view caption, double loaded, double total)
{
    // While the file for role creation loads, the progress of other files would overwrite its
    // caption.
    if (isLoadingCreateRole_ && caption != LoadingProgress::CREATE_ROLE) return;
    double percent = loaded > 0 ? 95 : 0; // shown when the total is unknown
    // 150 of 400 bytes give "37.50%", and a bar of 200 frames goes to frame 75.
    if (total > 0) percent = loaded * 100 / total;
    if (!changed(shownProgress_, std::string(caption) + fixedText(percent, 2) + "%")) return;
    trace(shownProgress_);
    progress_->setText(shownProgress_);
    // The limit keeps the bar within its frames when more arrives than was announced. The text
    // isn't limited.
    if (loading_ && loading_->progressBar)
        loading_->progressBar->goTo(static_cast<int>(std::min(percent, 100.0) * loading_->progressBar->frames() / 100));
}

// --- Documents ---

void TarnePrepare::loadDocument(const std::string& address, void (TarnePrepare::*then)(const Bytes&))
{
    const auto arrived = [this, then](HttpRequest* request) {
        try {
            // The try block also covers what `then` sets off directly. An invalid server address,
            // for which setup() throws in versionLoaded(), thus ends in fail() too.
            if (request) return (this->*then)(request->bytes());
        } catch (const Error& error) {
            trace(error);
        }
        fail();
    };
    loader_->urlLoader(address, whileRunning(arrived), toInt(launch_.version));
}

void TarnePrepare::fail()
{
    // When the server has refused the account, its own reason is shown instead of the general
    // message.
    const std::string& reason = connection_->refusal;
    shell_.returnToLogin(reason.empty() ? "Nao foi possivel iniciar o jogo." : cleanServerMessage(reason));
}

void TarnePrepare::loadConfig()
{
    // The launch data comes first, then the program's parameter, and last the general asset
    // folder.
    std::string path = launch_.configPath;
    if (path.empty()) path = app::parameter("configpath");
    param_.clientSite = path.empty() ? site_ : folder(path);

    const std::string platform = app::parameter("platform");
    const std::string address =
        param_.clientSite + "config/xml/" + (platform.empty() ? "quellor" : platform) + "_config.xml";
    trace("DIAG: carregando config " + address);
    loadDocument(address, &TarnePrepare::configLoaded);
}

void TarnePrepare::configLoaded(const Bytes& file)
{
    trace("DIAG: config OK");
    param_.configData = Xml::read(file.view());
    const std::string language = LanguageChoice::known(launch_.language);
    // These values are written after the document has been read, because reading replaces
    // configData as a whole.
    setConfig("SITE", site_);
    setConfig("SITE_CLIENT", param_.clientSite);
    // Portuguese is stored as an empty value, other languages under their code.
    setConfig("LANGUAGE", language == "pt" ? "" : language);
    param_.useCache = configured("CACHELOCAL") == "true";
    loadVersion();
}

void TarnePrepare::setConfig(std::string_view key, std::string_view value)
{
    param_.configData.child("config").child(key).setAttribute("value", value);
}

std::string TarnePrepare::configured(std::string_view key) const
{
    return param_.configData.child("config").child(key).attribute("value");
}

void TarnePrepare::loadVersion()
{
    const std::string address = site_ + "version.swf";
    trace("DIAG: carregando version " + address);
    loadDocument(address, &TarnePrepare::versionLoaded);
}

void TarnePrepare::versionLoaded(const Bytes& file)
{
    trace("DIAG: version OK");
    // 16 << 20 is 16,777,216 bytes, the limit for the inflated list.
    constexpr size_t longestList = 16 << 20;
    // Read before the connection is opened, so an unreadable list fails without a login.
    const Xml document = Xml::read(inflate(file, Packing::raw, longestList).view());
    trace("DIAG: conectando socket " + launch_.server + ":" + launch_.port);
    // Set before setup() starts the connection. The login then runs while the loading view is
    // fetched, and the connection keeps the role list until loadRoles() asks.
    connection_->onLost = whileRunning([this] { fail(); });
    connection_->setup(launch_);
    // Must exist before the queue starts, because getCache() and download() use it without a test.
    param_.cacheAPI = create<CacheManager>(versionsOf(document), site_, param_.clientSite);
    param_.cacheAPI->setCanCache(true);
    param_.cacheAPI->saveCacheList();
    startLoadQueue();
}

// --- The queue ---

void TarnePrepare::startLoadQueue()
{
    // The order matters: showLoadingBg() needs the view from initLoading(), and loadCreateRole()
    // must directly follow loadRoles(), because checkBgProgress() skips exactly one step.
    queue_ = {&TarnePrepare::initLoading, &TarnePrepare::loadFilterWord, &TarnePrepare::initLoadingBg,
              &TarnePrepare::loadRoles,   &TarnePrepare::loadCreateRole, &TarnePrepare::loadMain};
    doNextLoad();
}

// A step may call doNextLoad() before it returns, so it is taken off the queue before it runs.
void TarnePrepare::doNextLoad(int skip)
{
    while (skip-- > 0 && !queue_.empty()) queue_.pop_front();
    // An extra call after the last step has no effect.
    if (queue_.empty()) return;
    const Step step = queue_.front();
    queue_.pop_front();
    (this->*step)();
}

void TarnePrepare::getCache(const std::string& path, Then then, std::string_view caption)
{
    // On a hit `then` runs before getCache() returns, otherwise later. Callers must set their
    // state before the call.
    const Bytes kept = param_.useCache ? param_.cacheAPI->getFile(path) : Bytes();
    if (kept.empty()) return download(path, std::move(then), caption);
    trace("Recuperação de cache " + path);
    then({path, kept, true});
}

void TarnePrepare::download(const std::string& path, Then then, std::string_view caption)
{
    // A failed download also reaches `then`, as a file with empty bytes. Each receiver decides
    // whether the start can go on without it.
    const auto arrived = [path, then = std::move(then)](HttpRequest* request) {
        then({path, request ? request->bytes() : Bytes()});
    };
    TarneLoader::Progress progress;
    // The callback holds only a view of the caption, so the text must outlive the download.
    if (!caption.empty())
        progress = whileRunning([this, caption](double loaded, double total) { setProgress(caption, loaded, total); });
    loader_->urlLoader(path, whileRunning(arrived), param_.cacheAPI->getFileVersion(path), progress);
}

void TarnePrepare::keep(const File& file)
{
    // A file that came from the cache isn't written back.
    if (param_.useCache && !file.isKept) param_.cacheAPI->setFile(file.path, file.bytes);
}

void TarnePrepare::loadView(const File& file, std::string_view name, std::function<void(Ref<Container>)> then)
{
    // An empty file counts as a missing view, so callers have a single failure to handle.
    if (file.bytes.empty()) return then(nullptr);
    const auto loaded = [this, file, name, then = std::move(then)](Package* art) {
        const auto view = art ? art->make<Container>(name) : nullptr;
        if (!view) trace("#Falta " + std::string(name) + " em " + file.path);
        // A cached file without the view is fetched anew. The fresh copy has isKept false, so a
        // second failure passes none to `then` instead of starting a loop.
        if (!view && file.isKept)
            return download(file.path, [this, name, then](const File& fresh) { loadView(fresh, name, then); });
        // Stored only now that the view could be made, so a damaged download isn't kept for the
        // next start.
        if (view) keep(file);
        then(view);
    };
    // With a domain of its own the package is unloaded when the loader is disposed of.
    loader_->byteLoader(file.bytes, whileRunning(loaded), Domain::child());
}

void TarnePrepare::initLoading()
{
    getCache(site_ + configured("LOADINGFILE"), [this](const File& file) {
        loadView(file, "qorv.login.LoadingViewAsset", [this](const Ref<Container>& view) { showLoading(view); });
    });
}

void TarnePrepare::showLoading(const Ref<Container>& view)
{
    // The start can't go on without this view, unlike the background and the filter words.
    if (!view) return fail();
    // Emptied as well as disposed of, so that layout() and dispose() skip it from now on.
    std::exchange(preloading_, nullptr)->dispose();

    loading_ = create<Loading>(view);
    container_->add(loading_);
    if (loading_->progressBar) loading_->progressBar->stop();
    // From here on setProgress() writes into the loading view's own text, if it has one.
    if (loading_->tip2) {
        progress_->removeFromParent();
        progress_ = loading_->tip2;
    }
    if (loading_->tip3) {
        loading_->tip3->setHtmlText("<a href=\"event:refresh\"><u>Atualizar</u></a>");
        loading_->tip3->on(ev::link, &shell_, &TarneStarter::refresh);
    }
    layout();
    doNextLoad();
}

void TarnePrepare::loadFilterWord()
{
    getCache(
        site_ + "client/" + configured("FILTERWORD"), [this](const File& file) { filterWordLoaded(file); },
        LoadingProgress::MAIN_APP0);
}

void TarnePrepare::filterWordLoaded(const File& file)
{
    try {
        if (!file.bytes.empty()) param_.filterWord = readFilterWords(file.bytes);
    } catch (const Error& error) {
        trace(error);
    }
    // Three outcomes: a file with words is kept, a cached file without words is downloaded again,
    // and a fresh one without words is passed over. The queue goes on in the end, since the game
    // can start without the list.
    if (!param_.filterWord.empty())
        keep(file);
    else if (file.isKept)
        return download(
            file.path, [this](const File& fresh) { filterWordLoaded(fresh); }, LoadingProgress::MAIN_APP0);
    doNextLoad();
}

void TarnePrepare::initLoadingBg()
{
    const std::string suffix = launch_.platform == "tovrin" ? "tovrin" : "";
    getCache(site_ + "artResources/ui/loading/loadingBg" + suffix + ".swf", [this](const File& file) {
        trace(file.bytes.empty() ? "#loading erro!" : "#loading ok");
        loadView(file, "qorv.login.LoadingViewBg", [this](const Ref<Container>& view) { showLoadingBg(view); });
        // Reports the file, not the view. A background that arrives but can't be shown doesn't
        // hold up the core.
        checkBgProgress();
    });
    // Doesn't wait for the background, so the role list is requested meanwhile. If the file was
    // cached, checkBgProgress() has already had its first call here.
    doNextLoad();
}

void TarnePrepare::showLoadingBg(const Ref<Container>& view)
{
    if (!view) return;
    // Index 0 puts it behind everything else in the loading view.
    loading_->addAt(view, 0);
    layout();
}

// Called when the background file has arrived or failed, and when the account has a role. The second call starts the
// core and skips the creation of a role.
void TarnePrepare::checkBgProgress()
{
    // The first call only sets the flag. For an account without a role getRolesBack() doesn't call
    // this, so the single call from the background leaves the queue alone.
    if (std::exchange(needMain_, true)) doNextLoad(1);
}

void TarnePrepare::loadRoles()
{
    trace("DIAG: solicitando personagens");
    connection_->getRoleData(whileRunning([this](ByteReader& in) {
        // The list may come long after this step has returned, so errors in it have to be caught
        // here to reach fail().
        try {
            getRolesBack(in);
        } catch (const Error& error) {
            trace(error);
            fail();
        }
    }));
}

// The game starts with the first role of the list.
void TarnePrepare::getRolesBack(ByteReader& in)
{
    const int count = in.i16();
    param_.clientVersion = in.i8();
    for (int i = 0; i < count; ++i) {
        const int64_t id = in.i64();
        in.skip(5); // sex, level
        const std::string userName = in.text();
        in.text();                 // the role's name
        // These three bytes are present only in a list of several roles. Reading them for a single
        // role would shift all that follows.
        if (count > 1) in.skip(3); // server, career
        // The other roles are still read to the end, because the server's address comes after the
        // last one.
        if (i > 0) continue;
        param_.tmpID = id;
        param_.name = userName;
    }
    param_.server = in.text();
    param_.port = in.u16();
    trace("DIAG: personagens OK");

    param_.isRegister = count > 0;
    param_.isFirstLogin = count <= 0;
    // Goes on with loadCreateRole(), the next step in the queue.
    if (count <= 0) return doNextLoad();
    if (count == 1 && launch_.guest) watchGuest();
    checkBgProgress();
}

// The core is a part of the program, so there is nothing to load.
void TarnePrepare::loadMain()
{
    // The delay lets the running callback finish before the core takes over.
    after(0, whileRunning([this] {
              setProgress(LoadingProgress::MAIN_APP1, 1, 1);
              isMainLoadCompleted_ = true;
              checkAndCallMain();
          }));
}

// --- Guests ---

void TarnePrepare::watchGuest()
{
    auto* stage = container_->stage();
    stage->setFocus(container_);
    stage->on(ev::pointerMove, this, &TarnePrepare::pointerMoved);
}

// A guest who moves the pointer to the top of the screen is probably about to leave. The server is told once.
void TarnePrepare::pointerMoved()
{
    auto* stage = container_->stage();
    const double y = stage->input().pointer().y;
    // Heights of 0 and 50 are outside the strip. When the message can't be sent, the listener
    // stays and the next movement tries again.
    if (!(y > 0 && y < 50) || !connection_->moveTop()) return;
    stage->off(ev::pointerMove, this, &TarnePrepare::pointerMoved);
    param_.hasRoll = true;
}

// --- The first role ---

void TarnePrepare::loadCreateRole()
{
    // Set before getCache(), because a cached file calls `arrived` at once, and that clears the
    // flag.
    isLoadingCreateRole_ = true;
    const std::string suffix = launch_.platform == "tovrin" ? "_tovrin" : "";
    const auto arrived = [this](const File& file) {
        isLoadingCreateRole_ = false;
        loadView(file, "RoleCreateView", [this](const Ref<Container>& view) { showRoleCreation(view); });
        doNextLoad(); // the core loads while the player chooses
    };
    getCache(site_ + "swf/tarneRoleCreate" + suffix + ".swf", arrived, LoadingProgress::CREATE_ROLE);
}

void TarnePrepare::showRoleCreation(const Ref<Container>& view)
{
    roleCreation_ = create<RoleCreateView>(view);
    // Both callbacks are wrapped, because the view may still call them after the bootstrap has
    // ended.
    roleCreation_->initFunc(
        whileRunning([this](int career, int sex, const std::string& nick, SocketProxy::Reply reply) {
            createRole(career, sex, nick, std::move(reply));
        }),
        whileRunning([this](const std::string& nick, int64_t id) { createRolesComplete(nick, id); }));
    container_->add(roleCreation_);
    loading_->content->setVisible(false); // its background stays
    layout();

    // On the other platforms a sign of life goes out every 30 seconds while the player is
    // choosing.
    if (launch_.platform != "drabel" && launch_.platform != "ismora") {
        heartbeat_->on(ev::timer, this, &TarnePrepare::sendHeartTick);
        heartbeat_->start();
    }
    connection_->enterCreateRole();
}

void TarnePrepare::sendHeartTick()
{
    connection_->sendHeartTick();
}

void TarnePrepare::createRole(int career, int sex, const std::string& nick, std::function<void(ByteReader&)> reply)
{
    // False means that the request wasn't sent, so no reply will come and the page is reloaded
    // instead.
    if (connection_->createRole(career, sex, nick, std::move(reply))) return;
    heartbeat_->stop();
    roleCreation_->setErrorText("O servidor foi desconectado. A página será atualizada automaticamente em 3 segundos.");
    // The delay must match the 3 seconds named in the message.
    after(3000, whileRunning([this] { shell_.refresh(); }));
}

void TarnePrepare::createRolesComplete(const std::string& nick, int64_t id)
{
    // A repeated report stops here. Otherwise it would use roleCreation_, which the first one has
    // emptied.
    if (param_.isRegister) return;
    trace("#Criação de personagem bem-sucedida " + std::to_string(id) + " " + nick);
    heartbeat_->stop();
    param_.isRegister = true;
    param_.tmpID = id;
    std::exchange(roleCreation_, nullptr)->removeFromParent();
    loading_->content->setVisible(true);
    // Passes on the account's name, not the nick. The shell needs this call because the core may
    // have got its copy of param_ before the role existed.
    shell_.registerCallBack(id, param_.name);
}

// --- Hand-over ---

void TarnePrepare::checkAndCallMain()
{
    // The order of the tests matters: the flag may be set only once the core is ready. It is set
    // before onPrepared(), so a dispose() during that call leaves the socket open.
    if (!isMainLoadCompleted_ || std::exchange(mainIsInit_, true)) return;
    trace("DIAG: chamando Tarne.init");
    TarneParam param = getParam();
    shell_.onPrepared(param);
}

TarneParam TarnePrepare::getParam()
{
    TarneParam param = param_;
    param.socket = connection_->socket;
    // Holds the connection itself, so it still works after dispose(). The two callbacks below do
    // nothing by then.
    param.removeSocketEvt = [connection = connection_] { connection->removeEvt(); };
    param.disposeFunc = whileRunning([this] { dispose(); });
    param.setProgress = whileRunning([this](std::string_view caption, double loaded, double total) {
        setProgress(LoadingProgress::own(caption), loaded, total);
    });
    return param;
}

} // namespace launcher
