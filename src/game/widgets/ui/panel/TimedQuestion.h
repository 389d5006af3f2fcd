#pragma once

#include "game/core/common/IAlerts.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/panel/CountdownBox.h"

namespace ui {

using CaptionField = std::string LanguageUI::Captions::*;

// That caption with the seconds behind it: "Recusar(9)".
CountdownBox::Caption countingCaption(CaptionField caption);

// Yes or refuse, within the time that the last button counts down. A new question replaces the one before; that one,
// and one that lapses, get no answer.
class TimedQuestion {
public:
    // `yesFlag` is the MAlertFlag of the first button.
    TimedQuestion(int milliseconds, int yesFlag, CaptionField refusal = &LanguageUI::Captions::REFUSE_LABEL);

    void ask(AlertOptions box, std::function<void(bool yes)> answer);
    // Without an answer.
    void close() { countdown_->close(); }

private:
    Ref<CountdownBox> countdown_;
    int yesFlag_;
};

} // namespace ui
