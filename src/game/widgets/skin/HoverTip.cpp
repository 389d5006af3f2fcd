/*
 * Links a tip to the pointer events of one display object. HoverTip decides when to show and hide;
 * textTip() supplies what to show, asking for the text and the tooltip functions anew each time.
 */
#include "game/widgets/skin/HoverTip.h"

#include "game/features/tips/NewTipsUtil.h"

const TipCalls& gameTips()
{
    static const TipCalls calls{[](const std::string& text, const Value& nothing, const Rect& at) {
                                    NewTipsUtil::getInstance().show(text, nothing, at);
                                },
                                [] { NewTipsUtil::getInstance().hide(); }};
    return calls;
}

HoverTip::HoverTip(DisplayObject& target, std::function<void(Point)> show, Callback<> hide)
    : show_(std::move(show)), hide_(std::move(hide))
{
    target.on(ev::rollOver, this, &HoverTip::show);
    target.on(ev::rollOut, this, &HoverTip::hide);
    target.on(ev::leaveStage, this, &HoverTip::hide);
}

void HoverTip::show(PointerEvent& event)
{
    shown_ = true;
    show_(event.stagePoint);
}

void HoverTip::hide()
{
    // The flag is cleared first, so a rollOut followed by leaveStage or the destructor hides the
    // tip once, and a tip that never showed hides nothing.
    if (std::exchange(shown_, false)) hide_();
}

Ref<HoverTip> textTip(DisplayObject& target, std::function<std::string()> text, const TipCalls& (*calls)())
{
    return create<HoverTip>(
        target,
        [text = std::move(text), calls](Point at) {
            calls().show(text(), nullptr, {at.x, at.y, 0, 0});
        },
        [calls] { calls().hide(); });
}
