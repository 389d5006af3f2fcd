#pragma once

#include "game/core/common/Held.h"
#include "game/core/module/IPanel.h"
#include "runtime/base/Callback.h"

namespace rt {
class Timeline;
}

namespace PanelEffect {

// Fades a panel in on the tip layer, from `distance` pixels away in a direction (DirectType, 0 for none), growing about
// its middle. Then `shown` puts it on its own layer. It isn't called for a panel that closes meanwhile, nor for one
// that is opening already; for an unknown direction it is called at once.
void show(DisplayObject* panel, Fn shown, int direction = 0, double scale = 1, double distance = 100,
          double seconds = 0.3);

} // namespace PanelEffect

// Two panels that slide to the middle of the game, as a pair or each on its own.
class PanelGroupUtils : public Object, public virtual IDispose {
public:
    // The pair stands 5 pixels and the gap apart.
    explicit PanelGroupUtils(int gap = 0);
    ~PanelGroupUtils() override;
    void init() override;

    // Side by side, in the next frame, when their sizes are known. Takes both.
    void play();
    // Each to the middle.
    void reset();
    // The same, and then that one is forgotten.
    void removePanel(const IPanel* panel);
    void dispose() override;

    Held<IPanel> panel1;
    Held<IPanel> panel2;
    Callback<> cbComplete; // whenever they have arrived

private:
    void placePair();
    void slide(const Held<IPanel>& panel, double x);
    void stopWaiting();
    void arrived() { cbComplete(); }

    int gap_;
    Weak<DisplayObject> waitingOn_; // for its next frame; `panel1` may be another by then
    Ref<Timeline> timeline_;
};
