/*
 * Gathers textured quads as corners and triangle indices and sends them to SDL in batches. quad()
 * appends to both lists, and flush() sends and empties them when the texture changes or the
 * Drawing is destroyed. Quads are thus painted in the order of the calls.
 */
#include "runtime/gpu/Drawing.h"

#include <algorithm>
#include <cmath>

namespace rt::gpu {

void Drawing::quad(Texture* texture, const Rect& area, double alpha)
{
    SDL_Texture* sent = texture ? texture->on(renderer_) : nullptr;
    if (!sent || area.empty()) return;
    if (sent != texture_) {
        // The waiting corners belong to the old texture, so they must go out before texture_
        // changes.
        flush();
        texture_ = sent;
    }
    const SDL_Color color{255, 255, 255, static_cast<Uint8>(std::lround(std::clamp(alpha, 0.0, 1.0) * 255))};
    // Edges lie on whole pixels, so that neighbours never leave a gap.
    const auto edge = [](double place) { return static_cast<float>(std::round(place)); };
    const float left = edge(area.x);
    const float top = edge(area.y);
    const float right = edge(area.right());
    const float bottom = edge(area.bottom());
    const auto first = static_cast<int>(corners_.size());
    corners_.push_back({{left, top}, color, {0, 0}});
    corners_.push_back({{right, top}, color, {1, 0}});
    corners_.push_back({{right, bottom}, color, {1, 1}});
    corners_.push_back({{left, bottom}, color, {0, 1}});
    // Both triangles share the diagonal from corner 0 to corner 2. A batch's second quad has first
    // = 4 and adds 4, 5, 6, 6, 7, 4.
    for (const int corner : {0, 1, 2, 2, 3, 0}) triangles_.push_back(first + corner);
}

void Drawing::flush()
{
    if (corners_.empty()) return;
    SDL_RenderGeometry(&renderer_, texture_, corners_.data(), static_cast<int>(corners_.size()), triangles_.data(),
                       static_cast<int>(triangles_.size()));
    corners_.clear();
    triangles_.clear();
}

} // namespace rt::gpu
