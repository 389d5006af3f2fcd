/*
 * Builds the tips of map buffs and of battle buffs. The functions passed to addKind() first check
 * whether there is something to tell, and return an empty result if not. Otherwise they let
 * setBuff() fill a new tip from the buff and its template. For map buffs, descriptionOf() chooses
 * among two special texts and the table's text, and timeText() words the remaining time.
 */
#include "game/features/tips/kinds/buffTips.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/units.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/text/DateUtil.h"
#include "game/features/battlefield/GodsBfState.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/battleBuffs.h"
#include "game/features/skill/buffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/tipTexts.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using LanguageManager::getWord;

namespace {

// Puts the values of the effects in place of the "%s", each for all stacks together.
std::string stackedDescription(const BuffTemplateInfo& kind, int stacks)
{
    std::string text = kind.descript;
    // Each effect fills the first "%s" that is still left, so the order of the effects must match
    // that of the placeholders.
    for (const auto& effect : braceRuns(kind.effect_value)) {
        const Texts fields = split(effect, ",");
        // A third field of '*' or '/' marks the value as hundredths. With a second field of 25 and
        // 2 stacks, such an effect shows 25 * 2 / 100 = 0.5, and any other shows 50. The leading
        // 1.0 makes this a calculation in doubles, which keeps the fraction.
        const bool inHundredths = textAt(fields, 2) == "'*'" || textAt(fields, 2) == "'/'";
        text = replaceFirst(text, "%s", numberText(1.0 * intAt(fields, 1) * stacks / (inHundredths ? 100 : 1)));
    }
    return text;
}

std::string descriptionOf(const BuffItemInfo& buff, const BuffTemplateInfo& kind)
{
    // This buff is recognised by its displayed name, not by an id, so both texts must stay the
    // same. Three stacks give "30%".
    if (kind.name == tipWord("BuffTip.lan1")) return tipWord("BuffTip.lan2") + std::to_string(10 * buff.stackNum) + "%";
    if (buff.templateId == CategoryType::BATTLE_FIELD_BUFF && MapTemplateList::isInGodsBFMap(game().currentMapId()))
        // The table's text ends in a percentage of its own, which is replaced.
        return std::string(inner(kind.descript, 0, 3)) + std::to_string(game().godsBfState->godsBlessNum) + "%";
    return stackedDescription(kind, buff.stackNum);
}

// Returns the time in its two largest units.
std::string timeText(int64_t seconds)
{
    const auto unit = [](int64_t count, size_t digits, std::string_view key) {
        return DateUtil::fillZeros(std::to_string(count), digits) + tipWord(key);
    };
    // The hours are not reduced to a day here, as the choice of units below needs the total.
    // 93,784 seconds are 26 hours and show as 1 day and 2 hours; 125 seconds show as 02 minutes
    // and 05 seconds; 45 seconds show the seconds alone.
    const int64_t hours = seconds / secondsPerHour;
    const std::string dayText = unit(hours / 24, 1, "BuffTip.lan3");
    const std::string hourText = unit(hours % 24, 1, "BuffTip.lan4");
    const std::string minuteText = unit(seconds / 60 % 60, 2, "BuffTip.lan5");
    const std::string secondText = unit(seconds % 60, 2, "BuffTip.lan6");
    if (hours >= 24) return dayText + hourText;
    if (hours > 0) return hourText + minuteText;
    return (seconds >= 60 ? minuteText : "") + secondText;
}

} // namespace

void BuffTip::setBuff(const BuffItemInfo& buff)
{
    const auto* kind = buff.getTemplate();
    if (kind)
        addPlainTitle(buff.type == BuffItemInfo::TITLED ? replaceFirst(kind->name, "%s", buff.title) : kind->name);
    if (buff.templateId == BuffTemplateInfo::PHYSICAL_BUFF_ID)
        addPlain(tipWord("BuffTip.lan0") + std::to_string(selfPlayer().extraPhysical), GREEN_3D);
    if (kind) addCommonContent(descriptionOf(buff, *kind));

    constexpr int gap = 4;
    // restTime just decides whether the line appears. The time itself is counted from endTime and
    // the server's clock, and is at least 1 second, so a buff that has just run out doesn't show
    // zero or less.
    if (buff.restTime != 0) {
        addBlankLine(gap);
        const int64_t left = std::max<int64_t>(int64_t{buff.endTime} - GameTime::currServerTime(), 1);
        addStringToField(getWord("qorv.store.leftNum") + ": " + timeText(left));
    }
    if (buff.restNum != 0) {
        addBlankLine(gap);
        addStringToField(getWord("qorv.store.leftNum2", buff.restNum));
    }
}

void BattleBuffTip::setBuff(const BattleBuffItemInfo& buff)
{
    const auto* kind = buff.getTemplate();
    if (!kind) return;
    // A remaining count of -1 marks a buff without a count. Its tip has neither the title nor the
    // last line, just the description.
    const bool counted = buff.remain() != -1;
    if (counted) addCommonTitle(kind->name, YELLOW_FF);
    // A "%s" takes the number as it is. Failing that, a "%f" takes it in hundredths, so 250 shows
    // as 2.5.
    addCommonContent(kind->des.find("%s") != std::string::npos
                         ? replaceFirst(kind->des, "%s", std::to_string(buff.effectNum()))
                         : replaceFirst(kind->des, "%f", numberText(buff.effectNum() / 100.0)));

    constexpr int endless = 100; // a larger count stands for a buff that never ends
    // The limit itself still counts: 100 is shown as a number, 101 as endless.
    if (counted)
        addCommonContent(buff.remain() > endless ? tipWord("BattleBuffTip.lan0")
                                                 : tipWord("BattleBuffTip.lan1", buff.remain()));
}

Container& BattleBuffTip::myParent() const
{
    return api().layerManager->getBattleTip();
}

void addBuffTips(NewTipsUtil& tips)
{
    tips.addKind<BuffItemInfo>([](BuffItemInfo& buff, const TipsExtraData&) {
        // A buff without a template still gets a tip if it has a time or a number left, because
        // setBuff() can show those without the table.
        const bool tells = buff.getTemplate() || buff.restTime != 0 || buff.restNum != 0;
        return tells ? filledTip(&BuffTip::setBuff, buff) : BuiltTips{};
    });
    tips.addKind<BattleBuffItemInfo>([](BattleBuffItemInfo& buff, const TipsExtraData&) {
        return buff.getTemplate() ? filledTip(&BattleBuffTip::setBuff, buff) : BuiltTips{};
    });
}
