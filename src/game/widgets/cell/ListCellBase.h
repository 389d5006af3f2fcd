#pragma once

#include "game/widgets/cell/itemCells.h"
#include "game/widgets/skin/list/List.h"

struct DropItemInfo;

// A row of a skinned list that shows a drop or an item template.
class ListCellBase : public skin::ListItemBase {
public:
    // `rect` is the cell's place in the row. Without it the cell fills the row.
    explicit ListCellBase(const std::optional<Rect>& rect = {}) : rect_(rect) {}

    // Takes a DropItemInfo, which also sets the count, or an ItemTemplateInfo, which leaves the count as it is.
    void setData(Value data) override;
    void setDrop(const DropItemInfo& drop);
    // Shows a single item.
    void setTemplateInfo(const ItemTemplateInfo* info);

protected:
    void configChildren() override;

private:
    std::optional<Rect> rect_;
    Ref<ItemTemplateCell> cell_;
};
