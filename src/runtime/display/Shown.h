#pragma once

#include "runtime/display/DisplayObject.h"

#include <vector>

namespace rt {

// Parts of a picture that have to be drawn anew: a few rectangles, which cost less than many exact ones.
class Damage {
public:
    void add(const Rect& area);
    const std::vector<Rect>& areas() const { return areas_; }

private:
    std::vector<Rect> areas_;
};

// What a picture shows of one object, and where. Held against the object as it is now, it tells what has changed.
struct Shown {
    DisplayObject* object = nullptr; // only compared until the next update
    uint64_t placeStamp = 0;
    uint64_t contentStamp = 0;
    uint64_t drawingStamp = 0;
    uint64_t maskStamp = 0;
    Matrix matrix;               // from the object's coordinates to the picture's pixels
    Rect drawing;                // whole pixels of its own drawing,
    Rect content;                // of that with its children and its filters,
    Rect area;                   // and of what window and mask leave of it; empty while hidden
    bool erased = false;         // a layer in which something erases
    std::vector<Shown> children; // as the container's, none while hidden

    // For the object at the top, whose own place, alpha, mask and visibility don't count. `damage` takes what has
    // changed inside `clip`; without it everything has to be drawn anyway.
    void updateTop(DisplayObject& top, const Matrix& matrix, const Rect& clip, Damage* damage = nullptr);

private:
    void update(DisplayObject& now, const Matrix& parentMatrix, const Rect& clip, Damage* damage);
    void updateContent(const Rect& clip, Damage* damage);
    void updateChildren(const Rect& clip, Damage* damage);
    Rect throughWindow(const Rect& part) const;
    Rect throughMask(const Rect& part) const;
};

// The rectangle around all that shows of a mask, through a matrix from its coordinates. Its size may say otherwise.
Rect maskArea(const DisplayObject& mask, const Matrix& matrix);

// From a mask's coordinates to those of the object that it masks. Without a parent it stands in that object's.
Matrix maskToMasked(const DisplayObject& mask, const DisplayObject& masked);

} // namespace rt
