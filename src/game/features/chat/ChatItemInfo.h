#pragma once

#include "game/core/common/game.h"

#include <vector>

// Kinds of chat lines.
namespace MessageType {

enum : int {
    ALL = 0,
    WORLD = 1,
    CLUB = 2,
    GROUP = 3,
    CURRENT = 4,
    SPEAKER = 5,
    IM = 8,
    SYSTEM = 9,
    NOTICE = 10,
    CHAT = 11,
    NOTICE2 = 12,
    CHUNWEN2 = 13,
    NOTICE3 = 14,
    NOTICE4 = 15,
    BATTLE_NOTICE = 16,
    PRIVATE = 100
};

} // namespace MessageType

// One line of the chat. Without a player behind it, names are empty and ids 0.
class ChatItemInfo : public Object {
public:
    int type = MessageType::ALL;
    int64_t fromId = 0;
    std::string fromNick;
    bool fromSex = false; // true is male
    int64_t toId = 0;
    std::string toNick;
    std::string message; // with message markup

    Value property(std::string_view name) const override;
};

// System lines that came before the chat module; it takes them over.
std::vector<Ref<ChatItemInfo>>& chatInfoList();

// A line without a player, into the history of the chat.
void historyLine(int type, std::string_view text);

// A line without a player, straight to the chat module. `hold`: kept until that module is there.
void chatModuleLine(int type, std::string_view text, bool hold = false);
