/*
 * Holds a number and shows it through a pattern. Clicks and setValue() pass through valid(), which
 * rounds and limits. Typing takes two stages: edited() limits the number at each change, then
 * keyReleased() rounds it and emits the event. For the comparison that decides on the event,
 * pressed() and focused() note the number in oldValue_ beforehand.
 */
#include "game/widgets/skin/bar/Stepper.h"

#include "runtime/base/numbers.h"

#include <algorithm>
#include <cmath>

namespace skin {

namespace {

// Every run of the letter becomes the number, filled with zeros up to as many digits as the pattern has such letters.
std::string withNumber(std::string_view text, std::string_view pattern, char letter, double number)
{
    std::string digits = numberText(number);
    const auto wanted = static_cast<size_t>(std::count(pattern.begin(), pattern.end(), letter));
    // The pattern "vv" turns 7 into "07"; 120 has enough digits and stays whole.
    if (digits.size() < wanted) digits.insert(0, wanted - digits.size(), '0');
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != letter)
            result += text[i];
        else if (i == 0 || text[i - 1] != letter)
            result += digits;
    }
    return result;
}

} // namespace

void Stepper::configChildren()
{
    txt_ = part<Label>(*this, "txt");
    prevBtn_ = part<Button>(*this, "prevBtn");
    nextBtn_ = part<Button>(*this, "nextBtn");
    firstBtn_ = skin::child<Button>(*this, "firstBtn");
    lastBtn_ = skin::child<Button>(*this, "lastBtn");
    txt_->on(ev::change, this, &Stepper::edited);
    setEditable(false);
    addBtnEventListener();
    setValue(1);
}

// --- Value ---

double Stepper::valid(double number) const
{
    // Not-a-number would pass through min() and max() unchanged.
    if (std::isnan(number)) return minimum_;
    // Steps count from 0, not from the minimum: with a step of 5, 12 becomes 10 and 13 becomes 15.
    // A limit between two steps still holds, so a maximum of 12 turns that 15 into 12. Rounding to
    // one decimal clears remainders such as 0.30000000000000004.
    const double stepped = std::floor(number / step + 0.5) * step;
    return std::min(std::max(std::round(stepped * 10) / 10, minimum_), maximum_);
}

double Stepper::value() const
{
    return editable_ ? toNumber(txt_->text()) : value_;
}

void Stepper::setValue(double value)
{
    value_ = valid(value);
    txt_->setText(shown());
    enableButtons();
}

void Stepper::setMinimum(double minimum)
{
    minimum_ = minimum;
    setValue(value_);
}

void Stepper::setMaximum(double maximum)
{
    maximum_ = maximum;
    setValue(value_);
}

std::string Stepper::shown() const
{
    // Fills in the value first, then the maximum: "vv/mm" with 3 and 50 becomes "03/mm", then
    // "03/50".
    return withNumber(withNumber(formatter, formatter, 'v', value_), formatter, 'm', maximum_);
}

// --- Buttons: never disabled at the limits ---

std::vector<Button*> Stepper::buttons() const
{
    std::vector<Button*> all{prevBtn_.get(), nextBtn_.get(), firstBtn_.get(), lastBtn_.get()};
    std::erase(all, nullptr);
    return all;
}

void Stepper::enableButtons()
{
    for (auto* button : buttons()) button->setEnabled(enabled());
}

void Stepper::setEnabled(bool enabled)
{
    Container::setEnabled(enabled);
    enableButtons();
    txt_->setEnabled(enabled);
    txt_->setSelectable(enabled);
}

void Stepper::addBtnEventListener()
{
    for (auto* button : buttons()) button->on(ev::click, this, &Stepper::pressed);
}

void Stepper::removeBtnEventListener()
{
    for (auto* button : buttons()) button->off(ev::click, this, &Stepper::pressed);
}

void Stepper::pressed(Event& event)
{
    const auto* button = event.currentTarget();
    oldValue_ = value();
    if (button == nextBtn_.get()) {
        // Emitted before the number changes, so listeners still read the old one.
        emit(ADDED);
        setValue(value_ + step);
    } else if (button == prevBtn_.get()) {
        setValue(value_ - step);
    } else {
        setValue(button == firstBtn_.get() ? minimum_ : maximum_);
    }
    if (value() != oldValue_) emit(ev::change);
}

// --- Typing ---

void Stepper::setEditable(bool editable)
{
    editable_ = editable;
    txt_->setEnabled(editable);
    txt_->setSelectable(editable);
    txt_->setInput(editable);
    txt_->setRestrict("0-9.,-");
    if (editable) {
        txt_->on(ev::focusIn, this, &Stepper::focused);
        txt_->on(ev::keyUp, this, &Stepper::keyReleased);
    } else {
        txt_->off(ev::focusIn, this, &Stepper::focused);
        txt_->off(ev::keyUp, this, &Stepper::keyReleased);
    }
}

void Stepper::focused()
{
    const double number = leadingNumber(txt_->text());
    oldValue_ = std::isnan(number) ? 0 : number;
}

// Keeps the number between the limits while it is typed, but doesn't round it to a step.
void Stepper::edited(Event& event)
{
    // Ends the text's own event here; this widget's listeners get theirs from keyReleased().
    event.stop();
    const bool emptied = txt_->text().empty();
    const double typed = toNumber(txt_->text());
    value_ = std::max(std::min(std::isnan(typed) ? minimum_ : typed, maximum_), minimum_);
    // Shows the bare number, without the pattern, until keyReleased() puts the pattern back
    // through setValue().
    txt_->setText(numberText(value_));
    if (emptied) txt_->selectAll(); // the next digit then replaces the number
    enableButtons();
}

// With a step of 5 and limits of 0 and 20, a typed 12 passes edited() but becomes 10 here. The new
// oldValue_ lets the next key compare with this number.
void Stepper::keyReleased()
{
    const double number = leadingNumber(txt_->text());
    setValue(std::isnan(number) ? minimum_ : number);
    if (value() == oldValue_) return;
    emit(ev::change);
    oldValue_ = value();
}

} // namespace skin
