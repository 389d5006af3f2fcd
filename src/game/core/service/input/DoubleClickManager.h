#pragma once

// Something that tells single clicks from double ones.
struct IDoubleClick {
    virtual ~IDoubleClick() = default;
    virtual void click() = 0;
    virtual void doubleClick() = 0;
};

namespace DoubleClickManager {

// Call this for every click on a target. A double click is reported at once. A single one is reported when no second
// click has followed within 300 ms, or when another target is clicked. Passing none ends the wait: the last click then
// counts as a single one.
void addClick(IDoubleClick* clicker);

} // namespace DoubleClickManager
