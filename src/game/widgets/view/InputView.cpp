/*
 * Builds a small panel from a number stepper and a confirm button. A click on the button reads the
 * stepper, reports a number above 0 and then disposes the panel with both parts.
 */
#include "game/widgets/view/InputView.h"

#include "game/core/service/LanguageManager.h"
#include "game/widgets/ui/bar/NumberBar.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "runtime/event/types.h"

InputView::InputView(int, int maxNum, std::string_view titleStr, int maxChars)
    : MPanel(create<ui::MAssetLabel>(titleStr, ui::MAssetLabel::INPUT_TITLE)),
      stepper_(create<ui::NumberBar>(60, maxChars, 0, maxNum, maxNum > 0 ? 1 : 0, 1)),
      confirm_(create<ui::MCacheAsset1Btn>(0, LanguageManager::getWord("qorv.common.sure")))
{
}

InputView::~InputView() = default;

void InputView::configUI()
{
    MPanel::configUI();
    setPanelSize(240, 200);
    stepper_->setIsInputType(true);
    stepper_->move(70, 60);
    addContent(stepper_);
    confirm_->move((width() - confirm_->width()) / 2, 90);
    confirm_->on(ev::click, this, &InputView::confirmed);
    addContent(confirm_);
}

int InputView::value() const
{
    return stepper_->value();
}

void InputView::setTitleY()
{
    // The title is moved directly as well, so that the change shows without waiting for a layout.
    constexpr double rise = 6;
    titleOffset_.y -= rise; // counts for later layouts
    title_->setY(title_->y() - rise);
}

void InputView::confirmed()
{
    // The event has to go out before dispose(), as listeners read the number from the stepper. A 0
    // closes the panel without an event.
    if (value() > 0) emit(INPUT_CLICK_OK);
    dispose();
}

void InputView::dispose()
{
    stepper_->dispose();
    confirm_->dispose();
    MPanel::dispose();
}
