#include "runtime/display/Stage.h"

#include "runtime/base/Error.h"
#include "runtime/base/lists.h"
#include "runtime/display/Shown.h"
#include "runtime/display/render.h"
#include "runtime/event/types.h"
#include "runtime/host/loop.h"

namespace rt {

namespace {

Stage* currentStage = nullptr;

} // namespace

struct Stage::Canvas {
    Canvas(int width, int height) : picture(width, height) {}

    Pixels picture;
    Shown shown;
    bool stale = true; // has to be drawn anew in every place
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
    loop::hang(loop::Step::draw, [] {
        if (currentStage) currentStage->draw();
    });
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

void Stage::redrawAll()
{
    canvas_->stale = true;
}

void Stage::setBackground(uint32_t color)
{
    if (changed(background_, color & 0xFFFFFF)) redrawAll();
}

void Stage::setTransparent(bool transparent)
{
    if (changed(transparent_, transparent)) redrawAll();
}

void Stage::setQuality(Quality quality)
{
    if (changed(quality_, quality)) redrawAll();
}

void Stage::setFullScreen(bool fullScreen)
{
    if (fullScreen == fullScreen_) return;
    if (screen_ && !screen_->setFullScreen(fullScreen)) throw Error("the system refuses to change to full screen");
    fullScreen_ = fullScreen;
}

void Stage::draw()
{
    if (screen_ && !screen_->visible()) return;
    followMasks();
    auto& [picture, shown, stale] = *canvas_;
    if (!stale && shown.contentStamp == contentStamp()) {
        if (screen_ && backdrop_) screen_->show(picture, {});
        return;
    }
    const Rect all{0, 0, static_cast<double>(width_), static_cast<double>(height_)};
    Damage damage;
    if (stale) damage.add(all);
    shown.updateTop(*this, {}, all, stale ? nullptr : &damage);
    stale = false;
    if (damage.areas().empty() && !backdrop_) return;
    const bool seeThrough = transparent_ || backdrop_;
    picture.opaque = !seeThrough;
    composite(picture, flatten(shown, all, damage.areas(), quality_ == Quality::high), damage.areas(),
              seeThrough ? 0 : 0xFF000000 | background_);
    if (screen_) screen_->show(picture, damage.areas());
}

void Stage::setBackdrop(Backdrop* backdrop)
{
    if (changed(backdrop_, backdrop)) redrawAll();
}

void Stage::redrawNow()
{
    loop::post([] { loop::frame(loop::Step::controls); });
}

const Pixels& Stage::picture() const
{
    return canvas_->picture;
}

} // namespace rt
