#pragma once

#include "game/core/common/game.h"

// Holds one model of the game. GlobalData.h only declares the model's class; a file that uses the model includes its
// header.
template <class T> class ModelSlot {
public:
    T* get() const { return static_cast<T*>(held_.get()); }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator Ref<T>() const { return Ref<T>(get()); }
    explicit operator bool() const { return static_cast<bool>(held_); }

    // Releases the old model without disposing of it.
    ModelSlot& operator=(const Ref<T>& model)
    {
        held_ = model;
        return *this;
    }

private:
    Ref<Object> held_;
};

// Holds one model of the game and makes it when it is first read.
template <class T> class LazySlot {
public:
    T* get() const
    {
        if (!held_) {
            held_ = Ref<Object>::adopt(new T);
            held_->init(); // init() may run code that reads this slot
        }
        return static_cast<T*>(held_.get());
    }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator Ref<T>() const { return Ref<T>(get()); }

    // After none was assigned, the next reading makes a new model.
    LazySlot& operator=(const Ref<T>& model)
    {
        held_ = model;
        return *this;
    }

private:
    mutable Ref<Object> held_;
};
