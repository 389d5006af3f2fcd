#pragma once

#include "game/core/bus/DataEvent.h"

#include <deque>

struct CallBackEvent {
    static constexpr std::string_view GO_TO_NEXT = "goToNext";
};

// A queue of actions. Each "goToNext" that is emitted on it takes off the first action and runs it. Users may add
// actions at either end.
class CallBackList : public Model {
public:
    void init() override { on(CallBackEvent::GO_TO_NEXT, this, &CallBackList::excute); }

    void excute()
    {
        if (callBacks.empty()) return;
        const auto next = std::move(callBacks.front());
        callBacks.pop_front();
        hasRun = true;
        if (next) next();
    }

    std::deque<std::function<void()>> callBacks;
    bool hasRun = false; // set when an action has run; only the owner clears it
};
