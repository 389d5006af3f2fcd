#pragma once

#include "game/core/common/game.h"

// An event of the bus or of a model, with its data. Modules rely on the type texts and on the keys of records, so never
// change a letter of them, not even in an odd spelling.
class DataEvent : public Event {
public:
    explicit DataEvent(EventType type, Value data = {}, bool bubbles = false, bool cancelable = false)
        : Event(type, bubbles, cancelable), data(std::move(data))
    {
    }
    Value data;
};

// The base of data that announces its own changes.
class Model : public Dispatcher {
public:
    bool emit(Event& event) { return Dispatcher::emit(event); }
    bool emit(Event&& event) { return Dispatcher::emit(event); }
    bool emit(EventType type, Value data = {}) { return Dispatcher::emit(DataEvent(type, std::move(data))); }
};
