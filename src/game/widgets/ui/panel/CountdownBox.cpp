/*
 * Ties a message box to the frame clock: show() takes the box and starts ticking, update() adds up
 * the frame time and rewrites a button's label, and stop() cuts both links, whether the box or the
 * count ends first.
 */
#include "game/widgets/ui/panel/CountdownBox.h"

#include "game/core/app/GlobalAPI.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace ui {

CountdownBox::CountdownBox(int milliseconds, Button button, Caption caption, Fn onLapse)
    : length_(milliseconds), button_(button), caption_(std::move(caption)), onLapse_(std::move(onLapse))
{
}

void CountdownBox::show(Ref<Container> box)
{
    const Ref<CountdownBox> held(this);
    close();
    if (!box) return;
    box_ = std::move(box);
    passed_ = 0;
    box_->on(ev::close, this, &CountdownBox::stop);
    api().tickManager->addTick(this);
    showCount();
}

void CountdownBox::close()
{
    // stop() empties box_, so the box to dispose is kept here first.
    const auto box = box_;
    stop();
    if (auto* shown = cast<IDispose>(box)) shown->dispose();
}

void CountdownBox::stop()
{
    const auto box = std::exchange(box_, nullptr);
    if (!box) return;
    box->off(ev::close, this, &CountdownBox::stop);
    api().tickManager->removeTick(this);
}

void CountdownBox::update(int, double dt)
{
    if (!box_) return;
    passed_ += dt;
    if (passed_ <= length_) return showCount();
    // Copied before close(), because closing the box may run code that frees this object.
    const auto lapsed = onLapse_;
    close();
    if (lapsed) lapsed();
}

void CountdownBox::showCount()
{
    const auto* box = cast<MAlert>(box_);
    if (!box || box->buttons().empty()) return;
    const auto& shown = button_ == Button::first ? box->buttons().front() : box->buttons().back();
    // Rounds up: with a length of 5000 and 1200 passed, 3.8 gives 4.
    shown->setLabel(caption_(toInt32(std::ceil((length_ - passed_) / 1000))));
}

} // namespace ui
