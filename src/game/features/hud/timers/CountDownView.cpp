/*
 * Runs labels that count a time down or up. run() stores the first value, marks the clock and
 * joins the tick; each update() then asks takeSeconds() for the whole seconds passed and changes
 * the text only when there are some. As steps follow the clock and not the number of frames, a
 * long frame is made up for in one step. An empty seconds_ stops the stepping.
 */
#include "game/features/hud/timers/CountDownView.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/units.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/DateUtil.h"
#include "game/features/hud/timers/CountDownEffect.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

constexpr uint32_t yellow = 0xEDDB60;

// Some times come from messages, and may be out of range.
int wholeSeconds(double seconds)
{
    // -5 becomes 0, and anything above INT32_MAX becomes INT32_MAX.
    return toInt32(std::clamp<double>(seconds, 0, INT32_MAX));
}

} // namespace

// --- ClockLabel ---

ClockLabel::ClockLabel(bool colorChange)
    : label_(ui::staticText(ui::textFormat(12, 0xFFFFFF), {ui::softOutline(4.5)})), colorChange_(colorChange)
{
}

void ClockLabel::configUI()
{
    MSprite::configUI();
    label_->setWidth(60);
    label_->setHeight(20);
    if (colorChange_) label_->setTextColor(yellow);
    add(label_);
}

std::string ClockLabel::getTimeToString() const
{
    return DateUtil::convertToStr(getTimeToInt());
}

void ClockLabel::setColor(uint32_t color)
{
    label_->setDefaultFormat(ui::formatWith(ui::textFormat(12, color), {.align = Align::left}));
}

void ClockLabel::run(int seconds)
{
    seconds_ = seconds;
    showTime();
    // Starts the measure anew, so that time before this start doesn't count.
    stepped_ = clock::millis();
    api().tickManager->addTick(this);
}

void ClockLabel::halt()
{
    api().tickManager->removeTick(this);
}

void ClockLabel::blink()
{
    if (!colorChange_ || ++frames_ < 75) return;
    frames_ = 0;
    green_ = !green_;
    label_->setTextColor(green_ ? 0x00FF00 : yellow);
}

int ClockLabel::takeSeconds()
{
    const int64_t passed = (clock::millis() - stepped_) / 1000;
    // Moves on by whole seconds only. After 2300 ms the result is 2, and the remaining 300 ms
    // count towards the next step.
    stepped_ += passed * 1000;
    return toInt32(passed);
}

void ClockLabel::dispose()
{
    const Ref<ClockLabel> held(this);
    halt();
    // Makes any further update() find no seconds to take.
    seconds_.reset();
    MSprite::dispose();
}

// --- CountDownView ---

void CountDownView::start(double seconds)
{
    run(wholeSeconds(seconds));
}

// Touches neither the clock mark nor the tick, so a view that isn't running shows the time and
// stands still.
void CountDownView::setCountDownInfo(double seconds)
{
    seconds_ = wholeSeconds(seconds);
    showTime();
}

std::string CountDownView::getTimeToString() const
{
    const int hours = getTimeToInt() / secondsPerHour;
    // 24 hours still show as a clock. 53 hours show as 2 days and 5 hours, without the minutes.
    if (!dayShow_ || hours <= 24) return ClockLabel::getTimeToString();
    return std::to_string(hours / 24) + LanguageManager::getWord("qorv.core.view.countDownView.CountDownView.lan0")
           + std::to_string(hours % 24) + LanguageManager::getWord("qorv.core.view.countDownView.CountDownView.lan1");
}

void CountDownView::setSize(int size)
{
    label_->setDefaultFormat({.size = size});
}

void CountDownView::setAlign(Align align)
{
    label_->setDefaultFormat({.align = align});
}

void CountDownView::update(int, double)
{
    blink();
    const int left = getTimeToInt();
    if (useEffect_ && left >= 1 && left <= 9 && parent()) {
        // The view has moved to another container, so the digits over the former one must go and
        // its children show again.
        if (effectOver_ != parent()) CountDownEffect::removeEffect(effectOver_.get());
        effectOver_ = parent();
        // Reached in every frame of the last nine seconds, but addEffect() ignores a container
        // that already has an effect.
        CountDownEffect::addEffect(parent(), left, 0);
    }

    const int passed = seconds_ ? takeSeconds() : 0;
    if (passed == 0) return;
    const Ref<CountDownView> held(this);
    seconds_ = std::max(left - passed, 0);
    // The comparison is strict, so that 00:00:00 stays for its own second: with 1 left, one second
    // passed shows 0, and the next one completes.
    if (passed > left) {
        halt();
        // Listeners may dispose of the view, or start it again.
        emit(Event(ev::complete, true));
        // Empty when a listener has disposed of the view; after a new start it holds the new time.
        if (seconds_) showTime();
        return;
    }
    showTime();
    // A late step from 4 to 2 passes over 3 and emits nothing.
    if (seconds_ == 3) emit(ev::change);
}

void CountDownView::dispose()
{
    CountDownEffect::removeEffect(std::exchange(effectOver_, nullptr).get());
    // The present container may differ from the one noted, so both are cleared, before the base's
    // disposal.
    CountDownEffect::removeEffect(parent());
    ClockLabel::dispose();
}

// --- CountUpView ---

void CountUpView::start(double seconds)
{
    target_ = wholeSeconds(seconds);
    run(0);
}

void CountUpView::update(int, double)
{
    blink();
    const int passed = seconds_ ? takeSeconds() : 0;
    if (passed == 0) return;
    // Judged by the value already on show. With a target of 2 the label shows 0, 1 and 2, and the
    // step after that completes.
    const bool reached = getTimeToInt() >= target_;
    seconds_ = reached ? target_ : getTimeToInt() + passed;
    showTime();
    if (!reached) return;
    // Keeps the view alive if halt() or a listener lets go of it.
    const Ref<CountUpView> held(this);
    halt();
    emit(ev::complete);
}
