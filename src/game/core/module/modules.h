#pragma once

#include "game/core/common/game.h"

#include <memory>
#include <optional>

// What an open module tells of itself. Not open, no data, no key: missing, which reads as false or 0.
Value moduleData(int moduleId, std::string_view key);
// Their temple or their fairy land is open: the map takes no clicks, and the player doesn't walk.
bool saintBeastsCoverMap();
// The key of the notice that says so to who wants to go elsewhere; "" while they don't.
std::string_view saintBeastsRefusal();

// What the player has clicked is forgotten when the module can't be had, or its loading is cancelled.
enum class Unless { never, failed };

// Open: acts now. Else waits for the module's set-up, after it has called `open` if given. Every call waits on its own;
// they run in order.
void whenModuleReady(int moduleId, Fn act, const Fn& open = {}, Unless unless = Unless::never);

// Lets the call through at once, or later.
using Gate = std::function<void(Fn)>;
// When the module is there; asks for it with `open` each time.
Gate moduleGate(int moduleId, const Fn& open = {}, Unless unless = Unless::never);
// When the scene is set up, else after the next change of scene.
Gate sceneGate();

// Holds one value until its gate lets it through. A newer one replaces it, and it is delivered once; never after the
// end of the hand-over.
template <class T> class HandOver {
public:
    HandOver(Gate gate, std::function<void(T)> deliver)
        : gate_(std::move(gate)), held_(std::make_shared<Held>(Held{std::move(deliver), {}}))
    {
    }
    HandOver(const HandOver&) = delete;
    HandOver& operator=(const HandOver&) = delete;

    // What still waits won't be delivered.
    void withdraw() { held_->value.reset(); }

    void put(T value)
    {
        held_->value = std::move(value);
        gate_([weak = std::weak_ptr(held_)] {
            const auto held = weak.lock();
            if (!held || !held->value) return;
            held->deliver(*std::exchange(held->value, std::nullopt));
        });
    }

private:
    struct Held {
        std::function<void(T)> deliver;
        std::optional<T> value;
    };

    Gate gate_;
    std::shared_ptr<Held> held_;
};
