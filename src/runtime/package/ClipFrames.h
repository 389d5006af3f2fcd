#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/base/Object.h"
#include "runtime/display/Pixels.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace rt {

class DisplayObject;

// What a clip shows, shared by all its instances.
struct ClipFrames {
    // How a part looks from one frame on.
    struct Key {
        int frame = 1;
        double x = 0;
        double y = 0;
        double scaleX = 1;
        double scaleY = 1;
        double rotation = 0;
        double alpha = 1;
        PixelsRef picture; // none when the part is no picture
    };
    // One object of the clip. The parts lie in their order, the last one on top.
    struct Part {
        std::string name;
        std::function<Ref<DisplayObject>()> make;
        Point size;            // unscaled; 0 for a part that the grid doesn't stretch
        std::vector<Key> keys; // in the order of their frames; the part appears with the first key
        int lastFrame = 1;

        // Returns how the part looks in that frame, or nullptr while the part isn't there.
        const Key* at(int frame) const;
    };

    std::string name;
    int frames = 1;
    Point size; // 0: the clip is as large as what it holds
    // The nine-slice grid lies inside the size and isn't empty. What surrounds it keeps its size when the clip is
    // stretched.
    std::optional<Rect> grid;
    std::vector<Part> parts;
};

} // namespace rt
