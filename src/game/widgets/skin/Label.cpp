#include "game/widgets/skin/Label.h"

#include "runtime/base/text.h"

namespace skin {

namespace {

// What a look leaves open is as in a new field, not as in the look before.
TextFormat wholeFormat(const Look& look)
{
    TextFormat format{Texts(), 12, 0, false, false, false, Align::left, 0, 0, 0};
    format.take(look.format);
    return format;
}

// Dark round light texts, light round black ones.
Filter outlineOf(const TextFormat& format)
{
    return format.color.value_or(0) == 0 ? glow(0xFFFFFF, 1, 2, 2, 8) : glow(0, 1, 2, 2, 10);
}

} // namespace

Label::Label()
{
    setTakesPointer(false);
    setWheelEnabled(false);
    setSelectable(false);
    setWordWrap(true);
    setAutoSize(AutoSize::left);
}

void Label::setSkin(NodeRef node)
{
    skin_ = needed(std::move(node));
    setAutoSize(AutoSize::none);
    setName(skin_->name);
    noFilter_ = noFilter_ || !skin_->outlined;
    setState("normal");
}

void Label::setState(std::string_view name)
{
    const Look* look = skin_ ? skin_->state(name) : nullptr;
    if (!look) return;
    state_ = name;
    move(skin_->x + look->box.x, skin_->y + look->box.y);
    setWidth(look->box.width);
    setHeight(look->box.height);
    setDefaultFormat(wholeFormat(*look));
    if (!noFilter_) setFilters(look->outlined ? Filters{outlineOf(look->format)} : Filters{});
    setHtmlText(content_.value_or(look->content));
}

void Label::setSkinContent(std::optional<std::string> content)
{
    if (!skin_ || !skin_->state(state_)) return;
    content_ = std::move(content);
    setState(std::string(state_));
}

void Label::setNoFilterFlag(bool flag)
{
    noFilter_ = flag;
    if (flag) setFilters({});
}

void Label::setTooltip(std::string text)
{
    setTooltip([text = std::move(text)] { return text; });
}

void Label::setTooltip(std::function<std::string()> text)
{
    tip_ = textTip(*this, std::move(text));
}

void Label::dispose()
{
    removeTooltip();
    removeFromParent();
}

} // namespace skin
