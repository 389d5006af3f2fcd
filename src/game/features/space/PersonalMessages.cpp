/*
 * Turns a message about a friend or the guild into one piece of news and appends it to the
 * matching feed. The protocol code decides which fields are read and which kind the news gets, and
 * the kind then decides the feed.
 */
#include "game/features/space/PersonalMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/features/space/PersonalInfo.h"

namespace {

void readNews(int code, PersonalDynamicItemInfo& news, PackageIn& in)
{
    using namespace ProtocolType;
    // News of the guild's own upgrade names no player, so its package starts with the level, and
    // `userId` and `name` keep their defaults.
    if (code != PERSONAL_CLUB_UPGRADE) {
        news.userId = in.readNumber();
        news.name = in.readString();
    }
    switch (code) {
    case PERSONAL_FRIEND_UPGRADE:
        news.typeId = PersonalDynamicType::FRIEND_UPGRADE;
        news.parm1 = in.readInt();
        break;
    case PERSONAL_FRIEND_TASK_SHARE:
        news.typeId = PersonalDynamicType::FRIEND_TASK_SHARE;
        news.parm1 = in.readInt();
        news.parm5 = in.readString();
        break;
    case PERSONAL_CLUB_UPGRADE:
        news.typeId = PersonalDynamicType::CLUB_UPGRADE;
        news.parm1 = in.readInt();
        break;
    case PERSONAL_CLUBMATE_UPGRADE:
        news.typeId = PersonalDynamicType::CLUBMATE_UPGRADE;
        news.parm1 = in.readInt();
        break;
    case PERSONAL_CLUBMATE_DEAD:
        news.typeId = PersonalDynamicType::CLUBMATE_DEAD;
        // Here `parm1` is the id of a second player, hence readNumber as for `userId`, and `parm5`
        // is that player's name.
        news.parm1 = in.readNumber();
        news.parm5 = in.readString();
        news.parm2 = in.readInt();
        news.parm3 = in.readInt();
        news.parm4 = in.readInt();
        break;
    case PERSONAL_CLUBTASK_SHARE:
        news.typeId = PersonalDynamicType::CLUBTASK_SHARE;
        news.parm1 = in.readInt();
        break;
    default:
        break;
    }
}

} // namespace

void readPersonalNews(int code, PackageIn& in)
{
    const auto news = create<PersonalDynamicItemInfo>();
    // The package is read in full before the feed is chosen, because the choice needs `typeId` and
    // addToList passes the news on to listeners at once.
    readNews(code, *news, in);

    const PersonalInfo& space = *game().personalInfo;
    Ref<PersonalFeed> feed = space.personalFriendInfo;
    // Relies on the order of the kinds: FRIEND_TASK_SHARE is 2 and stays with the friends,
    // CLUBMATE_DEAD is 5 and goes to the guild.
    if (news->typeId >= PersonalDynamicType::CLUB_UPGRADE) feed = space.personalClubInfo;
    // Null after the module has dropped this feed.
    if (feed) feed->addToList(news);
}
