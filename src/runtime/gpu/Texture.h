#pragma once

#include "runtime/display/Bitmap.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace rt::gpu {

// Pixels for the graphics device. They are sent there when they are first drawn, and again after the device was lost.
class Texture : public Object {
public:
    // Takes the bitmap as it is now. What is drawn into the bitmap later doesn't count.
    explicit Texture(const Bitmap& bitmap);
    // Makes a texture of a single colour.
    Texture(int width, int height, uint32_t argb);
    ~Texture() override;

    int width() const { return width_; }
    int height() const { return height_; }
    // Frees the texture's memory at once. Nothing is drawn with it any more.
    void dispose();

    // The texture on that device; nullptr after dispose(), and when the device refuses it.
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
