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

// What runs between a login and its game.
class ICommon : public Object, public virtual IDispose {
public:
    using Object::init;
    virtual void init(Container* container) = 0;
};

// The launcher: the program's first view, under which everything else hangs. It logs in, starts a game, and keeps a
// thin layer of its own above it.
class TarneStarter : public Container {
public:
    TarneStarter();
    ~TarneStarter() override;
    void init() override;

    // Starts the bootstrap 100 ms after the launcher is on the stage.
    void startWhenReady(Launch launch);
    // A message of the login view; nowhere to go while there is none.
    void mobileSetStatus(std::string_view text);
    // On top, whether it was taken off or not.
    void showLogin();

    // --- Hand-over to the game, and its end (handoff.cpp) ---
    void hgPrepare(const Launch& launch);
    // The core is there: makes the game and starts it.
    void onPrepared(TarneParam& param);
    // A role was created, maybe after the game has begun.
    void registerCallBack(int64_t roleId, const std::string& userName);
    // Tells the running game the size that the player has chosen.
    void applyGameSizeToLoadedGame();
    // Starts anew: loads the host page again, or goes back to the login view.
    void refresh();
    // Ends the game, and shows the text in the login view.
    void returnToLogin(std::string_view text = {});
    void closeCurrentGame();
    void disposeCurrentPrepare();
    void disposeGlobalGameServices();
    void disposeGpuStage();
    void removeRootGameControls();
    // All but the login view and the two panels that may be open beside it.
    void removeStaleGameChildren();
    void cleanupBeforeGameStart();
    void cleanupGameSessionForLogin();

    // --- Layout; follows the stage's size (layout.cpp) ---
    void layoutMobileLogin();
    void layoutGameDisplay();
    void layoutTopButtons();
    // Those that stand nowhere yet.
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
    // Settings, social page, video channel: the login view's, or the launcher's own over a game.
    std::array<Ref<Container>, 3> topButtons;

private:
    void prepareStage();

    uint64_t uncaught_ = 0;
};

} // namespace launcher
