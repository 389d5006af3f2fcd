/*
 * Puts a role's figure and name into the scene and keeps the figure's action in step with the
 * role's record. walk() hands the path to the record and keeps the callback. A change of move type
 * then picks the walking or standing action, and the end of the walk runs the callback.
 */
#include "Actor.h"

#include "game/world/figure/actionSets.h"
#include "game/world/scene/objects/walking.h"
#include "game/world/scene/render/BaseScene.h"
#include "runtime/base/text.h"
#include "runtime/text/TextField.h"

CreatureInfo::CreatureInfo(int type, int64_t id, std::string name, bool inBattle)
    : BaseRoleInfo(create<CharacterWalkActionII>()), type_(type), name_(std::move(name))
{
    id_ = id;
    isBattleRole_ = inBattle;
}

void Actor::newCharacter()
{
    nick_->setDefaultFormat({.size = 13, .color = look_.nameColor});
    setNickText(info()->getName());
    character_ = std::exchange(look_.figure, nullptr);
    // A role without a figure, such as a door, shows just its name.
    if (!character_) return;
    // The feet are in the middle of the picture frame.
    character_->move(look_.mounted ? Point{-405, -400} : Point{-250, -250});
    add(character_);
    Role::newCharacter();
    character_->show();
}

void Actor::initEvent()
{
    Role::initEvent();
    info()->on(BaseSceneObjInfoUpdateEvent::MOVETYPE_UPDATE, this, &Actor::gaitChanged);
    on(BaseSceneObjectEvent::SCENEOBJ_CLICK, this, &Actor::doMouseClick); // clicks that come from the GPU map
}

void Actor::walk(WalkPath path, Fn arrived)
{
    arrived_ = std::move(arrived);
    info()->setPath(std::move(path), {}, 0, /*allPath=*/true);
}

void Actor::walkComplete()
{
    Role::walkComplete();
    // Empties arrived_ before the call, because the callback may call walk(), which stores the
    // next one there.
    if (const Fn arrived = std::exchange(arrived_, nullptr)) arrived();
}

void Actor::moveHandler()
{
    if (scene()) scene()->move(this, scenePos());
}

void Actor::gaitChanged()
{
    if (character_) character_->doAction(actionFor(info()->moveType() == MoveType::WALK));
}

Ref<CharacterActionInfo> Actor::actionFor(bool walking) const
{
    return walking ? SceneCharacterActions::walk() : SceneCharacterActions::stand();
}

void Actor::face(Point point)
{
    // The same point gives no direction, so the role keeps the one it has.
    if (point != scenePos()) getBaseRoleInfo()->updateDir(DirectType::checkDir(scenePos(), point));
}

bool Actor::isMouseOver()
{
    if (!clicked) return false;
    if (!character_) return bounds(this).contains(pointer());
    // The transparent part of the figure's frame doesn't count as the actor.
    const Point inFigure = character_->pointer();
    return nick_->bounds(this).contains(pointer()) || !character_->getIsAlpha(inFigure.x, inFigure.y);
}
