#pragma once

#include "game/core/bus/DataEvent.h"

#include <algorithm>

struct FriendsRecommendDataEvent {
    static constexpr std::string_view UPDATE_LIST = "FriendsRecommendDataEvent_updateList";
};

struct FriendsRecommendInfoItem {
    int64_t userID = 0;
    std::string nick;
    int level = 0;
    int sex = 0; // 1 male
};

// Players whom the server proposes as friends.
class FriendsRecommendInfo : public Model {
public:
    std::vector<FriendsRecommendInfoItem> list;

    void changedList(std::vector<FriendsRecommendInfoItem> players)
    {
        list = std::move(players);
        emit(FriendsRecommendDataEvent::UPDATE_LIST);
    }
    // These announce nothing.
    void cleanList() { list.clear(); }
    void removeItem(int64_t userId)
    {
        const auto found = std::ranges::find(list, userId, &FriendsRecommendInfoItem::userID);
        if (found != list.end()) list.erase(found);
    }
};

// A friend to whom wishes can be sent; the friends module fills it.
struct FriendWishInfo {
    int64_t userId = 0;
    std::string nick;
    bool sex = false;
    int level = 0;
    int wishedNum = 0;
    int totalWishNum = 0;
};
