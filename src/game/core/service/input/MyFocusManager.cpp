#include "game/core/service/input/MyFocusManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/module/IPanel.h"
#include "game/core/service/ILayerManager.h"
#include "runtime/text/TextField.h"

namespace {

// By a panel or its shade.
bool isCovered(const DisplayObject& object)
{
    const Rect area = object.bounds(object.stage());
    const DisplayObject* above = object.stage()->targetAt({area.x + area.width / 2, area.y + area.height / 2});
    while (above && !cast<const IPanel>(above)) above = above->parent();
    return above && !above->contains(&object);
}

} // namespace

void MyFocusManager::init()
{
    stage_ = api().layerManager->getPopLayer().stage();
    stage_->on(ev::focusByKey, this, &MyFocusManager::follow);
    stage_->on(ev::focusByPointer, this, &MyFocusManager::follow);
}

void MyFocusManager::dispose()
{
    const auto stage = std::exchange(stage_, nullptr).lock();
    if (!stage) return;
    stage->off(ev::focusByKey, this, &MyFocusManager::follow);
    stage->off(ev::focusByPointer, this, &MyFocusManager::follow);
}

void MyFocusManager::follow(FocusEvent& event)
{
    // What can't be clicked can't be reached with Tab either.
    if (event.type() == ev::focusByKey && event.next && isCovered(*event.next)) return event.refuse();
    const auto* field = cast<TextField>(event.next);
    const bool typing = field && field->input();
    if (typing == ime::on()) return;
    // The focus first: what is being composed would else count as typed into the field it leaves.
    if (!typing) stage_->setFocus(event.next);
    ime::set(typing);
}
