/*
 * Sends the player's chat lines and distributes those that arrive. handlePackage() reads a line,
 * drops it if the sender is blacklisted, gives an IM line to the contact concerned, and shows the
 * line if check() lets it pass. show() then feeds the scene, the history and the guild records.
 * The line is one shared object, so its fields should be complete before show() passes it on.
 */
#include "game/features/chat/ChatMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/app/SystemDateInfo.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/chat/ChatModuleEvent.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubLogInfo.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

constexpr int teamArenaLevel = 25;

// Limits a player's text, as the server hands on whatever a client sends.
std::string playersWords(std::string text, bool oneLine = true)
{
    constexpr size_t longest = 2000;
    // The pair "\r\n" must be replaced first, or it would leave two blanks instead of one.
    if (oneLine) text = replaceAll(replaceAll(replaceAll(text, "\r\n", " "), "\r", " "), "\n", " ");
    if (text.size() <= longest) return text;
    // Counts bytes; text[end] is the first one to be cut off. If a three-byte character fills
    // bytes 1999 to 2001, byte 2000 is a continuation byte, so end moves to 1999 and the character
    // is dropped whole.
    size_t end = longest;
    while ((text[end] & 0xC0) == 0x80) --end; // not inside a character
    return text.substr(0, end);
}

Ref<ChatItemInfo> readLine(PackageIn& in)
{
    auto line = create<ChatItemInfo>();
    // The reads must keep the order of the packet's fields.
    line->type = in.readByte();
    line->fromNick = in.readString();
    line->platform = in.readString();
    line->fromId = in.readNumber();
    line->serverId = in.readShort();
    line->vipType = in.readShort();
    line->fromLv = in.readByte();
    line->fromSex = in.readByte() == 1;
    line->fromCareer = in.readByte();
    line->toNick = in.readString();
    line->toId = in.readNumber();
    line->message = in.readString();
    // Lines with the sender id 0 keep their text as it came. In players' lines the names are
    // limited too, and an IM text may keep its line breaks.
    if (line->fromId != 0) {
        for (auto* name : {&line->fromNick, &line->toNick}) *name = playersWords(std::move(*name));
        line->message = playersWords(std::move(line->message), line->type != MessageType::IM);
    }
    // Read for every type, but kept for guild lines alone; in others clubType stays 0.
    const int post = in.readByte();
    if (line->type == MessageType::CLUB) line->clubType = post;
    return line;
}

// Empty until the server has told its date.
std::string timeOfDay()
{
    return game().systemDate->getKnownDate().timeText();
}

// Makes a contact for the other player of a private line. Of the receiver a line tells only id and name.
Ref<ImPlayerInfo> strangerIn(const ChatItemInfo& line)
{
    auto contact = create<ImPlayerInfo>();
    BasePlayerInfo& player = *contact->info;
    contact->online = 1;
    player.userId = line.isSelf() ? line.toId : line.fromId;
    player.nick = line.isSelf() ? line.toNick : line.fromNick;
    if (line.isSelf()) return contact;
    // Server 12 gives the site "S12".
    player.setSite('S' + std::to_string(line.serverId));
    player.setSex(line.fromSex);
    player.setLevel(line.fromLv);
    contact->career = line.fromCareer;
    return contact;
}

void handToContact(const ChatItemInfo& line)
{
    ImPlayerList& contacts = *game().imPlayList;
    auto contact = contacts.getPlayer(line.isSelf() ? line.toId : line.fromId);
    if (!contact) contact = strangerIn(line);
    // Tested first, so that further lines of the same talk don't add the contact again.
    if (!contacts.getRecent(contact->userId())) contacts.addRecent(contact);

    const auto said = create<ImMessage>();
    said->message = line.message;
    said->isSelf = line.isSelf();
    said->time = timeOfDay();
    contact->addChatItem(said);
}

void show(const Ref<ChatItemInfo>& line)
{
    if (line->type == MessageType::CURRENT && line->fromId != 0)
        bus::scene().emit(SceneModuleEvent::SHOW_PAOPAO,
                          record({{"id", line->fromId}, {"message", line->message}, {"platform", line->platform}}));
    // Comes before the guild records, so that the line already has its running number and channels
    // when it is recorded.
    game().chatInfo->appendMessage(line);
    if (line->type == MessageType::CLUB) game().clubChatRecords->addRecord(line);
    // Tied to the player's own line coming back from the server, not to sending it.
    if (line->isSelf()) bus::chat().emit(ChatModuleEvent::SHOW_COLD_TIME, line->type);
}

} // namespace

void ChatSockethandler::sendMessage(int channel, std::string_view message, std::string_view toNick, int64_t toId)
{
    // Blank means the space character alone; a tab counts as text. An empty message is refused
    // too.
    if (message.find_first_not_of(' ') != std::string_view::npos) {
        sendPacket(code, i8(channel), toNick, toId, message);
        return;
    }
    historyLine(MessageType::CHAT, LanguageManager::getWord("qorv.core.socketHandlers.chat.ChatSockethandler.lan0"));
    notice("qorv.core.socketHandlers.chat.ChatSockethandler.lan1");
}

bool ChatSockethandler::check(std::string_view message)
{
    if (selfPlayer().level() >= teamArenaLevel) return true;
    // A token begins at a brace with a letter behind it, and ends at the next closing brace.
    const auto opensToken = [](char brace, char letter) {
        return brace == '{' && ((letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z'));
    };
    // Checks token after token, each search starting at the closing brace of the last. In
    // "{b1}{A2}" the first token passes, the second begins with 'A', and the result is false.
    for (auto at = message.begin();;) {
        const auto token = std::adjacent_find(at, message.end(), opensToken);
        // Without a token, `token` is the end and so is the result, which returns true before
        // token[1] is read. A token that isn't closed passes as well.
        at = std::find(token, message.end(), '}');
        if (at == message.end()) return true;
        if (token[1] == 'A') return false;
    }
}

void ChatSockethandler::showEffect(int type)
{
    if (type != MessageType::WORLD && type != MessageType::IM) bus::chat().emit(ChatModuleEvent::SHOW_EFFECT, type);
}

void ChatSockethandler::handlePackage(PackageIn& in)
{
    const auto line = readLine(in);
    // Loudspeakers are paid for: the blacklist doesn't silence them.
    if (line->type != MessageType::SPEAKER && game().imPlayList->getBlack(line->fromId)) return;
    // The line also goes on to show(), but getChannelType() has no channel for IM, so it appears
    // in none.
    if (line->type == MessageType::IM) handToContact(*line);
    // Must come before show(), which stores the line in the history and the guild records.
    if (line->type == MessageType::CLUB) line->time = timeOfDay();
    if (check(line->message)) show(line);
    showEffect(line->type);
}
