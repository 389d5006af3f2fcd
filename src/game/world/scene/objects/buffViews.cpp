/*
 * Turns a fighter's buffs into icon cells, either stacked to show in turn or side by side. Both
 * views find their cells by id in a map, which sorts them by number. BuffList therefore keeps a
 * second list, row_, in the order of arrival, and lays the icons out by that. A cell has to leave
 * the display and these lists before it is disposed.
 */
#include "game/world/scene/objects/buffViews.h"

#include "game/core/common/characters.h"
#include "game/features/skill/battleBuffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/cell/buffCells.h"
#include "game/widgets/skin/HoverTip.h"

namespace {

Ref<BattleBuffCell> cellOf(const Ref<BattleBuffItemInfo>& buff)
{
    auto cell = create<BattleBuffCell>();
    cell->setBattleBuffItemInfo(buff);
    return cell;
}

std::string printed(std::string_view title, const std::map<int, Ref<BattleBuffCell>>& cells)
{
    std::string text = "\n\t\t\t\t" + std::string(title);
    for (const auto& [id, cell] : cells) text += cell->print();
    return text;
}

} // namespace

// --- One at a time ---

BuffContainer::BuffContainer() = default;
BuffContainer::~BuffContainer() = default;

void BuffContainer::addBuff(const Ref<BattleBuffItemInfo>& buff)
{
    if (!buff->active) return;
    // Writing over the map's entry alone would leave the old cell in the stack, never disposed.
    removeBuff(buff->onlyId);
    appendItem(cells_[buff->onlyId] = cellOf(buff));
}

void BuffContainer::removeBuff(int onlyId)
{
    // The extracted entry holds the cell to the end of the block, after the map has let it go.
    if (const auto taken = cells_.extract(onlyId)) {
        if (taken.mapped() == told_) hideTips();
        removeItem(taken.mapped().get());
        taken.mapped()->dispose();
    }
}

void BuffContainer::update(int times, double dt)
{
    StackContainer::update(times, dt);
    // The icon on display is the one whose parent is this container.
    const auto shown = std::ranges::find(cells_, this, [](const auto& entry) { return entry.second->parent(); });
    if (shown == cells_.end() || !stage() || !shown->second->bounds(this).contains(pointer())) return hideTips();
    // If showTips() shows nothing, told_ stays empty and the next update tries again.
    if (!told_ && shown->second->showTips()) told_ = shown->second;
}

void BuffContainer::hideTips()
{
    // The tooltip is shared with other views, so it is hidden only if this one has opened it.
    if (std::exchange(told_, nullptr)) NewTipsUtil::getInstance().hide();
}

void BuffContainer::dispose()
{
    hideTips();
    for (const auto& [id, cell] : std::exchange(cells_, {})) cell->dispose();
    StackContainer::dispose();
}

std::string BuffContainer::print() const
{
    return printed("VIEW BUFF CONTRAINER: ", cells_);
}

// --- In a row ---

BuffList::BuffList(int dir) : dir_(dir) {}
BuffList::~BuffList() = default;

void BuffList::addBuff(const Ref<BattleBuffItemInfo>& buff)
{
    if (buff->active) append(buffs_, buff->onlyId, buff);
}

void BuffList::addIMBuff(const Ref<BattleBuffItemInfo>& buff)
{
    // Immunities have a map of their own, so a template id can't displace a buff whose onlyId is
    // the same number.
    append(immunities_, buff->templateId, buff);
}

void BuffList::append(Cells& cells, int id, const Ref<BattleBuffItemInfo>& buff)
{
    // A renewed buff loses its old place and goes to the end of the row.
    drop(cells, id);
    BattleBuffCell* cell = (cells[id] = cellOf(buff)).get();
    row_.emplace_back(cell, create<HoverTip>(*cell, [cell](Point) { cell->showTips(); }));
    add(cell);
    layOut();
}

void BuffList::drop(Cells& cells, int id)
{
    const auto taken = cells.extract(id);
    if (!taken) return;
    BattleBuffCell* cell = taken.mapped().get();
    // The tip holds a plain pointer to the cell, so it goes before the cell is disposed.
    std::erase_if(row_, [cell](const auto& shown) { return shown.first == cell; });
    remove(cell);
    cell->dispose();
    layOut();
}

void BuffList::removeAll()
{
    // drop() takes the entry out of the map, so the loop asks for the first one again each time.
    for (Cells* cells : {&buffs_, &immunities_})
        while (!cells->empty()) drop(*cells, cells->begin()->first);
}

void BuffList::layOut()
{
    // The step goes by the icon's size, because a cell is wider: its number of stacks reaches beyond the icon.
    const int step = (dir_ == DirectType::RIGHT ? 1 : -1) * (BattleBuffCell::SIZE + GAP);
    // The first icon stays at 0 in both directions. In a row to the left the third is at -2 *
    // (SIZE + GAP).
    double x = 0;
    for (const auto& [cell, tip] : row_) {
        cell->setX(x);
        x += step;
    }
}

std::string BuffList::print() const
{
    return printed("VIEW BUFF LIST: ", buffs_);
}
