#pragma once

#include "game/core/common/game.h"

// Mutable state behind a static face: made at its first use in a game and dropped with the game, newest first.
template <class T> class PerGame {
public:
    PerGame() = default;
    PerGame(const PerGame&) = delete;
    PerGame& operator=(const PerGame&) = delete;

    T& operator()();
    T* operator->() { return &(*this)(); }
    bool made() const { return state_ != nullptr; }

private:
    T* state_ = nullptr;
};

namespace pergame {

void onEnd(std::function<void()> drop);
// Drops all that the game has made. What is made meanwhile is dropped too.
void end();

} // namespace pergame

template <class T> T& PerGame<T>::operator()()
{
    if (state_) return *state_;
    state_ = new T;
    pergame::onEnd([this] {
        auto* state = std::exchange(state_, nullptr);
        if constexpr (std::is_base_of_v<Object, T>)
            state->release();
        else
            delete state;
    });
    // Code that is called from here already finds the state.
    if constexpr (requires { state_->init(); }) state_->init();
    return *state_;
}
