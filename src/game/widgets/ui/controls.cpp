/*
 * Gives a check box, a combo box and a text area their fixed look and adapts how they react to
 * clicks, layers and the wheel. The first two mostly set styles on top of their base class. The
 * text area wraps a text field: its setters mark what has become invalid, and draw() then brings
 * state, format and layout up to date, in that order, because each can change the room that the
 * text needs. Methods that depend on the finished layout call drawNow() first.
 */
#include "game/widgets/ui/controls.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/ILayerManager.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"

namespace ui {

namespace {

constexpr uint32_t yellow = 0xFFFC00;

} // namespace

// --- MCheckBox ---

void MCheckBox::configUI()
{
    CheckBox::configUI();
    setStyle("textFormat", textFormat(12, yellow));
    setStyle("disabledTextFormat", textFormat(12, yellow));
    labelField().setFilters({outline()});
    setHandCursor(true);
}

void MCheckBox::setSize(double width, double)
{
    // The height passed in is ignored.
    CheckBox::setSize(width, 20);
}

void MCheckBox::setLabelColor(uint32_t color)
{
    // Starts from the current format, so that font, size and the rest survive the change of
    // colour.
    setLabelFormat(formatWith(style("textFormat").format(), {.color = color}));
}

void MCheckBox::setClickEnabled(bool enabled)
{
    clickEnabled_ = enabled;
    if (enabled)
        off(ev::click, this, &MCheckBox::swallow);
    else
        on(ev::click, this, &MCheckBox::swallow, {.priority = 99});
}

// --- MComboBox ---

void MComboBox::init()
{
    ComboBox::init();
    setEditable(startsEditable_);
    initStyle();
    drawNow();
}

void MComboBox::initStyle()
{
    const TextFormat format = formatWith(textFormat(12, yellow), {.align = Align::centre});
    setSize(156, 24);
    setStyle("textFormat", format);
    setStyle("textPadding", 0);
    list().setStyle("contentPadding", 6);
    list().setRowHeight(24);
    list().setRowStyle("textFormat", format);
    list().setRowStyle("textPadding", 0);
}

Container* MComboBox::listLayer() const
{
    const auto& layers = api().layerManager->getLayerContainer();
    // Climbs until it finds the ancestor that lies directly in the layer container. For a box in a
    // panel on layer L, the panel is passed over and L is returned. A box outside the container
    // gets the base class's layer.
    for (auto* above = parent(); above; above = above->parent())
        if (above->parent() == &layers) return above;
    return ComboBox::listLayer();
}

void MComboBox::drawText()
{
    ComboBox::drawText();
    auto& field = textField();
    field.setWidth(125);
    // The 24 is the box height set in initStyle() and must change with it. A field 18 high lands
    // at y 3.
    field.setY((24 - field.height()) / 2);
    field.setFilters({outline()});
}

void MComboBox::dispose()
{
    removeAll();
    removeFromParent();
}

// --- MTextArea ---

TextFormat& MTextArea::DEFAULT_TEXTFORMAT()
{
    struct Default {
        TextFormat format{.font = Texts{"Verdana"}, .size = 12, .leading = 6};
    };
    static PerGame<Default> state;
    return state().format;
}

void MTextArea::configUI()
{
    // wheelTurned() does the scrolling through the bar, so the field must not react to the wheel
    // as well.
    textField->setWheelEnabled(false);
    textField->on(ev::change, this, &MTextArea::edited);
    showState();
    add(textField);
    on(ev::wheel, this, &MTextArea::wheelTurned);
}

void MTextArea::setText(std::string_view text)
{
    textField->setText(text);
    textChanged();
}

void MTextArea::setHtmlText(std::string_view html)
{
    textField->setHtmlText(html);
    textChanged();
}

void MTextArea::appendText(std::string_view text)
{
    // Existing markup is kept by adding to the HTML. The new text is escaped first, so that a "<"
    // in it shows as a character and doesn't start a tag.
    const std::string html = htmlText();
    if (html.empty())
        setText(this->text() + std::string(text));
    else
        setHtmlText(html + escapeMarkup(text));
}

void MTextArea::textChanged()
{
    // "styles" makes draw() give the format to the new text, and "data" makes it check the bars
    // again.
    invalidate("styles");
    invalidate("data");
}

void MTextArea::setEditable(bool editable)
{
    editable_ = editable;
    invalidate("state");
}

void MTextArea::setWordWrap(bool wrap)
{
    if (changed(wordWrap_, wrap)) invalidate("state");
}

void MTextArea::setEnabled(bool enabled)
{
    Control::setEnabled(enabled);
    setChildrenTakePointer(enabled);
}

void MTextArea::setHorizontalScrollPolicy(ScrollPolicy policy)
{
    if (changed(horizontalPolicy_, policy)) invalidate("size");
}

void MTextArea::setVerticalScrollPolicy(ScrollPolicy policy)
{
    if (changed(verticalPolicy_, policy)) invalidate("size");
}

void MTextArea::setHorizontalScrollPosition(int pixels)
{
    // Applies pending changes first, since the range of positions depends on the text and the
    // layout.
    drawNow();
    textField->setScrollH(pixels);
}

void MTextArea::setVerticalScrollPosition(int line)
{
    drawNow();
    textField->setScrollV(line);
}

double MTextArea::textWidth()
{
    drawNow();
    return textField->textWidth();
}

double MTextArea::textHeight()
{
    drawNow();
    return textField->textHeight();
}

void MTextArea::showState()
{
    textField->setInput(enabled() && editable_);
    textField->setSelectable(enabled());
    textField->setMultiline(true);
    textField->setWordWrap(wordWrap_);
}

void MTextArea::draw()
{
    if (isInvalid("state")) showState();
    if (isInvalid("styles") || isInvalid("state")) {
        setWholeFormat(*textField, format_);
        // A new format or state can change the text's extent, so this makes the layout below run
        // in the same pass.
        invalidate("size", false);
    }
    if (isInvalid("size") || isInvalid("data")) drawLayout();
    Control::draw();
}

// Each bar takes room from the text, which may make the other bar necessary.
void MTextArea::drawLayout()
{
    constexpr double thickness = 25;
    const auto needed = [](ScrollPolicy policy, bool scrolls) {
        return policy == ScrollPolicy::on || (policy == ScrollPolicy::automatic && scrolls);
    };
    bool upright = false;
    bool across = false;
    const auto fit = [&] {
        textField->setWidth(width() - (upright ? thickness : 0));
        textField->setHeight(height() - (across ? thickness : 0));
    };
    // Take an area of 200 × 100 whose unwrapped text just fits in height but is too wide. The
    // first check finds no need for the vertical bar, the horizontal one cuts the height to 75,
    // and the second check then adds the vertical bar and cuts the width to 175. No third check is
    // needed: the second can only add a bar if the horizontal one is already there.
    fit();
    // Vertical positions count from 1 and horizontal ones from 0, hence the different limits.
    upright = needed(verticalPolicy_, textField->maxScrollV() > 1);
    fit();
    across = needed(horizontalPolicy_, textField->maxScrollH() > 0);
    fit();
    upright = upright || needed(verticalPolicy_, textField->maxScrollV() > 1);
    fit();
    // Each bar is as long as the text field's side, so with both shown the corner between them
    // stays free.
    showBar(verticalBar_, ScrollDirection::vertical, upright, {width() - thickness, 0, thickness, textField->height()});
    showBar(horizontalBar_, ScrollDirection::horizontal, across,
            {0, height() - thickness, textField->width(), thickness});
}

void MTextArea::showBar(Ref<ScrollBar>& bar, ScrollDirection direction, bool needed, const Rect& area)
{
    // `bar` refers to the area's own field, so a bar made here is kept. Later it is only hidden
    // when not needed, and shown again without being rebuilt.
    if (!bar && needed) {
        bar = create<ScrollBar>();
        bar->setDirection(direction);
        bar->setTarget(textField.get());
        add(bar);
    }
    if (!bar) return;
    bar->setVisible(needed);
    bar->move(area.x, area.y);
    bar->setSize(area.width, area.height);
    bar->readRange();
    bar->setEnabled(enabled());
    bar->drawNow();
}

void MTextArea::edited(Event& event)
{
    // The field's own event ends here and the area emits one in its place, so listeners see the
    // area as the source. "styles" is not marked, so typing doesn't apply the format again.
    event.stopNow();
    emit(Event(ev::change, true));
    invalidate("data");
}

void MTextArea::wheelTurned(PointerEvent& event)
{
    if (!enabled() || !verticalBar_ || !verticalBar_->visible()) return;
    verticalBar_->scrollBySteps(event.delta);
    // The event carries the distance asked for, along with the position that was reached. At the
    // end of the text the two need not match.
    emit(ScrollEvent(ScrollDirection::vertical, event.delta * verticalBar_->lineStep, verticalBar_->position()));
}

void MTextArea::dispose()
{
    leaveRegistry();
    removeFromParent();
}

} // namespace ui
