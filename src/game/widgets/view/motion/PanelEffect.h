#pragma once

#include "game/core/common/Held.h"
#include "game/core/module/IPanel.h"
#include "runtime/base/Callback.h"

namespace rt {
class Timeline;
}

namespace PanelEffect {

// Fades a panel in on the tip layer. It comes from `distance` pixels away in a direction (DirectType, 0 for none), and
// grows about its middle. Then `shown` puts the panel on its own layer.
// `shown` isn't called for a panel that closes meanwhile, nor for one that is opening already. For an unknown direction
// it is called at once.
void show(DisplayObject* panel, Fn shown, int direction = 0, double scale = 1, double distance = 100,
          double seconds = 0.3);

} // namespace PanelEffect

// Two panels that slide to the middle of the game, as a pair or each on its own.
class PanelGroupUtils : public Object, public virtual IDispose {
public:
    // Side by side, the panels stand 5 pixels and `gap` apart.
    explicit PanelGroupUtils(int gap = 0);
    ~PanelGroupUtils() override;
    void init() override;

    // Slides the panels side by side, beginning in the next frame, when their sizes are known. Does nothing unless both
    // are set.
    void play();
    // Slides each panel to the middle by itself.
    void reset();
    // Calls reset(), then forgets that panel.
    void removePanel(const IPanel* panel);
    void dispose() override;

    Held<IPanel> panel1;
    Held<IPanel> panel2;
    Callback<> cbComplete; // called each time that the panels have arrived

private:
    void placePair();
    void slide(const Held<IPanel>& panel, double x);
    void stopWaiting();
    void arrived() { cbComplete(); }

    int gap_;
    Weak<DisplayObject> waitingOn_; // the panel whose next frame starts the slide; `panel1` may be another one by then
    Ref<Timeline> timeline_;
};
