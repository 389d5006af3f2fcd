#pragma once

#include "game/core/common/contracts.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/loader/ILoader.h"
#include "runtime/base/Xml.h"
#include "runtime/base/text.h"
#include "runtime/display/Container.h"
#include "runtime/net/Socket.h"

// What the launcher hands over: the login's results, the two documents, the file cache, and the connected socket.
struct TarneParam {
    std::string name;     // account, or the first role's user name
    std::string fromSite; // the letter S and the server's number
    std::string platform; // operator code
    std::string time;
    std::string sign;
    std::string cm; // real-name state
    int64_t tmpID = 0;
    std::string server;
    int port = 0;
    std::string guest; // "true"
    bool isFirstLogin = false;
    bool isRegister = false; // a role exists
    bool hasRoll = false;    // the guest's pointer report has been sent
    bool isDebug = false;
    std::string from_launcher; // "1" desktop launcher, "2" game box
    Ref<Record> platParams = record();

    bool useCache = false;
    Ref<ICacheApi> cacheAPI;
    Ref<IDecode> decode;
    Xml configData;
    std::string clientSite;
    int clientVersion = 1;
    Texts filterWord; // forbidden words for names, and for chat
    int gcTime = 0;
    int gameWidth = 0;
    int gameHeight = 0;

    Ref<Socket> socket;
    std::function<void()> removeSocketEvt; // takes the launcher's listeners off the socket
    std::function<void()> disposeFunc;     // ends the launcher's loading views
    std::function<void(std::string_view caption, double done, double total)> setProgress;
};

// The game: the root of its display tree. It takes over from the launcher, loads the shared files and sends the game
// login.
class Tarne : public Container, public virtual IDispose {
public:
    ~Tarne() override;
    using Container::init;

    // Begins a game, and ends what an earlier one has left behind. Throws Error when the program lacks a service that
    // every game needs.
    void init(TarneParam param);
    // Call setIdAndName() and then registerComplete() when the player has created a role.
    void setIdAndName(int64_t id, std::string_view name);
    void registerComplete() { registerComplete_ = true; }
    void dispose() override;

private:
    void applyLogin();
    void applyConfiguration();
    void createServices();

    // --- On the stage ---
    void entered();
    void loadFiles();
    void commonArtLoaded();
    void languageLoaded(ILoader* loader);
    void tablesLoaded(ILoader* loader);
    void loadFailed(Event& event);
    void preload();
    void check();
    void enterGame();
    void showLogin();
    void endLoadingScreen();

    void resized();
    void activated();
    void deactivated();
    void pointerMoved();
    void setActive(bool active);

    void report(std::string_view caption, double done, double total) const;

    TarneParam param_;
    uint64_t errorHook_ = 0;
    std::vector<Ref<ILoader>> files_; // loaders of the start-up files
    bool registerComplete_ = false;
    bool queueLoaderComplete_ = false;
    bool preLoaderComplete_ = false;
    int64_t startTime_ = 0; // when the game login began, by clock::millis()
};
