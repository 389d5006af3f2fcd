#pragma once

#include "runtime/base/Object.h"

#include <string>
#include <string_view>

namespace rt {

class Dispatcher;

// The text that names a kind of event. The program keeps each text once, so two types are compared as fast as two
// pointers.
class EventType {
public:
    EventType(std::string_view text);
    EventType(const char* text) : EventType(std::string_view(text)) {}
    EventType(const std::string& text) : EventType(std::string_view(text)) {}

    const std::string& text() const { return *text_; }
    bool operator==(const EventType&) const = default;

private:
    const std::string* text_;
};

// An event lives on the stack of whoever emits it. Listeners copy what they want to keep.
class Event {
public:
    explicit Event(EventType type, bool bubbles = false, bool cancelable = false)
        : type_(type), bubbles_(bubbles), cancelable_(cancelable)
    {
    }
    virtual ~Event() = default;

    EventType type() const { return type_; }
    bool bubbles() const { return bubbles_; }

    // target() is the object to which the event was sent, currentTarget() the one whose listeners run now.
    Dispatcher* target() const { return travel_.target; }
    Dispatcher* currentTarget() const { return travel_.current; }

    // No other object hears of the event. The other listeners of this one still do.
    void stop() { travel_.stopped = true; }
    // Nobody else hears of the event.
    void stopNow() { travel_.stopped = travel_.stoppedNow = true; }
    // Asks the sender not to go on, if the event can be refused. emit() then returns false.
    void refuse() { travel_.refused = cancelable_; }
    bool refused() const { return travel_.refused; }

private:
    friend class Dispatcher;

    // One way through the tree. An event that is sent again while it is on its way begins another one and then goes on
    // with the first.
    struct Travel {
        Dispatcher* target = nullptr;
        Dispatcher* current = nullptr;
        bool stopped = false;
        bool stoppedNow = false;
        bool refused = false;
    };

    EventType type_;
    bool bubbles_;
    bool cancelable_;
    Travel travel_;
};

// Carries an error's description, a link's target or a typed text.
class TextEvent : public Event {
public:
    TextEvent(EventType type, std::string text, bool bubbles = false, bool cancelable = false)
        : Event(type, bubbles, cancelable), text(std::move(text))
    {
    }
    std::string text;
};

class ProgressEvent : public Event {
public:
    ProgressEvent(EventType type, double loaded, double total) : Event(type), loaded(loaded), total(total) {}
    double loaded;
    double total;
};

} // namespace rt
