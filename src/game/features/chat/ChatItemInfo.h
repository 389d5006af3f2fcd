#pragma once

#include "game/core/common/game.h"

#include <vector>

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

// Returns the kinds that a channel can switch off.
std::vector<int> getAllTypes();
// Whether the sender stands before the text.
bool getShowNick(int type);
// "" for a kind without a name.
std::string getMessageName(int type);

} // namespace MessageType

// The tabs of the chat. A tab has the number of the MessageType that players write in it.
namespace ChannelType {

enum : int { ALL = 0, WORLD = 1, CLUB = 2, GROUP = 3, CURRENT = 4, SPEAKER = 5, IM = 8, PRIVATE = 100 };

std::string getChannelName(int channel);
// The names of the channels 0 to 5.
std::vector<std::string> getAllChannel();
// The kinds that the channel's filter offers. Not the inverse of getChannelType().
std::vector<int> getMessageType(int channel);
// The channels that get a line of that kind.
std::vector<int> getChannelType(int messageType);

} // namespace ChannelType

// One line of the chat. Without a player behind it, names are empty and ids 0.
class ChatItemInfo : public Object {
public:
    ChatItemInfo() = default;
    ChatItemInfo(int type, std::string_view message) : type(type), message(message) {}

    int serverId = 0;
    int clientId = 0; // running number, given by the history
    int type = MessageType::ALL;
    int vipType = 0;
    int64_t fromId = 0;
    std::string fromNick;
    int fromLv = 0;
    bool fromSex = false; // true is male
    int fromCareer = 0;
    int64_t toId = 0;
    std::string toNick;
    std::string message; // with message markup
    int clubType = 0;    // the sender's post, in guild lines
    Ref<List> itemList = list();
    std::string time;                 // hh:mm:ss, in guild lines
    std::vector<int> requoteChannels; // channels that show the line
    std::string platform;

    bool isSelf() const;
    bool isNonRequote() const { return requoteChannels.empty(); }
    bool isRequoteByChannel(int channel) const;
    // Takes the line off a channel. Returns false when the channel doesn't show it.
    bool removeARequote(int channel);

    Value property(std::string_view name) const override;
};

using ChatLines = std::vector<Ref<ChatItemInfo>>;

// Keeps the system lines that come before the chat module is there. The module takes them over.
namespace ChatInfoList {

void setList(Ref<ChatItemInfo> line);
ChatLines takeAll();

} // namespace ChatInfoList

// Adds a line without a player to the history of the chat.
void historyLine(int type, std::string_view text);

// Sends a line without a player straight to the chat module. `hold` keeps the line until that module is there.
void chatModuleLine(int type, std::string_view text, bool hold = false);
