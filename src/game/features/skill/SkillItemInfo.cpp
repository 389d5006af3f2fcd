/*
 * Turns changes of a skill's cooldown, lock and fury into events, with the cooldown fetching its
 * duration through the virtual getTemplate of the derived class.
 */
#include "game/features/skill/SkillItemInfo.h"

#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

UsableSkill::UsableSkill()
    : cooldown_(
        [this] {
            // The lookup waits until the cooldown calls it, since getTemplate is still pure
            // virtual while this constructor runs.
            const auto* skill = getTemplate();
            return skill ? skill->coldDownTime() : 0;
        },
        [this](Value beginTime) {
            const Ref<UsableSkill> alive = this; // a listener may drop it
            emit(SkillItemInfoUpdateEvent::COOLDOWN_UPDATE, std::move(beginTime));
        })
{
}

void UsableSkill::setInCooldown(bool running)
{
    cooldown_.set(running);
}

void UsableSkill::setInCooldownForce(bool running, double beginTime)
{
    cooldown_.force(running, beginTime);
}

void UsableSkill::setLock(bool lock)
{
    if (changed(lock_, lock)) emit(SkillItemInfoUpdateEvent::LOCKUPDATE);
}

void UsableSkill::setFuryEnough(bool enough)
{
    furyEnough_ = enough;
    emit(SkillItemInfoUpdateEvent::FURY_UPDATE);
}

int SkillItemInfo::skillId() const
{
    // Template 12 at level 3 gives 1203. The product is taken in 64 bits, so it can't overflow
    // before toInt32. Level 100 would collide with template 13 at level 0.
    return toInt32(int64_t{templateId} * 100 + level);
}

void SkillItemInfo::cooldownInBattleFin()
{
    constexpr double longAgo = 10;
    // setLock emits, and a listener that releases the item then would leave setInCooldown working
    // on a dead object.
    const Ref<SkillItemInfo> alive = this;
    setLastUseTime(longAgo);
    setLock(false);
    setInCooldown(false);
}

BattleSkillItemInfo::BattleSkillItemInfo(int skillId)
    : tempalteInfo(SkillTemplateList::getSkillById(skillId)), needFury_(tempalteInfo ? tempalteInfo->needAnger : 0)
{
}

void BattleSkillItemInfo::setNeedFury(int fury)
{
    needFury_ = fury;
    emit(SkillItemInfoUpdateEvent::NEED_FURY_UPDATE);
}
