/*
 * Keeps the stage's picture up to date and hands it to the screen. After init(), the loop's draw
 * step calls draw(), which lets redraw() find the damaged areas and composite only those. Setters
 * that affect every pixel mark the canvas stale instead, which makes the next redraw cover
 * everything.
 */
#include "runtime/display/Stage.h"

#include "runtime/base/Error.h"
#include "runtime/base/lists.h"
#include "runtime/display/Shown.h"
#include "runtime/display/render.h"
#include "runtime/event/types.h"
#include "runtime/host/loop.h"
#include "runtime/storage/Store.h"

namespace rt {

namespace {

Stage* currentStage = nullptr;
bool redrawWaits = false;

} // namespace

// `shown` describes what `picture` contains, so the two are only replaced together.
struct Stage::Canvas {
    Canvas(int width, int height) : picture(width, height) {}

    Pixels picture;
    Shown shown;
    bool stale = true; // the whole picture has to be drawn anew
};

Stage::Stage(int width, int height)
    : input_(*this), width_(width), height_(height), canvas_(std::make_unique<Canvas>(width, height))
{
}

Stage::~Stage()
{
    if (currentStage == this) currentStage = nullptr;
}

void Stage::init()
{
    currentStage = this;
    // The step looks up the current stage each time instead of capturing this one, which may be
    // destroyed before the loop ends.
    loop::hang(loop::Step::draw, [] {
        if (currentStage) currentStage->draw();
    });
    on(ev::deactivate, [] { Store::saveAll(); });
}

Stage* Stage::current()
{
    return currentStage;
}

void Stage::setStageSize(int width, int height)
{
    if (width == width_ && height == height_) return;
    width_ = width;
    height_ = height;
    canvas_ = std::make_unique<Canvas>(width, height);
    emit(ev::resize);
}

double Stage::frameRate() const
{
    return loop::frameRate();
}

void Stage::setFrameRate(double framesPerSecond)
{
    loop::setFrameRate(framesPerSecond);
}

void Stage::setBackground(uint32_t color)
{
    // The top byte is cut off before comparing, so 0xFF102030 and 0x102030 are the same
    // background.
    if (changed(background_, color & 0xFFFFFF)) canvas_->stale = true;
}

void Stage::setBackdrop(Backdrop* backdrop)
{
    if (changed(backdrop_, backdrop)) canvas_->stale = true;
}

void Stage::setQuality(Quality quality)
{
    if (changed(quality_, quality)) canvas_->stale = true;
}

void Stage::setFullScreen(bool fullScreen)
{
    if (fullScreen == fullScreen_) return;
    // Throwing here leaves `fullScreen_` as it was. Without a screen, the wish is only recorded.
    if (screen_ && !screen_->setFullScreen(fullScreen)) throw Error("the system refuses to change to full screen");
    fullScreen_ = fullScreen;
}

void Stage::draw()
{
    // Nothing is lost while the screen is hidden: records and stale flag stay, so the next visible
    // draw catches up.
    if (screen_ && !screen_->visible()) return;
    const auto areas = redraw();
    if (screen_ && (backdrop_ || !areas.empty())) screen_->show(canvas_->picture, areas);
}

std::vector<Rect> Stage::redraw()
{
    followMasks();
    auto& [picture, shown, stale] = *canvas_;
    if (!stale && shown.contentStamp == contentStamp()) return {};

    Damage damage;
    // updateTop() already overwrites the records, so after a failed drawing they would no longer
    // report the damage. The flag then forces a full redraw.
    const bool everything = std::exchange(stale, true); // stays set if drawing throws
    if (everything) damage.add(picture.rect());
    shown.updateTop(*this, {}, picture.rect(), everything ? nullptr : &damage);
    picture.opaque = !backdrop_;
    composite(picture, flatten(shown, picture.rect(), damage.areas(), quality_ == Quality::high), damage.areas(),
              backdrop_ ? 0 : 0xFF000000 | background_);
    stale = false;
    return damage.areas();
}

void Stage::redrawNow()
{
    if (std::exchange(redrawWaits, true)) return; // a turn may bring many moves
    loop::post([] {
        // Cleared before the frame runs, so a request made during it posts another one.
        redrawWaits = false;
        loop::frame(loop::Step::controls);
    });
}

// The reference is valid until setStageSize() replaces the canvas.
const Pixels& Stage::picture() const
{
    return canvas_->picture;
}

} // namespace rt
