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
    // How a part stands from this frame on.
    struct Key {
        int frame = 1;
        double x = 0;
        double y = 0;
        double scaleX = 1;
        double scaleY = 1;
        double rotation = 0;
        double alpha = 1;
        PixelsRef picture; // for pictures only
    };
    // One object of the clip. Parts lie in their order, the last on top.
    struct Part {
        std::string name;
        std::function<Ref<DisplayObject>()> make;
        Point size;            // unscaled; 0 for what isn't stretched by the grid
        std::vector<Key> keys; // by frame; the part appears with the first
        int lastFrame = 1;

        // None while the part isn't there.
        const Key* at(int frame) const;
    };

    std::string name;
    int frames = 1;
    Point size; // 0: as large as what it holds
    // Inside the size, and not empty. What lies around it keeps its size when the clip is stretched.
    std::optional<Rect> grid;
    std::vector<Part> parts;
};

} // namespace rt
