#pragma once

#include "game/core/common/game.h"

namespace pergame {

// `last` is for what the others still need while they go.
enum class Turn { newestFirst, last };

void onEnd(std::function<void()> drop, Turn turn = Turn::newestFirst);
// Drops all that the game has made. What is made meanwhile is dropped too.
void end();

} // namespace pergame

// Mutable state behind a static face: made at its first use in a game and dropped with the game, newest first.
template <class T, pergame::Turn turn = pergame::Turn::newestFirst> class PerGame {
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

template <class T, pergame::Turn turn> T& PerGame<T, turn>::operator()()
{
    if (state_) return *state_;
    state_ = new T;
    const auto drop = [this] {
        auto* state = std::exchange(state_, nullptr);
        if constexpr (std::is_base_of_v<Object, T>)
            state->release();
        else
            delete state;
    };
    pergame::onEnd(drop, turn);
    // Code that is called from here already finds the state.
    if constexpr (requires { state_->init(); }) state_->init();
    return *state_;
}
