/*
 * Keeps pixels in memory and makes their SDL texture when on() first asks for it. onDevice() lists
 * the textures that have a copy on the device, so that leaveDevice() can free them together. The
 * pixels survive this, and the next on() sends them again.
 */
#include "runtime/gpu/Texture.h"

#include <SDL.h>
#include <algorithm>
#include <unordered_set>
#include <utility>

namespace rt::gpu {

namespace {

std::unordered_set<Texture*>& onDevice()
{
    static auto& textures = *new std::unordered_set<Texture*>;
    return textures;
}

// One pixel is enough for a single colour, as it is stretched when drawn; width_ and height_ keep
// the requested size.
PixelsRef onePixel(uint32_t argb)
{
    const auto pixels = std::make_shared<Pixels>(1, 1);
    *pixels->row(0) = premultiplied(argb);
    return pixels;
}

} // namespace

Texture::Texture(const Bitmap& bitmap) : pixels_(bitmap.shown()), width_(bitmap.width()), height_(bitmap.height()) {}

Texture::Texture(int width, int height, uint32_t argb) : pixels_(onePixel(argb)), width_(width), height_(height) {}

Texture::~Texture()
{
    leave();
}

void Texture::dispose()
{
    leave();
    pixels_ = nullptr;
}

SDL_Texture* Texture::on(SDL_Renderer& renderer)
{
    // After a failed send sent_ is still null, so the next call tries again.
    if (!sent_ && pixels_) send(renderer);
    return sent_;
}

void Texture::send(SDL_Renderer& renderer)
{
    const int width = pixels_->width();
    const int height = pixels_->height();
    sent_ = SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!sent_) return;
    onDevice().insert(this);
    SDL_SetTextureBlendMode(sent_, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(sent_, SDL_ScaleModeLinear);

    // Not every device blends premultiplied colours.
    std::vector<uint32_t> colors;
    const uint32_t* rows = pixels_->row(0);
    if (!pixels_->opaque) {
        // The last row ends at its width, not at its stride: width 3, stride 4 and height 2 give 4
        // + 3 = 7 colours. Rows keep their stride in the copy, so the pitch below fits both cases.
        const uint32_t* end = pixels_->row(height - 1) + width;
        colors.resize(static_cast<size_t>(end - rows));
        std::transform(rows, end, colors.begin(), straight);
        rows = colors.data();
    }
    SDL_UpdateTexture(sent_, nullptr, rows, pixels_->stride() * 4);
}

void Texture::leave()
{
    if (!sent_) return;
    onDevice().erase(this);
    SDL_DestroyTexture(std::exchange(sent_, nullptr));
}

// leave() erases the entry from the set, so the loop fetches the first one anew instead of
// iterating.
void Texture::leaveDevice()
{
    while (!onDevice().empty()) (*onDevice().begin())->leave();
}

} // namespace rt::gpu
