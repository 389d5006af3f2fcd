#pragma once

// How a drag has ended. A drop target returns one of these values.
namespace DragActionType {

enum : int {
    UNDRAG = 0, // nothing has happened yet, or the drop target refuses
    NONE = 1,   // released where nothing accepts
    ONSELF = 2,
    DRAGIN = 3,
    TOROLE = 4,
    TORIDEEQUIP = 5,
    TORIDEBAG = 6,
    TORIDEBEAD = 7
};

} // namespace DragActionType
