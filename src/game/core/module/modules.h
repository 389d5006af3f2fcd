#pragma once

#include "game/core/common/game.h"

#include <memory>
#include <optional>

// Returns a value from the data that an open module publishes. Returns missing, which reads as false or 0, when the
// module isn't open or has no such key.
Value moduleData(int moduleId, std::string_view key);
// True while the saint beasts' temple or fairy land is open: the map takes no clicks, and the player doesn't walk.
bool saintBeastsCoverMap();
// Returns the key of the notice for a player who wants to go elsewhere while the temple or the fairy land is open; ""
// when neither is.
std::string_view saintBeastsRefusal();

// Tells when whenModuleReady() drops `act` without calling it: never, or when the module fails to load or the player
// cancels its loading.
enum class Unless { never, failed };

// Calls `act` at once if the module is open, else as soon as it is set up. In the second case `open`, if given, is
// called to open the module. Calls that wait for the same module run in the order in which they were made.
void whenModuleReady(int moduleId, Fn act, const Fn& open = {}, Unless unless = Unless::never);

// A gate takes a call and makes it at once or later.
using Gate = std::function<void(Fn)>;
// Returns a gate that opens when the module is set up. Each call that has to wait calls `open`.
Gate moduleGate(int moduleId, const Fn& open = {}, Unless unless = Unless::never);
// Returns a gate that lets calls through at once if the scene is set up, else after the next change of scene.
Gate sceneGate();

// Holds a value until the gate lets it through, then delivers it once. A newer value replaces one that still waits.
// Nothing is delivered after the HandOver is destroyed.
template <class T> class HandOver {
public:
    HandOver(Gate gate, std::function<void(T)> deliver)
        : gate_(std::move(gate)), held_(std::make_shared<Held>(Held{std::move(deliver), {}}))
    {
    }
    HandOver(const HandOver&) = delete;
    HandOver& operator=(const HandOver&) = delete;

    // Drops the value that still waits.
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
