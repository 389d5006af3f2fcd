#pragma once

#include "game/core/common/game.h"
#include "launcher/Launch.h"
#include "launcher/settings.h"
#include "runtime/display/Container.h"

#include <array>

struct TarneParam;

namespace launcher {

class GameOverlay;
class LoginView;
class OperatorLogin;
class RegisterPanel;
class SettingsPanel;
class SkipMission;
class TextTranslator;

// The contract of the bootstrap, which runs between a login and the start of its game.
class ICommon : public Object, public virtual IDispose {
public:
    using Object::init;
    virtual void init(Container* container) = 0;
};

// The launcher: the program's first view, which holds all others. It logs the player in, starts a game, and keeps a few
// buttons and panels of its own above the game.
class TarneStarter : public Container {
public:
    TarneStarter();
    ~TarneStarter() override;
    void init() override;

    // Starts the bootstrap 100 ms after the launcher is on the stage.
    void startWhenReady(Launch launch);
    // Shows a message in the login view. Does nothing before that view was first shown.
    void mobileSetStatus(std::string_view text);
    // Shows the login view in front of everything but open panels.
    void showLogin();

    // --- Hand-over to the game, and its end (handoff.cpp) ---
    void hgPrepare(const Launch& launch);
    // Makes the game with these parameters and starts it.
    void onPrepared(TarneParam& param);
    // Tells the running game that the player has created a role. Does nothing when no game runs yet: it will start with
    // that role.
    void registerCallBack(int64_t roleId, const std::string& userName);
    void applyGameSizeToLoadedGame();
    // Loads the host page again; without such a page, goes back to the login view.
    void refresh();
    // Ends the game, and shows the text in the login view.
    void returnToLogin(std::string_view text = {});
    void closeCurrentGame();
    void disposeCurrentPrepare();
    void disposeGlobalGameServices();
    void disposeGpuStage();
    void removeRootGameControls();
    // Removes every child but the login view, the settings panel and the registration panel.
    void removeStaleGameChildren();
    void cleanupBeforeGameStart();
    void cleanupGameSessionForLogin();

    // --- Layout; follows the stage's size (layout.cpp) ---
    void layoutMobileLogin();
    void layoutGameDisplay();
    void layoutTopButtons();
    // Creates those top buttons that have no parent yet, and adds them to `parent`.
    void addTopButtons(Container& parent);

    const Settings settings;

    Ref<Container> tarne; // the running game
    Ref<ICommon> currentPrepare;

    Ref<LoginView> mobileLogin; // none before it is first shown
    Ref<OperatorLogin> operatorLogin;
    Ref<SettingsPanel> settingsPanel;
    Ref<RegisterPanel> registerPanel;
    Ref<GameOverlay> overlay;
    Ref<SkipMission> skipMission;
    Ref<TextTranslator> translator;
    // The buttons for the settings, the social page and the video channel. They belong to the login view, or to the
    // launcher itself when a game was started without that view.
    std::array<Ref<Container>, 3> topButtons;

private:
    void prepareStage();

    uint64_t uncaught_ = 0;
};

} // namespace launcher
