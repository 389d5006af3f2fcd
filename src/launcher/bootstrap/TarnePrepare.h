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

// The way from a login to the game: fetches the documents and what is shown meanwhile, signs in to the game server,
// finds the account's role or has one made, and hands all of it to the core. Shows the progress until the core ends it.
class TarnePrepare : public ICommon {
public:
    TarnePrepare(TarneStarter& shell, Launch launch);
    ~TarnePrepare() override;

    using ICommon::init;
    void init(Container* container) override;
    void dispose() override;

    // The caption with a percentage.
    void setProgress(std::string_view caption, double loaded, double total);

private:
    struct File {
        std::string path;
        Bytes bytes;         // none when it can't be had
        bool isKept = false; // it comes out of the cache
    };
    using Then = std::function<void(const File&)>;
    using Step = void (TarnePrepare::*)();

    // What comes back later: nothing happens once the bootstrap has ended.
    template <class F> auto whileRunning(F next);

    // Without the document there is no game.
    void loadDocument(const std::string& address, void (TarnePrepare::*then)(const Bytes&));
    // Back to the login view, which says so.
    void fail();
    void loadConfig();
    void configLoaded(const Bytes& file);
    void loadVersion();
    void versionLoaded(const Bytes& file);
    void setConfig(std::string_view key, std::string_view value);
    std::string configured(std::string_view key) const;

    void startLoadQueue();
    void doNextLoad(int skip = 0);
    // The steps, in their order.
    void initLoading();
    void loadFilterWord();
    void initLoadingBg();
    void loadRoles();
    void loadCreateRole();
    void loadMain();

    // Who can't read a kept file downloads it.
    void getCache(const std::string& path, Then then, std::string_view caption = {});
    void download(const std::string& path, Then then, std::string_view caption = {});
    // In the cache, for the next start. Only what could be read.
    void keep(const File& file);
    // Out of an art package; none when it lacks the view.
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
    TarneParam param_; // fills on the way
    Container* container_ = nullptr;
    bool disposed_ = false;

    const Ref<TarneLoader> loader_;
    const Ref<SocketProxy> connection_;
    std::deque<Step> queue_;
    bool needMain_ = false; // one of two is done: the loading background, a role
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
