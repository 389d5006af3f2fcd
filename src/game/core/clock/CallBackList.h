#pragma once

#include "game/core/bus/DataEvent.h"

#include <deque>

struct CallBackEvent {
    static constexpr std::string_view GO_TO_NEXT = "goToNext";
};

// Queued actions; each "goToNext" that it hears takes one off and runs it. Its users put theirs at either end.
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
    bool hasRun = false; // its turn is over, until the owner sets this back
};
