#include "runtime/display/Stage.h"

#include "runtime/base/Error.h"
#include "runtime/base/lists.h"
#include "runtime/display/render.h"
#include "runtime/event/types.h"
#include "runtime/host/loop.h"
#include "runtime/storage/Store.h"

namespace rt {

namespace {

Stage* currentStage = nullptr;

} // namespace

struct Stage::Canvas {
    Canvas(int width, int height) : picture(width, height) { picture.opaque = true; }

    Pixels picture;
    uint64_t drawn = 0; // number of the last change that the picture shows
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
    if (changed(background_, color & 0xFFFFFF)) contentChanged();
}

void Stage::setQuality(Quality quality)
{
    if (changed(quality_, quality)) contentChanged();
}

void Stage::setFullScreen(bool fullScreen)
{
    if (fullScreen == fullScreen_) return;
    if (screen_ && !screen_->setFullScreen(fullScreen)) throw Error("the system refuses to change to full screen");
    fullScreen_ = fullScreen;
}

void Stage::draw()
{
    if (canvas_->drawn == contentStamp()) return;
    canvas_->drawn = contentStamp();
    auto& picture = canvas_->picture;
    for (int y = 0; y < picture.height(); ++y) std::fill_n(picture.row(y), picture.width(), 0xFF000000 | background_);
    const Rect all{0, 0, static_cast<double>(width_), static_cast<double>(height_)};
    render(*this, picture, {}, all, quality_ == Quality::high);
    if (screen_) screen_->show(picture, {all});
}

void Stage::redrawNow()
{
    loop::post([self = Ref<Stage>(this)] { self->draw(); });
}

const Pixels& Stage::picture() const
{
    return canvas_->picture;
}

} // namespace rt
