/*
 * Lays out the tiles of a map layer, fills the gaps with parts of a preview, and holds back the
 * ground of a battle until it is complete. fillRect() shows a tile or a placeholder for each cell
 * in view and queues the missing tiles, update() asks for one of them per tick, and
 * addTileBitmap() puts the answer in place. Tiles and placeholders outlive their time in view and
 * stay in cells_ until clear(). BattleMap adds a set of awaited cells and a timer, and leaves new
 * tiles off their placeholders until complete() runs.
 */
#include "game/world/scene/map/BaseMap.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/common/display.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

namespace {

constexpr double tileSize = SceneConfig::TILE_SIZE;

Point cornerOf(MapCell at)
{
    return {at.col * tileSize, at.row * tileSize};
}

MapCellRange tilesOf(const Rect& maxRect, const Rect& viewRect)
{
    return MapCellRange::inView(maxRect, viewRect, SceneConfig::TILE_SIZE, SceneConfig::TILE_SIZE);
}

template <class Cell> void takeOff(const Cell& cell)
{
    if (cell.tile) cell.tile->removeFromParent();
    if (cell.placeholder) cell.placeholder->removeFromParent();
}

} // namespace

void BaseMap::fillRect(Container& container, const Rect& maxRect, const Rect& viewRect)
{
    const MapCellRange seen = tilesOf(maxRect, viewRect);
    const bool sameContainer = filled_.get() == &container;
    filled_ = &container;
    // Both ranges are rectangles, so two opposite corners inside the old one prove that the whole
    // view is. inView_ then keeps its extent, and cells a little outside the view may stay in the
    // container.
    if (sameContainer && inView_.holds({seen.startRow, seen.startCol})
        && inView_.holds({seen.endRow - 1, seen.endCol - 1}))
        return;
    const MapCellRange before = std::exchange(inView_, seen);
    // In a battle, a cell may have a placeholder beneath its tile. Both must leave an earlier container.
    before.each([&](MapCell at) {
        if (!sameContainer || !inView_.holds(at)) takeOff(cells_[at]);
    });
    inView_.each([&](MapCell at) {
        DisplayObject* shown = cells_[at].tile.get();
        if (!shown) {
            shown = getThumbObj(at.row, at.col);
            if (!holds(wanted_, at)) wanted_.push_back(at);
        }
        if (shown->parent() != &container) container.add(shown);
    });
}

void BaseMap::update(int, double)
{
    if (wanted_.empty()) return;
    const MapCell at = wanted_.front();
    // The cell leaves the queue before the event goes out, so a handler may answer at once or call
    // clear() without upsetting the queue.
    wanted_.pop_front();
    emit(MapEvent(MapEvent::NEED_DATA, at.row, at.col));
}

void BaseMap::setThumbnail(Ref<Bitmap> preview, double xscale, double yscale)
{
    preview_ = std::move(preview);
    previewScale_ = previewScale_.then(Matrix::scaling(xscale, yscale));
    for (const auto& [at, cell] : cells_)
        if (cell.placeholder) drawPlaceholder(*cell.placeholder);
}

Shape* BaseMap::getThumbObj(int row, int col)
{
    auto& placeholder = cells_[{row, col}].placeholder;
    if (!placeholder) {
        placeholder = create<Shape>();
        // The move comes first because drawPlaceholder() finds the part of the preview from the
        // shape's position. The cell in row 1, column 2 lies at 1024, 512, so at a preview scale
        // of 8 its part starts at preview pixel 128, 64.
        placeholder->move(cornerOf({row, col}));
        drawPlaceholder(*placeholder);
    }
    return placeholder.get();
}

void BaseMap::drawPlaceholder(Shape& shape) const
{
    constexpr Rect area{0, 0, tileSize, tileSize};
    auto& graphics = shape.graphics();
    graphics.clear();
    // The preview of an earlier map has been given back by now, and is empty.
    if (preview_ && preview_->width() > 0)
        paintRect(graphics, area, *preview_, previewScale_.then(Matrix::moving(-shape.x(), -shape.y())));
    else
        paintRect(graphics, area, 0x000000);
}

BaseMap::Cell& BaseMap::keep(MapCell at, Ref<BitmapView> tile)
{
    Cell& cell = cells_[at];
    tile->move(cornerOf(at));
    const auto earlier = std::exchange(cell.tile, std::move(tile));
    if (Container* container = earlier ? earlier->parent() : nullptr) {
        container->remove(earlier);
        container->add(cell.tile);
    }
    return cell;
}

const BitmapView* BaseMap::tileAt(MapCell at) const
{
    const auto found = cells_.find(at);
    return found == cells_.end() ? nullptr : found->second.tile.get();
}

void BaseMap::addTileBitmap(int row, int col, Ref<BitmapView> tile)
{
    if (!tile) return;
    const Cell& cell = keep({row, col}, std::move(tile));
    if (!cell.placeholder) return;
    // A placeholder without a parent is not on show. The tile is then just stored, and the next
    // fillRect() that reaches the cell shows it.
    if (Container* container = cell.placeholder->parent()) {
        container->add(cell.tile);
        container->remove(cell.placeholder);
    }
    // Drawing the placeholder anew frees the pixels that were kept for it, as many as the tile has.
    drawPlaceholder(*cell.placeholder);
}

Ref<Bitmap> BaseMap::takeSnapShotBMD(const Rect& viewRect) const
{
    constexpr uint32_t black = 0xFF000000;
    constexpr uint32_t white = 0xFFFFFFFF;
    const Rect area{std::trunc(viewRect.x), std::trunc(viewRect.y), CommonConfig::BATTLE_MAX_WIDTH,
                    CommonConfig::BATTLE_MAX_HEIGHT};
    auto picture = Bitmap::make(area.width, area.height, {.fill = black, .opaque = true});
    tilesOf({}, area).each([&](MapCell at) {
        const auto* tile = tileAt(at);
        if (!tile || !tile->bitmap()) return;
        // This is negative for a tile that begins before the picture does: with area.x = 700,
        // column 1 gives 512 - 700 = -188.
        const Point corner = cornerOf(at) - Point{area.x, area.y};
        picture->fill({corner.x, corner.y, tileSize, tileSize}, white); // shows beside a smaller tile
        picture->copy(*tile->bitmap(), tile->bitmap()->rect(), corner, Bitmap::Copy::over);
    });
    return picture;
}

void BaseMap::clear()
{
    for (const auto& [at, cell] : std::exchange(cells_, {})) takeOff(cell);
    // setThumbnail() multiplies into this scale, so the old map's factor has to go. Likewise, an
    // inView_ left as it was could make the next fillRect() return early and show nothing.
    previewScale_ = {};
    wanted_.clear();
    inView_ = {};
}

// --- In a battle ---

void BattleMap::fillRect(Container& container, const Rect& maxRect, const Rect& viewRect)
{
    cleared_ = false;
    BaseMap::fillRect(container, maxRect, viewRect);
    pending_.clear();
    inView_.each([&](MapCell at) {
        if (!tileAt(at) && !without_.contains(at)) pending_.insert(at);
    });
    // The time runs on if the view moves during a wait. When no tile is missing, the next update()
    // announces the end.
    if (!std::exchange(waiting_, true)) waited_ = 0;
}

void BattleMap::update(int times, double dt)
{
    BaseMap::update(times, dt);
    if (!waiting_) return;
    waited_ += dt;
    // Giving up empties pending_, so the next line completes in the same tick. The cells go to
    // without_, and later calls of fillRect() do not wait for them.
    if (waited_ >= patience) without_.merge(std::exchange(pending_, {}));
    if (pending_.empty()) complete();
}

void BattleMap::addTileBitmap(int row, int col, Ref<BitmapView> tile)
{
    if (cleared_ || !tile) return;
    const bool wasPending = pending_.erase({row, col}) > 0;
    waited_ = 0;
    if (tile->width() == 1 && tile->height() == 1) {
        without_.insert({row, col});
        // An empty answer for a cell that was not awaited changes nothing on show, so it must not
        // set off complete(). A real tile that comes late does so if no cell is pending, and is
        // shown that way.
        if (!wasPending) return;
    } else {
        keep({row, col}, std::move(tile));
    }
    if (pending_.empty()) complete();
}

void BattleMap::complete()
{
    // This is reset before the event, so a handler that calls fillRect() can begin a new wait.
    waiting_ = false;
    for (const auto& [at, cell] : cells_) {
        Container* container = cell.placeholder ? cell.placeholder->parent() : nullptr;
        if (container && cell.tile && cell.tile->parent() != container) container->add(cell.tile);
    }
    emit(ev::complete);
}

void BattleMap::clear()
{
    cleared_ = true;
    waiting_ = false;
    pending_.clear();
    without_.clear();
    BaseMap::clear();
}
