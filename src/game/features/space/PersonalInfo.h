#pragma once

#include "game/core/bus/DataEvent.h"

#include <limits>

// Events of PersonalMyInfo and of the feeds.
struct PersonalInfoUpdateEvents {
    static constexpr std::string_view PERSONAL_MY_INFO_UPDATE = "personalMyInfoUpdate";
    static constexpr std::string_view PERSONAL_MY_HEAD_UPDATE = "personalMyHeadUpdate";
    static constexpr std::string_view PERSONAL_FRIENDINFO_UPDATE = "personalFriendInfoUpdate"; // the news
    static constexpr std::string_view PERSONAL_CLUBINFO_UPDATE = "personalClubInfoUpdate";     // the news
};

// The player's profile. The module of the personal space fills it, and then calls update().
class PersonalMyInfo : public Model {
public:
    int serverId = 0;
    int64_t userId = 0;
    std::string nick;
    int starId = 0;
    int provinceId = 0;
    int cityId = 0;
    std::string mood;
    std::string introduce;
    int winNum = 0;
    int failNum = 0;
    bool isCanGetRewards = false;
    int headIndex = 0;
    int oldIndex = 0;

    void update() { emit(PersonalInfoUpdateEvents::PERSONAL_MY_INFO_UPDATE); }
    void updateHead(int index)
    {
        headIndex = index;
        emit(PersonalInfoUpdateEvents::PERSONAL_MY_HEAD_UPDATE);
    }
};

// Kinds of news. From CLUB_UPGRADE on they are about the guild, before that about friends.
namespace PersonalDynamicType {

enum : int {
    FRIEND_UPGRADE = 0,
    FRIEND_DEAD = 1, // no message brings it
    FRIEND_TASK_SHARE = 2,
    CLUB_UPGRADE = 3,
    CLUBMATE_UPGRADE = 4,
    CLUBMATE_DEAD = 5,
    CLUBTASK_SHARE = 6
};

} // namespace PersonalDynamicType

// One piece of news. What its values mean depends on its kind.
class PersonalDynamicItemInfo : public Object {
public:
    static constexpr double unset = std::numeric_limits<double>::quiet_NaN();

    int serverId = 0;
    int typeId = 0;
    int64_t userId = 0; // the player whom the news is about
    std::string name;
    int64_t parm1 = 0; // a level, a quest or a second player
    double parm2 = unset;
    double parm3 = unset;
    double parm4 = unset;
    std::string parm5; // the quest's text, or the second player's name
    std::string parm6;
};

class PersonalFeed : public Model {
public:
    std::vector<Ref<PersonalDynamicItemInfo>> itemInfoList; // oldest first

    void addToList(const Ref<PersonalDynamicItemInfo>& news)
    {
        itemInfoList.push_back(news);
        emit(updateEvent_, news);
    }
    void clearList() { itemInfoList.clear(); }

protected:
    explicit PersonalFeed(std::string_view updateEvent) : updateEvent_(updateEvent) {}

private:
    EventType updateEvent_;
};

class PersonalFriendInfo : public PersonalFeed {
public:
    PersonalFriendInfo() : PersonalFeed(PersonalInfoUpdateEvents::PERSONAL_FRIENDINFO_UPDATE) {}
};

class PersonalCluInfo : public PersonalFeed {
public:
    PersonalCluInfo() : PersonalFeed(PersonalInfoUpdateEvents::PERSONAL_CLUBINFO_UPDATE) {}
};

// The player's personal space. Its module may drop a member and create it again. News for a dropped feed is lost.
class PersonalInfo : public Model {
public:
    Ref<PersonalMyInfo> personalMyInfo = create<PersonalMyInfo>();
    Ref<PersonalFriendInfo> personalFriendInfo = create<PersonalFriendInfo>();
    Ref<PersonalCluInfo> personalClubInfo = create<PersonalCluInfo>();

    void initPersonalMyInfo() { restore(personalMyInfo); }
    void initPersonalFriendInfo() { restore(personalFriendInfo); }
    void initPersonalCluInfo() { restore(personalClubInfo); }
    void clearPersonalMyInfo() { personalMyInfo = nullptr; }
    void clearPersonalFriendInfo() { personalFriendInfo = nullptr; }
    void clearPersonalCluInfo() { personalClubInfo = nullptr; }

private:
    template <class T> static void restore(Ref<T>& member)
    {
        if (!member) member = create<T>();
    }
};
