#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/Container.h"

namespace ui {

// Counts down on a button of a message box, in frame time, and then closes the box without an answer.
class CountdownBox : public Object, public ITick {
public:
    enum class Button { first, last };
    using Caption = std::function<std::string(int secondsLeft)>;

    CountdownBox(int milliseconds, Button button, Caption caption, Fn onLapse = {});

    // Takes a box that alert() has returned. The time runs from now on, also while the box waits in the queue. An older
    // box is closed unanswered. However the box is closed, the count ends.
    void show(Ref<Container> box);
    void close();
    bool running() const { return static_cast<bool>(box_); }

    void update(int times, double dt) override;

private:
    void showCount();
    void stop();

    int length_;
    Button button_;
    Caption caption_;
    Fn onLapse_;
    Ref<Container> box_;
    double passed_ = 0;
};

} // namespace ui
