#pragma once

#include "game/widgets/ui/panel/MPanel.h"
#include "runtime/text/TextField.h"

// The veil over the game while the connection is down.
class ReconnectView : public Container {
public:
    static ReconnectView& inst();
    void init() override;

    // The player stops walking.
    void show();
    static void hide();

private:
    void centre();
};

// Before a box that tells why the game ends: takes away the veil and the waiting panel, which would cover it.
void endWaiting();

// The delays of the last heartbeats. It follows them while it is shown.
class NetDelayPanel : public ui::MPanel {
public:
    // A new one after the last has closed.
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
