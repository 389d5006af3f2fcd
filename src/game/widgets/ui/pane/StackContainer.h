#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/controls/Control.h"

namespace ui {

// Shows one of its elements at a time, the next every five seconds. Its owner puts it on the frame clock, and takes it
// off.
class StackContainer : public Control, public ITick, public virtual IDispose {
public:
    // The first element of all shows at once.
    void appendItem(const Ref<DisplayObject>& item);
    // If the element was showing, nothing shows until the next one has its turn.
    void removeItem(DisplayObject* item);
    // Returns −1 before the first element.
    int currentIndex() const { return currentIndex_; }

    void update(int times, double dt) override;
    // The elements aren't disposed.
    void dispose() override;

protected:
    std::vector<Ref<DisplayObject>> elements_;

private:
    void showNext();

    int currentIndex_ = -1;
    int64_t lastSwitch_ = -1;
};

} // namespace ui
