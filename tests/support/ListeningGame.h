#pragma once

#include "runtime/base/Json.h"
#include "support/LoggedInGame.h"

// A game that notes events with their data: "itemUpdate [5,143]".
struct ListeningGame : LoggedInGame {
    void listen(Dispatcher& source, const Texts& types)
    {
        for (const auto& type : types)
            source.on(type, [this, type](DataEvent& event) {
                heard_.push_back(event.data.isMissing() ? type : type + " " + json::write(event.data));
            });
    }
    // Returns the events since the last call.
    Texts heard() { return std::exchange(heard_, {}); }

private:
    Texts heard_;
};
