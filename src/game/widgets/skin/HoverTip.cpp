#include "game/widgets/skin/HoverTip.h"

#include "game/features/tips/NewTipsUtil.h"

HoverTip::HoverTip(DisplayObject& target, std::function<void(Point)> show) : show_(std::move(show))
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
    if (std::exchange(shown_, false)) NewTipsUtil::getInstance().hide();
}

Ref<HoverTip> textTip(DisplayObject& target, std::function<std::string()> text)
{
    return create<HoverTip>(target, [text = std::move(text)](Point at) {
        NewTipsUtil::getInstance().show(text(), nullptr, {at.x, at.y, 0, 0});
    });
}
