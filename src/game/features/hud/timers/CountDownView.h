#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/ui/MSprite.h"
#include "runtime/text/TextField.h"

// A label that shows a time as hh:mm:ss and steps once a second. Formats apply to the text from its next step on.
class ClockLabel : public ui::MSprite, public ITick {
public:
    // Returns 0 before a start and after the disposal.
    int getTimeToInt() const { return seconds_.value_or(0); }
    virtual std::string getTimeToString() const;
    const TextField& label() const { return *label_; }

    // Also sets size and alignment back to their defaults.
    void setColor(uint32_t color);
    void dispose() override;

protected:
    // With `colorChange` the text is yellow and green in turn, for 75 frames each.
    explicit ClockLabel(bool colorChange);
    void configUI() override;

    void run(int seconds);
    void halt();
    void showTime() { label_->setText(getTimeToString()); }
    void blink();
    // Returns the whole seconds since the last step. The fraction is kept for the next one.
    int takeSeconds();

    const Ref<TextField> label_;
    std::optional<int> seconds_;

private:
    int64_t stepped_ = 0;
    int frames_ = 0;
    bool colorChange_;
    bool green_ = false;
};

// Emits "change" when a step lands on 3 seconds, and "complete", which bubbles, a second after 00:00:00.
class CountDownView : public ClockLabel {
public:
    // With `useEffect` the last nine seconds show as big digits over the view's container. With `dayShow` times from 25
    // hours on show as days and hours.
    explicit CountDownView(bool colorChange = false, bool useEffect = false, bool dayShow = false)
        : ClockLabel(colorChange), useEffect_(useEffect), dayShow_(dayShow)
    {
    }

    void start(double seconds);
    // Shows that time. A running countdown goes on from it.
    void setCountDownInfo(double seconds);
    std::string getTimeToString() const override;

    void setSize(int size);
    void setAlign(Align align);
    void setTextFormat(const TextFormat& format) { label_->setDefaultFormat(format); }
    // Replaces the label's glow.
    void setTextFilters(const std::vector<Filter>& filters) { label_->setFilters(filters); }
    void setTextWidth(double width) { label_->setWidth(width); }
    void setTextHeight(double height) { label_->setHeight(height); }

    void update(int times, double dt) override;
    void dispose() override;

private:
    bool useEffect_;
    bool dayShow_;
    Weak<Container> effectOver_;
};

// Counts from 0. Emits "complete" a second after it has shown the target.
class CountUpView : public ClockLabel {
public:
    explicit CountUpView(bool colorChange = false) : ClockLabel(colorChange) {}

    void start(double seconds);
    void update(int times, double dt) override;

private:
    int target_ = 0;
};
