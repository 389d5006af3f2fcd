#pragma once

#include "game/widgets/ui/panel/MPanel.h"

class SystemOpenTemplate;

// Celebrates a system that has opened. One panel shows at a time, and a click anywhere on it brings the next.
class OpenTipPanel : public ui::MPanel {
public:
    static constexpr Point SIZE{360, 216};

    // Receives the system's id, true, and the place on the stage where the panel was.
    using Closed = std::function<void(int systemId, bool confirmed, Point from)>;

    // Queues a panel as soon as its art has loaded. When the art fails to load, `closed` is called at once.
    static void show(const SystemOpenTemplate& system, Closed closed);
    // Shows the first panel of the queue. When the queue is empty and no art is on its way, calls finishCallBack().
    static void showOpenTipPanel();
    static bool showing();
    // Called once, when the queue has run empty.
    static Fn& finishCallBack();

    OpenTipPanel(const SystemOpenTemplate& system, Closed closed);
    ~OpenTipPanel() override;

    void dispose() override;

protected:
    void configUI() override;

private:
    void clicked() { disposeWithEffect(); }

    int systemId_;
    std::string name_;
    std::string shortcut_;
    Closed closed_;
    Ref<Container> button_;
};
