#pragma once

#include "runtime/base/Object.h"

#include <string>
#include <string_view>

namespace rt {

class Dispatcher;

// The text that names a kind of event, kept once per program: comparing two is comparing two pointers.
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

// Lives on the stack of who emits it. Listeners copy what they want to keep.
class Event {
public:
    explicit Event(EventType type, bool bubbles = false, bool cancelable = false)
        : type_(type), bubbles_(bubbles), cancelable_(cancelable)
    {
    }
    virtual ~Event() = default;

    EventType type() const { return type_; }
    bool bubbles() const { return bubbles_; }

    // The object that the event was sent to, and the one whose listeners run now.
    Dispatcher* target() const { return travel_.target; }
    Dispatcher* currentTarget() const { return travel_.current; }

    // No further object hears of it; the others on this one still do.
    void stop() { travel_.stopped = true; }
    // Nobody else at all.
    void stopNow() { travel_.stopped = travel_.stoppedNow = true; }
    // Asks the sender not to go on, where it can be asked. Told by what emit() returns.
    void refuse() { travel_.refused = cancelable_; }
    bool refused() const { return travel_.refused; }

private:
    friend class Dispatcher;

    // One journey. Sent again while it is on its way, an event begins another one and then goes on with the first.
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

// An error's description, a link's target, a typed text.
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
