#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/ui/panel/MAlert.h"

// A panel that asks an unregistered player to register, and does so again after twenty minutes. There is one of each
// kind for the whole game.
class RegistrationReminder : public ui::MPanel {
public:
    // Does nothing for a registered player.
    void show();
    // Only takes the panel off the screen.
    void dispose() override { removeFromParent(); }

protected:
    using MPanel::MPanel;

    // Calls `remind` after twenty minutes. A call during the wait changes nothing.
    void remindLater(Fn remind);
    // Adds the buttons side by side, in the middle. Each plays the button sound before its action.
    void addButtons(std::initializer_list<std::pair<std::string_view, Callback<>>> buttons, int gap, int y);

private:
    bool waiting_ = false;
};

// The form for name and identity number. It keeps what was typed until the server has accepted it.
class EnthralPanel : public RegistrationReminder {
public:
    static EnthralPanel& getInstance();
    static void forgetEntries();

    EnthralPanel();
    void dispose() override;

protected:
    void configUI() override;

private:
    Ref<TextField> addField(std::string_view captionKey, double x);
    void submit();

    Ref<TextField> name_;
    Ref<TextField> number_;
};

// Asks the player to fill in EnthralPanel.
class EnthralInPanel : public RegistrationReminder {
public:
    static EnthralInPanel& getInstance();

    EnthralInPanel();
    // Closes without the effect, which would cost the panel its shade.
    void disposeWithEffect(bool) override { dispose(); }

protected:
    void configUI() override;

private:
    void fillIn();
    void underAge();
};

// The message box that ends the play. A minute after it was made it leaves the game by itself.
class EAlert : public ui::MAlert, public ITick {
public:
    // Shows the box at once. All queued message boxes wait for it.
    static Ref<EAlert> show(AlertOptions options);

    explicit EAlert(AlertOptions options);
    void init() override;

    void update(int times, double dt) override;
    void doEscHandler() override {}
    void dispose() override;

private:
    int64_t made_;
};
