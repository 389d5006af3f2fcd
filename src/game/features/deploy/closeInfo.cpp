// The one function of JSUtils that looks into the models of many features.

#include "game/core/app/GlobalData.h"
#include "game/core/common/characters.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/Words.h"
#include "game/features/arena/JJClist.h"
#include "game/features/deploy/CloseGameTipTemplateList.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/mall/MysticShopInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/reward/daily/SignData.h"
#include "game/features/tower/TowerInfo.h"
#include "game/features/vip/SelfVipPlayerInfo.h"
#include "runtime/base/text.h"

// Builds the player's reminder text, one line for each thing that still has something left. Every
// count goes through the same filter: remind drops a count of zero or less and a system that is
// not open yet, and what passes has its number put into the wording and is appended with a
// newline. The lines keep the order of the calls, with the tip for the player's level last, and
// the text stays empty when nothing qualifies.
std::string JSUtils::getCloseInfo()
{
    using namespace FreeInfoConst;
    constexpr Words word{"qorv.core.utils.JSUtils."};
    std::string text;
    const auto addLine = [&](const std::string& line) { text += word("lan12") + line + '\n'; };
    const auto remind = [&](const char* name, std::optional<int> system, int64_t left) {
        // The count may be negative, for instance when more was used than the allowance, and then
        // no line appears. Without a system only the count decides.
        if (left > 0 && (!system || SystemOpenTemplateList::isOpen(*system)))
            addLine(replaceFirst(word(name), "$", std::to_string(left)));
    };

    const SelfPlayerInfo& self = selfPlayer();
    // Allowance minus use: with an allowance of 1, a counter at 0 leaves 1 and gives a line, a
    // counter at 1 leaves 0 and gives none.
    const auto leftToday = [&self](int most, int counter) { return int64_t{most} - self.freeCount(counter); };
    const auto& tower = game().towerInfo();
    remind("lan0", {}, self.currentPhysical);
    remind("lan1", {}, leftToday(1, BUY_VIGOUR_COUNT));
    remind("lan2", ModuleType::EVERYDAY_GUIDE, SignData::Today() ? 0 : 1);
    remind("lan3", ModuleType::CLUB, self.hasJoinClub() ? leftToday(1, GUILD_SACRIFICE) : 0);
    remind("lan4", ModuleType::AWARD_TASK, SelfVipPlayerInfo::maxAwardTaskNum() - game().awardTaskInfo->finishCount);
    remind("lan5", ModuleType::JJC, JJClist::inst()._restChallengeNum);
    remind("lan6", ModuleType::MULTI_INSTANCE, PlayerConfig::MULTI_DUP_MAX_AWARD_TIMES - self.enterMultiDupTimes);
    remind("lan7", ModuleType::TOWER, tower ? tower->restResetNum() : 0);
    remind("lan8", ModuleType::FUMOZHEN, leftToday(1, FUMOZHEN_COUNT));
    // A constant 1, so this line appears whenever the system is open.
    remind("lan9", ModuleType::THE_EIGHT, 1);
    remind("lan10", ModuleType::TRANSPORT, leftToday(PlayerConfig::ESCORTS_A_DAY, ESCORT_COUNT));
    remind("lan11", ModuleType::MYSTIC_SHOP, game().mysticShopInfo->freeRefeshTime);
    if (const std::string tip = CloseGameTipTemplateList::getTip(self.level()); !tip.empty()) addLine(tip);
    return text;
}
