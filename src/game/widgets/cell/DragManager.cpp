#include "game/widgets/cell/DragManager.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/types/DragActionType.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/display/Stage.h"

namespace {

// Asks the topmost object under the pointer that accepts drops. Transparent objects, and those that take no pointer,
// are asked too; objects that accept no drops are passed over.
void askTarget(const Stage& stage, DragData& drag)
{
    const auto* source = cast<DisplayObject>(drag.dragSource.get());
    for (const auto& object : stage.objectsAt(*drag.dragLoc))
        for (DisplayObject* level = object.get(); level && level != &stage; level = level->parent()) {
            if (level == source) {
                drag.action = DragActionType::ONSELF;
                return;
            }
            if (auto* target = cast<IAcceptDrag>(level)) {
                drag.dragTarget = target;
                drag.action = target->dragDrop(drag);
                return;
            }
        }
}

void complete(DragData& drag)
{
    const auto source = drag.dragSource;
    source->dragStop(drag);
    bus::common().emit(CommonModuleEvent::DRAG_COMPLETE);
}

} // namespace

DragManager::~DragManager()
{
    if (cursorHidden_) cursor::show();
}

bool DragManager::startDrag(IDragable& source, bool proxyEnable, bool, bool showCursor)
{
    arm(source, proxyEnable);
    // Listens on the stage, because the source may be covered or removed before the release.
    if (stage_) stage_->on(ev::pointerUp, this, &DragManager::putBack, {.capture = true});
    cursorHidden_ = !showCursor;
    if (cursorHidden_) cursor::hide();
    return true;
}

void DragManager::arm(IDragable& source, bool proxyEnable)
{
    abandon();
    end();
    drag_.dragSource = &source;
    if (auto* object = cast<Dispatcher>(drag_.dragSource.get()))
        object->on(IDragable::CONTENT_LEAVES, this, &DragManager::contentLeaves);
    proxyEnable_ = proxyEnable;
    stage_ = layer_ ? layer_->stage() : nullptr;
    if (!stage_) return;
    stage_->on(ev::pointerMove, this, &DragManager::moved);
    stage_->on(ev::deactivate, this, &DragManager::windowLeft);
}

void DragManager::disarm()
{
    if (!stage_) return;
    stage_->off(ev::pointerMove, this, &DragManager::moved);
    stage_->off(ev::pointerUp, this, &DragManager::putBack, true);
}

void DragManager::putBack()
{
    if (!drag_.dragSource) return;
    disarm();
    // With a picture on the pointer the drag isn't over: released() gets the same event and ends it.
    DragData drag = proxy_ ? drag_ : end();
    drag.action = DragActionType::ONSELF;
    game().selfPlayer->isDrag = false;
    const auto source = drag.dragSource;
    source->dragStop(drag);
}

// The source gets the action UNDRAG, because a bag may take NONE to mean that the thing was thrown away.
void DragManager::contentLeaves()
{
    if (proxy_) return acceptDrag();
    DragData drag = end();
    const auto source = drag.dragSource;
    source->dragStop(drag);
}

void DragManager::moved()
{
    disarm();
    // Captures the release, so that no other listener can stop it first.
    if (drag_.dragSource && showProxy()) stage_->on(ev::pointerUp, this, &DragManager::released, {.capture = true});
}

bool DragManager::showProxy()
{
    if (proxy_) return true;
    image_ = drag_.dragSource->getDragImage();
    if (!image_ || !layer_ || !stage_) {
        end();
        return false;
    }
    proxy_ = create<Container>();
    proxy_->add(image_);
    adjustDragPos();
    proxy_->setTakesPointer(proxyEnable_);
    proxy_->setChildrenTakePointer(proxyEnable_);
    proxy_->move(layer_->pointer());
    layer_->add(proxy_);
    proxy_->on(ev::leaveStage, this, &DragManager::abandon);
    rt::startDrag(proxy_.get(), {.centred = true});
    game().selfPlayer->isDrag = true;
    return true;
}

void DragManager::adjustDragPos()
{
    if (image_) image_->move(-image_->width() / 2, -image_->height() * 0.75);
}

void DragManager::released(PointerEvent& event)
{
    if (!proxy_) return;
    const Ref<Stage> stage = proxy_->stage();
    DragData drag = end();
    drag.action = DragActionType::NONE;
    drag.dragLoc = event.stagePoint;
    askTarget(*stage, drag);
    complete(drag);
}

// The release will go to another window, so the drag must end now. As in contentLeaves(), the source gets UNDRAG.
void DragManager::windowLeft()
{
    if (proxy_)
        acceptDrag();
    else
        putBack();
}

void DragManager::abandon()
{
    drag_.action = DragActionType::NONE;
    acceptDrag();
}

void DragManager::acceptDrag()
{
    if (!proxy_) return;
    DragData drag = end();
    complete(drag);
}

DragData DragManager::end()
{
    disarm();
    if (auto* source = cast<Dispatcher>(drag_.dragSource.get()))
        source->off(IDragable::CONTENT_LEAVES, this, &DragManager::contentLeaves);
    if (stage_) {
        stage_->off(ev::pointerUp, this, &DragManager::released, true);
        stage_->off(ev::deactivate, this, &DragManager::windowLeft);
    }
    if (const auto proxy = std::exchange(proxy_, nullptr)) {
        proxy->off(ev::leaveStage, this, &DragManager::abandon);
        proxy->removeFromParent();
    }
    image_ = nullptr;
    if (std::exchange(cursorHidden_, false)) cursor::show();
    return std::exchange(drag_, {});
}

bool ClickDragManager::startDrag(IDragable& source, bool proxyEnable, bool showFast, bool)
{
    arm(source, proxyEnable);
    if (showFast) showProxy();
    return true;
}

// After a release over the source, the source is told twice: first that it keeps its content, then of the drop.
void ClickDragManager::released(PointerEvent& event)
{
    const auto* source = cast<DisplayObject>(drag_.dragSource.get());
    if (source && source->contains(cast<DisplayObject>(event.target()))) putBack();
    DragManager::released(event);
}
