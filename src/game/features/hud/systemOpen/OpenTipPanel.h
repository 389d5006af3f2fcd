#pragma once

#include "game/widgets/ui/panel/MPanel.h"

class SystemOpenTemplate;

// Celebrates a system that has opened. One shows at a time; a click anywhere on it brings the next.
class OpenTipPanel : public ui::MPanel {
public:
    static constexpr Point SIZE{360, 216};

    // The system's id, true, and where on the stage the panel was.
    using Closed = std::function<void(int systemId, bool confirmed, Point from)>;

    // Queues a panel as soon as its art is in. Art that fails to load counts as a panel closed at once.
    static void show(const SystemOpenTemplate& system, Closed closed);
    // The head of the queue, or the end of it all.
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
