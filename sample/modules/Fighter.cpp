/*
 * Builds a figure of the battle from layers and plays its blows. strike walks up to the target,
 * attack plays the action, and its hit callback calls suffer on the other fighter, which loses
 * life and flinches or dies. Then the attacker walks home, turns round and reports through the
 * callback that strike was given. Each fighter runs its own actions, so that report doesn't wait
 * for the target's flinch or fall.
 */
#include "Fighter.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/art/BloodMoviePool.h"
#include "game/world/battle/BattleRoleLayerIndex.h"
#include "game/world/battle/PlayerAttackAction.h"
#include "game/world/battle/characterActions.h"
#include "game/world/battle/skill/standingEffects.h"
#include "game/world/figure/actionSets.h"
#include "game/world/scene/objects/BloodBars.h"
#include "game/world/scene/render/BaseScene.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/text/TextField.h"
#include "runtime/tween/Tween.h"

using namespace BattleRoleLayerIndex;

void Fighter::build()
{
    // The bar is made before Actor::build because layout and infoUpdateHandler use it without a
    // check.
    const int life = toInt32(getBaseRoleInfo()->totalHp());
    bar_ = BloodBars::getBloodBar(AssetUtil::getAsset<Bitmap>("battleBar.life").get(),
                                  AssetUtil::getAsset<Bitmap>("battleBar.empty").get(), life, life);
    Actor::build();
    // The layers must exist before getRoleLayer is asked for them, and the order of getLayers
    // decides which one covers which.
    for (const size_t index : getLayers()) add(layers_[index] = create<Container>());
    getRoleLayer(SHADOW_LAYER)->add(shadow_);
    getRoleLayer(ROLE_LAYER)->add(character_);
    getRoleLayer(LABEL_BAR_LAYER)->add(bar_);
    getRoleLayer(LABEL_NAME_LYAER)->add(nick_);
    faceEnemy();
    actions_->resume();
}

void Fighter::dispose()
{
    actions_->dispose();
    // The bar is handed back to BloodBars rather than dropped. Emptying bar_ first keeps a second
    // dispose from handing it back twice.
    if (const auto bar = std::exchange(bar_, nullptr)) BloodBars::collectBloodBar(bar);
    Actor::dispose();
}

void Fighter::layout()
{
    bar_->move(-halfDown(bar_->totalWidth()), nick_->y() + nick_->height());
}

void Fighter::infoUpdateHandler()
{
    bar_->setCurrentValue(toInt32(getBaseRoleInfo()->currentHp()));
}

Ref<CharacterActionInfo> Fighter::actionFor(bool walking) const
{
    return walking ? SceneCharacterActions::battleWalk() : SceneCharacterActions::battleStand();
}

void Fighter::setIsAttacking(bool attacking)
{
    // Set before the event, so that a handler of UPDATE_DEPTH reads the new state.
    attacking_ = attacking;
    scene()->emit(SceneEvent(SceneEvent::UPDATE_DEPTH));
}

void Fighter::showHitShine(double seconds)
{
    Tween::fromTo(character_.get(), seconds, {.alpha = 0.5}, {.alpha = 1});
}

// --- A blow ---

void Fighter::play(const Ref<BaseCharacterAction>& action, const Fn& done)
{
    action->setCharacter(this);
    action->addCallBack(done);
    actions_->addAction(action);
}

void Fighter::strike(Fighter& target, const Blow& blow, const Fn& done)
{
    const auto* skill = SkillActionTemplateList::getSkillActionInfo(blow.skill);
    // An unknown skill must still report its end, or the battle would stop at this turn.
    if (!skill) return done();
    // home is taken now, before the walk changes scenePos.
    const Fn back = [this, home = scenePos(), done] {
        walk({home}, [this, done] {
            faceEnemy();
            setIsAttacking(false);
            done();
        });
    };
    setIsAttacking(true);
    getBaseRoleInfo()->setSpeed(skill->chargeParam.getMoveSpeed());
    // Stops short of the target on the attacker's own side. With a range of 100, the player (side
    // 1) stops at 1480 before a monster at 1580, and the monster (side -1) at 1080 before a player
    // at 980.
    walk({target.scenePos() - Point{1.0 * side_ * skill->meleeRange, 0}},
         [this, &target, blow, skill, back] { attack(target, blow, *skill, back); });
}

void Fighter::attack(Fighter& target, const Blow& blow, const SkillActionTemplateInfo& skill, const Fn& done)
{
    const auto view = create<ActionViewInfo>(blow.skill);
    view->setPoint(scenePos(), target.scenePos());
    // The blow is copied but the skill is only referred to, so its row in the table has to outlive
    // the action.
    view->hitCallback = [&target, blow, &skill] { target.suffer(blow, skill); };
    if (view->hasEffect()) showEffect(skill.castEffectId, EFFECT_CAST_LAYER);
    play(create<PlayerAttackAction>(view), done);
}

void Fighter::suffer(const Blow& blow, const SkillActionTemplateInfo& skill)
{
    auto* record = getBaseRoleInfo();
    if (!record) return; // hits may still arrive when the battle has been broken off
    // Comes before isAlive is asked below, so that a deadly blow already counts as one.
    record->setCurrentHp(record->currentHp() - blow.damage);
    showEffect(skill.hitEffectId, EFFECT_UPPER_LAYER);

    const int kind = blow.critical ? AttackTargetResultType::CRITICAL : AttackTargetResultType::HIT;
    const auto number =
        ScenePoolManager::bloodMovieManager()->get<BloodMoviePool>(list({blow.damage, kind, "", side_}));
    number->setName("damage");
    // The number belongs to the scene, not to the figure, hence scene coordinates; it starts 100
    // above the figure's origin.
    number->move(sceneX(), sceneY() - 100);
    scene()->addEffect(number.get());

    // Runs when the flinch is over. A survivor stands again; a dead figure loses its bar, name and
    // shadow before it falls.
    play(create<PlayerBehitAction>(create<AttackActionInfo>(), !isAlive()), [this, &skill] {
        if (isAlive()) return character_->doAction(actionFor(false));
        for (const int label : {LABEL_BAR_LAYER, LABEL_NAME_LYAER, SHADOW_LAYER})
            getRoleLayer(label)->setVisible(false);
        if (getObjType() == MapElementType::MONSTER)
            play(create<MonsterDeadAction>(create<BaseActionInfo>(), -side_, skill.deadType));
        else
            play(create<PlayerDeadAction>(create<BaseActionInfo>()));
    });
}

void Fighter::showEffect(int id, int layer)
{
    const auto* row = SkillEffectTemplateList::getSkillEffectInfo(id);
    if (!row) return;
    const auto effect = create<SkillBodyEffect>(MovieTemplateList::getMovie(row->path), *row);
    effect->setMyParent(getRoleLayer(layer));
    effect->doScaleX(side_ < 0);
    // Captures a bare pointer because a counted one, held by the effect's own listener, would keep
    // the effect alive through itself.
    effect->once(ev::complete, [self = effect.get()] { self->clear(); }); // lets go of the effect's art
    effect->playEffect();
}

void Fighter::celebrate(const Fn& done)
{
    play(create<PlayerVictoryAction>(), done);
}
