/*
 * Leads the player to one icon of the bar, moving from idle through covered and pointing to
 * opening. A new tip that belongs to an icon darkens the screen and starts a timer; build() then
 * cuts the hole and shows the arrow, and a click on either opens the icon. While the guide step is
 * −1 the guide belongs to this class, and giveUp() is the way back to 0. Each stage looks the icon
 * up again, because the bar may have replaced or removed it meanwhile.
 */
#include "game/features/activity/bar/IconGuide.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/bar/IconView.h"
#include "game/features/activity/iconActions.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/deploy/GuideTipDeployType.h"
#include "game/features/tips/GuideTip.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

constexpr int barsStep = -1;
constexpr int delay = 1000;
constexpr Point holeSize{54, 56};
constexpr int tipBelow = 3;
constexpr int tipAbove = 4;

// 0 for a tip that is none of the bar's.
int iconOfTip(int tipId)
{
    switch (tipId) {
    case GuideTipDeployType::SINGLE_JJC:
        return ActivityIconType::SINGLE_JJC;
    case GuideTipDeployType::MULTI_INSTANCE:
        return ActivityIconType::DUOREN;
    case GuideTipDeployType::CHALLENGE_TOWER:
    case GuideTipDeployType::TOWER_SHOP:
        return ActivityIconType::TOWER;
    case GuideTipDeployType::REWARD_TASK:
        return ActivityIconType::XUANSHANG;
    case GuideTipDeployType::THE_EIGHT:
        return ActivityIconType::THE_EIGHT;
    default:
        return 0;
    }
}

Container& popLayer()
{
    return api().layerManager->getPopLayer();
}

} // namespace

IconGuide::IconGuide(IconView& view) : view_(&view) {}

IconGuide::~IconGuide()
{
    // The timer's callback holds a plain pointer to this object.
    cancel(pending_);
}

void IconGuide::init()
{
    paintVeil(cover_->graphics(), 0.5);
    paintRect(hole_->graphics(), {0, 0, holeSize.x, holeSize.y}, 0x000000, 0.5);
    hole_->setBlendMode("erase");
    hole_->setHandCursor(true);
    hole_->on(ev::click, this, &IconGuide::clicked);
    // Before a module shows the one arrow for the new tip; after the bar has moved.
    bus::common().on(CommonModuleEvent::SET_GUIDETIP, this, &IconGuide::tipChanged, {.priority = 1});
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &IconGuide::realign, {.priority = -1});
    bus::module().on(ModuleEvent::MODULE_FAILED, this, &IconGuide::moduleFailed);
}

OneActivityIcon* IconGuide::icon() const
{
    return view_ ? view_->icon(iconId_) : nullptr;
}

void IconGuide::tipChanged()
{
    // The arrow is shared, so it is hidden only if this guide put it up.
    if (state_ == State::pointing) GuideTip::getInstance().hide();
    // The old tip's timer and cover must go before the new tip is examined, since the exits below
    // leave no guide running.
    uncover();

    tip_ = game().guideTipInfo();
    // A step above 0 means that another guide is under way.
    if (!tip_ || game().guideStep() > 0) return;
    iconId_ = iconOfTip(toInt32(tip_->param1));
    if (!icon()) return;
    game().setGuideStep(barsStep);
    state_ = State::covered;
    popLayer().add(cover_);
    pending_ = afterInGame(delay, [this] { build(); });
}

void IconGuide::build()
{
    // During the delay the icon may have gone, or another tip or step may have taken over.
    if (!icon() || game().guideTipInfo() != tip_ || game().guideStep() != barsStep) return giveUp();
    tip_->param2 = tipBelow;
    tip_->param5 = holeSize.x;
    tip_->param6 = holeSize.y;
    // The hole erases only inside a layer that is blended as one.
    popLayer().setBlendMode("layer");
    hole_->setName("guideBtn" + std::to_string(iconId_));
    popLayer().add(hole_);
    state_ = State::pointing;
    const Ref<IconGuide> self(this); // who hears of it may end the guide
    bus::task().emit(TaskModuleEvent::SET_NPC_PANEL_VISIBLE_STATE, 0);
    if (state_ == State::pointing) point(tipBelow);
}

void IconGuide::realign()
{
    // Outside the pointing state there is no hole to move; a guide that is still covered gets its
    // position in build().
    if (state_ == State::pointing && icon()) point(tipAbove);
}

void IconGuide::point(int direction)
{
    const auto* icon = this->icon();
    // The lookup is repeated because the listeners that build() notifies can change the bar.
    if (!icon) return giveUp();
    // Through the view: an icon that is folded away has no parent.
    const Point at = popLayer().fromStage(view_->toStage({icon->x(), icon->y()}));
    hole_->move(at.x, at.y);
    tip_->descript = LanguageManager::getWord("qorv.core.view.activityIcon.IconView.lan0");
    // The tip record carries the same position that the arrow is given, in coordinates of the pop
    // layer.
    tip_->param3 = at.x;
    tip_->param4 = at.y;
    GuideTip::getInstance().show(tip_->descript, direction, {at.x, at.y, holeSize.x, holeSize.y},
                                 [](GuideTip& tip) { popLayer().add(&tip); }, true, {this, &IconGuide::clicked});
}

void IconGuide::clicked()
{
    uncover();
    auto* icon = this->icon();
    if (!icon) return giveUp();
    // Set before the click is passed on, so that moduleFailed() accepts a failure that is reported
    // during the call.
    state_ = State::opening;
    // When no module opens, nobody writes the next step.
    onClickIcon(*icon, [guide = Weak(this), tip = tip_] {
        // The answer may come late: by then the guide may be gone or busy with another tip, which
        // must not be ended.
        if (guide && guide->tip_ == tip) guide->giveUp();
    });
    // A step of 0 with the same tip means that no module carries the guide on, so the arrow has to
    // go. At −1 it stays until the module writes a step.
    if (game().guideStep() == 0 && game().guideTipInfo() == tip_) GuideTip::getInstance().hide();
}

// An icon has its module's id.
void IconGuide::moduleFailed(DataEvent& event)
{
    if (state_ == State::opening && event.data.toInt() == iconId_) giveUp();
}

// Works from any state, as the timer id is reset when it is cancelled. The guide step and the
// arrow are left to the caller.
void IconGuide::uncover()
{
    state_ = State::idle;
    cancel(std::exchange(pending_, 0));
    hole_->removeFromParent();
    cover_->removeFromParent();
}

void IconGuide::giveUp()
{
    uncover();
    // If someone else has written a step, the guide and its arrow are theirs and stay untouched.
    if (game().guideStep() != barsStep) return;
    GuideTip::getInstance().hide();
    game().setGuideStep(0);
}
