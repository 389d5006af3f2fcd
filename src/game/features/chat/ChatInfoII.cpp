/*
 * Keeps the chat history as one list of shared lines, each carrying the channels that show it.
 * appendMessage() numbers a line, derives its channels from its type and the show lists, makes
 * room, and then tells the listeners. counts_ has to match the channels carried by the lines, so
 * whatever adds or drops a line must keep both in step.
 */
#include "game/features/chat/ChatInfoII.h"

#include "game/core/common/PerGame.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

namespace {

constexpr int speakerPanelLevel = 10;

struct Numbering {
    int clientId = 0; // of the last line
};
// Lies outside ChatInfoII, so the numbers don't restart with a new history object in the same
// game. The first id is 1.
PerGame<Numbering> numbering;

} // namespace

ChatInfoII::ShowList ChatInfoII::showAll()
{
    ShowList shown;
    for (const int type : MessageType::getAllTypes()) shown[type] = true;
    return shown;
}

ChatInfoII::ShowList* ChatInfoII::showListOf(int channel)
{
    // The index is the ChannelType number, so the order must stay ALL to SPEAKER. For −1 or
    // PRIVATE (100) there is no list.
    ShowList* const byChannel[]{&allShowList,   &worldShowList,   &clubShowList,
                                &groupShowList, &currentShowList, &speakerShowList};
    return channel >= 0 && channel < std::ssize(byChannel) ? byChannel[channel] : nullptr;
}

void ChatInfoII::setCurrentChannel(int channel)
{
    if (changed(currentChannel_, channel)) emit(ChatInfoUpdateEvent::CHANNEL_CHANGE);
}

ChatLines ChatInfoII::getListByChannel(int channel) const
{
    ChatLines shown;
    for (const auto& line : lines_)
        if (line->isRequoteByChannel(channel)) shown.push_back(line);
    return shown;
}

// Makes a full channel drop its oldest line. Returns that line if no other channel shows it, else nullptr.
Ref<ChatItemInfo> ChatInfoII::makeRoomIn(int channel)
{
    // A full channel's count stays at 30, as the new line takes the place of the one that leaves.
    if (int& count = counts_[channel]; count < CHANNEL_MAX) {
        ++count;
        return nullptr;
    }
    const auto oldest =
        std::ranges::find_if(lines_, [&](const auto& line) { return line->isRequoteByChannel(channel); });
    if (oldest == lines_.end()) return nullptr;
    Ref<ChatItemInfo> line = *oldest;
    line->removeARequote(channel);
    if (!line->isNonRequote()) return nullptr;
    lines_.erase(oldest);
    return line;
}

void ChatInfoII::appendMessage(const Ref<ChatItemInfo>& line)
{
    if (!line || holds(lines_, line)) return;
    const Ref<ChatItemInfo> added = line; // the caller's reference may not outlast the listeners
    added->clientId = ++numbering->clientId;
    added->requoteChannels = ChannelType::getChannelType(added->type);
    // A channel without a show list, such as PRIVATE, is kept. A line that loses all its channels
    // still enters the history.
    std::erase_if(added->requoteChannels, [&](int channel) {
        const ShowList* shown = showListOf(channel);
        return shown && !(shown->contains(added->type) && shown->at(added->type));
    });

    Ref<ChatItemInfo> removed;
    const auto& channels = added->requoteChannels;
    // Runs backwards, so ALL comes last. If one old line is the oldest in both WORLD and ALL and
    // both are full, it loses WORLD first, and the call for ALL returns it.
    for (auto channel = channels.rbegin(); channel != channels.rend(); ++channel)
        if (auto gone = makeRoomIn(*channel)) removed = std::move(gone);
    lines_.push_back(added);
    // If a line was dropped above, the history hasn't grown and needs no further cut. Otherwise
    // the front line goes, and each channel that still showed it is counted down.
    if (!removed && lines_.size() > TOTAL_MAX) {
        removed = lines_.front();
        lines_.erase(lines_.begin());
        for (const int channel : removed->requoteChannels) --counts_[channel];
    }

    emit(ChatInfoUpdateEvent::ADD_MESSAGE, record({{"add", added}, {"remove", removed}}));
    if (added->type == MessageType::SPEAKER && selfPlayer().level() >= speakerPanelLevel)
        emit(ChatInfoUpdateEvent::SPEAKERPANEL_UPDATE, added);
}
