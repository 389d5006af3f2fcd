/*
 * Opens a panel on the tip layer by moving, growing and fading it in, and slides two panels side
 * by side. For the opening a container carries the panel, so that the tween changes the container
 * and not the panel's own scale and alpha. PanelGroupUtils::play() waits for a frame event of the
 * first panel, then placePair() measures both and centres them as a pair; reset() brings each to
 * the middle by itself.
 */
#include "game/widgets/view/motion/PanelEffect.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/service/ILayerManager.h"
#include "runtime/base/numbers.h"
#include "runtime/controls/Control.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/tween/Timeline.h"

namespace {

// By DirectType.
constexpr Point directions[] = {{0, 0},  {1, 0},      {0.7, -0.7}, {0, -1},   {-0.7, -0.7},
                                {-1, 0}, {-0.7, 0.7}, {0, 1},      {0.7, 0.7}};

// Carries a panel while it opens.
class Opening : public Container {
public:
    Opening(DisplayObject* panel, Fn shown) : panel_(panel), place_(panel->position()), shown_(std::move(shown)) {}

    // A panel that has finished opening no longer counts, so it can be shown again.
    bool opens(const DisplayObject* panel) const { return tween_ && panel_ == panel; }

    void start(Point shift, double scale, double seconds)
    {
        // Keeps the middle of the panel in place while it grows: 200 by 100 at (300, 200) with
        // scale 0.5 begins at (350, 225), plus the shift.
        const Point from = place_ + Point{panel_->width(), panel_->height()} * ((1 - scale) / 2) + shift;
        // Tween::from() ends at the values that the container has now, so it has to stand at its
        // final place first.
        move(place_);
        panel_->move(0, 0);
        add(panel_);
        panel_->on(ev::close, this, &Opening::closed);
        tween_ =
            Tween::from(Ref(this), seconds, {.x = from.x, .y = from.y, .scaleX = scale, .scaleY = scale, .alpha = 0},
                        {.ease = Ease::circOut, .onEnd = {this, &Opening::opened}});
    }

private:
    void opened()
    {
        // Hands the offset back to the panel. Nothing moves on the screen, but the panel's
        // position is again the one it had before the opening.
        move(0, 0);
        panel_->move(place_);
        if (const Fn shown = std::exchange(shown_, nullptr)) guarded(shown);
        // Cleared only after the callback, so that a show() of the same panel from within it is
        // still ignored.
        tween_ = nullptr;
        // The callback may have put the panel into another parent, which leaves the container
        // empty.
        if (count() == 0) removeFromParent();
    }

    void closed()
    {
        if (const auto tween = std::exchange(tween_, nullptr)) {
            tween->stop();
            panel_->move(place_);
        }
        removeFromParent();
    }

    Ref<DisplayObject> panel_;
    Point place_;
    Fn shown_;
    Ref<Tween> tween_; // until the panel is open
};

DisplayObject* viewOf(const Held<IPanel>& panel)
{
    return cast<DisplayObject>(panel.get());
}

} // namespace

void PanelEffect::show(DisplayObject* panel, Fn shown, int direction, double scale, double distance, double seconds)
{
    // The callback is called at once here, so that a caller doesn't wait for an opening that never
    // starts.
    if (!panel || direction < 0 || direction >= std::ssize(directions)) {
        if (shown) shown();
        return;
    }
    Container& layer = api().layerManager->getTipLayer();
    // A second call during the opening is ignored, together with its callback.
    for (const auto& child : layer.children())
        if (const auto* opening = cast<Opening>(child); opening && opening->opens(panel)) return;

    // start() works with the panel's width and height, so a control has to draw its pending
    // changes first.
    if (auto* control = cast<Control>(panel)) {
        control->invalidate();
        control->drawNow();
    }
    const auto opening = create<Opening>(panel, std::move(shown));
    layer.add(opening);
    opening->start(directions[direction] * distance, scale, seconds);
}

// --- Pairs ---

PanelGroupUtils::PanelGroupUtils(int gap) : gap_(gap), timeline_(create<Timeline>()) {}

PanelGroupUtils::~PanelGroupUtils() = default;

void PanelGroupUtils::init()
{
    timeline_->onEnd = {this, &PanelGroupUtils::arrived};
}

void PanelGroupUtils::play()
{
    if (!viewOf(panel1) || !viewOf(panel2)) return;
    // An earlier play() may still be waiting, perhaps on a different first panel.
    stopWaiting();
    waitingOn_ = viewOf(panel1);
    waitingOn_->on(ev::frame, this, &PanelGroupUtils::placePair);
}

void PanelGroupUtils::stopWaiting()
{
    if (const auto view = std::exchange(waitingOn_, nullptr).lock())
        view->off(ev::frame, this, &PanelGroupUtils::placePair);
}

void PanelGroupUtils::placePair()
{
    // Makes the wait last one frame; otherwise the pair would be placed anew on every frame.
    stopWaiting();
    if (!panel1 || !panel2) return;
    const double toSecond = panel1->layoutSize().x + gap_ + 5;
    // With a game width of 1000, panels 300 and 200 wide and a gap of 5, toSecond is 310 and left
    // is (1000 − 310 − 200) / 2 = 245, which puts the second panel at 555.
    const int left = halfDown(config().GAME_WIDTH - toSecond - panel2->layoutSize().x);
    timeline_->clear();
    slide(panel1, left);
    slide(panel2, left + toSecond);
    timeline_->restart();
}

void PanelGroupUtils::slide(const Held<IPanel>& panel, double x)
{
    const int y = halfDown(config().GAME_HEIGHT - panel->layoutSize().y);
    timeline_->add(Tween::to(Ref(viewOf(panel)), 0.5, {.x = x, .y = y}), 0);
}

void PanelGroupUtils::reset()
{
    timeline_->clear();
    for (const auto& panel : {panel1, panel2})
        if (panel) slide(panel, halfDown(config().GAME_WIDTH - panel->layoutSize().x));
    if (!timeline_->empty()) timeline_->restart();
}

void PanelGroupUtils::removePanel(const IPanel* panel)
{
    if (!panel || !(panel1 == panel || panel2 == panel)) return;
    // Keeps this object alive to the end of the method, even if something that finish() sets off
    // releases it.
    const Ref<PanelGroupUtils> self(this);
    stopWaiting();
    if (timeline_->playing()) timeline_->finish();
    // Runs while both panels are still set, so the one that is being removed slides to the middle
    // too.
    reset();
    (panel1 == panel ? panel1 : panel2) = {};
}

void PanelGroupUtils::dispose()
{
    stopWaiting();
    timeline_->clear();
    panel1 = panel2 = {};
    cbComplete = {};
}
