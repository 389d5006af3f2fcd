/*
 * Turns the guild's log entries and altar offerings into marked-up text, sorts both lists and
 * keeps the tail of the guild's chat. The log and altar records are plain data that others fill
 * in; the sort methods reorder the held list itself and return a reference to it, so the caller
 * sees later changes too. The chat list is a model instead: it trims itself after each accepted
 * line and announces the result.
 */
#include "game/features/guild/ClubLogInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/moments.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/Words.h"
#include "game/core/text/DateUtil.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/guild/ClubConst.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

using LanguageManager::getWord;

namespace {

// The log has its own words for the posts.
std::string postInLog(int position)
{
    // The indices don't follow the order of the cases: 4 is the elder, while 3 serves every post
    // not named here.
    constexpr Words word{"qorv.core.data.club.clubLog.ClubLogItemInfo."};
    switch (position) {
    case ClubConst::POSITION_MAIN_MASTER:
        return word(0);
    case ClubConst::POSITION_VICE_MASTER:
        return word(1);
    case ClubConst::POSITION_OFFICER:
        return word(2);
    case ClubConst::POSITION_ELDER:
        return word(4);
    default:
        return word(3);
    }
}

} // namespace

// --- The log ---

std::string ClubLogItemInfo::logDesc() const
{
    const std::string key = "tarne.club.log_log" + std::to_string(logType);
    // The name goes into markup, so it is escaped first; otherwise a tag in it would change how
    // the line is shown. Type 4, for example, looks up tarne.club.log_log4 with the name, the
    // building that param2 selects and param3.
    const std::string name = escapeMarkup(param1);
    switch (logType) {
    case 0:
    case 1:
    case 2:
    case 3:
        return getWord(key, name);
    case 4:
        return getWord(key, name, ClubConst::getBuildingName(param2), param3);
    case 5:
        return getWord(key, name, ClubConst::getSkillName(param2), param3);
    case 6:
    case 7:
        return getWord(key, param2);
    case 8:
    case 9:
        return getWord(key, name, param2);
    case 10:
        return getWord(key, name, postInLog(param2));
    default:
        return {};
    }
}

std::string ClubLogItemInfo::timeDesc() const
{
    const Date at = club::dateOf(time);
    return replaceAll(DateUtil::toDateString(at, "yyyy-m-d"), "-", "<b>-</b>") + ' '
           + replaceAll(DateUtil::toTimeString(at, "hh:mm"), ":", "<b>:</b>");
}

const std::vector<ClubLogItemInfo>& ClubLogInfo::sort()
{
    // The type breaks ties: of two entries from the same second, type 2 comes before type 5.
    sortBy(logList, desc(&ClubLogItemInfo::time), asc(&ClubLogItemInfo::logType));
    return logList;
}

// --- The altar ---

std::string ClubSacrificeRecord::htmlDesc() const
{
    const auto line = [&](std::string_view colour, std::string_view kindKey) {
        return getWord("tarne.club.alter_logDesc", escapeMarkup(name), colour, getWord(kindKey), reputation);
    };
    if (sacrificeType == 1) return line("00ff00", "tarne.club.alter_normalSacrifice");
    if (sacrificeType == 2) return line("ff00ff", "tarne.club.alter_seniorSacrifice");
    return line("ffff00", "tarne.club.alter_superSacrifice");
}

const std::vector<ClubSacrificeRecord>& ClubSacrificeInfo::sort()
{
    sortBy(records, desc(&ClubSacrificeRecord::time));
    return records;
}

bool ClubSacrificeInfo::checkCanSacrifice() const
{
    return cycleTest(CommonConfig::REFRESH_TIME_3())(lastSacrificeTime);
}

int ClubSacrificeInfo::sacrificeRestNum() const
{
    return club::difference(1, selfPlayer().freeCount(FreeInfoConst::GUILD_SACRIFICE));
}

// --- The chat ---

ClubChatRecordList::ClubChatRecordList() = default;
ClubChatRecordList::~ClubChatRecordList() = default;

void ClubChatRecordList::addRecord(const Ref<ChatItemInfo>& line)
{
    constexpr size_t mostLines = 30;
    if (line->fromNick == getWord("qorv.core.data.club.chat.ClubChatRecordList.lan0")) return;

    recordList.push_back(line);
    // Stays empty until the 31st line pushes out the first. The event carries both keys either
    // way, so a listener has to expect no removed line.
    Ref<ChatItemInfo> dropped;
    if (recordList.size() > mostLines) {
        dropped = recordList.front();
        recordList.pop_front();
    }
    emit(ClubChatUpdateEvent::UPDATE_RECORD, record({{"add", line}, {"remove", dropped}}));
}
