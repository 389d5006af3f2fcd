/*
 * Stacks three clips and shows at most one of them, as setState() and newly added icons decide.
 * Each clip animates its own pointer looks and, on a click, makes the button emit the state it
 * asks for; the state itself changes only when the listener calls setState().
 */
#include "game/features/activity/bar/ActivityStrechBtn.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/features/activity/bar/IconView.h"
#include "runtime/event/types.h"
#include "runtime/package/Clip.h"

ActivityStrechBtn::ActivityStrechBtn() = default;
ActivityStrechBtn::~ActivityStrechBtn() = default;

void ActivityStrechBtn::init()
{
    // A face asks for the opposite of the state it is shown in: this one is visible while the bar
    // is folded and asks to unfold it.
    foldFace_ = addFace("activity.foldBtn", STRECH_OUT);
    unfoldFace_ = addFace("activity.unFoldBtn", STRECH_IN);
    flashFace_ = addFace("activity.flashFoldBtn", STRECH_OUT);
    setHandCursor(true);
    bus::common().on(CommonModuleEvent::ADD_ACTIVITY_ICON, this, &ActivityStrechBtn::iconAdded);
}

// asksFor is kept as a view in the click handler, so its text must outlive the face; the constants
// of the class do.
Ref<Clip> ActivityStrechBtn::addFace(std::string_view art, std::string_view asksFor)
{
    auto face = AssetUtil::getAssetOr<Clip>(art);
    face->stop();
    face->goTo(1);
    add(face);
    hitArea(face->graphics(), {0, 0, width(), height()});

    const std::pair<EventType, int> frames[]{
        {ev::rollOver, 2}, {ev::rollOut, 1}, {ev::pointerDown, 3}, {ev::pointerUp, 1}};
    // The handler is stored in the clip itself, so it holds a plain pointer; a counted reference
    // would keep the clip alive for good.
    for (const auto& look : frames)
        face->on(look.first, [clip = face.get(), frame = look.second] { clip->goTo(frame); });
    face->on(ev::click, [button = Weak(this), asksFor] {
        if (button) button->emit(Event(asksFor));
    });
    return face;
}

void ActivityStrechBtn::setState(std::string_view state)
{
    folded_ = state == STRECH_IN;
    foldFace_->setVisible(folded_);
    unfoldFace_->setVisible(state == STRECH_OUT);
    // Any change of state ends the flashing, even a repeated one.
    flashFace_->setVisible(false);
}

void ActivityStrechBtn::iconAdded(DataEvent& event)
{
    const auto icon = event.data["icon"].as<OneActivityIcon>();
    if (!folded_ || !icon || icon->data->index == ActivityIconData::FIRST_ROW) return;
    // Slots count from 0, so with STRECH_NUM at 7 an icon in slot 6 is ignored and one in slot 7
    // lights the button up.
    if (event.data["index"].toInt() < IconView::STRECH_NUM) return;
    foldFace_->setVisible(false);
    flashFace_->setVisible(true);
}

void ActivityStrechBtn::dispose()
{
    bus::common().off(CommonModuleEvent::ADD_ACTIVITY_ICON, this, &ActivityStrechBtn::iconAdded);
    removeAll();
    removeFromParent();
}
