#pragma once

#include "game/core/common/Held.h"
#include "game/core/common/types/DragActionType.h"
#include "runtime/display/DisplayObject.h"

#include <optional>

struct DragData;

// What can be picked up. It is a display object.
struct IDragable : virtual IDispose {
    // Sent by a source before its content leaves it: a drag or a menu of that content ends.
    static constexpr std::string_view CONTENT_LEAVES = "contentLeaves";

    // A CellType.
    virtual int getSourceType() const = 0;
    // A new object each time. Without one there is no drag.
    virtual Ref<DisplayObject> getDragImage() = 0;
    // Told last, with the target's answer.
    virtual void dragStop(DragData& data) = 0;
    virtual Value getSourceData() const = 0;
};

// What can be dropped on. It is a display object.
struct IAcceptDrag {
    virtual ~IAcceptDrag() = default;
    // Answers with a DragActionType: UNDRAG refuses.
    virtual int dragDrop(DragData& data) = 0;
};

struct DragData {
    Held<IDragable> dragSource;
    Value dragParam = nullptr; // free for sources and targets
    int action = DragActionType::UNDRAG;
    Held<IAcceptDrag> dragTarget;
    std::optional<Point> dragLoc; // of the release, on the stage
};
using IDragData = DragData;
