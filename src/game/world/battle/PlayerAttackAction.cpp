/*
 * Plays a role's attack: poses the figure and spreads hits, hiding, movement, blur and a pause
 * event over the following ticks. doAttack() turns the skill's row into a Schedule once, and
 * update() compares the elapsed ticks with it. Calls made on the way may dispose of the action, so
 * update() holds its own reference to the schedule and asks for role and record anew. end()
 * delivers the hits that are still due and restores the role's look.
 */
#include "game/world/battle/PlayerAttackAction.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/FrameCallBackUtil.h"
#include "game/features/skill/SkillTemplateList.h"
#include "game/world/battle/RoleBlurEffect.h"
#include "game/world/battle/SkillTables.h"
#include "game/world/battle/SoundTables.h"
#include "game/world/battle/skill/ICallbackEffect.h"
#include "game/world/effect/particle/moves.h"
#include "game/world/figure/actionSets.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "game/world/scene/objects/Role.h"
#include "runtime/base/numbers.h"

// What happens in an attack, in ticks since its start. The skill's row counts frames of the figure's animation, so
// whatever lies behind the animation's stop comes later by the length of that stop.
struct PlayerAttackAction::Schedule {
    int length;
    FrameCallBackUtil hits;
    SkillActionParamInfo::VanishFrames vanish;
    ActionRoleBlurParam blur;
    // Set only for an attack that moves its actor.
    Ref<BaseSceneObjInfo> movedActor = nullptr;
    std::optional<double> pauseFrame = {};
    bool blurring = false;
};

void CharacterAttackAction::doInit()
{
    BaseCharacterAction::doInit();
    doAttack();
}

PlayerAttackAction::PlayerAttackAction(const Ref<ActionViewInfo>& info) : CharacterAttackAction(info)
{
    // The callback that was added last runs first.
    callBackOrder_ = Order::lastFirst;
}

PlayerAttackAction::~PlayerAttackAction() = default;

void PlayerAttackAction::doAttack()
{
    const auto role = roleOnScene();
    const auto* info = cast<ActionViewInfo>(actionInfo_);
    if (!role || !info) return;
    role->updateDir(info->direct);
    const auto* skill = SkillTemplateList::getSkillByTemplateLv(info->skill, 1);
    const auto* row = info->getTemplate();
    if (!skill || !skill->isAttack() || !row) return;

    const auto& params = row->attackParam;
    const auto stop = params.getActionMove();
    const auto animation = SceneCharacterActions::getSkillAction(row->actionIndex);
    if (row->attackOverDelay > 0) animation->addStop(-1, row->attackOverDelay);
    animation->addStop(stop.stopFrame, stop.stopLength);
    animation->ghostShadow = ghostShadow;
    pose(animation);
    const int frames = static_cast<int>(animation->frames.size());

    const auto delay = [&stop](int& frame) {
        // With a stop of 5 at frame 10, frame 10 stays and frame 11 becomes 16.
        if (frame > stop.stopFrame) frame = wrappedSum(frame, stop.stopLength);
    };
    auto hits = row->callbackFrames;
    auto vanish = params.getVanishFrames();
    auto blur = params.getRoleBlur();
    // -1 stands for the end of the animation. It is replaced before the shift, so that the stop is
    // added to it as well.
    if (blur.endFrame == -1) blur.endFrame = frames;
    for (int& frame : hits) delay(frame);
    for (int* frame : {&vanish.hide, &vanish.show, &blur.startFrame, &blur.endFrame}) delay(*frame);

    // 20 frames, a stop of 5 and a final delay of 3 give 28 ticks. The sum is made in 64 bits, so
    // that large table values can't overflow before the clamp.
    const int64_t length = int64_t{frames} + stop.stopLength + row->attackOverDelay;
    life_ = static_cast<int>(std::clamp<int64_t>(length, 0, unlimited - 1));
    schedule_ = std::make_shared<Schedule>(Schedule{life_, FrameCallBackUtil(hits), vanish, std::move(blur)});
    if (info->attackIsMove()) schedule_->movedActor = info->actor;
    const auto esoteric = params.getEsotericParam();
    if (const auto pause = esoteric.find(SkillParamType::PAUSE_FRAME); pause != esoteric.end())
        schedule_->pauseFrame = pause->second;
    playSound(EnumSound::CHARACTER_ACTION_EXCUTE);
}

void PlayerAttackAction::update(int times, double dt)
{
    const auto plan = schedule_;
    if (!plan) return;
    const Ref held(this);
    CharacterAttackAction::update(times, dt);
    // With a length of 28 and a life of 25 left, 3 ticks have passed.
    const int elapsed = plan->length - life_;

    hit(plan->hits.check(elapsed));
    if (const auto role = character_.lock()) show(*plan, *role, elapsed);
    if (const auto info = actionInfo_; info && plan->pauseFrame && *plan->pauseFrame <= elapsed) {
        // Cleared before the event, so that it isn't sent twice even if a listener leads back
        // here.
        plan->pauseFrame.reset();
        info->emit(BattleActionEvent::EXTRA_ACTION, SkillParamType::PAUSE_FRAME);
    }
}

void PlayerAttackAction::hit(int count)
{
    if (count <= 0) return;
    // A pack is played in place of the calls below, and only once, since it is taken out here.
    if (const auto pack = std::exchange(effectPack, {})) return pack->play();
    // Copies: any of these calls may dispose of the action and of its record.
    const Ref info = cast<ActionViewInfo>(actionInfo_);
    // hitCallback belongs to the first hit that gets this far, while countCallback below is called
    // per target with the number of hits.
    if (const Fn first = info->hitCallback; !std::exchange(hasHit_, true) && first) first();
    for (const int64_t target : std::vector(info->targetIds))
        if (const auto each = info->countCallback) each(false, target, count);
}

void PlayerAttackAction::show(Schedule& plan, Role& role, int elapsed) const
{
    // The later limit is tested first: with hide at 5 and show at 12, the role is hidden in ticks
    // 5 to 11.
    if (elapsed >= plan.vanish.show)
        role.setVisible(true);
    else if (elapsed >= plan.vanish.hide)
        role.setVisible(false);

    if (plan.movedActor && actionFomula) {
        const Point at = actionFomula->caculateLoc(1.0 * elapsed * CommonConfig::tick);
        plan.movedActor->setScenePos(at.x, at.y);
    }

    const auto& blur = plan.blur;
    // end() has already removed the blur of a disposed action, and a trail begun after that would
    // stay.
    if (!blur.apply || hasdDispose()) return;
    if (elapsed >= blur.endFrame) {
        RoleBlurEffect::remove(role);
    } else if (elapsed >= blur.startFrame && !std::exchange(plan.blurring, true)) {
        // Call this only once: every set() begins a new trail.
        RoleBlurEffect::set(role, {.move = actionFomula ? actionFomula->to() - actionFomula->from() : Point{},
                                   .colorTransform = blur.colorTransform,
                                   .blurFilter = blur.blurFilter,
                                   .delayTime = blur.delayTime,
                                   .transformTime = blur.transformTime,
                                   .offTime = blur.offTime,
                                   .frameFix = blur.frameFix});
    }
}

void PlayerAttackAction::end()
{
    // An attack that is cut short still makes its remaining hits. This has to come before the
    // fields are emptied, since hit() uses the pack and the record.
    if (const auto plan = std::exchange(schedule_, nullptr)) hit(plan->hits.check(unlimited));
    effectPack = {};
    actionFomula = nullptr;
    if (const auto role = character_.lock()) {
        // The action may end while the role is still hidden.
        role->setVisible(true);
        RoleBlurEffect::remove(*role);
    }
}
