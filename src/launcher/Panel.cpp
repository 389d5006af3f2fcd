/*
 * Draws a framed, titled box and keeps it scaled and centred on the stage. init() paints the shade
 * and the frame in the panel's own units and layout() scales the result, so a derived panel places
 * its parts by unscaled coordinates. With a shade, entering the stage takes the Tab key from the
 * containers beside the panel, and leaving it gives the key back to the same ones.
 */
#include "launcher/Panel.h"

#include "runtime/event/types.h"

#include <algorithm>

namespace launcher {

void Panel::init()
{
    // Presses and clicks on an open panel mustn't reach the game.
    guardGameButton(*this);
    if (fit_.shade > 0) {
        constexpr double reach = 6000; // beyond the stage, wherever the panel stands on it
        graphics().fill(0, fit_.shade);
        graphics().rect(-reach, -reach, fit_.width + 2 * reach, fit_.height + 2 * reach);
        graphics().endFill();
        on(ev::enterStage, this, &Panel::cover);
        on(ev::leaveStage, this, &Panel::uncover);
    }
    drawBox(graphics(), {0, 0, fit_.width, fit_.height}, look::night, 1, 6);
    addText(title_, 10, 52, titleSize_, look::gold, true);
}

// While the shade is there, the Tab key doesn't reach the controls beneath it.
void Panel::cover()
{
    for (const auto& child : parent()->children())
        if (auto* other = cast<Container>(child); other && other != this && other->tabChildren()) {
            // Only containers that still let Tab in are recorded, so uncover() doesn't switch on
            // one that was off before.
            other->setTabChildren(false);
            covered_.emplace_back(other);
        }
}

void Panel::uncover()
{
    // The list is emptied by the exchange, so the next cover() starts afresh. The weak references
    // skip containers that have died meanwhile.
    for (const auto& other : std::exchange(covered_, {}))
        if (other) other->setTabChildren(true);
}

void Panel::layout()
{
    if (!parent()) return;
    const Point stage = stageSize(*this);
    // The tighter direction decides: a 520 × 560 panel with the shares 0.92 and 0.9 gets min(2.12,
    // 1.08) = 1.08 on a stage of 1200 × 675.
    const double scale = std::clamp(std::min(stage.x * fit_.across / fit_.width, stage.y * fit_.down / fit_.height),
                                    fit_.least, fit_.most);
    setScaleX(scale);
    setScaleY(scale);
    move((stage.x - fit_.width * scale) / 2, (stage.y - fit_.height * scale) / 2);
    parent()->add(this);
}

Ref<Container> Panel::addButton(std::string_view label, const Rect& place, std::function<void()> act)
{
    auto button = createSmallButton(label, place.width, place.height, buttonSize);
    button->move(place.x, place.y);
    onClick(*button, std::move(act));
    add(button);
    return button;
}

Ref<TextField> Panel::addText(std::string_view text, double y, double height, double size, uint32_t color, bool bold)
{
    constexpr double margin = 28;
    auto label = mobileLabel(text, {margin, y, fit_.width - 2 * margin, height},
                             {.size = size, .color = color, .bold = bold, .centred = true});
    add(label);
    return label;
}

} // namespace launcher
