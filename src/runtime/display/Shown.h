#pragma once

#include "runtime/display/DisplayObject.h"

#include <vector>

namespace rt {

// The parts of a picture that have to be drawn anew. It keeps a few rectangles, which cost less than many exact ones.
class Damage {
public:
    void add(const Rect& area);
    const std::vector<Rect>& areas() const { return areas_; }

private:
    std::vector<Rect> areas_;
};

// What a picture shows of one object, and where. Compared with the object as it is now, this record tells what has
// changed.
struct Shown {
    DisplayObject* object = nullptr; // only compared until the next update, never used
    uint64_t placeStamp = 0;
    uint64_t contentStamp = 0;
    uint64_t drawingStamp = 0;
    uint64_t maskStamp = 0;
    Matrix matrix;               // from the object's coordinates to the picture's pixels
    Rect drawing;                // whole pixels that the object's own drawing covers
    Rect content;                // the same for the object with its children and filters
    Rect area;                   // what window and mask leave of `content`; empty while hidden
    bool erased = false;         // the object is a layer, and something in it erases
    std::vector<Shown> children; // in the container's order; none while hidden

    // Updates the record of the top-most object, whose own place, alpha, mask and visibility don't count. `damage`
    // takes what has changed inside `clip`; leave it out when everything is drawn anew anyway.
    void updateTop(DisplayObject& top, const Matrix& matrix, const Rect& clip, Damage* damage = nullptr);

private:
    void update(DisplayObject& now, const Matrix& parentMatrix, const Rect& clip, Damage* damage);
    void updateContent(const Rect& clip, Damage* damage);
    void updateChildren(const Rect& clip, Damage* damage);
    Rect throughWindow(const Rect& part) const;
    Rect throughMask(const Rect& part) const;
};

// The rectangle around all that a mask draws, through a matrix from its coordinates. The mask's size may be another
// one.
Rect maskArea(const DisplayObject& mask, const Matrix& matrix);

// Leads from a mask's coordinates to those of the object that it masks. A mask without a parent counts as standing in
// that object's parent.
Matrix maskToMasked(const DisplayObject& mask, const DisplayObject& masked);

} // namespace rt
