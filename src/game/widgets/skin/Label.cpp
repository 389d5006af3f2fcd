/*
 * Shows a node's text with the place, size, format and outline of the current state. setState()
 * applies all of these, and the other setters work through it or last until it runs again. Two
 * things outlive a state and override the node: the text from setSkinContent() and the flag
 * against outlines.
 */
#include "game/widgets/skin/Label.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/text.h"

namespace skin {

namespace {

// Fills what the look leaves open with the values of a new field, so that nothing of the previous look remains.
TextFormat wholeFormat(const Look& look)
{
    TextFormat format{Texts(), 12, 0, false, false, false, Align::left, 0, 0, 0};
    format.take(look.format);
    return format;
}

PerGame<TipCalls> labelTips;

} // namespace

const Filters Label::FILTER_BLACK{glow(0, 1, 2, 2, 10)};
const Filters Label::FILTER_WHITE{glow(0xFFFFFF, 1, 2, 2, 8)};
const TextFormat Label::DEFAULT_FORMAT{.font = Texts{"SimSun"},
                                       .size = 12,
                                       .color = 0,
                                       .bold = false,
                                       .italic = false,
                                       .underline = false,
                                       .align = Align::left,
                                       .leading = 0,
                                       .letterSpacing = 0};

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
    // From here on the box comes from the node, not from the length of the text.
    setAutoSize(AutoSize::none);
    setName(skin_->name);
    // Once true, this stays true for later nodes too; only setNoFilterFlag(false) clears it.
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
    // A look without a colour counts as black, matching the 0 that wholeFormat() fills in, and so
    // gets the white outline.
    const bool black = look->format.color.value_or(0) == 0;
    if (!noFilter_) setFilters(!look->outlined ? Filters() : black ? FILTER_WHITE : FILTER_BLACK);
    // An empty string in content_ still replaces the node's text; only std::nullopt falls back to
    // it.
    setHtmlText(content_.value_or(look->content));
}

void Label::setSkinContent(std::optional<std::string> content)
{
    // Without a node or a valid state the text isn't even stored, so call this after setSkin().
    if (!skin_ || !skin_->state(state_)) return;
    content_ = std::move(content);
    // Passes a copy, because setState() assigns its argument to state_ and a view of state_ would
    // point into the string being changed.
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
    // Looked up at each showing, so setupToolTip() may come later than this call.
    tip_ = textTip(*this, std::move(text), []() -> const TipCalls& { return labelTips(); });
}

void Label::setupToolTip(TipCalls::Show show, Callback<> hide)
{
    labelTips() = {std::move(show), std::move(hide)};
}

void Label::dispose()
{
    removeTooltip();
    removeFromParent();
}

} // namespace skin
