#pragma once

#include "game/core/common/game.h"

// Takes notes for the server, and hands them to its senders one at a time.
class ILoggerApi : public Object {
public:
    using Sender = std::function<void(int kind, const std::string& text, const Bytes& bytes)>;

    virtual void add(Sender sender) = 0;
    virtual void log(std::string_view text, int kind = 0, Bytes bytes = {}) = 0;
};
