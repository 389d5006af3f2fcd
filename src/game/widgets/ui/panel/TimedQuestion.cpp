/*
 * Asks a yes-or-refuse question in an alert box whose refusal button counts the seconds down.
 */
#include "game/widgets/ui/panel/TimedQuestion.h"

#include "game/core/common/notice.h"

namespace ui {

CountdownBox::Caption countingCaption(CaptionField caption)
{
    return [caption](int seconds) { return LanguageUI::captions().*caption + '(' + std::to_string(seconds) + ')'; };
}

TimedQuestion::TimedQuestion(int milliseconds, int yesFlag, CaptionField refusal)
    : countdown_(create<CountdownBox>(milliseconds, CountdownBox::Button::last, countingCaption(refusal))),
      yesFlag_(yesFlag)
{
}

void TimedQuestion::ask(AlertOptions box, std::function<void(bool yes)> answer)
{
    box.flags = yesFlag_ | MAlertFlag::REFUSE;
    // The weak reference keeps an open box from holding the countdown alive after its owner is
    // gone.
    box.close = [countdown = Weak<CountdownBox>(countdown_), yes = yesFlag_,
                 answer = std::move(answer)](CloseResult result) {
        // Closes before answering, or it would also close a new question asked inside `answer`.
        if (const auto running = countdown.lock()) running->close();
        answer(result.detail == yes);
    };
    close(); // first, or the new box would queue behind the old one
    countdown_->show(alert(std::move(box)));
}

} // namespace ui
