#pragma once

#include <string_view>

struct ChatInfoUpdateEvent {
    // Of the packet log: a list of the line, the fields and the code.
    static constexpr std::string_view ADD_DEBUG_MESSAGE = "ADD_DEBUG_MESSAGE";
    static constexpr std::string_view ADD_PINGBI_CMD = "ADD_PINGBI_CMD";
};
