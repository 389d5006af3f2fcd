/*
 * Keeps the life, stamina, buffs and speed of a role and drives its walk. init() ties the walk
 * action to the role. A walk then begins when setPath() calls startWalk(), which puts the action
 * on the clock and hands it the path. It ends through walkComplete(), which the action calls back,
 * or through setStand(); both take the action off the clock, as dispose() does.
 */
#include "game/world/scene/objects/BaseRoleInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/buffs.h"
#include "game/world/battle/BaseCharacterAction.h"
#include "game/world/scene/objects/walking.h"
#include "runtime/base/Callback.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

using Update = BaseRoleInfoUpdateEvent;

// Looked up once: every walking role sends it in every frame.
const EventType walkFrame{Update::DO_WALK_ACTION};

int percent(double part, double whole)
{
    // 30 of 120 gives 25. The result isn't cut to 100, because updateHP() and updatePhysical() can
    // store more than the total.
    return whole == 0 ? 0 : toInt32(part * 100 / whole);
}

} // namespace

BaseRoleInfo::BaseRoleInfo() = default;
BaseRoleInfo::BaseRoleInfo(Ref<CharacterWalkActionII> walkAction) : walkAction_(std::move(walkAction)) {}
BaseRoleInfo::~BaseRoleInfo() = default;

void BaseRoleInfo::init()
{
    if (!walkAction_) return;
    walkAction_->setPlayer(this);
    walkAction_->setWalkComplete(Callback<>(this, &BaseRoleInfo::walkComplete));
}

void BaseRoleInfo::dispose()
{
    const Ref<BaseRoleInfo> self(this);
    BaseSceneObjInfo::dispose();
    state->clearCallBack();
    // The member is emptied first, so whatever the clean-up sets off finds a role without a walk.
    if (const auto walk = std::exchange(walkAction_, nullptr)) {
        takeOffClock(walk.get());
        walk->dispose();
    }
}

bool BaseRoleInfo::isSelf() const
{
    const auto& own = selfPlayer();
    return MapElementType::isPlayer(getObjType()) && getObjId() == own.userId
           && (platform.empty() || platform == own.platform);
}

// --- Life and stamina ---

void BaseRoleInfo::setCurrentHp(double hp)
{
    if (hp == currentHp_) return;
    // Set the total before the life: while the total is still 0, a life of 80 is cut to 0.
    // Lowering the total later doesn't cut the life.
    currentHp_ = std::min(hp, totalHp_);
    emit(Update::INFO_UPDATE);
}

void BaseRoleInfo::setTotalHp(double hp)
{
    if (changed(totalHp_, hp)) emit(Update::TOTALHP_UPDATE);
}

void BaseRoleInfo::setCurrentPhysical(int physical)
{
    if (physical == currentPhysical_) return;
    // With a maximum of 100, 130 becomes 100 and -5 becomes 0.
    currentPhysical_ = std::max(std::min(physical, maxPhysical_), 0);
    emit(Update::INFO_UPDATE);
}

void BaseRoleInfo::setMaxPhysical(int physical)
{
    if (changed(maxPhysical_, physical)) emit(Update::TOTALMP_UPDATE);
}

void BaseRoleInfo::updateHP(double current, double total)
{
    currentHp_ = current;
    totalHp_ = total;
}

void BaseRoleInfo::updatePhysical(int current, int max)
{
    currentPhysical_ = current;
    maxPhysical_ = max;
}

int BaseRoleInfo::getHpPercent() const
{
    return percent(currentHp_, totalHp_);
}

int BaseRoleInfo::getMpPercent() const
{
    return percent(currentPhysical_, maxPhysical_);
}

// --- Buffs and actions ---

void BaseRoleInfo::addBuff(const Ref<BuffItemInfo>& buff)
{
    // A buff with the same template id is replaced, and no REMOVEBUFF is sent for the old one.
    buffs[buff->templateId] = buff;
    emit(Update::ADDBUFF, buff);
}

void BaseRoleInfo::removeBuff(int templateId)
{
    // extract() takes the buff out but keeps it alive, so listeners get it while getBuff() no
    // longer finds it. An unknown id sends nothing.
    if (const auto taken = buffs.extract(templateId)) emit(Update::REMOVEBUFF, taken.mapped());
}

BuffItemInfo* BaseRoleInfo::getBuff(int templateId) const
{
    const auto found = buffs.find(templateId);
    return found == buffs.end() ? nullptr : found->second.get();
}

void BaseRoleInfo::addAction(const Ref<BaseCharacterAction>& action)
{
    emit(Update::ADDACTION, action);
}

// --- Walking ---

void BaseRoleInfo::setSpeed(double speed)
{
    preSpeed_ = speed;
    setMultiSpeed(speed);
}

void BaseRoleInfo::setMultiSpeed(double speed)
{
    speed_ = speed;
    emit(Update::SPEED_UPDATE);
}

void BaseRoleInfo::updateDir(int direction)
{
    dir = direction;
    emit(Update::DIR_UPDATE, direction);
}

void BaseRoleInfo::doWalkAction()
{
    emit(walkFrame);
}

void BaseRoleInfo::startWalk()
{
    // This copy keeps the action alive even if the walk ends inside configure() and the role is
    // disposed there.
    const auto walk = walkAction_;
    if (!walk || !path) return;
    // The walk goes on the clock before it begins, because it may end at once, which takes it off the clock again.
    api().tickManager->addTick(walk.get());
    walk->configure(*path);
}

void BaseRoleInfo::walkComplete()
{
    const Ref<BaseRoleInfo> self(this);
    takeOffClock(walkAction_.get());
    // The callback runs from a copy, since it may call setPath() or dispose(), which overwrite the
    // member.
    if (const Fn complete = walkComplete_) complete();
    path.reset();
    emit(Update::WALK_COMPLETE);
}

void BaseRoleInfo::setStand()
{
    // Listeners to the change of move type may let go of the role or dispose it, so it is held
    // here and the walk action is tested again below.
    const Ref<BaseRoleInfo> self(this);
    BaseSceneObjInfo::setStand();
    takeOffClock(walkAction_.get());
    if (walkAction_) walkAction_->walkStop();
}
