#include "game/features/space/PersonalMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/net/wireFields.h"
#include "game/features/space/PersonalInfo.h"

namespace {

using namespace PersonalDynamicType;
using namespace ProtocolType;
using namespace wire;
using News = PersonalDynamicItemInfo;

struct Layout {
    int typeId;
    std::function<void(News&, PackageIn&)> read;
};

const Layout& layoutOf(int code)
{
    constexpr auto who = fields(int64(&News::userId), text(&News::name));
    constexpr auto value = int32(&News::parm1);
    static const std::map<int, Layout> layouts{
        {PERSONAL_FRIEND_UPGRADE, {FRIEND_UPGRADE, fields(who, value)}},
        {PERSONAL_FRIEND_TASK_SHARE, {FRIEND_TASK_SHARE, fields(who, value, text(&News::parm5))}},
        {PERSONAL_CLUB_UPGRADE, {PersonalDynamicType::CLUB_UPGRADE, value}},
        {PERSONAL_CLUBMATE_UPGRADE, {CLUBMATE_UPGRADE, fields(who, value)}},
        {PERSONAL_CLUBMATE_DEAD,
         {CLUBMATE_DEAD, fields(who, int64(&News::parm1), text(&News::parm5), int32(&News::parm2), int32(&News::parm3),
                                int32(&News::parm4))}},
        {PERSONAL_CLUBTASK_SHARE, {CLUBTASK_SHARE, fields(who, value)}}};
    return layouts.at(code);
}

} // namespace

void readPersonalNews(int code, PackageIn& in)
{
    const Layout& layout = layoutOf(code);
    const auto news = create<News>();
    news->typeId = layout.typeId;
    layout.read(*news, in);

    const PersonalInfo& space = *game().personalInfo;
    Ref<PersonalFeed> feed = space.personalFriendInfo;
    if (news->typeId >= PersonalDynamicType::CLUB_UPGRADE) feed = space.personalClubInfo;
    if (feed) feed->addToList(news);
}
