// What the server's updates do to the own player, and how gains are told.
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/MoneyType.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/modules.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/skill/SkillItemList.h"
#include "game/world/scene/objects/sceneObjEvents.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

using Update = SelfPlayerInfoUpdateEvent;

// Writes a line to the scene's event list only for a rise: from 100 to 130 tells 30, while a loss
// or an equal value tells nothing.
void tellGain(int64_t before, int64_t now, unsigned moneyType)
{
    if (now <= before) return;
    // Unsigned subtraction gives the right gain even where the signed difference would overflow,
    // as from a very low negative value to a very high one.
    const uint64_t gain = static_cast<uint64_t>(now) - static_cast<uint64_t>(before);
    sceneLine(LanguageManager::getWord("qorv.common.eventStr", MoneyType::getEventColor(moneyType),
                                       MoneyType::getNameByType(moneyType), gain));
}

// Announces a change, without data, and tells a gain.
void updateAndTell(Model& player, int& field, int value, std::string_view event, unsigned moneyType)
{
    // The field is replaced before the event, so listeners read the new value, while the old one
    // is kept for the gain.
    const int before = std::exchange(field, value);
    if (before != value) player.emit(event);
    tellGain(before, value, moneyType);
}

struct Insight {
    std::optional<int> last; // as the server told it
};
// Kept per game, so that one game's amount isn't taken as the starting point of the next.
PerGame<Insight> insight;

// The saint beasts' module keeps the amount, but only while it is open.
void tellInsight(int value)
{
    // The first amount of a game is compared with itself and tells nothing. If 500 comes first and
    // then 530, the second call finds 500 here and tells 30.
    const int last = std::exchange(insight->last, value).value_or(value);
    // An amount held by the module takes precedence over the remembered one, which serves only
    // when the module returns nothing.
    const Value held = moduleData(ModuleType::SAINT_BEAST, "yueli");
    tellGain(held.isNothing() ? last : held.toInt(), value, MoneyType::USER_YUELI);
}

} // namespace

void SelfPlayerInfo::DynUpdateUserInfo(std::span<const PlayerField> fields)
{
    // Each field is applied and announced before the next is looked at, so a listener may see
    // later fields of the same message with their old values.
    for (const auto& [code, value] : fields) updateField(code, value);
}

void SelfPlayerInfo::updateField(int code, int64_t value)
{
    using namespace PlayerFieldType;
    // Experience and the beasts' spirit take the full 64-bit `value`; the other fields use this
    // narrowed number.
    const int number = toInt32(value);
    switch (code) {
    case COPPER:
        return updateCurrency(&PlayerMoneyResInfo::copper, number, MoneyType::USER_COPPER);
    case YB:
        return updateCurrency(&PlayerMoneyResInfo::yuanBao, number, MoneyType::USER_YB);
    case LJ:
        return updateCurrency(&PlayerMoneyResInfo::liJin, number, MoneyType::USER_LJ);
    case GOD_STONE:
        return updateCurrency(&PlayerMoneyResInfo::godStone, number, MoneyType::USER_GODSTONE);
    case EXP:
        return updateExp(value);
    case AMIMA:
        return updataAminaValue(value);
    case LEVEL:
        return updateLevel(number);
    case HP:
        return updateHP(number);
    case PHYSICAL:
        return updatePhysical(number);
    case EXTRA_PHYSICAL:
        return updateExtraPhysical(number);
    case USED_PHYSIC:
        return updateUsedPhysic(number);
    case REPUTATION:
        return updateReputation(number);
    case HONOR:
        return updateHonor(number);
    case LIFE_EXP:
        return updateLifeExp(number);
    case TEAM_FIGHT:
        return updateTeamFight(number);
    case TOTAL_HUHUA:
        return updateTotalHuhua(number);
    case TOTAL_MEILI:
        return updateTotalMeili(number);
    case HUHUA:
        return updateHuhua(number);
    case MEILI:
        return updateMeili(number);
    case RIDE_TIME:
        return updateRideValue(number);
    case MULTI_DUP_ENTER_COUNT:
        return updateEnterMultiDupTimes(number);
    case CHILDREN_DUP_ENTER_COUNT:
        return updateEnterChildrenMultiDupTimes(number);
    case QIXI_REST_AWARD_TIMES:
        return updateQixiRestAwardTimes(number);
    case YUELI:
        return tellInsight(number);
    case SKILL_POINT:
        // The points are stored first, then their effect is shown.
        game().skillInfo->setRestSkillPoint(number);
        return game().skillInfo->showPointsEffect();
    case IS_OPEN_DOUBLESKILL:
        game().skillInfo->setOpenSkillState(number);
        return;
    default:
        return;
    }
}

void SelfPlayerInfo::updateCurrency(int PlayerMoneyResInfo::*currency, int value, unsigned moneyType)
{
    auto& money = *userMoney;
    // The gain has to be told before the next line overwrites the old amount.
    tellGain(money.*currency, value, moneyType);
    money.*currency = value;
    // Hands all four amounts back to have negative ones stored as 0 and MONEYUPDATE emitted. A
    // value of −5 thus tells no gain and ends as 0. The event comes even when the amount is
    // unchanged.
    money.updateMoney(money.yuanBao, money.copper, money.liJin, money.godStone);
}

// Applies a whole sheet in stages, each with its own events. Listeners of the early events see
// only part of the new sheet; those that need all of it should wait for PROPERTY_UPDATE.
void SelfPlayerInfo::updateUserInfo(const CombatSheet& sheet)
{
    career = sheet.career;
    updateLevel(sheet.level);
    updateExp(sheet.exp);

    str = sheet.str;
    magic = sheet.magic;
    armor = sheet.armor;
    pAtk = sheet.pAtk;
    pDef = sheet.pDef;
    mAtk = sheet.mAtk;
    mDef = sheet.mDef;
    totalHP = sheet.totalHP;
    currentHP = sheet.currentHP;
    // Emitted without a comparison, unlike in updateHP, because the maximum may have changed while
    // the current value is the same. The critical and block values and `fight` are still the old
    // ones at this point.
    emit(Update::HP_UPDATE);

    cri = sheet.cri;
    criValue = sheet.criValue;
    reCri = sheet.reCri;
    block = sheet.block;
    reBlock = sheet.reBlock;
    atkSpeed = sheet.atkSpeed;
    fight = sheet.fight;
    updateTeamFight(sheet.teamFight);
    // By now all values of the sheet are stored. This event also makes the cultivation handler
    // check again whether the next study can begin.
    emit(Update::PROPERTY_UPDATE);
}

void SelfPlayerInfo::updateLevel(int value)
{
    const int before = level();
    // An unchanged level ends here, so repeated sheets don't trigger the task work below.
    if (value == before) return;
    // The level is set before any event, because the listeners and the task calls below may read
    // it from the player.
    setLevel(value);
    emit(BaseRoleInfoUpdateEvent::UPGRADE);
    bus::task().emit(TaskModuleEvent::TASK_SETSTATE);
    bus::task().emit(TaskModuleEvent::TASK_CHECKSTATE);
    // Level 0 stands for no level so far. Going from 0 to 30 only sets and announces the level;
    // going from 30 to 31 also accepts tasks automatically and checks the prompts for level 31.
    if (before != 0) {
        game().taskInfo->autoReceiveDailyTask();
        game().taskInfo->autoReceiveBranchTask();
        game().taskInfo->autoReceiveActivityTask();
        game().taskInfo->autoReceiveSuccessors();
        PromptTipUtil::judgeLv(value);
    }
    bus::common().emit(CommonModuleEvent::UPGRADE);
}

// --- Values whose gain is told ---

void SelfPlayerInfo::updateExp(int64_t value)
{
    // −1 marks that no value has come. The first one is then its own predecessor: EXP_UPDATE is
    // emitted with equal old and new values, and no gain is told.
    const int64_t before = currentExp == -1 ? value : currentExp;
    if (!changed(currentExp, value)) return;
    emit(Update::EXP_UPDATE, before);
    tellGain(before, value, MoneyType::USER_EXP);
}

void SelfPlayerInfo::updataAminaValue(int64_t value)
{
    if (value == totalAmimaNum) return;
    // Must come before the exchange below, which replaces the old amount.
    tellGain(totalAmimaNum, value, MoneyType::USER_SPIRIT);
    // The exchange is done before emit is entered: listeners get the old amount as data and read
    // the new one from the player.
    emit(Update::AMIMA_UPDATE, std::exchange(totalAmimaNum, value));
}

void SelfPlayerInfo::updateReputation(int value)
{
    const int before = std::exchange(reputation, value);
    // Passes the old value as data, also when nothing has changed; the gain is told only for a
    // rise.
    emit(Update::SELFREPUTATION_UPDATE, before);
    tellGain(before, value, MoneyType::USER_REPUTATION);
}

void SelfPlayerInfo::updateHonor(int value)
{
    const int before = std::exchange(honor, value);
    emit(Update::SELFHONOR_UPDATE);
    tellGain(before, value, MoneyType::USER_HONOR);
}

void SelfPlayerInfo::updateLifeExp(int value)
{
    const int before = std::exchange(lifeExperiences, value);
    // The cultivation handler listens to this event, since the next study costs life experience.
    if (before != value) emit(Update::LIFEEXP_UPDATE, before);
    tellGain(before, value, MoneyType::USER_LIFE_EXP);
}

void SelfPlayerInfo::updatePhysical(int value)
{
    updateAndTell(*this, currentPhysical, value, Update::PHYSICAL_UPDATE, MoneyType::USER_VIGOUR);
}

void SelfPlayerInfo::updateMeili(int value)
{
    // Shares its event with updateHuhua. The event carries no data, so a listener can't tell which
    // of the two values has changed.
    updateAndTell(*this, todayMeili, value, Update::MEILI_HUHUA, MoneyType::USER_MEILI);
}

void SelfPlayerInfo::updateHuhua(int value)
{
    updateAndTell(*this, todayHuhua, value, Update::MEILI_HUHUA, MoneyType::USER_HUHUA);
}

// --- The others ---

void SelfPlayerInfo::updateHP(int value)
{
    if (changed(currentHP, value)) emit(Update::HP_UPDATE);
}

void SelfPlayerInfo::updateExtraPhysical(int value)
{
    if (changed(extraPhysical, value)) emit(Update::EXTRA_PHYSICAL_UPDATE);
}

void SelfPlayerInfo::updateUsedPhysic(int value)
{
    // setFreeInfo writes this field too. If it has already stored the same value, no event follows
    // here.
    if (changed(usedPhysic, value)) emit(Update::USED_PHYSIC);
}

void SelfPlayerInfo::updateTeamFight(int value)
{
    // As with the spirit, the event carries the old value while the field already holds the new
    // one.
    if (value != teamFight) emit(Update::TEAM_FIGHT_UPDATE, std::exchange(teamFight, value));
}

void SelfPlayerInfo::updateEnterMultiDupTimes(int value)
{
    // Three counters share this event; its data tells which kind of dungeon the change concerns.
    if (changed(enterMultiDupTimes, value)) emit(Update::ENTER_MULTI_DUP_TIEMS_UPDATE, MultiDupType::NORMAL);
}

void SelfPlayerInfo::updateEnterChildrenMultiDupTimes(int value)
{
    if (changed(enterChildrenDupTimes, value)) emit(Update::ENTER_MULTI_DUP_TIEMS_UPDATE, MultiDupType::CHILDREN);
}

void SelfPlayerInfo::updateQixiRestAwardTimes(int value)
{
    if (changed(qixiRestAwardTimes, value)) emit(Update::ENTER_MULTI_DUP_TIEMS_UPDATE, MultiDupType::QIXI);
}

void SelfPlayerInfo::updateRideValue(int value)
{
    if (changed(curDayRideValue, value)) emit(Update::RIDE_VALUE);
}

void SelfPlayerInfo::updateTianfuFree(int value)
{
    // Reached also through setFreeInfo, when the counter DAILY_PARTNER_FREE comes.
    tianfuFree = value;
    emit(Update::TIANFU_FREE_VALUE);
}

void SelfPlayerInfo::updateYuanBaoScore(int value)
{
    yuanBaoScore = value;
    emit(Update::UPDATE_YUANBAO_SCORE);
}
