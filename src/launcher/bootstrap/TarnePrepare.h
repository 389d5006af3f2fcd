#pragma once

#include "game/core/app/Tarne.h"
#include "launcher/TarneStarter.h"
#include "runtime/host/loop.h"
#include "runtime/text/TextField.h"

#include <deque>

namespace launcher {

class Loading;
class Preloading;
class RoleCreateView;
class SocketProxy;
class TarneLoader;

// Prepares a game after the login: fetches the configuration and the loading view, signs in to the game server, finds
// the account's role or lets the player create one, and hands all of it to the core. Shows the progress until the core
// calls dispose().
class TarnePrepare : public ICommon {
public:
    TarnePrepare(TarneStarter& shell, Launch launch);
    ~TarnePrepare() override;

    using ICommon::init;
    void init(Container* container) override;
    void dispose() override;

    void setProgress(std::string_view caption, double loaded, double total);

private:
    struct File {
        std::string path;
        Bytes bytes;         // empty when the file couldn't be loaded
        bool isKept = false; // true when the file comes from the cache
    };
    using Then = std::function<void(const File&)>;
    using Step = void (TarnePrepare::*)();

    // Wraps a callback so that it does nothing once the bootstrap has ended.
    template <class F> auto whileRunning(F next);

    // Loads a document and passes it to `then`. Calls fail() when the document can't be loaded or read.
    void loadDocument(const std::string& address, void (TarnePrepare::*then)(const Bytes&));
    // Returns to the login view with an error message.
    void fail();
    void loadConfig();
    void configLoaded(const Bytes& file);
    void loadVersion();
    void versionLoaded(const Bytes& file);
    void setConfig(std::string_view key, std::string_view value);
    std::string configured(std::string_view key) const;

    void startLoadQueue();
    void doNextLoad(int skip = 0);
    // The steps of the queue, in the order in which they run.
    void initLoading();
    void loadFilterWord();
    void initLoadingBg();
    void loadRoles();
    void loadCreateRole();
    void loadMain();

    // Passes the cached file to `then`, or else downloads it. A caller that can't read a cached file calls download().
    void getCache(const std::string& path, Then then, std::string_view caption = {});
    void download(const std::string& path, Then then, std::string_view caption = {});
    // Puts a file into the cache for the next start. Call this only for a file that could be read.
    void keep(const File& file);
    // Makes the view `name` from an art package and passes it to `then`; none when the package lacks that view.
    void loadView(const File& file, std::string_view name, std::function<void(Ref<Container>)> then);

    void showLoading(const Ref<Container>& view);
    void filterWordLoaded(const File& file);
    void showLoadingBg(const Ref<Container>& view);
    void checkBgProgress();
    void getRolesBack(ByteReader& in);
    void watchGuest();
    void pointerMoved();

    void showRoleCreation(const Ref<Container>& view);
    void createRole(int career, int sex, const std::string& nick, std::function<void(ByteReader&)> reply);
    void createRolesComplete(const std::string& nick, int64_t id);
    void sendHeartTick();

    void checkAndCallMain();
    TarneParam getParam();
    void layout();

    TarneStarter& shell_;
    const Launch launch_;
    const std::string site_;
    TarneParam param_;
    Container* container_ = nullptr;
    bool disposed_ = false;

    const Ref<TarneLoader> loader_;
    const Ref<SocketProxy> connection_;
    std::deque<Step> queue_;
    bool needMain_ = false; // true once the loading background or a role is there
    bool isLoadingCreateRole_ = false;
    bool isMainLoadCompleted_ = false;
    bool mainIsInit_ = false;

    Ref<Preloading> preloading_;
    Ref<TextField> progress_;
    std::string shownProgress_;
    Ref<Loading> loading_;
    Ref<RoleCreateView> roleCreation_;
    const Ref<Timer> heartbeat_ = create<Timer>(30'000);
};

} // namespace launcher
