#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/ui/panel/MAlert.h"

// A panel that asks an unregistered player to register, and does so again after twenty minutes. There is one of each
// kind for the whole game.
class RegistrationReminder : public ui::MPanel {
public:
    // Not for a registered player.
    void show();
    // Only takes it off the screen.
    void dispose() override { removeFromParent(); }

protected:
    using MPanel::MPanel;

    // A wait that runs keeps its deadline.
    void remindLater(Fn remind);
    // Side by side, in the middle. Each plays the button sound first.
    void addButtons(std::initializer_list<std::pair<std::string_view, Callback<>>> buttons, int gap, int y);

private:
    bool waiting_ = false;
};

// The form for name and identity number. Keeps what was typed until the server has taken it.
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

// The question that leads to it.
class EnthralInPanel : public RegistrationReminder {
public:
    static EnthralInPanel& getInstance();

    EnthralInPanel();
    // The effect would cost it its shade.
    void disposeWithEffect(bool) override { dispose(); }

protected:
    void configUI() override;

private:
    void fillIn();
    void underAge();
};

// The box that ends the play: a minute after it was made it leaves the game by itself.
class EAlert : public ui::MAlert, public ITick {
public:
    // At once, past the queue.
    static Ref<EAlert> show(AlertOptions options);

    explicit EAlert(AlertOptions options);
    void init() override;

    void update(int times, double dt) override;
    void doEscHandler() override {}
    void dispose() override;

private:
    int64_t made_;
};
