/*
 * Takes three lines of text through a rise, a hold and a fade, by one step a tick. show() fills a
 * line and, if the view has no parent, adds it to the layer and starts the ticks. update() moves
 * the filled lines and, when none has frames left, clears them, removes the view and stops the
 * ticks. A parent on the view therefore means that ticks are running.
 */
#include "game/widgets/view/QuickTips.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/service/ILayerManager.h"
#include "game/widgets/ui/label/staticText.h"

namespace {

constexpr double columnWidth = 700;
constexpr double lineDistance = 30;
// Frames at which the phases end.
constexpr int risen = 30;
constexpr int held = 80;
constexpr int faded = 110;

} // namespace

void QuickTips::init()
{
    view_ = create<Container>();
    ignorePointer(*view_);
    double holdY = 60;
    for (auto& line : lines_) {
        line.field = ui::wrappedText(
            ui::formatWith(ui::textFormat(22, 0xFFFC00, FontType::FONT_YAHEI), {.align = Align::centre}),
            {glow(0x1D250E, 1, 6, 6, 10)});
        line.field->setWidth(columnWidth);

        line.field->setAutoSize(TextField::AutoSize::centre);
        line.holdY = std::exchange(holdY, holdY + lineDistance);
        line.reset();
        view_->add(line.field);
    }
    place();
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &QuickTips::place);
}

Container& QuickTips::layer() const
{
    return api().layerManager->getTipLayer();
}

void QuickTips::place()
{
    view_->move((config().GAME_WIDTH - columnWidth) / 2, config().GAME_HEIGHT / 2.0 - 200);
}

void QuickTips::show(std::string_view html)
{
    if (lines_.back().empty()) {
        // The last line is empty here, so the search can't fail.
        std::ranges::find_if(lines_, &Line::empty)->field->setHtmlText(html);
    } else {
        // Goes from the top down, so that each text is read before it is overwritten: A, B, C and
        // a new D become B, C, D.
        for (size_t i = 0; i + 1 < lines_.size(); ++i) lines_[i].field->setText(lines_[i + 1].field->text());
        lines_.back().field->setHtmlText(html);
    }
    if (view_->parent()) return;
    layer().add(view_);
    api().tickManager->addTick(this);
}

void QuickTips::update(int times, double)
{
    for (auto& line : lines_)
        if (!line.empty()) line.advance(times);
    // While another line is still on its way, a finished one is cleared by its own next advance().
    if (std::ranges::any_of(lines_, [](const Line& line) { return !line.empty() && line.frames < faded; })) return;
    for (auto& line : lines_) line.reset();
    view_->removeFromParent();
    api().tickManager->removeTick(this);
}

// Moves the line by one step, however many frames have passed. If that leaves the line behind, it jumps to its place
// when it begins to hold.
void QuickTips::Line::advance(int times)
{
    if (frames >= faded) return reset();
    const auto set = [this](double alpha, double y) {
        field->setAlpha(alpha);
        field->setY(y);
    };
    // With one frame a tick, the 30 steps of the rise lead from holdY + 30 to holdY, and the alpha
    // reaches 1 after 20 of them.
    if (frames < risen)
        set(field->alpha() + 0.05, field->y() - 1);
    else if (frames < held)
        set(1, holdY);
    else
        set(field->alpha() - 0.05, field->y() - 2);
    frames += times;
}

// Uses `holdY`, which init() therefore sets first. The empty text is what marks the line as free.
void QuickTips::Line::reset()
{
    field->setText("");
    field->setAlpha(0);
    field->setY(holdY + lineDistance);
    frames = 0;
}
