#pragma once

#include "runtime/display/Bitmap.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace rt::gpu {

// Pixels for the graphics device: sent there when first drawn, and again after the device was lost.
class Texture : public Object {
public:
    // As the bitmap is now; what is drawn into it later doesn't count.
    explicit Texture(const Bitmap& bitmap);
    // One colour.
    Texture(int width, int height, uint32_t argb);
    ~Texture() override;

    int width() const { return width_; }
    int height() const { return height_; }
    // Frees its memory at once; nothing is drawn with it any more.
    void dispose();

    // None when it was disposed, or when the device refuses it.
    SDL_Texture* on(SDL_Renderer& renderer);
    // Frees what all textures have on the device.
    static void leaveDevice();

private:
    void send(SDL_Renderer& renderer);
    void leave();

    PixelsRef pixels_;
    int width_;
    int height_;
    SDL_Texture* sent_ = nullptr;
};

} // namespace rt::gpu
