#pragma once

#include "runtime/gpu/Texture.h"

#include <SDL.h>
#include <vector>

namespace rt::gpu {

// Sends quads to the device. Quads that follow each other with the same texture go in one call.
class Drawing {
public:
    explicit Drawing(SDL_Renderer& renderer) : renderer_(renderer) {}
    ~Drawing() { flush(); }
    Drawing(const Drawing&) = delete;
    Drawing& operator=(const Drawing&) = delete;

    // Draws the texture stretched over an area of the screen.
    void quad(Texture* texture, const Rect& area, double alpha);

private:
    void flush();

    SDL_Renderer& renderer_;
    SDL_Texture* texture_ = nullptr;
    std::vector<SDL_Vertex> corners_;
    std::vector<int> triangles_;
};

} // namespace rt::gpu
