#pragma once

#include "game/widgets/cell/itemCells.h"
#include "game/widgets/skin/list/List.h"

struct DropItemInfo;

// A row of a skinned list that shows a drop or a kind of item.
class ListCellBase : public skin::ListItemBase {
public:
    // Where the cell lies; without it, over the whole row.
    explicit ListCellBase(const std::optional<Rect>& rect = {}) : rect_(rect) {}

    // A drop shows with its count; an item template leaves the count as it is.
    void setData(Value data) override;
    void setDrop(const DropItemInfo& drop);
    // One of them.
    void setTemplateInfo(const ItemTemplateInfo* info);

protected:
    void configChildren() override;

private:
    std::optional<Rect> rect_;
    Ref<ItemTemplateCell> cell_;
};
