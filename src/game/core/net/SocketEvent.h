#pragma once

#include <string_view>

struct SocketEvent {
    static constexpr std::string_view SOCKET_CLOSE = "socketClose"; // the connection is given up
    static constexpr std::string_view CONNECT_FAIL = "connectFail";
    static constexpr std::string_view SECURITY_ERROR = "securityError";
    // Emitted for every packet after its handler has run. The event carries the packet, which is ready to be read from
    // its first field.
    static constexpr std::string_view SOCKET_DATA = "socketData";
    static constexpr std::string_view CONNECT_SUCCESS = "connectSuccess";
};
