/*
 * Holds the registration form, the prompt that leads to it and the box that ends the play. Form
 * and prompt exist once per game and are merely taken off the screen when closed, so they keep
 * their contents and can be shown again by a timer. Closing the form, or answering the prompt with
 * "under age", starts a wait of twenty minutes, after which the prompt returns unless the player
 * has registered. EAlert stands apart: each is a new box, driven by ticks until it is disposed.
 */
#include "game/features/hud/playtime/enthralPanels.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/common/notice.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/SoundManager.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/hud/playtime/EnthralMessages.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/background/ornaments.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "game/widgets/ui/panel/dialogParts.h"
#include "runtime/base/clock.h"
#include "runtime/event/types.h"

using namespace ui;
using LanguageManager::getWord;

namespace {

PerGame<EnthralPanel> form;
PerGame<EnthralInPanel> prompt;

Ref<DisplayObject> pictureTitle(std::string_view name)
{
    return create<MCacheTitle1>("", AssetUtil::getView(name));
}

Ref<TextField> paragraph(const Rect& area, std::string_view html)
{
    auto field = wrappedText(formatWith(textFormat(12, 0xFFFFFF), {.leading = 4}));
    setBox(*field, area);
    field->setHtmlText(html);
    return field;
}

} // namespace

// --- RegistrationReminder ---

void RegistrationReminder::show()
{
    // A panel that is already on the screen is left where it is, so repeated notices do no harm to
    // what is being typed.
    if (parent() || game().isEnthral) return;
    setCenter();
    api().layerManager->addPopPanel(this);
}

void RegistrationReminder::remindLater(Fn remind)
{
    constexpr int64_t twentyMinutes = 1'200'000;
    // Each panel has its own flag, so the form and the prompt may both be waiting at once.
    if (std::exchange(waiting_, true)) return;
    // `self` keeps the panel alive until the timer fires. The flag is cleared before `remind`
    // runs, so that closing the panel again can start a new wait.
    afterInGame(twentyMinutes, [self = Ref(this), remind = std::move(remind)] {
        self->waiting_ = false;
        remind();
    });
}

void RegistrationReminder::addButtons(std::initializer_list<std::pair<std::string_view, Callback<>>> buttons, int gap,
                                      int y)
{
    std::vector<Ref<DisplayObject>> row;
    for (const auto& [key, act] : buttons) {
        row.emplace_back(create<MCacheAsset1Btn>(1, getWord(key)));
        // The action is copied into the handler, because the list it comes from is gone once this
        // method returns.
        row.back()->on(ev::click, [pressed = act] {
            SoundManager::instance().playSound(SoundManager::COMMON_BTN);
            pressed();
        });
    }
    // With an even number of buttons, the one after the middle gap begins in the middle of the given width. The added
    // gap centres the row.
    LayOutUtils::layOutCenterChild(subContainer_.get(), row, gap, y, static_cast<int>(contentWidth()) + gap);
}

// --- EnthralPanel ---

EnthralPanel& EnthralPanel::getInstance()
{
    return form();
}

void EnthralPanel::forgetEntries()
{
    // Asking made() first avoids building the form just to empty it.
    if (!form.made()) return;
    form->name_->setText("");
    form->number_->setText("");
}

EnthralPanel::EnthralPanel() : RegistrationReminder(pictureTitle("qorv.common.EnthralTitle1Asset"), true, -1) {}

void EnthralPanel::configUI()
{
    RegistrationReminder::configUI();
    setContentSize(589, 348);
    addContent(BackgroundType::createScaleImage("pubScaleImg1", {8, 4, 573, 300}));
    addContent(paragraph({16, 14, 558, 234}, getWord("qorv.core.enthralExplain", game().GAME_NAME())));
    const auto divider = create<MCacheSplit2Line>(558);
    divider->move(16, 252);
    addContent(divider);

    name_ = addField("qorv.core.name", 95);
    name_->setMaxChars(15);
    number_ = addField("qorv.core.idNumber", 385);
    number_->setMaxChars(18);
    // The letter is allowed because an identity number of 18 places may end in X as its check
    // digit.
    number_->setRestrict("0123456789xX");
    addButtons({{"qorv.core.submitCheck", {this, &EnthralPanel::submit}},
                {"qorv.core.fillInLater", {this, &EnthralPanel::dispose}}},
               50, 312);
}

// Adds a field at `x`. Its caption stands to the left of it.
Ref<TextField> EnthralPanel::addField(std::string_view captionKey, double x)
{
    const Rect box{x, 267, 165, 23};
    const auto caption = create<MAssetLabel>(getWord(captionKey), MAssetLabel::LABELTYPE_11);
    // The caption ends 5 before the box, whatever its length: one 60 wide beside the box at 95
    // begins at 30.
    caption->move(box.x - caption->width() - 5, box.y + 2);
    addContent(caption);
    addContent(BackgroundType::createScaleImage("pubScaleImg15", box));

    auto field = create<TextField>();
    field->setDefaultFormat(textFormat(12, 0xFFFFFF));
    field->setInput(true);
    field->move(box.x + 6, box.y + 2);
    field->setWidth(box.width - 12);
    field->setHeight(box.height - 4);
    addContent(field);
    return field;
}

void EnthralPanel::submit()
{
    // Identity numbers have 15 places in the old form and 18 in the new. Only the length is
    // checked, and an X counts as a place; the server judges the rest.
    const int digits = number_->length();
    if (name_->text().empty() || (digits != 15 && digits != 18)) return notice("qorv.core.nameMsgError");
    EnthralSubmitSocketHandler::sendSubmit(name_->text(), number_->text());
    // The entries stay, in case the server refuses them. As the player isn't registered yet, this
    // also starts the wait for the next reminder; if the server accepts in the meantime, show()
    // does nothing then.
    dispose();
}

void EnthralPanel::dispose()
{
    RegistrationReminder::dispose();
    if (game().isEnthral) return;
    remindLater([] {
        // The form may have been opened again during the wait, and the prompt mustn't cover it.
        if (!form->parent()) prompt->show();
    });
}

// --- EnthralInPanel ---

EnthralInPanel& EnthralInPanel::getInstance()
{
    return prompt();
}

EnthralInPanel::EnthralInPanel()
    : RegistrationReminder(pictureTitle("qorv.common.EnthralTitle2Asset"), true, 0.5, false)
{
}

void EnthralInPanel::configUI()
{
    RegistrationReminder::configUI();
    setContentSize(249, 93);
    addContent(paragraph({14, 6, 225, 48}, getWord("qorv.core.isWritePersonalMsg")));
    addButtons({{"qorv.common.input", {this, &EnthralInPanel::fillIn}},
                {"qorv.common.underAge", {this, &EnthralInPanel::underAge}}},
               20, 58);
}

void EnthralInPanel::fillIn()
{
    // Closing the prompt here starts no wait of its own. The form does that when it closes.
    form->show();
    dispose();
}

void EnthralInPanel::underAge()
{
    alert({.text = getWord("qorv.core.unpassEnthral"), .title = LanguageManager::getAlertTitle()});
    dispose();
    remindLater([] { prompt->show(); });
}

// --- EAlert ---

Ref<EAlert> EAlert::show(AlertOptions options)
{
    auto box = create<EAlert>(std::move(options));
    alertList().prepend(box);
    return box;
}

EAlert::EAlert(AlertOptions options) : MAlert(std::move(options)), made_(clock::millis()) {}

void EAlert::init()
{
    MAlert::init();
    api().tickManager->addTick(this);
}

void EAlert::update(int, double)
{
    // The time is taken from the clock, so slow or missed ticks don't lengthen the minute.
    if (clock::millis() - made_ < 60'000) return;
    JSUtils::leaveGame();
    // Also ends the ticks, so that the game isn't left a second time.
    dispose();
}

void EAlert::dispose()
{
    // Leaving the tick manager or the screen may drop the last reference while this method is
    // still running.
    const Ref<EAlert> held(this);
    api().tickManager->removeTick(this);
    MAlert::dispose();
}
