/*
 * Paints button faces onto a sprite's own graphics and drives them through one shared listener.
 * The binder's relay() turns pointer events into doMouse calls on the event's target. Those keep
 * isMouseDown_, run the overridable action steps and draw the matching face. The core button hooks
 * its tip, handler, sound and grey look onto these steps, and the tip sprite uses only the over
 * and out steps.
 */
#include "game/widgets/ui/button/MSurfaceButton.h"

#include "game/core/art/ColorUtils.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/core/common/display.h"
#include "game/core/service/SoundManager.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/skin/Button.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace ui {

namespace {

// An empty set stands for all four kinds. The result may refer to the argument, so it must not
// outlive it.
const SurfaceButtonBinder::Kinds& orAll(const SurfaceButtonBinder::Kinds& events)
{
    static const SurfaceButtonBinder::Kinds all{ev::pointerOver, ev::pointerOut, ev::pointerDown, ev::pointerUp};
    return events.empty() ? all : events;
}

// With withoutFace the default effect stands in for a missing picture: it happens when the face is
// null and not when there is one. A rule that is neither of the two named here switches the effect
// off.
bool happens(int rule, const Ref<Bitmap>& face)
{
    return rule == MSurfaceButton::always || (rule == MSurfaceButton::withoutFace && !face);
}

// Also hides the tip when the owner leaves the stage. The binder can't tell the owner of that: it is no longer above
// it.
void showTip(DisplayObject& owner, const SurfaceTipInfo& tip, std::string_view html)
{
    // If the tip can't show, no listener is added either.
    if (!tip.canShow()) return;
    const Point at = owner.toStage(tip.getLocByDir(toInt32(owner.width()), toInt32(owner.height())));
    auto& tips = NewTipsUtil::getInstance();
    tips.show(html, nullptr, {at.x, at.y, -1, -1});
    owner.on(ev::leaveStage, &tips, &NewTipsUtil::hide);
}

// Also runs when no tip was shown. The tip window is shared, so this hides whatever it shows at
// the time.
void hideTip(DisplayObject& owner)
{
    auto& tips = NewTipsUtil::getInstance();
    owner.off(ev::leaveStage, &tips, &NewTipsUtil::hide);
    tips.hide();
}

} // namespace

// --- SurfaceButtonBinder ---

SurfaceButtonBinder& SurfaceButtonBinder::inst()
{
    static PerGame<SurfaceButtonBinder> binder;
    return binder();
}

void SurfaceButtonBinder::bind(Dispatcher& target, const Kinds& events)
{
    for (const auto& kind : orAll(events)) target.on(kind, this, &SurfaceButtonBinder::relay);
}

// Needs the same kinds as bind(): a smaller set leaves the other listeners in place.
void SurfaceButtonBinder::unbind(Dispatcher& target, const Kinds& events)
{
    for (const auto& kind : orAll(events)) target.off(kind, this, &SurfaceButtonBinder::relay);
}

// Looks at the target, not at the object that was bound, so an event from a child that is no
// surface sprite passes through. Handled events are stopped. A press on a sprite that isn't a
// button is not handled and travels on.
void SurfaceButtonBinder::relay(Event& event)
{
    auto* sprite = cast<ISurfaceSprite>(event.target());
    auto* button = cast<ISurfaceButton>(event.target());
    if (sprite && event.type() == ev::pointerOver)
        sprite->doMouseOver();
    else if (sprite && event.type() == ev::pointerOut)
        sprite->doMouseOut();
    else if (button && event.type() == ev::pointerDown)
        button->doMouseDown();
    else if (button && event.type() == ev::pointerUp)
        button->doMouseUp();
    else
        return;
    event.stop();
}

// Keeps the position on whole pixels, so x() and y() can differ from what was passed.
void MSurfaceSprite::move(double x, double y)
{
    Container::move(toInt32(x), toInt32(y));
}

// --- MSurfaceButton ---

const Filters MSurfaceButton::DEFAULT_OVER_FILTERS = skin::Button::overFilter();
const Filters MSurfaceButton::DEFAULT_OUT_FILTERS;

MSurfaceButton::MSurfaceButton(Ref<Bitmap> common, Ref<Bitmap> over, Ref<Bitmap> down)
{
    setSource(std::move(common), std::move(over), std::move(down));
}

void MSurfaceButton::init()
{
    MSurfaceSprite::init();
    initBaseData();
    setHandCursor(true);
}

// Runs in init() and again in dispose(). Whatever an owner sets in these fields before init() is
// overwritten.
void MSurfaceButton::initBaseData()
{
    isMouseDown_ = forceReplace = false;
    enableDefaultOver = enableDefaultDown = withoutFace;
}

// Draws the common face whatever the pointer is doing; the over or down face returns with the next
// pointer event.
void MSurfaceButton::setSource(Ref<Bitmap> common, Ref<Bitmap> over, Ref<Bitmap> down)
{
    common_ = std::move(common);
    over_ = std::move(over);
    down_ = std::move(down);
    drawFace(common_);
}

// A missing face leaves the last drawing in place, so a button with only a common face keeps it
// under the pointer. With forceReplace a missing face clears the button instead.
void MSurfaceButton::drawFace(const Ref<Bitmap>& face)
{
    if (face || forceReplace) graphics().clear();
    if (face) paintRect(graphics(), face->rect(), *face);
}

void MSurfaceButton::doMouseOver()
{
    doOverAction();
    drawFace(over_);
}

// Leaving during a press ends it with the up action but without a click. A release that follows
// finds isMouseDown_ false and doesn't click either.
void MSurfaceButton::doMouseOut()
{
    doOutAction();
    if (changed(isMouseDown_, false)) doUpAction();
    drawFace(common_);
}

void MSurfaceButton::doMouseDown()
{
    if (!changed(isMouseDown_, true)) return;
    drawFace(down_);
    doDownAction();
}

// A click needs a press that began here and wasn't ended by leaving. The click action may dispose
// the button, so the reference keeps it alive until drawFace() has run.
void MSurfaceButton::doMouseUp()
{
    const Ref<MSurfaceButton> held(this);
    if (changed(isMouseDown_, false)) {
        doUpAction();
        doClickAction();
    }
    drawFace(over_);
}

// Over and out test the same rule and face, so an effect that was put on is also taken off. Down
// and up are paired in the same way.
void MSurfaceButton::doOverAction()
{
    if (happens(enableDefaultOver, over_)) doDefaultOverAction();
}

void MSurfaceButton::doOutAction()
{
    if (happens(enableDefaultOver, over_)) doDefaultOutAction();
}

void MSurfaceButton::doDownAction()
{
    if (happens(enableDefaultDown, down_)) doDefaultDownAction();
}

void MSurfaceButton::doUpAction()
{
    if (happens(enableDefaultDown, down_)) doDefaultUpAction();
}

// The reference keeps the button alive while the base class disposes it, since fields are still
// written afterwards.
void MSurfaceButton::dispose()
{
    const Ref<MSurfaceButton> held(this);
    MSurfaceSprite::dispose();
    initBaseData();
    common_ = over_ = down_ = nullptr;
}

// --- With tips ---

Point SurfaceTipInfo::getLocByDir(int width, int height) const
{
    using namespace DirectType;
    // A side gives the middle of that edge, and a corner gives the corner. For a button of 100 by
    // 40, RIGHT gives {100, 20} and BOTTOM {50, 40}, before tipOffset is added.
    const int x = tipDir == TOP || tipDir == BOTTOM                           ? halfDown(width)
                  : holds(std::array{RIGHT_TOP, RIGHT, RIGHT_BOTTOM}, tipDir) ? width
                                                                              : 0;
    const int y = tipDir == LEFT || tipDir == RIGHT                              ? halfDown(height)
                  : holds(std::array{LEFT_BOTTOM, BOTTOM, RIGHT_BOTTOM}, tipDir) ? height
                                                                                 : 0;
    return {x + tipOffset.x, y + tipOffset.y};
}

// Sets the default glow, so an owner's own over filters have to be given after init().
void MSurfaceCoreButton::initBaseData()
{
    MSurfaceButton::initBaseData();
    enabled_ = true;
    overFilters_ = DEFAULT_OVER_FILTERS;
}

void MSurfaceCoreButton::setEnabled(bool enabled)
{
    if (!changed(enabled_, enabled)) return;
    ColorUtils::setGray(*this, !enabled);
    setTakesPointer(enabled);
}

// A label larger than the button starts at its edge: for widths of 60 and 80 the half difference
// of −10 is raised to 0. Null only removes the present label, which dispose() relies on.
void MSurfaceCoreButton::setLabel(Ref<DisplayObject> label)
{
    if (label == label_) return;
    if (label_) label_->removeFromParent();
    label_ = std::move(label);
    if (!label_) return;
    label_->move(std::max(halfDown(width() - label_->width()), 0), std::max(halfDown(height() - label_->height()), 0));
    add(label_);
}

void MSurfaceCoreButton::doOverAction()
{
    MSurfaceButton::doOverAction();
    showTip(*this, tip, "<font align='center'>" + tip.tip + "</font>");
}

// A button that is disabled under the pointer still hears that the pointer leaves, and must stay grey.
void MSurfaceCoreButton::doOutAction()
{
    MSurfaceButton::doOutAction();
    if (!enabled_) ColorUtils::setGray(*this);
    hideTip(*this);
}

void MSurfaceCoreButton::doDownAction()
{
    MSurfaceButton::doDownAction();
    handler.down(*this);
}

// Called by doMouseUp(), which holds a reference, so the handler may dispose the button. The sound
// needs none of its fields.
void MSurfaceCoreButton::doClickAction()
{
    handler.click(*this);
    SoundManager::instance().playSound(SoundManager::COMMON_BTN);
}

// Takes the label off while the button is still whole, then lets the base class reset the rest.
void MSurfaceCoreButton::dispose()
{
    tip = {};
    handler = {};
    setLabel(nullptr);
    MSurfaceButton::dispose();
}

// Passes the text as it stands, without the centring that the core button adds, and leaves out the
// default over effect.
void MSurfaceTipSprite::doOverAction()
{
    showTip(*this, tip, tip.tip);
}

void MSurfaceTipSprite::doOutAction()
{
    hideTip(*this);
}

} // namespace ui
