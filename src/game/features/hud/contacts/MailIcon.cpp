/*
 * Draws an animated effect with a number over it and turns a click into a request to the mail
 * module. The constructor makes both parts, init() puts them on the icon, and show() plays the
 * effect, sets the number and then announces the icon on the common bus. What a click does depends
 * on mailOpen, which is set from outside.
 */
#include "game/features/hud/contacts/MailIcon.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/mail/MailInfo.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/ui/layout.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/event/types.h"

MailIcon::MailIcon()
    : effect_(create<BaseLoadEffect>(MovieTemplateList::getMovie(EffectType::HAVE_MAILS))),
      count_(ui::staticText(ui::formatWith(ui::textFormat(14, 0x00FFFF), {.align = Align::centre}), {ui::outline(10)}))
{
}

MailIcon::~MailIcon() = default;

void MailIcon::init()
{
    setHandCursor(true);
    effect_->move(-8, -8);
    add(effect_);
    setBox(*count_, {1, 4, 26, 26});
    add(count_);
    // The number can be clicked even before the effect has loaded.
    hitArea(graphics(), count_->bounds(this));
    on(ev::click, this, &MailIcon::clicked);
}

void MailIcon::show(int count)
{
    if (count <= 0 || !effect_) return;
    // Index 0 puts the effect back under the number, which stays on the icon all the time.
    addAt(effect_, 0); // the effect leaves when it has played to its end
    effect_->play();
    updateCount(count);
    bus::common().emit(CommonModuleEvent::SHOW_MAIL_EFFECT);
}

void MailIcon::hide()
{
    if (effect_) effect_->stop();
    removeFromParent();
}

void MailIcon::updateCount(int count)
{
    count_->setText(std::to_string(count));
}

void MailIcon::clicked()
{
    if (mailOpen)
        bus::mail().emit(MailModuleEvent::NEW_MAIL);
    else
        SetModuleUtils::addMail(openData(ToMailData{.isMainPanel = true}));
}

void MailIcon::dispose()
{
    // Leaving the parent may drop the last other reference. This one keeps the icon alive until
    // the method ends.
    const Ref<MailIcon> held(this);
    off(ev::click, this, &MailIcon::clicked);
    removeFromParent();
    ui::disposePart(effect_);
    count_->removeFromParent();
}
