#pragma once

#include "game/core/common/game.h"

// Holds an object by an interface that isn't derived from Object, and keeps the object alive.
template <class I> class Held {
public:
    Held(I* face = nullptr) : face_(face), object_(cast<Object>(face)) {}
    template <std::derived_from<I> T> Held(const Ref<T>& object) : face_(object.get()), object_(object) {}

    I* get() const { return face_; }
    I* operator->() const { return face_; }
    explicit operator bool() const { return face_ != nullptr; }
    bool operator==(const I* other) const { return face_ == other; }

private:
    I* face_;
    Ref<Object> object_;
};
