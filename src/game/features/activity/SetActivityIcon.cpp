/*
 * Routes activity records to the bar and decides when the bar, its fold button and the reward
 * drop-down are visible. Until setup() has made the view, records collect in ActivityIconDataList;
 * setup() then plays them back through addIcon(), which sends ordinary icons to the IconView and
 * rewards to the reward list behind a single box icon. The bar is shown only while both wanted_
 * and hiddenByMap_ allow it. Whatever changes the second row, the folding or the visibility has to
 * end in updateStrechBtn(), because the button does not follow by itself.
 */
#include "game/features/activity/SetActivityIcon.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/IModule.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/whenConnected.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/bar/ActivityStrechBtn.h"
#include "game/features/activity/bar/GetRewardView.h"
#include "game/features/activity/bar/IconView.h"
#include "game/features/activity/bar/openedSystems.h"
#include "game/features/activity/bar/standingIcons.h"
#include "game/features/battlefield/GodsBfMessages.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/host/errors.h"
#include "runtime/tween/Tween.h"

using namespace ActivityIconType;

namespace {

constexpr double dropSeconds = 0.2;

PerGame<SetActivityIcon> controller;

// Gives nullptr before setup() and for a record that still waits for its system. An icon that is
// folded away is found.
OneActivityIcon* iconOnBar(int id)
{
    const auto* view = controller->iconView();
    return view ? view->icon(id) : nullptr;
}

// Two modules have a pair of icons: the first id wins when it is on the bar, otherwise the second
// is looked up, which may give nullptr as well.
OneActivityIcon* iconOfModule(int moduleId)
{
    const auto either = [](int id, int otherId) { return hasIcon(id) ? iconOnBar(id) : iconOnBar(otherId); };
    if (moduleId == ModuleType::ONLINE_REWARDS) return either(ONLINE_REWARDS, ONLINE_REWARDS_OPEN);
    if (moduleId == ModuleType::YUYUE) return either(YUYUE_LINGQV, YUYUE_SHENQING);
    return iconOnBar(moduleId);
}

bool isMapWithoutBar()
{
    const int map = game().currentMapId();
    return MapTemplateList::isBattleFieldMap(map) || MapTemplateList::isClubBattleMap(map)
           || MapTemplateList::isDupTypeMap(map);
}

} // namespace

void showIcon(int id, const IconOptions& options)
{
    controller->addIcon(create<ActivityIconData>(id, options));
}

void hideIcon(int id)
{
    controller->removeIcon(id);
}

bool hasIcon(int id)
{
    return iconOnBar(id) != nullptr;
}

bool pressIcon(int id)
{
    // The reference keeps the icon alive through its own click handler, which may remove it from
    // the bar.
    const Ref<OneActivityIcon> icon(iconOnBar(id));
    if (!icon) return false;
    icon->handler.click(*icon);
    return true;
}

SetActivityIcon& SetActivityIcon::inst()
{
    return controller();
}

SetActivityIcon::SetActivityIcon() = default;
SetActivityIcon::~SetActivityIcon() = default;

IconView* SetActivityIcon::iconView() const
{
    return iconView_.get();
}

ActivityStrechBtn* SetActivityIcon::strechBtn() const
{
    return strechBtn_.get();
}

GetRewardView* SetActivityIcon::getRewardView() const
{
    return rewardView_.get();
}

void SetActivityIcon::setup()
{
    // A second call must not build another bar or subscribe twice.
    if (iconView_) return;
    auto& panels = *cast<Container>(&api().layerManager->getScenePanelModule());
    iconView_ = create<IconView>(60, 60, 0);
    // The index is taken before the insertion: among five panels the bar goes to index 3 and
    // leaves the last two above it. With fewer than two it goes to 0.
    panels.addAt(iconView_, std::max(0, panels.count() - 2));
    strechBtn_ = create<ActivityStrechBtn>();
    strechBtn_->setState(ActivityStrechBtn::STRECH_OUT);
    panels.add(strechBtn_);
    place();

    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &SetActivityIcon::place);
    bus::common().on(CommonModuleEvent::SYSTEM_OPEN, this, &SetActivityIcon::systemsOpened);
    bus::common().on(CommonModuleEvent::SYSTEM_ALL_UPDATE, this, &SetActivityIcon::releaseWaiting);
    bus::battle().on(BattleModuleEvent::BATTLE_INIT, this, &SetActivityIcon::focusOutHandler);
    bus::scene().on(SceneModuleEvent::CHANGE_SCENE_COMPLETE, this, &SetActivityIcon::sceneChanged);
    api().panelCloseEffect->on(PanelCloseEffectEvent::LOC_EFFECT, this, &SetActivityIcon::panelClosed);
    for (const auto state : {ActivityStrechBtn::STRECH_OUT, ActivityStrechBtn::STRECH_IN})
        strechBtn_->on(state, [this, state] { fold(state); });

    // iconView_ must be set by now, or addIcon() would put the records back into the waiting list.
    // The loop runs over a copy, as addIcon() works on the shared lists.
    for (const auto& early : ActivityIconDataList::Records(ActivityIconDataList::list())) addIcon(early);
    ActivityIconDataList::setListNull();

    // This overrides what setIconVisible() stored before the bar existed.
    wanted_ = true;
    hideLevel_ = LEVEL_ZERO;
    hiddenByMap_ = isMapWithoutBar();
    updateVisible();
    showStandingIcons();
}

void SetActivityIcon::place()
{
    // Both offsets count from the right edge: at a GAME_WIDTH of 1000 the bar's origin is at x 686
    // and the button at 750. The open drop-down is placed again too.
    iconView_->move(config().GAME_WIDTH - 314, 5);
    strechBtn_->move(config().GAME_WIDTH - 250, 75);
    if (rewardView_) placeRewardView();
}

// --- Icons ---

void SetActivityIcon::addIcon(const Ref<ActivityIconData>& iconData)
{
    const int id = iconData->id;
    // Such a record is dropped, and an icon of the same id that is already on the bar stays.
    if (iconData->num == 0 || iconData->index == ActivityIconData::NEVER_SHOWN) return;
    if (id == YUYUE_LINGQV && game().hasFetchYuYueReward) return;
    if (!iconData->getTemplate()) return trace("activity icon without a system: " + std::to_string(id));

    if (!iconView_) {
        ActivityIconDataList::setList(iconData);
        ActivityIconDataList::setRewardList(iconData);
    } else if (iconData->isReward()) {
        // The box is an icon of its own, so showIcon() enters this method again with the box's
        // record before the reward joins the list.
        if (!hasIcon(GET_REWARD)) showIcon(GET_REWARD, {.glow = true});
        ActivityIconDataList::setRewardList(iconData);
    } else {
        iconView_->addData(iconData);
        // addData() leaves the layout to its caller, and the button depends on the new length of
        // the second row.
        iconView_->adjustIconPos();
        updateStrechBtn();
        if (isGodsBattle(id)) whenConnected(RequestGodsBFSocketHandler::sendRequest);
    }
}

void SetActivityIcon::removeIcon(int id)
{
    // The id may belong to a reward, which has no icon on the bar, so the reward list is cleaned
    // in either case.
    ActivityIconDataList::removeRewardData(id);
    if (!iconView_) return ActivityIconDataList::removeListData(id);
    // removeData() slides the remaining icons by itself, unlike removeAllActivity() in
    // removeOther().
    iconView_->removeData(id);
    updateStrechBtn();
    if (isGodsBattle(id)) RequestGodsBFSocketHandler::sendRequest();
}

void SetActivityIcon::removeOther(const std::vector<int>& ids)
{
    if (!iconView_) return ActivityIconDataList::dropTimed(ActivityIconDataList::list(), ids);
    iconView_->removeAllActivity(ids);
    iconView_->adjustIconPos();
    updateStrechBtn();
}

void SetActivityIcon::releaseWaiting()
{
    // The view needs no check here: this runs only from events that setup() subscribes to after
    // building it.
    iconView_->updataUnShowIcon();
    updateStrechBtn();
}

void SetActivityIcon::systemsOpened(DataEvent& event)
{
    SystemOpenTemplateList::Templates systems;
    if (const auto opened = event.data.list())
        for (const auto& entry : *opened)
            if (const auto system = entry.as<SystemOpenTemplate>()) systems.emplace_back(system);
    // An event without a list leaves the vector empty and ends here as well.
    if (std::ranges::none_of(systems, [](const auto& system) { return system->isActivity(); })) return;
    // Waiting icons have to be on the bar before their systems are introduced.
    releaseWaiting();
    introduceSystems(systems);
}

void SetActivityIcon::panelClosed(PanelCloseEffectEvent& event)
{
    if (ModuleGroup::getGroup(event.moduleId) != ModuleGroup::ACTIVITY) return;
    std::optional<Point> target;
    // The target is a point inside the icon, in stage coordinates. Without an icon it stays empty
    // and the effect gets no target.
    if (const auto* icon = iconOfModule(event.moduleId)) target = iconView_->toStage({icon->x() + 35, icon->y() + 25});
    api().panelCloseEffect->tween(event.bitmap, event.moduleId, target);
}

// --- The bar as a whole ---

void SetActivityIcon::setIconVisible(bool visible, int level)
{
    // After hiding at level 2, showing at level 1 ends here and changes nothing, while showing at
    // level 2 succeeds and resets the level to 0. Hiding at 1 after 2 keeps 2.
    if (visible && level < hideLevel_) return;
    wanted_ = visible;
    hideLevel_ = visible ? LEVEL_ZERO : std::max(hideLevel_, level);
    // A strong enough request to show also overrides the hiding by the map.
    if (visible && level >= LEVEL_TWO) hiddenByMap_ = false;
    if (!iconView_) return;
    updateVisible();
    // The drop-down closes on showing as well as on hiding.
    focusOutHandler();
}

void SetActivityIcon::sceneChanged()
{
    // The flag is set only in setup(), so entering such a map later does not hide the bar from
    // here; this handler can only lift the flag.
    if (!hiddenByMap_ || isMapWithoutBar()) return;
    hiddenByMap_ = false;
    updateVisible();
}

void SetActivityIcon::updateVisible()
{
    iconView_->setVisible(wanted_ && !hiddenByMap_);
    updateStrechBtn();
}

void SetActivityIcon::setIconEnabled(bool enabled, const std::vector<int>& exceptList)
{
    if (iconView_) iconView_->setIconEnabled(enabled, exceptList);
}

void SetActivityIcon::fold(std::string_view state)
{
    strechBtn_->setState(state);
    // The view must know the state before adjustIconPos(), which reads it to decide which icons to
    // tuck away.
    iconView_->setState(state);
    iconView_->adjustIconPos();
    updateStrechBtn();
}

// A folded bar keeps its button however few icons are left: nothing else brings them back.
void SetActivityIcon::updateStrechBtn()
{
    // With STRECH_NUM at 7, an unfolded bar needs the button from eight icons in the second row.
    const bool needed = iconView_->row2Length() > IconView::STRECH_NUM || strechBtn_->isFolded();
    strechBtn_->setVisible(iconView_->visible() && needed);
}

// --- The drop-down of the reward box ---

void SetActivityIcon::showRewardView()
{
    if (!iconView_) return;
    if (rewardView_) return focusOutHandler();
    rewardView_ = create<GetRewardView>();
    // As a child of the bar, the drop-down uses the bar's coordinates and disappears with it.
    iconView_->add(rewardView_);
    refreshRewardView();
    if (closing_) return; // there was nothing to show
    // The animation starts one height above the final place, so refreshRewardView() must have
    // sized and placed the view first.
    Tween::from(rewardView_, dropSeconds, {.y = rewardView_->y() - rewardView_->height(), .alpha = 0});
}

void SetActivityIcon::refreshRewardView()
{
    if (ActivityIconDataList::rewardList().empty()) {
        // This also works while the drop-down is closed: the box goes, and focusOutHandler() finds
        // nothing to close.
        removeIcon(GET_REWARD);
        focusOutHandler();
    } else if (rewardView_) {
        rewardView_->refreshView();
        placeRewardView();
    }
}

void SetActivityIcon::placeRewardView()
{
    const Point box = iconView_->getIocnXY(iconView_->getIconById(GET_REWARD));
    // The width depends on the number of rewards, so this follows refreshView(). For a box at
    // (-120, 0) and a width of 200, the view goes to (-195, 60).
    rewardView_->move(box.x - rewardView_->contentBgWide() / 2 + 25, box.y + 60);
}

void SetActivityIcon::focusOutHandler()
{
    // closing_ doubles as a flag: a second request during the animation must not start another
    // one.
    if (!rewardView_ || closing_) return;
    closing_ = Tween::to(rewardView_, dropSeconds, {.y = rewardView_->y() - rewardView_->height(), .alpha = 0},
                         {.onEnd = {this, &SetActivityIcon::rewardViewClosed}});
}

void SetActivityIcon::rewardViewClosed()
{
    // Left set, closing_ would keep the next drop-down from sliding in and from ever closing.
    closing_ = nullptr;
    std::exchange(rewardView_, nullptr)->dispose();
}
