/*
 * Runs a fighter's casting, hit, death and victory actions on its role. An action starts in
 * doInit(), where the base class sets up first; then a hook such as doCast() or doBeHit() poses
 * the role and prepares its layers. Lives are counted in ticks, and end() cleans up or hands the
 * figure on to a death effect. The role can be gone or off the scene, so it is fetched and checked
 * anew where it is needed.
 */
#include "game/world/battle/characterActions.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Held.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/world/battle/BattleRoleLayerIndex.h"
#include "game/world/battle/SoundTables.h"
#include "game/world/battle/death/pictureDeaths.h"
#include "game/world/battle/death/pixelEffects.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "game/world/effect/particle/moves.h"
#include "game/world/figure/ICharacter.h"
#include "game/world/figure/actionSets.h"
#include "game/world/scene/objects/BaseRoleInfo.h"
#include "game/world/scene/objects/Role.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"

using namespace BattleRoleLayerIndex;

namespace {

constexpr double tick = CommonConfig::tick;

PerGame<std::vector<MovieRef>> shownAuras;

MovieRef auraMovie(int career, int part)
{
    return MovieTemplateList::getMovie(EffectType::getSpellEffect(career, part));
}

constexpr int upperAura = 1;
constexpr int lowerAura = 2;

} // namespace

// --- Casting ---

BaseCastAction::BaseCastAction(Ref<BaseActionInfo> info, int career)
    : BaseCharacterAction(std::move(info)), career_(career)
{
}

BaseCastAction::~BaseCastAction() = default;

void BaseCastAction::doInit()
{
    BaseCharacterAction::doInit();
    doCast();
}

void BaseCastAction::showCastEffects()
{
    const auto show = [this](int part, int layerIndex) {
        const auto movie = auraMovie(career_, part);
        if (movie && !holds(shownAuras(), movie)) shownAuras->push_back(movie);
        auto effect = create<BaseLoadEffect>(movie);
        effect->play(EffectClearType::BATTLE_EFFECT);
        if (const auto role = roleOnScene())
            if (auto* layer = role->getRoleLayer(layerIndex)) layer->add(effect);
        return effect;
    };
    castEffectLower_ = show(lowerAura, EFFECT_AURA_LAYER);
    castEffectUpper_ = show(upperAura, EFFECT_CAST_LAYER);
}

void BaseCastAction::end()
{
    // The fields are emptied before the effects are disposed of, so a second end() finds nothing
    // to do.
    for (auto* held : {&castEffectLower_, &castEffectUpper_})
        if (const auto effect = std::exchange(*held, nullptr)) effect->dispose();
}

PlayerCastAction::PlayerCastAction(Ref<BaseActionInfo> info, int career) : BaseCastAction(std::move(info), career)
{
    callBackOrder_ = Order::lastFirst;
}

void PlayerCastAction::doCast()
{
    if (const Ref info = cast<CastActionInfo>(actionInfo_)) info->doCast();
    // The callback may have disposed of this action; going on would pose the role and show auras
    // for an action that is over.
    if (hasdDispose()) return;
    if (roleOnScene()) {
        const auto ready = SceneCharacterActions::ready();
        ready->ghostShadow = ghostShadow;
        pose(ready);
    }
    if (career_ != 0) showCastEffects();
}

void PlayerCastAction::reInit()
{
    if (roleOnScene()) pose(SceneCharacterActions::ready());
}

void PlayerCastAction::clearEffect()
{
    for (const auto& movie : std::exchange(shownAuras(), {}))
        api().loaderAPI->removeBattleEffectQuote(movie->packagePath());
}

PartnerCastAction::PartnerCastAction(Ref<BaseActionInfo> info, int career) : BaseCastAction(std::move(info), career)
{
    callBackOrder_ = Order::lastFirst;
}

void CharacterWaitAttackAction::doInit()
{
    BaseCharacterAction::doInit();
    doWaiting();
}

// --- Being hit ---

void CharacterBeHitAction::doInit()
{
    BaseCharacterAction::doInit();
    doBeHit();
}

PlayerBehitAction::PlayerBehitAction(const Ref<AttackActionInfo>& info, bool isDead)
    : CharacterBeHitAction(info), isDead_(isDead)
{
    callBackOrder_ = Order::lastFirst;
    life_ = TOTAL_LIFE;
    const Point rest;
    const Point back{OFFSET, 0};
    // Offsets without a side: rest for 2 ticks, 40 pixels back over 6, hold for 4, return over 4,
    // 16 in all. update() multiplies them by side_.
    knockBack_ = create<BaseCombineMove>(BaseCombineMove::Members{
        create<DelayProxyMove>(rest, rest, PAUSE_LIFE * tick),
        create<AccelerateMove>(rest, back, BACK_LIFE * tick, 0, false),
        create<DelayProxyMove>(back, back, BACK_DELAY_LIFE * tick),
        create<AccelerateMove>(back, rest, ADVANCE_LIFE * tick, 0),
    });
}

PlayerBehitAction::~PlayerBehitAction() = default;

void PlayerBehitAction::doBeHit()
{
    const auto role = character_.lock();
    if (!role) return;
    // Rest positions are taken before anything is shifted; a later reading would make a
    // knocked-back position the place to return to.
    for (const int index : BE_HIT_REACT_LABELS)
        if (auto* layer = role->getRoleLayer(index)) layers_.push_back({layer, layer->x()});
    side_ = role->dir() == DirectType::RIGHT ? -1 : 1;
    if (roleOnScene()) pose(SceneCharacterActions::behit());
    flinch();
}

void PlayerBehitAction::flinch() const
{
    const auto role = roleOnScene();
    if (!role) return;
    playSound(EnumSound::CHARACTER_ACTION_HIT);
    role->showHitShine(TOTAL_LIFE * tick / 1000);
}

void PlayerBehitAction::update(int times, double dt)
{
    // A merged hit sets 4 shakes, which shift the layers by 3, 3, -3 and -3 pixels times side_, so
    // they cancel out. The base update is not called meanwhile, so the knock-back waits.
    if (shakes_ > 0) {
        const double shift = (--shakes_ > 1 ? 3 : -3) * side_;
        for (const auto& layer : layers_) layer.view->setX(layer.view->x() + shift);
    } else if (isDead_ && life_ < ADVANCE_LIFE) {
        isFinished = true;
    } else {
        // Placed from the rest position and not from the current one, so a shift left over from
        // shaking that was restarted midway is lost here.
        const double offset = side_ * knockBack_->caculateLoc((TOTAL_LIFE - life_) * tick).x;
        for (const auto& layer : layers_) layer.view->setX(layer.restX + offset);
        CharacterBeHitAction::update(times, dt);
    }
}

bool PlayerBehitAction::mergeSame(IAction& action)
{
    const auto* hit = cast<PlayerBehitAction>(&action);
    if (!hit) return false;
    if (isFinished) {
        // The new one starts before this one is cleared, and must find the role at rest.
        if (!isDead_) putBack();
        return false;
    }
    isDead_ = hit->isDead_;
    // From life 4 down the role is due to come forward, so it is sent back to life 10, which is 6
    // ticks in and on its way back. Without this a fatal hit during the return would finish the
    // action with the role half-way.
    if (life_ <= ADVANCE_LIFE) life_ = TOTAL_LIFE - BACK_LIFE;
    shakes_ = PAUSE_LIFE * 2;
    flinch();
    return true;
}

void PlayerBehitAction::putBack()
{
    for (const auto& layer : std::exchange(layers_, {})) layer.view->setX(layer.restX);
}

void PlayerBehitAction::end()
{
    if (!isDead_) return putBack();
    // Dropping the layers without resetting them leaves the dead role where the blow pushed it.
    layers_.clear();
    if (roleOnScene()) pose(SceneCharacterActions::behit());
}

// --- Dying and winning ---

void CharacterDeadActions::doInit()
{
    BaseCharacterAction::doInit();
    doDead();
}

void CharacterDeadActions::doDead()
{
    const auto role = roleOnScene();
    if (!role) return;
    const auto* data = role->getBaseRoleInfo();
    // A role without data counts as EMPTY and therefore falls.
    const int type = data ? data->getObjType() : MapElementType::EMPTY;
    const bool falls = type != MapElementType::MONSTER && type != MapElementType::PARTNER;
    pose(falls ? SceneCharacterActions::hitDown() : SceneCharacterActions::behit());
    playSound(EnumSound::CHARACTER_ACTION_DIE);
}

MonsterDeadAction::MonsterDeadAction(Ref<BaseActionInfo> info, int dir, int deadType)
    : CharacterDeadActions(std::move(info)), dir_(dir), deadType_(deadType)
{
    callBackOrder_ = Order::lastFirst;
    // Beaten away, the figure flies off without a wait; otherwise the pose is held for 5 ticks.
    life_ = deadType == BEAT_AWAY ? 0 : 5;
}

void MonsterDeadAction::end()
{
    const auto role = character_.lock();
    if (!role) return;
    // The callback holds the role weakly, as the effect is a child of the role.
    const Fn done = Callback<>(role.get(), &Role::deadComplete);
    auto* figure = role->getRoleLayer(ROLE_LAYER);
    Held<IEffect> effect;
    if (deadType_ == CUT_OFF)
        effect = create<CutOffEffect>(figure, dir_, done);
    else if (deadType_ == BEAT_AWAY)
        effect = create<BeatAwayEffect>(role.get(), dir_, done);
    else if (deadType_ != DIFFUSE && rt::random() > 0.5)
        effect = create<FallenEffect>(figure, dir_, done);
    else
        effect = create<Diffuse>(figure, dir_, done);
    effect->play();
}

PlayerDeadAction::PlayerDeadAction(Ref<BaseActionInfo> info) : CharacterDeadActions(std::move(info))
{
    callBackOrder_ = Order::lastFirst;
    life_ = 50;
}

void PlayerDeadAction::end()
{
    if (const auto role = character_.lock()) role->deadComplete();
}

void PlayerVictoryAction::doInit()
{
    BaseCharacterAction::doInit();
    callBackOrder_ = Order::lastFirst;
    if (!roleOnScene()) return;
    const auto victory = SceneCharacterActions::victor();
    pose(victory);
    life_ = static_cast<int>(victory->frames.size());
}
