#pragma once

#include "game/core/common/game.h"

namespace pergame {

// State with the turn `last` is dropped after all other state, which may still need it until then.
enum class Turn { newestFirst, last };

void onEnd(std::function<void()> drop, Turn turn = Turn::newestFirst);
// Ends the game: drops all its state, also what is made meanwhile.
void end();

} // namespace pergame

// Holds the state of one game, in a static variable. The state is made at its first use in a game and dropped at the
// game's end, the newest state first.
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
    // init() may run code that uses this state already.
    if constexpr (requires { state_->init(); }) state_->init();
    return *state_;
}
