#pragma once

#include "game/core/common/IAlerts.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/panel/CountdownBox.h"

namespace ui {

using CaptionField = std::string LanguageUI::Captions::*;

// Returns a function that puts the seconds behind a caption: "Recusar(9)".
CountdownBox::Caption countingCaption(CaptionField caption);

// A question with the answers yes and refuse. The last button counts down the time. A new question replaces an open
// one. A question that is replaced, or whose time runs out, gets no answer.
class TimedQuestion {
public:
    // `yesFlag` is the MAlertFlag of the first button.
    TimedQuestion(int milliseconds, int yesFlag, CaptionField refusal = &LanguageUI::Captions::REFUSE_LABEL);

    void ask(AlertOptions box, std::function<void(bool yes)> answer);
    // Closes the question without an answer.
    void close() { countdown_->close(); }

private:
    Ref<CountdownBox> countdown_;
    int yesFlag_;
};

} // namespace ui
