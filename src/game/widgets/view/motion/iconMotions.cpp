/*
 * Shows a pulsing halo, turns objects about a point and flies them across the tip layer. Halo and
 * flights are kept alive by their own timeline, tween or timer, so they end by letting go of
 * these. An item flight loads its icon first and then goes through FlyAction::fly(), whose landing
 * calls the virtual dispose() and so cleans up for both classes.
 */
#include "game/widgets/view/motion/iconMotions.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/timers.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/host/errors.h"
#include "runtime/tween/Timeline.h"

// --- Halo ---

namespace {

constexpr uint32_t haloColour = 0xFFFF00;

} // namespace

HaloRollEffet::HaloRollEffet() : halo_(create<Container>())
{
    halo_->graphics().line(3, haloColour);
    halo_->graphics().rect(0, 0, 53, 53);
    halo_->setTakesPointer(false);
}

HaloRollEffet::~HaloRollEffet() = default;

void HaloRollEffet::show(Container& target, double seconds, bool isStop)
{
    // Ending an earlier run empties a handler that may hold the last reference to this object.
    const Ref<HaloRollEffet> self(this);
    completeFun();
    target.add(halo_);
    timeline_ = create<Timeline>();
    timeline_->append(Tween::fromTo(halo_, seconds, {.alpha = 1, .filter = glow(haloColour, 0, 0, 0, 1)},
                                    {.alpha = 0.4, .filter = glow(haloColour, 1, 10, 10, 2)}));
    // `repeat` counts the runs after the first: 1 gives two glows, 4 gives five.
    timeline_->repeat = isStop ? 4 : 1;
    timeline_->onEnd = [self] { self->completeFun(); };
    timeline_->play();
}

void HaloRollEffet::completeFun()
{
    halo_->removeFromParent();
    if (const auto timeline = std::exchange(timeline_, nullptr)) {
        timeline->clear();
        // The object holds the timeline, and the timeline's handler holds the object. Emptying the
        // handler breaks that circle.
        timeline->onEnd = {};
    }
}

void RotateUtils::setRotation(DisplayObject& object, std::optional<Point> registerPoint, double rotation)
{
    const Point centre = registerPoint.value_or(object.position());
    // Only the difference is turned: going from 30 to 90 degrees carries the position 60 degrees
    // round the centre. If the centre is the object's own position, the offset is zero and it
    // stays in place.
    const Matrix turn = Matrix::placing(centre.x, centre.y, 1, 1, rotation - object.rotation());
    object.move(turn.apply(object.position() - centre));
    object.setRotation(rotation);
}

// --- Flights ---

FlyAction::FlyAction() = default;
FlyAction::~FlyAction() = default;

void FlyAction::fly(const Ref<DisplayObject>& object, Point start, Point destination, double scaleX, double scaleY,
                    Handler finish, Handler begin, int seconds)
{
    object_ = object;
    destination_ = destination;
    begin_ = std::move(begin);
    finish_ = std::move(finish);
    // The container does the flying and scaling, so the object sits at its origin.
    object->move(0, 0);
    add(object);
    move(start);
    api().layerManager->getTipLayer().add(this);
    tween_ = Tween::to(Ref(this), seconds, {.x = destination.x, .y = destination.y, .scaleX = scaleX, .scaleY = scaleY},
                       {.onStart = {this, &FlyAction::begun}, .onEnd = {this, &FlyAction::landed}});
}

void FlyAction::begun()
{
    if (const Handler begin = std::exchange(begin_, nullptr)) begin(*object_);
}

void FlyAction::landed()
{
    // Until now the object stood at 0, 0 in the container. `finish` can now hang it on a layer
    // with the same coordinates without moving it.
    object_->move(destination_);
    // A failing handler must not keep dispose() from running.
    if (const Handler finish = std::exchange(finish_, nullptr)) guarded([&] { finish(*object_); });
    dispose();
}

void FlyAction::dispose()
{
    const Ref<FlyAction> self(this);
    if (const auto tween = std::exchange(tween_, nullptr)) tween->stop();
    begin_ = finish_ = nullptr;
    removeFromParent();
}

void ItemFlyAction::show(int templateId, Point start, std::optional<Point> destination, Handler finish)
{
    const auto* item = ItemTemplateList::getTemplate(templateId);
    if (!item) return;
    const auto& bag = *game().bagInfo;
    const Point to = destination.value_or(Point{static_cast<double>(bag.bagX), static_cast<double>(bag.bagY)});

    // Nothing reports a picture that fails to load. The timer keeps this object alive until the icon has loaded, or is
    // too late to be worth showing.
    constexpr int patience = 120'000;
    cancel(std::exchange(waiting_, afterInGame(patience, [self = Ref(this)] { self->dispose(); })));
    picture_.load(api().pathManager->getDisplayItemPath(item->iconPath()),
                  [this, start, to, finish = std::move(finish)](const Ref<Bitmap>& picture) {
                      icon_ = create<BitmapView>(picture);
                      // This must come before the cancelling: fly() gives the object new holders,
                      // and until then the timer may be the only one.
                      fly(icon_, start, to, 1, 1, finish);
                      cancel(std::exchange(waiting_, 0));
                  });
}

void ItemFlyAction::dispose()
{
    const Ref<ItemFlyAction> self(this);
    cancel(std::exchange(waiting_, 0));
    picture_.release();
    if (const auto icon = std::exchange(icon_, nullptr)) icon->removeFromParent();
    FlyAction::dispose();
}
