#pragma once

#include "game/core/net/Handler.h"

// Where a text from the server is shown. Values without a comment stand for kinds of chat lines.
namespace SystemMessageType {

enum : int {
    EVENT = 1, // the scene's event list
    CHAT = 2,
    FLOAT = 3, // a floating notice
    ALERT = 4, // a message box
    NOTICE = 5,
    ROLL = 6,
    FLOAT_CHAT = 7, // a floating notice and the chat
    NOTICE2 = 8,
    CHUANWEN2 = 9,
    NOTICE3 = 10,
    NOTICE4 = 11
};

} // namespace SystemMessageType

struct SysMessSocketHandler : Handler<ProtocolType::SYS_MESS> {
    void handlePackage(PackageIn& in) override;
};
