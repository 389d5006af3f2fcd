/*
 * Fills four gallery pages with the activity bar, reward notices, the weekly list and an escort
 * invitation. Each page runs enterTown first, since it puts tables, made-up items, the current map
 * and the clock into the game's shared state. After that the pages call the game's own entry
 * points with sample values. The weekly page goes further and feeds a hand-built reply to the
 * message handler.
 */
#include "widgets/pages.h"
#include "widgets/rows.h"

#include "atlas.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/timers.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/activity/bar/ActivityStrechBtn.h"
#include "game/features/activity/bar/IconView.h"
#include "game/features/activity/escortInvitation.h"
#include "game/features/activity/rewards/RewardsPanel.h"
#include "game/features/activity/rewards/ShowRewardAlert.h"
#include "game/features/activity/weekly/WeeklyHighlights.h"
#include "game/features/activity/weekly/WeeklyMessages.h"
#include "game/features/player/SelfPlayerInfo.h"

using namespace ActivityIconType;

namespace {

// The fold writes from left to right, so the order of the arguments is the order in the package.
// The type matters too: i8(3) and a plain 3 are different fields.
template <class... Fields> void write(PackageOut& out, const Fields&... fields)
{
    (writeField(out, fields), ...);
}

// Loads the site's own tables, and makes up the items 1 to 6, for which the site has icons.
void enterTown()
{
    // Goes before setCurrentMapId, whose village is a row of the map table.
    loadSiteTables({"MovieTemplateList.txt", "SystemOpenTemplateList.txt", "MapTemplateList.txt"});
    loadItemTable({{1, "Rubi", 1, 2},
                   {2, "Lingotes", 2, 3},
                   {3, "Âmbar", 3, 4},
                   {4, "Safira", 4, 5},
                   {5, "Ametista", 5, 1},
                   {6, "Cobre", 6, 2}});
    SystemOpenTemplateList::initOpenSystems({TOWER, XUANSHANG, MYSTICAL_SHOP});
    game().setCurrentMapId(atlas::village);
    GameTime::synchronise(1'700'000'000, true);
}

void showFoldedBar(Container& page)
{
    auto& here = section(page, 24, 300, "Folded: the festival stays, and a new icon has lit the button");
    const auto view = place(here, 360, -50, create<IconView>(60, 60, 0));
    const auto button = place(here, 424, 20, create<ActivityStrechBtn>());
    view->setState(ActivityStrechBtn::STRECH_IN);
    button->setState(ActivityStrechBtn::STRECH_IN);
    for (const int id : {FETE_DAY, LOGIN_REWARD, WORLDBOSS, MID_AUTUMN, YUNBIAO, SPA, CATCH_FISH, LUCK_CARD})
        view->addData(create<ActivityIconData>(id));
    // Lays the icons out once, after the last of the eight is in.
    view->adjustIconPos();
}

} // namespace

void showActivityBar(Container& page)
{
    enterTown();
    section(page, 24, 44, "Countdowns, glow, badge, caption; the reward drop-down");
    selfPlayer().setZhaocaiRemainNum(3);
    showIcon(WORLDBOSS, {.seconds = 754, .glow = true});
    showIcon(FETE_DAY, {.seconds = 7200});
    // 3 * 86400 + 7200 seconds are three days and two hours.
    showIcon(MID_AUTUMN, {.seconds = 3 * 86400 + 7200, .timerId = ActivityIconData::WEEKLY_TIMER});
    for (const int id : {YUNBIAO, SPA, CATCH_FISH, LUCK_CARD}) showIcon(id);
    SetActivityIcon::inst().setup();
    showFoldedBar(page);

    // The count goes up before it is used, so the three icons get 1, 2 and 3.
    for (int count = 0; const int id : {REWARD_ICON_ARENA, REWARD_ICON_WORLD_BOSS, REWARD_ICON_SINGLE_DUP})
        showIcon(id, {.count = ++count, .param = REWARD_TYPE});
    afterInGame(1200, [] { SetActivityIcon::inst().showRewardView(); });
}

void showRewardNotices(Container& page)
{
    enterTown();
    const RewardContent few{.title = "Oito imortais", .rewardItems = {{1, 1}, {2, 50}}};
    // Item 3 stands in the list twice, with 1 and with 5, as two separate entries.
    const RewardContent many{.title = "Caverna das Lanternas",
                             .content = "Sua equipe chegou ao fim da caverna.",
                             .rewardItems = {{1, 3}, {2, 200}, {3, 1}, {4, 12}, {5, 2}, {6, 150000}, {3, 5}}};
    place(page, 10, 20, create<RewardsPanel>(few, Fn(), false, -1, false));
    place(page, 762, 20, create<RewardsPanel>(many, Fn(), true, -1, false));
    ShowRewardAlert::showRewardAlert({1, REWARD_ICON_ARENA, "Arena", "5", few.rewardItems}, {}, true);
}

void showWeekly(Container&)
{
    enterTown();
    showWeeklyHighlights();

    constexpr std::string_view names[]{"Caçador de chefes", "Rei da arena",    "Escolta fiel",
                                       "Pescador",          "Subida da torre", "Mão aberta"};
    PackageOut out(RankMultiTestHandler::code);
    write(out, i8(3), i16(std::size(names)));
    for (int id = 0; const auto name : names) {
        // The closing i8(4) announces the four goals written below. In each goal the third field
        // counts the pairs of item and amount after it: i8(2) precedes 1, 3 and 6, 5000. Whoever
        // changes a list must change its count too, or the reader loses its place.
        write(out, ++id, true, name, "Participe durante a semana e colete um prêmio a cada meta.", 12, i8(4));
        write(out, 5, i8(2), i8(2), 1, 3, 6, 5000);
        write(out, 10, i8(1), i8(3), 2, 50, 3, 2, 4, 1);
        write(out, 20, i8(0), i8(2), 5, 2, 77, 4);
        write(out, 40, i8(0), i8(1), 2, 300);
    }
    // The length is known only once the last field is written.
    out.setPackageLen();
    const auto reply = create<PackageIn>(std::vector(out.bytes().begin(), out.bytes().end()), false);
    create<RankMultiTestHandler>()->handlePackage(*reply);
}

void showEscort(Container&)
{
    enterTown();
    // Holds the row of the elder, which enterTown does not load.
    loadSiteTables({"NpcTemplateList.txt"});
    showEscortInvitation(atlas::elder);
}
