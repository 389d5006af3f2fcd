/*
 * Runs a stage on a fake clock, one millisecond at a time, and composes its picture in memory.
 * pass() and frame() both go through passOne(), which runs the loop's timers and, when one is due,
 * a frame. Pointer and key methods feed the stage's input directly. picture() draws the stage and
 * lays the backdrop beneath it, using a software renderer that is made at first need and kept;
 * pixel() and save() build on that.
 */
#include "runtime/host/TestStage.h"

#include "runtime/base/Error.h"
#include "runtime/display/Painter.h"
#include "runtime/host/loop.h"
#include "runtime/text/TextField.h"

#include <SDL.h>
#include <cairo.h>

namespace rt {

TestStage::TestStage(int width, int height) : nextFrame_(1000 / loop::frameRate()), stage_(create<Stage>(width, height))
{
    stage_->setScreen(this);
    fonts::useDevice(false);
}

TestStage::~TestStage()
{
    stage_->setScreen(nullptr);
    endRenderer();
}

// --- Time ---

bool TestStage::passOne()
{
    time.advance(1);
    loop::turn();
    if (static_cast<double>(clock::millis()) < nextFrame_) return false;
    // Counts on from the time that was due, not from now, so delays don't add up. At 40 frames a
    // second, frames are due 25 milliseconds apart.
    nextFrame_ += 1000 / loop::frameRate();
    // Emptied before the frame, as show() only appends.
    changed_.clear();
    loop::frame();
    return true;
}

void TestStage::pass(int64_t milliseconds)
{
    while (milliseconds-- > 0) passOne();
}

void TestStage::frame(int count)
{
    // Only milliseconds in which a frame ran count; a count of zero or less does nothing.
    while (count > 0)
        if (passOne()) --count;
}

// --- Pointer and keys ---

void TestStage::move(double x, double y, Modifiers keys)
{
    stage_->input().pointerMove({x, y}, keys);
}

void TestStage::press(Modifiers keys)
{
    stage_->input().pointerDown(keys);
}

void TestStage::release(Modifiers keys)
{
    stage_->input().pointerUp(keys);
}

void TestStage::click(double x, double y, Modifiers keys)
{
    // The move must come first, as pressing and releasing carry no position.
    move(x, y, keys);
    press(keys);
    release(keys);
}

void TestStage::key(int code, Modifiers keys)
{
    stage_->input().keyDown(code, keys);
    stage_->input().keyUp(code, keys);
}

void TestStage::type(std::string_view text)
{
    stage_->input().text(text);
}

// --- Picture ---

void TestStage::show(const Pixels&, const std::vector<Rect>& changed)
{
    changed_.insert(changed_.end(), changed.begin(), changed.end());
}

Pixels TestStage::picture()
{
    stage_->draw();
    Pixels picture(stage_->picture());
    if (stage_->backdrop()) drawBackdrop(picture);
    return picture;
}

void TestStage::endRenderer()
{
    if (!renderer_) return;
    // The backdrop must let go of its textures while their renderer still exists. The surface goes
    // last, because the renderer draws into it.
    if (auto* backdrop = stage_->backdrop()) backdrop->lost();
    SDL_DestroyRenderer(std::exchange(renderer_, nullptr));
    SDL_FreeSurface(behind_);
}

void TestStage::drawBackdrop(Pixels& picture)
{
    // A surface has a fixed size, so a resized stage needs a new pair. behind_ means something
    // only while renderer_ is set.
    if (renderer_ && (behind_->w != picture.width() || behind_->h != picture.height())) endRenderer();
    if (!renderer_) {
        behind_ = SDL_CreateRGBSurfaceWithFormat(0, picture.width(), picture.height(), 32, SDL_PIXELFORMAT_ARGB8888);
        renderer_ = SDL_CreateSoftwareRenderer(behind_);
    }
    const uint32_t color = stage_->background();
    SDL_SetRenderDrawColor(renderer_, color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF, 0xFF);
    SDL_RenderClear(renderer_);
    stage_->backdrop()->draw(*renderer_);
    // SDL may hold drawing commands back; cairo reads the surface's memory directly, so they must
    // be carried out first.
    SDL_RenderFlush(renderer_);

    drawWith(picture, {}, [this](cairo_t* context) {
        auto* back = cairo_image_surface_create_for_data(static_cast<unsigned char*>(behind_->pixels),
                                                         CAIRO_FORMAT_ARGB32, behind_->w, behind_->h, behind_->pitch);
        // Paints beneath what the picture already holds, so the backdrop shows only where the
        // picture is not opaque.
        cairo_set_operator(context, CAIRO_OPERATOR_DEST_OVER);
        cairo_set_source_surface(context, back, 0, 0);
        cairo_paint(context);
        cairo_surface_destroy(back);
    });
}

uint32_t TestStage::pixel(int x, int y)
{
    return straight(picture().row(y)[x]);
}

void TestStage::save(const std::string& file)
{
    const Pixels shown = picture();
    auto* surface = surfaceOf(shown);
    const auto status = cairo_surface_write_to_png(surface, file.c_str());
    cairo_surface_destroy(surface);
    if (status != CAIRO_STATUS_SUCCESS) throw Error(file + ": " + cairo_status_to_string(status));
}

} // namespace rt
