#pragma once

#include "game/core/common/game.h"

// A contract that isn't an object itself, held together with the object behind it.
template <class I> class Held {
public:
    Held(I* face) : face_(face), object_(cast<Object>(face)) {}

    I* get() const { return face_; }
    I* operator->() const { return face_; }
    bool operator==(const I* other) const { return face_ == other; }

private:
    I* face_;
    Ref<Object> object_;
};
