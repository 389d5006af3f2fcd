/*
 * Maps message types to chat channels, names both, and implements a chat line. getChannelType()
 * decides where a new line appears; ChatInfoII then takes channels off the line as it ages. Lines
 * without a player go either to the history through historyLine() or to the chat module through
 * chatModuleLine(), which can park them in heldLines until takeAll() fetches them.
 */
#include "game/features/chat/ChatItemInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/Words.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/chat/ChatModuleEvent.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

using LanguageManager::getWord;

namespace {

// In order of arrival, as setList() appends.
PerGame<ChatLines> heldLines;

} // namespace

// --- Kinds and channels ---

std::vector<int> MessageType::getAllTypes()
{
    // ChatInfoII::showAll() builds the show lists from this. A type left out here counts as
    // switched off in them.
    return {ALL, WORLD, CLUB, GROUP, CURRENT, SPEAKER, IM, SYSTEM, NOTICE, CHAT, PRIVATE, NOTICE2, CHUNWEN2, NOTICE4};
}

bool MessageType::getShowNick(int type)
{
    // RichTextUtil uses the answer to choose between the layout with a sender and that of a server
    // line. A type not listed here, even an unknown one, counts as having a sender.
    constexpr int nameless[]{SYSTEM, NOTICE, CHAT, NOTICE2, CHUNWEN2, NOTICE4};
    return !holds(nameless, type);
}

std::string MessageType::getMessageName(int type)
{
    // Relies on ALL to GROUP being 0 to 3, as the number itself picks the word.
    if (type >= ALL && type <= GROUP) return Words{"qorv.core.data.chat.MessageType."}(type);
    // These two have the same number in both enums, so the type can be passed on as a channel.
    if (type == CURRENT || type == SPEAKER) return ChannelType::getChannelName(type);
    if (type == SYSTEM) return getWord("qorv.common.system");
    return type == NOTICE ? getWord("qorv.common.notice") : "";
}

std::string ChannelType::getChannelName(int channel)
{
    if (channel >= ALL && channel <= GROUP) return Words{"qorv.core.data.chat.ChannelType."}(channel);
    if (channel == CURRENT) return getWord("qorv.common.near");
    if (channel == SPEAKER) return getWord("qorv.common.spark");
    return channel == PRIVATE ? getWord("qorv.common.privateChat") : "";
}

std::vector<std::string> ChannelType::getAllChannel()
{
    Texts names;
    // Relies on ALL to SPEAKER being numbered without gaps, so that an entry's index is its
    // channel.
    for (int channel = ALL; channel <= SPEAKER; ++channel) names.push_back(getChannelName(channel));
    return names;
}

std::vector<int> ChannelType::getMessageType(int channel)
{
    using MessageType::NOTICE2, MessageType::CHUNWEN2, MessageType::NOTICE4;
    using MessageType::SYSTEM, MessageType::NOTICE, MessageType::CHAT;
    switch (channel) {
    case ALL:
        return {WORLD, CLUB, GROUP, CURRENT, PRIVATE, SPEAKER, SYSTEM, NOTICE, CHAT, NOTICE2, CHUNWEN2, NOTICE4};
    case WORLD:
        return {WORLD, SYSTEM, NOTICE, CHAT, NOTICE2, CHUNWEN2, NOTICE4};
    case CLUB:
    case GROUP:
    case CURRENT:
    case PRIVATE:
        // The channel's number doubles as the type that players write in it; the notices are added
        // to that.
        return {channel, NOTICE, CHAT, NOTICE2, NOTICE4};
    case SPEAKER:
        return {SPEAKER};
    default:
        return {};
    }
}

// ALL stands first in each list that isn't empty, and ChatInfoII::appendMessage() goes through the
// list from the back.
std::vector<int> ChannelType::getChannelType(int messageType)
{
    switch (messageType) {
    case MessageType::ALL:
        return {ALL};
    case MessageType::WORLD:
    case MessageType::CLUB:
    case MessageType::GROUP:
    case MessageType::CURRENT:
    case MessageType::SPEAKER:
    case MessageType::PRIVATE:
        // Works because these types share their numbers with the channels: a CLUB line (2) yields
        // ALL and CLUB.
        return {ALL, messageType};
    case MessageType::SYSTEM:
    case MessageType::CHUNWEN2:
        return {ALL, WORLD};
    case MessageType::NOTICE:
    case MessageType::CHAT:
    case MessageType::NOTICE2:
    case MessageType::NOTICE4:
        return {ALL, WORLD, CLUB, GROUP, CURRENT, PRIVATE};
    // IM, NOTICE3 and BATTLE_NOTICE end here. Such a line can enter the history, but no channel
    // shows it.
    default:
        return {};
    }
}

// --- A line ---

bool ChatItemInfo::isSelf() const
{
    return fromId == selfPlayer().userId;
}

bool ChatItemInfo::isRequoteByChannel(int channel) const
{
    return holds(requoteChannels, channel);
}

bool ChatItemInfo::removeARequote(int channel)
{
    // One removal is enough, as getChannelType() names a channel at most once per line.
    const auto found = std::ranges::find(requoteChannels, channel);
    if (found == requoteChannels.end()) return false;
    requoteChannels.erase(found);
    return true;
}

// Makes fields readable by name. A new field has to be added here as well; an unknown name yields
// a default Value, as does requoteChannels, which isn't offered.
Value ChatItemInfo::property(std::string_view name) const
{
    if (name == "serverId") return serverId;
    if (name == "clientId") return clientId;
    if (name == "type") return type;
    if (name == "vipType") return vipType;
    if (name == "fromId") return fromId;
    if (name == "fromNick") return fromNick;
    if (name == "fromLv") return fromLv;
    if (name == "fromSex") return fromSex;
    if (name == "fromCareer") return fromCareer;
    if (name == "toId") return toId;
    if (name == "toNick") return toNick;
    if (name == "message") return message;
    if (name == "clubType") return clubType;
    if (name == "itemList") return itemList;
    if (name == "time") return time;
    if (name == "platform") return platform;
    return {};
}

// --- Lines without a player ---

void ChatInfoList::setList(Ref<ChatItemInfo> line)
{
    heldLines->push_back(std::move(line));
}

ChatLines ChatInfoList::takeAll()
{
    // Takes the lines and empties the store in one step, so that a second call doesn't deliver
    // them again.
    return std::exchange(heldLines(), {});
}

void historyLine(int type, std::string_view text)
{
    game().chatInfo->appendMessage(create<ChatItemInfo>(type, text));
}

void chatModuleLine(int type, std::string_view text, bool hold)
{
    const auto line = create<ChatItemInfo>(type, text);
    // Without `hold`, the line is emitted even while the module is absent, and reaches just those
    // who listen at that moment.
    if (hold && !api().moduleManager->getModule(ModuleType::CHAT))
        ChatInfoList::setList(line);
    else
        bus::chat().emit(ChatModuleEvent::APPEND_MESSAGE, line);
}
