/*
 * Fills a list row with one item cell and feeds it from the row's data. configChildren() must run
 * before data can show, since without the cell setData() only passes the data to its base class.
 */
#include "game/widgets/cell/ListCellBase.h"

#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/loot/DropTemplateList.h"
#include "runtime/base/numbers.h"

namespace {

// A drop that a Value can carry.
struct RowDrop : Object, DropItemInfo {
    explicit RowDrop(const DropItemInfo& drop) : DropItemInfo(drop) {}
};

} // namespace

void ListCellBase::configChildren()
{
    const Rect area = rect_.value_or(Rect{0, 0, width(), height()});
    cell_ = create<ItemTemplateCell>(1, 0, false, toInt32(area.width), toInt32(area.height));
    cell_->move(area.x, area.y);
    add(cell_);
}

void ListCellBase::setData(Value data)
{
    // Taken before the move below, which gives the data away.
    const auto record = data.as<Object>();
    ListItemBase::setData(std::move(data));
    if (!cell_) return;
    if (const auto* drop = cast<DropItemInfo>(record)) {
        cell_->setInfo(drop->info());
        cell_->setCount(drop->num());
    } else if (const auto* item = cast<ItemTemplateInfo>(record)) {
        cell_->setInfo(item);
    }
}

void ListCellBase::setDrop(const DropItemInfo& drop)
{
    // The row keeps its own copy, so the caller's drop need not outlive this call.
    setData(create<RowDrop>(drop));
}

void ListCellBase::setTemplateInfo(const ItemTemplateInfo* info)
{
    if (!cell_) return;
    cell_->setInfo(info);
    cell_->setCount(1);
}
