/*
 * Keeps the player's state in the single arena and mirrors it in the timers panel. A state message
 * goes through initData(), which stores the fields, derives the bought challenges, the cooldown
 * and the rank's reward from them, and has initCD() rebuild the panel line. The daily reset ends
 * in initCD() too. That line carries clearCooldown() as a callback, which asks for payment where
 * needed and sends the request; the cooldown itself changes only when the reply is handled.
 */
#include "game/features/arena/JJClist.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/readList.h"
#include "game/core/service/Words.h"
#include "game/core/service/settings.h"
#include "game/features/arena/JJCMessages.h"
#include "game/features/arena/JJCModuleEvent.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/vip/VipTemplateList.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

constexpr Words word{"qorv.core.data.jjc.JJClist."};

JJCRankInfo readRanked(PackageIn& in)
{
    JJCRankInfo entry;
    entry.id = in.readNumber();
    entry.name = in.readString();
    entry.career = in.readInt();
    entry.ranking = in.readInt();
    return entry;
}

// The reads follow the order of the fields in the message and can't be rearranged. Here the
// ranking comes before the career, while readRanked() gets the career first.
JJCInfo readOpponent(PackageIn& in)
{
    JJCInfo opponent;
    opponent.id = in.readNumber();
    opponent.name = in.readString();
    opponent.lv = in.readInt();
    opponent.ranking = in.readInt();
    opponent.teamFight = in.readInt();
    opponent.career = in.readInt();
    opponent.sex = in.readInt() == 1;
    opponent.cloth = in.readNumber();
    opponent.weapon = in.readNumber();
    opponent.wing = in.readNumber();
    opponent.fashionCloth = in.readInt();
    opponent.fashionWeapon = in.readInt();
    return opponent;
}

int cooldownAfter(int64_t lastChallenge)
{
    // With a last challenge at second 1000 and the server at 1120, this gives 1000 + 300 - 1120 =
    // 180. Once the 300 seconds have passed the difference is negative, and max() turns it into 0.
    return toInt32(std::max(0.0, static_cast<double>(lastChallenge) + JJClist::COOLDOWN - GameTime::currServerTime()));
}

// A VIP clears the cooldown for nothing, or not at all. Others pay an ingot for each minute begun.
void clearCooldown()
{
    if (selfPlayer().vipPlayerInfo.isVip) {
        if (JJClist::clearsForFree()) JJCClearCDSocketHandler::send(PayType::VIP_TYPE);
        return;
    }
    // Without the question the purse is the server's affair.
    if (game().setting->getById(SettingType::JJC_CD)->param() == 0)
        return JJCClearCDSocketHandler::send(PayType::YB_TYPE);

    // 60 seconds left cost 1 and 61 cost 2. The divisor must be 60.0, since an integer division
    // could drop the begun minute before ceil() sees it.
    const int price = toInt32(std::ceil(SceneCDGlobal::getCDTime(SceneCDId::JJC) / 60.0));
    const auto question = word(2) + "<font color='#ffff00'>" + std::to_string(price) + word(1) + word(3);
    // The price is captured by value, so the purse is compared with the price in the question even
    // if the cooldown has run on since. The purse is read only when this runs. It returns false
    // when the player has to top up and no request goes out.
    const auto pay = [price] {
        if (selfPlayer().userMoney->yuanBao < price) {
            askTopUp();
            return false;
        }
        JJCClearCDSocketHandler::send(PayType::YB_TYPE);
        return true;
    };
    confirmBySetting(SettingType::JJC_CD, question, pay, Remember::whenDone,
                     {.titleKey = "qorv.core.data.jjc.JJClist.lan4"});
}

} // namespace

JJClist& JJClist::inst()
{
    static PerGame<JJClist> only;
    return only();
}

void JJClist::initData(PackageIn& in, bool isOpenJJC)
{
    const int rank = in.readInt();
    const int used = in.readInt();
    const int left = in.readInt();
    const int64_t lastChallenge = in.readNumber();
    auto top = readList(in, readRanked);
    std::erase_if(top, [](const JJCRankInfo& entry) { return entry.id == 0; }); // nobody holds that place
    initOpponent(in); // the last field: a message that is cut short changes nothing

    _selfRank = rank;
    _isChallengeNum = used;
    _restChallengeNum = left;
    _lastChallengeTime = lastChallenge;
    _rankingArr = std::move(top);
    // With 18 challenges left and 7 used, 18 + 7 - 20 = 5 were bought. The sum is made in 64 bits
    // so that it can't overflow an int.
    buytimes = toInt32(int64_t{left} + used - DAILY_CHALLENGES);
    _coldTime = cooldownAfter(lastChallenge);
    const JJCAward award = getAwardByRank(rank);
    _honorReward = award.honour;
    _souhunReward = award.beastSouls;

    // All fields are stored by now, so the module and the listeners of ENTER_JJC find the new
    // state. Only the line in the timers panel is still the old one.
    if (isOpenJJC)
        api().moduleManager->addModule(ModuleType::JJC);
    else
        bus::arena().emit(JJCModuleEvent::ENTER_JJC);
    initCD();
}

void JJClist::initOpponent(PackageIn& in)
{
    // Reading and sorting a local list leaves the old opponents in place until the new ones are
    // complete.
    auto opponents = readList(in, readOpponent);
    sortBy(opponents, asc(&JJCInfo::ranking));
    _list = std::move(opponents);
}

void JJClist::initCD()
{
    if (_restChallengeNum <= 0) return SceneCDGlobal::removeIcon(SceneCDId::JJC);
    // With 18 left and 7 used the text ends in "18/25". The second number is the day's total,
    // bought challenges included.
    const auto text = word(0) + std::to_string(_restChallengeNum) + '/'
                      + std::to_string(int64_t{_restChallengeNum} + _isChallengeNum);
    // The panel gets the value that _coldTime has at this moment, so callers must bring it up to
    // date first, as initData(), beginDay() and endCooldown() do.
    SceneCDGlobal::addCD({.id = SceneCDId::JJC,
                          .moduleId = ModuleType::JJC,
                          .textArr = {text, text},
                          .time = _coldTime,
                          .openNum = _restChallengeNum,
                          .clickHandler = [] { ModuleOpenUtil::open(ModuleType::JJC); },
                          .clearCDHandler = clearCooldown});
}

bool JJClist::clearsForFree()
{
    return VipTemplateList::rightsOf(selfPlayer().vipPlayerInfo).free_kill_arena_cdbool;
}

JJCAward JJClist::getAwardByRank(int rank)
{
    // Besides giving nothing to a player without a rank, this keeps the divisors below positive.
    if (rank < 1) return {};
    // Rank 2 earns 10 + 3000 / 6 = 510 honour and 40,000 + 1,200,000 / 5 = 280,000 beast souls.
    // Rank 1 is set apart for honour only, where the formula would give just 610; its beast souls
    // follow the formula and come to 340,000.
    return {.honour = rank == 1 ? 1000 : 10 + toInt32(std::round(3000 / (4.0 + rank))),
            .beastSouls = 40'000 + toInt32(1'200'000 / (3.0 + rank))};
}

// The pointer leads into _rankingArr, so it must not be kept beyond the next initData(), which
// replaces that list.
const JJCRankInfo* JJClist::getFirst() const
{
    const JJCRankInfo* best = nullptr;
    for (const auto& entry : _rankingArr)
        if (!best || entry.ranking <= best->ranking) best = &entry;
    return best;
}

const JJCRankInfo* JJClist::getNo1(int career) const
{
    return firstWith(_rankingArr, &JJCRankInfo::career, career);
}

void JJClist::registerRefreshTime()
{
    GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), {this, &JJClist::beginDay});
}

// Starts the new day without asking the server; the rank, the top list and the opponents stay
// until the next state comes. The cooldown is computed anew because _coldTime may date from the
// last state: 200 seconds then can be 50 now, and the smaller value counts.
void JJClist::beginDay()
{
    _isChallengeNum = 0;
    _restChallengeNum = DAILY_CHALLENGES;
    // One that was bought off stays over.
    _coldTime = std::min(_coldTime, cooldownAfter(_lastChallengeTime));
    initCD();
}
