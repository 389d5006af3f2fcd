/*
 * Turns a click on an activity icon into the matching action. onClickIcon() checks the place, asks
 * about ending a double sit where the icon is guarded, and passes on to judgeData(), which checks
 * the activity's state; openHandler() then picks the action by timer, id, season art or reward
 * type. The click travels through these steps as a copied Click, since the answer to a question
 * may come much later. A step that turns the click down calls refuse(), which runs the caller's
 * `refused` function if there is one.
 */
#include "game/features/activity/iconActions.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/SharedObjectManager.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/ActivityMessages.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/activity/bar/OneActivityIcon.h"
#include "game/features/activity/captions.h"
#include "game/features/activity/escortInvitation.h"
#include "game/features/activity/iconGuards.h"
#include "game/features/activity/seasonArt.h"
#include "game/features/activity/weekly/WeeklyHighlights.h"
#include "game/features/battlefield/BattleFieldModuleEvent.h"
#include "game/features/battlefield/GodsBfMessages.h"
#include "game/features/battlefield/SelfHonourInfo.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/loot/pendingRewards.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/reward/CollectRewardView.h"
#include "game/features/team/MultiAthMessages.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamRoom.h"
#include "game/features/vip/VipBrennModel.h"
#include "game/widgets/ui/art.h"
#include "game/world/scene/MapTemplateList.h"

using namespace ActivityIconType;
using namespace SetModuleUtils;

namespace {

struct Click {
    // A counted reference, so that the icon outlives the bar's own hold on it while a question is
    // open.
    Ref<OneActivityIcon> icon;
    // May be empty; refuse() checks it.
    Fn refused;

    const Ref<ActivityIconData>& data() const { return icon->data; }
    int id() const { return icon->data->id; }

    void refuse() const
    {
        if (refused) refused();
    }
    // Tells the player the reason first, then informs the caller.
    void refuse(std::string_view why) const
    {
        noticeText(why);
        refuse();
    }
};

// --- Actions ---

bool mayEnterHall(const TeamRoom& room, int moduleId)
{
    // Neither a room that has started nor a hall whose module is already there may be entered
    // again.
    return !room.isStart && !api().moduleManager->getModule(moduleId);
}

void enterDungeonHall(const Click& click)
{
    // Refused without a notice; only the caller learns of it.
    if (!mayEnterHall(*game().multiDupTeamData, ModuleType::MULTI_INSTANCE)) return click.refuse();
    MultiDupEnterHallSocketHandler::send(MultiDupType::NORMAL);
}

void enterArenaHall(const Click& click)
{
    if (!mayEnterHall(*game().multiAthTeamData, ModuleType::MULTI_ATHLETICS)) return click.refuse();
    // The two arenas share one hall message; 1 stands for KF_DUOREN_JJC and 0 for DUOREN_JJC.
    MultiAthEnterHallSocketHandler::send(click.id() == KF_DUOREN_JJC ? 1 : 0);
}

void enterOrLeaveSpa(const Click&)
{
    // The same icon leads in and out; the map the player is on now decides which.
    if (MapTemplateList::isInSpaMap())
        bus::scene().emit(SceneModuleEvent::LEAVE_SPA_COPY, true);
    else
        bus::scene().emit(SceneModuleEvent::SHOW_SPA_ENTRY_VIEW);
}

void showBattlefield(const Click& click)
{
    // Two functions are handed over: one tells the module to show its panel, the other adds the
    // module. The id is copied, as the icon may be gone when the first one runs.
    whenModuleReady(
        ModuleType::BATTLE_FIELD,
        [id = click.id()] { bus::battleField().emit(BattleFieldModuleEvent::SHOW_BATTLEFIELD_PANEL, id); },
        [] { addBattleField(); }, Unless::failed);
}

void showDemonArray(const Click&)
{
    // The same pattern as in showBattlefield(), but the panel needs no id.
    whenModuleReady(
        ModuleType::FUMOZHEN, [] { bus::fumozhen().emit(FumozhenModuleEvent::SHOW_FUMOEZHEN_PANEL); },
        [] { addFumozhen(); }, Unless::failed);
}

void showOnlineRewards(const Click& click)
{
    bus::scene().emit(SceneModuleEvent::SHOW_ONLINE_REWARDS, click.data());
}

// Who has no guild is offered one.
void openGuildWar(const Click&)
{
    if (selfPlayer().hasJoinClub()) return addClubBattle();
    AlertOptions offer;
    offer.text = LanguageManager::getWord("tarne.clubBattle.alert_rollyPointTip");
    offer.title = LanguageManager::getAlertTitle();
    offer.flags = MAlertFlag::OK | MAlertFlag::CANCEL;
    offer.close = [](CloseResult answer) {
        // Only OK leads to the guild panel; any other way of closing the box does nothing.
        if (answer.detail == MAlertFlag::OK) addClub({.panelType = ToClubData::PT_MAIN_PANEL});
    };
    const auto box = alert(std::move(offer));
    // The buttons are found by the flags given above, so this works only after alert() has made
    // the box.
    relabelButton(box, MAlertFlag::OK, iconWord("lan2"));
    relabelButton(box, MAlertFlag::CANCEL, iconWord("lan3"));
}

void openGodsBattlefield(const Click& click)
{
    addGodsBf(create<ToMultiPlayerBfData>(ToMultiPlayerBfData::ENTER_MAIN_PANEL, 0, 0, 0, click.data()->param));
}

void enterGodsBattle(const Click& click)
{
    using LanguageManager::getWord;

    // The checks go from the general to the particular: the map, then whether a battle is open at
    // all, then the player's own waiting time. The first that fails gives the reason.
    if (!MapTemplateList::isInOpenCountry())
        return click.refuse(getWord("qorv.scene.socketHandlers.spa.SpaSceneEnterSocketHandler.lan1"));
    const auto& state = getGodsBfInfo();
    if (state.openBattleType <= 0) return click.refuse(getWord("tarne.godsBf.notEnterGodsBf"));
    if (!state.getCanEnter()) {
        const int seconds = state.getLeftCdTime();
        // Splits the wait into minutes and seconds: 125 becomes 2 and 5.
        return click.refuse(getWord("tarne.godsBf.enterTimeTip", seconds / 60, seconds % 60));
    }
    AlertOptions question;
    question.text = getWord("tarne.godsBf.enterAlertTip");
    question.title = LanguageManager::getAlertTitle();
    question.flags = MAlertFlag::YES | MAlertFlag::NO;
    question.close = [](CloseResult answer) {
        // The battle type is read again at the answer, because it may have changed while the
        // question was open.
        if (answer.detail == MAlertFlag::YES) EnterGodsBfSockeHandler::sendEnter(getGodsBfInfo().openBattleType);
    };
    alert(std::move(question));
}

// A weak reference, so that this record of the panel does not keep it alive.
PerGame<Weak<CollectRewardView>> bookmarkPanel;

bool showsBookmarkPanel()
{
    const auto& panel = bookmarkPanel();
    // A panel may be disposed while something still refers to it, so both tests are needed.
    return panel && !panel->isDisposed();
}

void showBookmarkPanel(const Click&)
{
    ui::loadArt("collect.swf", [] {
        // Checked after loading, not before: two quick clicks may both wait for the art, and the
        // second must not open another panel.
        if (showsBookmarkPanel()) return;
        const auto panel = create<CollectRewardView>();
        bookmarkPanel() = panel.get();
        api().layerManager->addScenePanel(panel.get(), ModuleType::COLLECTION_REWARD);
        // The reward has been given, and the icon is gone by then.
        bus::common().once(CommonModuleEvent::CLOSE_COLLECT_REWARD_VIEW, [] {
            // The player may have closed the panel before the event comes.
            if (showsBookmarkPanel()) bookmarkPanel()->dispose();
        });
    });
}

// Once opened, it glows no more: neither now nor at later logins.
void applyForReservation(const Click&)
{
    // Stored before the icon is shown again without a glow, so that both agree.
    SharedObjectManager::instance().setShouFuYuYueShenQing(true);
    showIcon(YUYUE_SHENQING);
    addYuYue({.panelType = ToYuYueData::SHENQING});
}

void openMobileGift(const Click&)
{
    const auto& paths = *api().pathManager;
    // With a direct path the page is opened at once; otherwise the gift's own panel is.
    paths.getMobilePathDirectLy() ? JSUtils::gotoPage(paths.getMobilePath()) : addMobileGift();
}

void openSingleAdventure(const Click&)
{
    addJumpPoint(record({{"id", -1}, {"dupId", 0}, {"isShow", false}, {"msg", ""}}));
}

void openTournament(const Click&)
{
    addGod(record({{"id", 0}}));
}

void openFirstTopUp(const Click& click)
{
    addFirstCharge(record({{"type", click.data()->param}}));
}

void openTopUpLadder(const Click& click)
{
    // Both top-up icons open one panel; 1 selects ACC_CHARGE_MERGE and 0 the plain ladder.
    addAccCharge(record({{"type", click.id() == ACC_CHARGE_MERGE ? 1 : 0}}));
}

void openSeason(const Click& click, Texts files)
{
    // `files` is this function's own copy, so the names can be turned into paths in place and then
    // moved on.
    for (auto& file : files) file = api().pathManager->getUiPath(file);
    // All but these two seasons get the icon's record itself; these two get just an id and the
    // seconds left.
    if (click.id() != EVERYDAY_GIFT && click.id() != CONSUME_GIFT)
        return addSeasonActivity(click.data(), std::move(files));
    // time() is negative while no countdown exists, for instance before the picture is in. Then
    // validTime counts: −1 and 3600 give 3600, while 42 stays 42, and 0 is taken as it is.
    const int seconds = click.icon->time() < 0 ? click.data()->validTime : click.icon->time();
    addSeasonActivity(record({{"id", click.id()}, {"time", seconds}}), std::move(files));
}

// One click fetches one: the newest.
void fetchReward(const Click& click)
{
    const auto ids = click.data()->rewardIds();
    // This must come first, because std::ranges::max needs at least one element.
    if (ids.empty()) return click.refuse();
    // The highest id counts as the newest: of 4, 9 and 6, only 9 is sent.
    GetRewardHandler::send(std::array{std::ranges::max(ids)}, GetRewardHandler::ONE);
}

// --- By id ---

constexpr struct {
    int id;
    // A plain function pointer, so the lambdas in the table can't capture; all they need comes in
    // through the Click.
    void (*open)(const Click&);
} actions[]{
    {TOWER, [](const Click&) { addTower(); }},
    {SINGLE_JJC, [](const Click&) { addJJC(); }},
    {DUOREN, enterDungeonHall},
    {DUOREN_JJC, enterArenaHall},
    {KF_DUOREN_JJC, enterArenaHall},
    {SPA, enterOrLeaveSpa},
    {GET_REWARD, [](const Click&) { SetActivityIcon::inst().showRewardView(); }},
    {YUNBIAO, [](const Click&) { showEscortInvitation(); }},
    {FENGSHEN_WAR, showBattlefield},
    {KF_FENGSHEN_WAR, showBattlefield},
    {WORLDBOSS, [](const Click&) { bus::scene().emit(SceneModuleEvent::WORLDBOSS_ENTRY_OPEN); }},
    {ZHAOCAI, [](const Click&) { bus::scene().emit(SceneModuleEvent::OPEN_ZHAOCAI_PANEL); }},
    {JUHUN, [](const Click&) { bus::scene().emit(SceneModuleEvent::OPEN_JUHUN_PANEL); }},
    {XUANSHANG, [](const Click&) { bus::task().emit(TaskModuleEvent::SHOW_AWARD_TASK); }},
    {ONLINE_REWARDS, showOnlineRewards},
    {ONLINE_REWARDS_OPEN, showOnlineRewards},
    {EVERYDAY_GUIDE, [](const Click& click) { addEverydayGuide(click.data()); }},
    {YUNYING, [](const Click&) { addOperate(); }},
    {MYSTICAL_SHOP, [](const Click&) { addMysticShop(); }},
    {CAISHENDAO, [](const Click&) { addCaishendao(); }},
    {LOGIN_REWARD, [](const Click&) { addLoginReward(); }},
    {THE_EIGHT, [](const Click&) { addTheEight(); }},
    {FUMOZHEN, showDemonArray},
    {COLLECTION_REWARD, showBookmarkPanel},
    {CLUB_BATTLE, openGuildWar},
    {SINGLE_ADVENTURE, openSingleAdventure},
    {FIRST_CHARGE, openFirstTopUp},
    {ACC_CHARGE, openTopUpLadder},
    {ACC_CHARGE_MERGE, openTopUpLadder},
    {MARRY_PROPOSAL, [](const Click&) { addMarry({.panelId = ToMarryData::WEDDING_PANEL_ID}); }},
    {MARRY_PARADE, [](const Click&) { addMarry({.panelId = ToMarryData::WEDDING_PARADE_PANEL_ID}); }},
    {YUYUE_SHENQING, applyForReservation},
    {YUYUE_LINGQV, [](const Click&) { addYuYue({.panelType = ToYuYueData::LINGQV}); }},
    {INVESTMENT, [](const Click&) { addInvest(); }},
    {MOBILE_GIFT, openMobileGift},
    {RSS, [](const Click&) { JSUtils::gotoPage(api().pathManager->getRssPath()); }},
    {LOTTERY, [](const Click&) { JSUtils::gotoPage(api().pathManager->getLotteryPath()); }},
    {HIT_BRENN, [](const Click&) { JSUtils::gotoPage(api().pathManager->getHitPath()); }},
    {GOD, openTournament},
    {GODS_BATTLE_FIELD, openGodsBattlefield},
    {SINGLE_SERVER_GODS_BF, enterGodsBattle},
    {OVER_SERVER_GODS_BF, enterGodsBattle},
    {EXTRA_REWARD, [](const Click& click) { ExtraActivityFetchSocketHandler::send(click.id()); }},
    {VIP_BRENN, [](const Click&) { game().vipBrennModel->panelStatusSwitchRequest(); }},
};

void openHandler(const Click& click)
{
    // Goes before the table, since the weekly record is known by its timer and not by its id.
    if (click.data()->timerId == ActivityIconData::WEEKLY_TIMER) return showWeeklyHighlights();
    // The first entry with the id wins and ends the search, so an id in this table never reaches
    // the season or reward steps below.
    for (const auto& [id, open] : actions)
        if (id == click.id()) return open(click);
    if (auto files = seasonArtFiles(click.id()); !files.empty()) return openSeason(click, std::move(files));
    // The last resort: a reward record has no id of its own in the table and is told by its param.
    // Anything else is refused silently.
    click.data()->param == REWARD_TYPE ? fetchReward(click) : click.refuse();
}

void judgeData(const Click& click)
{
    // Judged as late as possible, for guarded icons only after the player has answered, so that
    // the state is the current one.
    if (const auto refusal = iconGuards::stateRefusal(click.id())) return click.refuse(*refusal);
    openHandler(click);
}

} // namespace

void onClickIcon(OneActivityIcon& icon, const Fn& refused)
{
    const Click click{&icon, refused};
    // The glow goes with the click itself, even if the click is refused below. These two icons
    // keep theirs.
    if (click.id() != GET_REWARD && click.id() != COLLECTION_REWARD) icon.removeGlow();
    // Comes before the question about the double sit, so that nobody is asked in a place where the
    // click would fail anyway.
    if (const auto refusal = iconGuards::placeRefusal()) return click.refuse(*refusal);
    if (!iconGuards::isGuarded(click.id())) return judgeData(click);

    PromptTipUtil::closeActivity(click.id());
    // The click is copied into the callback, and with it the reference that keeps the icon alive
    // until the answer.
    askEndDoubleSit(
        [click](bool asked) {
            // The double sit is cancelled before the activity's state is judged and its action
            // runs.
            if (asked) bus::scene().emit(SceneModuleEvent::CANCEL_DOUBLE_SIT);
            judgeData(click);
        },
        refused);
}
