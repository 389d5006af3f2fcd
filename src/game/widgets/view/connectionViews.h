#pragma once

#include "game/widgets/ui/panel/MPanel.h"
#include "runtime/text/TextField.h"

// The veil over the game while the connection is down.
class ReconnectView : public Container {
public:
    static ReconnectView& inst();
    void init() override;

    // Shows the veil, and stops the player's figure.
    void show();
    static void hide();

private:
    void centre();
};

// Takes away the veil and the waiting panel. Call this before a box that tells why the game ends: they would cover it.
void endWaiting();

// Shows the delays of the last heartbeats, and follows them while it is open.
class NetDelayPanel : public ui::MPanel {
public:
    // Returns the present panel, or a new one after the last has closed.
    static NetDelayPanel& inst();
    NetDelayPanel();

    void show();
    void refreshContent();
    void dispose() override;

protected:
    void configUI() override;

private:
    Ref<TextField> text_;
};
