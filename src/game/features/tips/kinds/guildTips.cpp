/*
 * Builds the tips for guild skills, for the player's active guild talents and for the guild's next
 * upkeep. The first two are filled once. The upkeep tip registers for ticks when it is shown,
 * rebuilds its text at the pace of its throttle, and leaves the tick list in dispose().
 */
#include "game/features/tips/kinds/guildTips.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/units.h"
#include "game/core/text/DateUtil.h"
#include "game/core/text/markupText.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/ClubTables.h"
#include "game/features/guild/talent/ClubTalentTables.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/tipTexts.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using LanguageManager::getWord;

void ClubSkillTip::setInfo(const ClubSkillTemplateInfo& skill, bool showNext)
{
    // Ids outside the known range use the texts numbered 0.
    const bool known = skill.skillID >= ClubConst::SKILL_ID_STR && skill.skillID <= ClubConst::SKILL_ID_HP;
    const std::string index = std::to_string(known ? skill.skillID : 0);
    const auto effectOf = [&](const ClubSkillTemplateInfo& level) {
        return getWord("tarne.club.college_effectTip" + index, hexText(BLUE_9B), level.effectValue);
    };
    addMarkup(tipWord("ClubSkillTip.lan0"));
    addMarkup(effectOf(skill));
    addMarkup(getWord("tarne.club.college_effectDescTip" + index));

    // There is no next part if the caller doesn't want it or if the table has no row for the
    // following level, as at the highest one.
    const auto* next = showNext ? ClubSkillTemplateList::getSkillProp(skill.skillID, skill.level + 1) : nullptr;
    if (!next) return;
    addCommonContent(tipWord("ClubSkillTip.lan1"), YELLOW_DD);
    addCommonContent(effectOf(*next));
}

void ClubTalentSkillTip::initTipStr()
{
    addMarkup(getWord("tarne.clubTalentSkill.tipTitle"));
    addLine();
    for (const auto& talent : game().playerClubTalentSkill->skillList) {
        const auto* kind = talent->getTemplate();
        const auto* level = talent->levTemplate();
        // Skips talents that are no longer valid, that lack a row in either table, or that are for
        // transport. The null checks must precede the use of `kind`.
        if (!talent->isValid() || !kind || !level || kind->isTransport()) continue;
        addMarkup(fontRun(kind->effDes + ":", YELLOW_DD) + fontRun("+" + std::to_string(level->effValue), GREEN_3D)
                  + getWord("tarne.clubTalentSkill.tipleftTime", TimeToString::toChinese(talent->leftTime())));
    }
}

// --- ClubRepairTip ---

namespace {

// Returns the time in its two largest units, rounded up. The last half hour has a text without numbers.
std::string repairTimeText(int64_t seconds)
{
    // The units stand in the order in which their texts are numbered.
    constexpr std::array<int64_t, 4> units{secondsPerDay, secondsPerHour, 60, 1};
    // This also covers a time that has already passed, since a negative number is below the limit.
    // For the code below it guarantees more than 1800 seconds, so the search ends at minutes at
    // the latest and units[unit + 1] stays inside the array.
    if (seconds <= 1800) return tipWord("ClubRepairTip.lan6");
    size_t unit = 0;
    while (seconds < units[unit]) ++unit;
    const auto inWords = [](int64_t count, size_t of) {
        return std::to_string(count) + tipWord("ClubRepairTip.lan" + std::to_string(of));
    };
    const int64_t smaller = units[unit + 1];
    // Rounds up to a whole smaller unit: 90,001 seconds become 26 * 3600 = 93,600, shown as 1 day
    // and 2 hours. The larger unit is chosen before the rounding, so 86,399 seconds read as 24
    // hours and 0 minutes, not as 1 day.
    const int64_t shown = (seconds + smaller - 1) / smaller * smaller;
    return inWords(shown / units[unit], unit) + inWords(shown % units[unit] / smaller, unit + 1);
}

} // namespace

void ClubRepairTip::setInfo()
{
    const auto& club = game().clubInfo;
    if (!club) return;
    // Both texts open a font, which ends here.
    addMarkup(tipWord(club->clubMoney > 0 ? "ClubRepairTip.lan4" : "ClubRepairTip.lan5")
              + repairTimeText(int64_t{club->clubNextRepairTime} - GameTime::currServerTime()) + "</font>");
}

void ClubRepairTip::show(int w)
{
    // Kept so that update() can lay the tip out again with the width that the caller asked for.
    shownWidth_ = w;
    NewBaseDynamicTips::show(w);
    // Ticks are requested only if the tip has a background after the base class's show().
    if (bg_) api().tickManager->addTick(this);
}

void ClubRepairTip::update(int, double)
{
    if (!refresh_.pass()) return;
    // The text is rebuilt from nothing. currentHeight_ goes back to LEADING so that the new line
    // starts at the top, and the base class's show() is called directly so that the tick isn't
    // added again.
    clear();
    currentHeight_ = LEADING;
    setInfo();
    NewBaseDynamicTips::show(shownWidth_);
}

void ClubRepairTip::dispose()
{
    // Holds the tip until the end of this method, because leaving the tick list or the base
    // class's dispose() may release the last other reference to it.
    const Ref<ClubRepairTip> held(this);
    api().tickManager->removeTick(this);
    NewBaseDynamicTips::dispose();
}

void addGuildTips(NewTipsUtil& tips)
{
    tips.addKind<ClubSkillTemplateInfo>([](ClubSkillTemplateInfo& skill, const TipsExtraData& data) {
        return filledTip(&ClubSkillTip::setInfo, skill, data.flag);
    });
    // These two tips are requested by a key text. They take their data from the game's state, so
    // the text that is passed in goes unused.
    tips.addTextKind("clubTalentSkill", [](std::string_view) { return filledTip(&ClubTalentSkillTip::initTipStr); });
    tips.addTextKind("clubRepairTip", [](std::string_view) { return filledTip(&ClubRepairTip::setInfo); });
}
