#include "game/core/service/input/MyFocusManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/module/IPanel.h"
#include "game/core/service/ILayerManager.h"
#include "runtime/text/TextField.h"

namespace {

// Returns whether a panel, or the shade behind one, covers the object.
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
    stage_->on(ev::focusIn, this, &MyFocusManager::focused);
}

void MyFocusManager::dispose()
{
    const auto stage = std::exchange(stage_, nullptr).lock();
    if (!stage) return;
    stage->off(ev::focusByKey, this, &MyFocusManager::follow);
    stage->off(ev::focusByPointer, this, &MyFocusManager::follow);
    stage->off(ev::focusIn, this, &MyFocusManager::focused);
}

void MyFocusManager::follow(FocusEvent& event)
{
    // What can't be clicked can't be reached with Tab either.
    if (event.type() == ev::focusByKey && event.next && isCovered(*event.next)) return event.refuse();
    const auto* field = cast<TextField>(event.next);
    const bool typing = field && field->input();
    if (typing == ime::on()) return;
    // The focus moves before the input method is switched off. Otherwise the text being composed would still go into
    // the field that loses the focus.
    if (!typing) stage_->setFocus(event.next);
    ime::set(typing);
}

// A dialog may give the focus to its own field. This never switches the input method off: a control passes the focus on
// to its field, and the control's own event comes last.
void MyFocusManager::focused(FocusEvent& event)
{
    if (event.next && event.next->takesInputMethod()) ime::set(true);
}
