/*
 * Builds the display of a role and keeps it in step with its record. The record's events turn the
 * figure, hand it actions and switch the record between moving and standing. Actions go to the
 * role's own manager, which is on the clock from build() to dispose(). The name is placed anew
 * when the figure is complete or starts an action, because its height may then differ.
 */
#include "game/world/scene/objects/Role.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/ui/layout.h"
#include "game/widgets/view/Paopao.h"
#include "game/world/battle/BaseCharacterAction.h"
#include "game/world/figure/ActionManager.h"
#include "game/world/figure/ICharacter.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

namespace {

constexpr Point shadowCorner{-32, -12};
constexpr double nickGap = 25; // between the head and the name
constexpr double nickYWithoutFigure = -150;

} // namespace

TextFormat Role::NICK_FORMAT()
{
    return ui::formatWith(ui::textFormat(12, 0xFFFFFF), {.align = Align::centre, .leading = 4});
}

Filter Role::NICK_FILTER()
{
    return ui::softOutline();
}

Role::Role(Ref<BaseSceneObjInfo> info) : BaseSceneObj(std::move(info)) {}
Role::~Role() = default;

void Role::build()
{
    shadow_ = create<BitmapView>(getShadowAsset());
    // At index 0 the shadow lies beneath the figure and the name.
    addAt(shadow_, 0);
    setShadowOffset({});
    // The name is made before the figure, which may be loaded already and then puts the name in its place.
    nick_ = ui::staticText(NICK_FORMAT(), {NICK_FILTER()});
    fitNick();
    newCharacter();
    add(nick_);
    // A role without a figure gets no event that would place the name, so it is placed once here.
    updateNick();

    actionManager_ = create<ActionManager>(info() ? info()->getName() : "");
    api().tickManager->addTick(actionManager_.get());
    // This goes through the test for walking, so a record that is walking already doesn't turn the
    // figure here.
    if (info() && info()->dir != 0) updateDir(info()->dir);
}

void Role::newCharacter()
{
    if (!character_) return;
    character_->on(ev::complete, this, &Role::updateNick);
    character_->on(CharacterEvent::CHARACTER_ACTIONSTART, this, &Role::updateNick);
}

void Role::initEvent()
{
    listen(true);
}

void Role::removeEvent()
{
    listen(false);
    // These two were added in newCharacter() and not in initEvent(), so initEvent() alone doesn't
    // bring them back.
    if (!character_) return;
    character_->off(ev::complete, this, &Role::updateNick);
    character_->off(CharacterEvent::CHARACTER_ACTIONSTART, this, &Role::updateNick);
}

void Role::listen(bool on)
{
    auto* record = info();
    if (!record) return;
    // Adding and removing share one list, because a listener is removed only by the same type and
    // handler that it was added with.
    const auto follow = [&](EventType type, auto handler) {
        if (on)
            record->on(type, this, handler);
        else
            record->off(type, this, handler);
    };
    // The events that come in every frame are the first to be listened to, as the first listeners are found soonest.
    follow(BaseSceneObjInfoUpdateEvent::MOVE, &Role::moveHandler);
    follow(BaseRoleInfoUpdateEvent::DO_WALK_ACTION, &Role::doWalkActionHandler);
    follow(BaseRoleInfoUpdateEvent::DIR_UPDATE, &Role::turned);
    follow(BaseSceneObjInfoUpdateEvent::WALK_START, &Role::walkStarted);
    follow(BaseRoleInfoUpdateEvent::WALK_COMPLETE, &Role::walkComplete);
    follow(BaseRoleInfoUpdateEvent::ADDACTION, &Role::actionAdded);
    follow(BaseRoleInfoUpdateEvent::INFO_UPDATE, &Role::infoUpdateHandler);
    follow(BaseSceneObjInfoUpdateEvent::SELECTED_CHANGE, &Role::selectionChanged);
}

void Role::dispose()
{
    // Leaving the display may drop the last reference to this role, so one is held until the end.
    const Ref<Role> self(this);
    BaseSceneObj::dispose();
    // The actions end before the figure is disposed, as they may still use it.
    if (const auto manager = std::exchange(actionManager_, nullptr)) {
        // The clock got a plain pointer in build(), so the manager leaves it before it is disposed
        // and released.
        takeOffClock(manager.get());
        manager->dispose();
    }
    ui::disposePart(character_);
    ui::disposePart(paopao_);
    if (const auto nick = std::exchange(nick_, nullptr)) nick->removeFromParent();
    if (const auto shadow = std::exchange(shadow_, nullptr)) {
        shadow->removeFromParent();
        shadow->setBitmap(nullptr); // only let go, not disposed: all roles share the picture
    }
}

// --- Following the record ---

void Role::walkStarted()
{
    if (info()) info()->setMoving();
}

void Role::walkComplete()
{
    if (info()) info()->setStand();
}

void Role::actionAdded(DataEvent& event)
{
    const auto action = event.data.as<BaseCharacterAction>();
    // After dispose() there is no manager, and a late action is dropped.
    if (!action || !actionManager_) return;
    // The action knows its role before the manager gets it.
    action->setCharacter(this);
    actionManager_->addAction(action);
}

void Role::finishActionHandler(IAction* action)
{
    if (action && actionManager_) actionManager_->removeAction(action);
    if (paopao_) paopao_->hide();
}

void Role::turned(DataEvent& event)
{
    // The record itself asks for this turn, often in the middle of a walk. With the test for
    // walking the figure would keep its old direction on the way.
    updateDir(event.data.toInt(), false);
}

void Role::selectionChanged()
{
    selectedChangeHandler(selected());
}

// --- Its looks ---

ICharacter* Role::getCharacter() const
{
    return character_.get();
}

int Role::dir() const
{
    return character_ ? character_->dir() : 0;
}

void Role::updateDir(int direction, bool needJudge)
{
    // A refused turn is only traced, not thrown, so the caller goes on.
    if (needJudge && info() && info()->moveType() == MoveType::WALK)
        return trace(Error("I'am in walking,please don't change my dir"));
    if (character_) character_->updateDir(direction);
}

void Role::showPaopao(std::string_view message)
{
    if (!shadow_) return; // disposed
    if (!paopao_) paopao_ = create<PaopaoPanel>();
    paopao_->show(message, this);
}

void Role::setShadowOffset(Point offset)
{
    // The offset counts from the fixed corner and not from the present place, so calls don't add
    // up: (0, 5) gives (-32, -7) however often it is set.
    if (shadow_) shadow_->move(shadowCorner + offset);
}

void Role::showShadow()
{
    if (shadow_) shadow_->setVisible(true);
}

void Role::hideShadow()
{
    if (shadow_) shadow_->setVisible(false);
}

void Role::setNickText(std::string_view text)
{
    if (!nick_) return;
    nick_->setText(text);
    fitNick();
}

void Role::setNickHtmlText(std::string_view html)
{
    if (!nick_) return;
    nick_->setHtmlText(html);
    fitNick();
}

void Role::fitNick()
{
    ui::fitToText(*nick_);
    // Centres the name on the role's origin: a name 60 wide starts at x = -30. It must run after
    // each change of the text, as the width changes with it.
    nick_->setX(-halfDown(nick_->width()));
}

void Role::updateNick()
{
    if (!nick_) return;
    // Y grows downwards, so subtracting lifts the name. With the figure at -100, a currentY() of
    // -10 and a text 16 high, the name is put at -100 - 10 - 25 - 16 = -151, and its lower edge is
    // 25 above the head.
    nick_->setY(character_ ? character_->y() + character_->currentY() - nickGap - nick_->textHeight()
                           : nickYWithoutFigure);
    layout();
}
