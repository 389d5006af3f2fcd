#pragma once

// What tells single clicks from double ones.
struct IDoubleClick {
    virtual ~IDoubleClick() = default;
    virtual void click() = 0;
    virtual void doubleClick() = 0;
};

namespace DoubleClickManager {

// Every click on a target goes through here. It hears of a double click at once, of a single one when no second has
// followed within 300 ms, or when another target is clicked. None ends the wait.
void addClick(IDoubleClick* clicker);

} // namespace DoubleClickManager
