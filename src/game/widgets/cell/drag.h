#pragma once

#include "game/core/common/Held.h"
#include "game/core/common/types/DragActionType.h"
#include "runtime/display/DisplayObject.h"

#include <optional>

struct DragData;

// Something that can be picked up. Every implementation is a display object.
struct IDragable : virtual IDispose {
    // A source sends this event before its content is replaced or removed. A drag or a menu of that content then ends.
    static constexpr std::string_view CONTENT_LEAVES = "contentLeaves";

    // Returns a CellType.
    virtual int getSourceType() const = 0;
    // Returns a new object each time, or nullptr to refuse the drag.
    virtual Ref<DisplayObject> getDragImage() = 0;
    // Called when the drag is over. `data.action` is the target's answer.
    virtual void dragStop(DragData& data) = 0;
    virtual Value getSourceData() const = 0;
};

// Something that takes drops. Every implementation is a display object.
struct IAcceptDrag {
    virtual ~IAcceptDrag() = default;
    // Returns a DragActionType. UNDRAG refuses the drop.
    virtual int dragDrop(DragData& data) = 0;
};

struct DragData {
    Held<IDragable> dragSource;
    Value dragParam = nullptr; // free for sources and targets
    int action = DragActionType::UNDRAG;
    Held<IAcceptDrag> dragTarget;
    std::optional<Point> dragLoc; // where the pointer was released, on the stage
};
using IDragData = DragData;
