#pragma once

#include "game/core/common/game.h"

// The one event class of the bus and of the models. Type texts and the keys of records are a contract with the modules:
// letter for letter, odd spellings too.
class DataEvent : public Event {
public:
    explicit DataEvent(EventType type, Value data = {}, bool bubbles = false, bool cancelable = false)
        : Event(type, bubbles, cancelable), data(std::move(data))
    {
    }
    Value data;
};

// Records that announce their own changes.
class Model : public Dispatcher {
public:
    bool emit(Event& event) { return Dispatcher::emit(event); }
    bool emit(Event&& event) { return Dispatcher::emit(event); }
    bool emit(EventType type, Value data = {}) { return Dispatcher::emit(DataEvent(type, std::move(data))); }
};
