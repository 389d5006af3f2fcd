/*
 * Shows passing texts that remove themselves. Each view first disposes of its former text, then
 * adds new fields, joins a layer and starts a timeline of fades. When the timeline ends, it calls
 * dispose() again, which leaves the view empty and ready for the next text.
 */
#include "game/features/hud/prompts/promptViews.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/hud/prompts/BelowTexttemplateList.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/text.h"

namespace {

Ref<TextField> scriptField(double size, double glowSize)
{
    return ui::staticText(ui::textFormat(size, 0xFFFFFF, FontType::FONT_LISHU),
                          {glow(0xC80CC2, 1, glowSize, glowSize, 3, 3)});
}

// Turns "abc" into "a\nb\nc", which makes a column out of a line. nextCharacter() moves `at` to
// the start of the next character, so a character of several bytes stays whole.
std::string oneCharacterALine(std::string_view text)
{
    std::string lines;
    for (size_t at = 0; at < text.size();) {
        const size_t from = at;
        nextCharacter(text, at);
        if (from > 0) lines += '\n';
        lines += text.substr(from, at - from);
    }
    return lines;
}

} // namespace

void FadingText::init()
{
    setTakesPointer(false);
    timeline_->onEnd = {this, &FadingText::dispose};
}

void FadingText::dispose()
{
    timeline_->clear();
    removeAll();
    removeFromParent();
}

// --- BlowPromptSpt ---

void BlowPromptSpt::init()
{
    // Sets the timeline's end callback. Without it the faded line would stay in the layer.
    FadingText::init();
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &BlowPromptSpt::place);
}

void BlowPromptSpt::show(std::string_view text)
{
    dispose();
    const auto field = scriptField(40, 10);
    field->setText(text);
    field->setWidth(field->textWidth() + 20);
    field->setHeight(field->textHeight() + 8); // leaves room for the tails of the letters
    add(field);
    // Comes after add(), because the position depends on the width of the new field.
    place();
    setAlpha(0);
    api().layerManager->getSceneLayer().add(this);
    timeline_->add(Tween::fromTo(this, 1, {.alpha = 0}, {.alpha = 1}), 0);
    // Starts at second 6, after one second of fading in and five of standing, so the view is gone
    // after 7.
    timeline_->add(Tween::to(this, 1, {.alpha = 0}), 6);
    timeline_->restart();
}

void BlowPromptSpt::place()
{
    move((config().GAME_WIDTH - width()) / 2, config().GAME_HEIGHT - 180);
}

// --- VerticalText ---

void VerticalText::initUI(const BelowTexttemplateInfo& row)
{
    constexpr double columnWidth = 50;
    constexpr double writing = 2;

    dispose();
    const Texts columns = split(row.text, "|");
    // Three columns start at 0, 2 and 4 seconds and are complete at 6. All of them begin to fade
    // at 2 × 3 + 3 = 9.
    const double fadeOut = writing * static_cast<double>(columns.size()) + 3;
    for (const auto& column : columns) {
        // The view was emptied above, so the number of fields already added is the index of this
        // column.
        const int index = count();
        const auto field = scriptField(30, 6);
        field->setWidth(columnWidth);
        field->setMultiline(true);
        field->setWordWrap(true);
        field->setAutoSize(TextField::AutoSize::left);
        field->setText(oneCharacterALine(column));
        field->move(100 + columnWidth * index, 200);
        field->setAlpha(0);
        add(field);
        timeline_->add(Tween::to(field, writing, {.alpha = 1}), writing * index);
        timeline_->add(Tween::to(field, 0.5, {.alpha = 0}), fadeOut);
    }
    api().layerManager->getBlockContainer().add(this);
    timeline_->restart();
}
