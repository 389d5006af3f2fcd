#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/chat/ChatInfoUpdateEvent.h"
#include "game/features/chat/ChatItemInfo.h"

#include <map>

// The history of the chat. Each channel shows its newest lines; a line is dropped when no channel shows it any more.
class ChatInfoII : public Model {
public:
    static constexpr size_t TOTAL_MAX = 120;
    static constexpr int CHANNEL_MAX = 30;

    // Tells which kinds of lines a channel shows. A missing kind isn't shown. A change affects later lines only.
    using ShowList = std::map<int, bool>;
    static ShowList showAll();

    ShowList allShowList = showAll();
    ShowList worldShowList = showAll();
    ShowList clubShowList = showAll();
    ShowList groupShowList = showAll();
    ShowList currentShowList = showAll();
    ShowList speakerShowList = showAll();
    // Returns the list of the current channel, or nullptr.
    ShowList* getShowList() { return showListOf(currentChannel_); }

    // The channel that the chat panel shows; −1 until the chat module sets it.
    int currentChannel() const { return currentChannel_; }
    void setCurrentChannel(int channel);

    // A line that is in the history already is ignored.
    void appendMessage(const Ref<ChatItemInfo>& line);
    // Oldest first.
    const ChatLines& itemList() const { return lines_; }
    ChatLines getListByChannel(int channel) const;

    // These always return an empty list, as the history keeps no lines back.
    ChatLines clearUpdateList() const { return {}; }
    ChatLines getMessageList(int) const { return {}; }

private:
    ShowList* showListOf(int channel);
    Ref<ChatItemInfo> makeRoomIn(int channel);

    ChatLines lines_;
    std::map<int, int> counts_; // of lines, by channel
    int currentChannel_ = -1;
};
