#pragma once

#include <string_view>

// What the socket manager tells of the connection.
struct SocketEvent {
    static constexpr std::string_view SOCKET_CLOSE = "socketClose"; // given up
    static constexpr std::string_view CONNECT_FAIL = "connectFail";
    static constexpr std::string_view SECURITY_ERROR = "securityError";
    // With every packet that was dispatched, at its first field.
    static constexpr std::string_view SOCKET_DATA = "socketData";
    static constexpr std::string_view CONNECT_SUCCESS = "connectSuccess";
};
