/*
 * Works out the values shown for a guild member, such as the time since the member was last
 * online, and stores skill levels by id. Times are server seconds, and an `offlineTime` of 0 marks
 * a member who is online.
 */
#include "game/features/guild/ClubDetailInfo.h"

#include "game/core/service/LanguageManager.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/player/FigurePlayerInfo.h"

void ClubSkillLevels::setSkillLevel(int skillID, int level)
{
    if (skillID == ClubConst::SKILL_ID_STR) strLevel = level;
    if (skillID == ClubConst::SKILL_ID_INT) intLevel = level;
    if (skillID == ClubConst::SKILL_ID_ARMOR) armorLevel = level;
    if (skillID == ClubConst::SKILL_ID_HP) hpLevel = level;
}

std::string ClubDetailMemberInfo::careerName() const
{
    return ::careerName(career);
}

std::string ClubDetailMemberInfo::levelStr() const
{
    return levelText(level);
}

std::string ClubDetailMemberInfo::offlineStateName() const
{
    using LanguageManager::getWord;
    constexpr int minute = 60;
    constexpr int hour = 60 * minute;
    constexpr int day = 24 * hour;

    // This test must come first, or 0 would count as a time long ago.
    if (offlineTime == 0) return getWord("tarne.club.common_online");
    const int gone = club::difference(GameTime::currServerTime(), offlineTime);
    // Divisions round down: 45 seconds would be 0 minutes and is raised to 1, 7199 seconds are 1
    // hour, and 90000 seconds are 1 day. From 30 days on the text has no number.
    if (gone < hour) return getWord("tarne.club.common_min", std::max(gone / minute, 1));
    if (gone < day) return getWord("tarne.club.common_hour", gone / hour);
    if (gone < 30 * day) return getWord("tarne.club.common_day", gone / day);
    return getWord("tarne.club.common_longTime");
}

int ClubDetailMemberInfo::offlineInterval() const
{
    return offlineIntervalAt(GameTime::currServerTime());
}

int ClubDetailMemberInfo::offlineIntervalAt(int now) const
{
    // The caller supplies `now`, so several members can be measured against the same moment.
    return offlineTime > 0 ? club::difference(now, offlineTime) : 0;
}
