#pragma once

#include "game/core/common/game.h"

// Holds one model of the game. Its class may be unknown where GlobalData.h is read; who uses the model includes it.
template <class T> class ModelSlot {
public:
    T* get() const { return static_cast<T*>(held_.get()); }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator Ref<T>() const { return Ref<T>(get()); }
    explicit operator bool() const { return static_cast<bool>(held_); }

    // The old model is dropped, not disposed.
    ModelSlot& operator=(const Ref<T>& model)
    {
        held_ = model;
        return *this;
    }

private:
    Ref<Object> held_;
};

// The same, made at its first reading.
template <class T> class LazySlot {
public:
    T* get() const
    {
        if (!held_) {
            held_ = Ref<Object>::adopt(new T);
            held_->init(); // code that is called from here already finds it
        }
        return static_cast<T*>(held_.get());
    }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator Ref<T>() const { return Ref<T>(get()); }

    // None makes the next reading begin anew.
    LazySlot& operator=(const Ref<T>& model)
    {
        held_ = model;
        return *this;
    }

private:
    mutable Ref<Object> held_;
};
