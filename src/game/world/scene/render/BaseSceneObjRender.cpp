/*
 * Puts scene objects into a grid of containers and keeps the containers near the view on the
 * display. Scene events put an object into the container of its cell and queue that cell, and
 * update() later brings queued cells into drawing order. render() gets the cells to show from
 * getViewTiles() through placeCells(), which leaves cells that have gone out of view in place
 * until a timer takes them off. init() must come before render(), as it fetches the layer and
 * makes the timer. The battle renderer takes the same path with a single cell.
 */
#include "game/world/scene/render/BaseSceneObjRender.h"

#include "game/core/clock/timers.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

#include <span>

using SceneConfig::BROST_HEIGHT;
using SceneConfig::BROST_WIDTH;

// --- Depth ---

namespace {

template <class T> int compare(T a, T b)
{
    return (a > b) - (a < b);
}

// What a child is sorted by, read once for all comparisons.
struct Depth {
    explicit Depth(const DisplayObject* child) : y(child->y())
    {
        if (const auto* object = cast<const ISceneObj>(child)) {
            isObject = true;
            layerType = object->layerType();
            id = object->getObjId();
        }
    }
    // This is no true ordering once the kinds are mixed. Take object A on layer 1 at y 10, a plain
    // child N at y 20 and object B on layer 0 at y 30: A is behind N and N behind B, yet A is in
    // front of B by its layer.
    int against(const Depth& other) const
    {
        const bool both = isObject && other.isObject;
        if (both && layerType != other.layerType) return compare(layerType, other.layerType);
        if (y != other.y) return compare(y, other.y);
        return both ? compare(id, other.id) : 0;
    }

    double y;
    bool isObject = false;
    int layerType = 0;
    int64_t id = 0;
};

// Sorts by insertion: a cell is nearly in order from the last time, and the comparisons aren't strict enough for
// std::sort. Only children that are out of place are touched, so only they are drawn anew.
template <class Key, class Compare> void sortChildren(Container* cell, Compare order)
{
    if (!cell) return;
    std::vector<std::pair<Key, DisplayObject*>> sorted;
    sorted.reserve(cell->children().size());
    for (const auto& child : cell->children()) {
        const Key key(child.get());
        // Goes back only past keys that are strictly in front, so children that compare equal keep
        // their present order.
        auto place = sorted.end();
        while (place != sorted.begin() && order(std::prev(place)->first, key) > 0) --place;
        sorted.insert(place, {key, child.get()});
    }
    // A swap puts the right child at `index` and sends the wrong one further back, where a later
    // step settles it. To turn A B C into C A B, the first swap gives C B A and the second C A B.
    int index = 0;
    for (const auto& [key, child] : sorted)
        if (auto* there = cell->child(index++); there != child) cell->swap(there, child);
}

} // namespace

int SceneObjSort::sortFun(const DisplayObject* a, const DisplayObject* b)
{
    return Depth(a).against(Depth(b));
}

void SceneObjSort::move(Container* cell)
{
    sortChildren<Depth>(cell, std::mem_fn(&Depth::against));
}

int BattleSceneObjSort::sort1(const DisplayObject* a, const DisplayObject* b)
{
    return compare(!cast<const IBattleSceneObj>(a), !cast<const IBattleSceneObj>(b));
}

int BattleSceneObjSort::sortFun(const DisplayObject* a, const DisplayObject* b)
{
    const auto* one = cast<const IBattleSceneObj>(a);
    const auto* other = cast<const IBattleSceneObj>(b);
    if (!one || !other) return 0;
    // Two attackers of opposite sides compare as equal here and aren't ordered by y.
    if (one->side() != other->side() && (one->isAttacking() || other->isAttacking()))
        return compare(one->isAttacking(), other->isAttacking());
    return compare(a->y(), b->y());
}

void BattleSceneObjSort::move(Container* cell)
{
    sortChildren<const DisplayObject*>(cell, [](const DisplayObject* a, const DisplayObject* b) {
        const int kinds = sort1(a, b);
        return kinds != 0 ? kinds : sortFun(a, b);
    });
}

// --- On a map ---

namespace {

constexpr int placeAgainDistance = 50;
// Milliseconds for which cells stay after they have left the view. A view that goes to and fro finds them still there.
constexpr int detachDelay = 500;
constexpr int ticksPerSort = 5;

// Serves both to subscribe in init() and to find the layer in displayAdded(), so a new event needs
// just one entry here.
constexpr std::pair<std::string_view, int> displayLayers[] = {{SceneEvent::ADD_EFFECT, LayerIndex::EFFECTLAYER},
                                                              {SceneEvent::ADD_BOTTOM_EFFECT, LayerIndex::BOTTOM_LAYER},
                                                              {SceneEvent::ADD_TOMAP, LayerIndex::MAPLAYER},
                                                              {SceneEvent::ADD_CONTROL, LayerIndex::CONTROLLER},
                                                              {SceneEvent::ADD_TO_FOGMAP, LayerIndex::FOG_MAP_LAYER}};

MapCellRange withNeighbours(const MapCellRange& view)
{
    return {std::max(view.startRow - 1, 0), std::max(view.startCol - 1, 0), view.endRow + 1, view.endCol + 1};
}

bool nearlySame(const Rect& a, const Rect& b)
{
    // The fraction is cut off first, so a shift of 50.9 still counts as 50 and the view as
    // unmoved.
    return std::abs(std::trunc(a.x - b.x)) <= placeAgainDistance
           && std::abs(std::trunc(a.y - b.y)) <= placeAgainDistance && a.width == b.width && a.height == b.height;
}

} // namespace

BaseSceneObjRender::BaseSceneObjRender(Ref<IScene> scene, Ref<ICamera> camera, Ref<IViewPort> viewPort)
    : BaseRender(std::move(scene), std::move(camera), std::move(viewPort))
{
}

BaseSceneObjRender::~BaseSceneObjRender()
{
    for (Container* box : attached_) box->removeFromParent();
}

void BaseSceneObjRender::init()
{
    layer_ = viewPort->getLayerContainer(LayerIndex::SCENEOBJLAYER);
    detachTimer_ = timerInGame(detachDelay, 1);
    detachTimer_->on(ev::timer, this, &BaseSceneObjRender::detachLeftCells);

    scene->on(SceneEvent::MOVE_CHILD, this, &BaseSceneObjRender::objectMoved);
    scene->on(SceneEvent::ADD_CHILD, this, &BaseSceneObjRender::objectAdded);
    scene->on(SceneEvent::REMOVE_CHILD, this, &BaseSceneObjRender::objectRemoved);
    for (const auto& [type, layer] : displayLayers) scene->on(type, this, &BaseSceneObjRender::displayAdded);
}

MapCell BaseSceneObjRender::cellOf(Point scenePos) const
{
    const Rect& map = viewPort->maxRect();
    // With the map at 0, 0, the point 1200, 700 lies in row 2 (700 / 300) and column 2 (1200 /
    // 500).
    return {toInt32((scenePos.y - map.y) / BROST_HEIGHT), toInt32((scenePos.x - map.x) / BROST_WIDTH)};
}

BaseSceneObjRender::Cell& BaseSceneObjRender::cellAt(MapCell at)
{
    // A std::map doesn't move its entries when others are added, so the pointers in `unsorted_`
    // stay valid as the grid grows.
    Cell& cell = cells_[at];
    if (!cell.box) {
        const Rect& map = viewPort->maxRect();
        cell.box = create<Container>();
        cell.box->setTakesPointer(false);
        cell.box->move(map.x + 1.0 * at.col * BROST_WIDTH, map.y + 1.0 * at.row * BROST_HEIGHT);
    }
    return cell;
}

void BaseSceneObjRender::sortSoon(Cell& cell)
{
    if (!std::exchange(cell.unsorted, true)) unsorted_.push_back(&cell);
}

void BaseSceneObjRender::objectAdded(SceneEvent& event)
{
    const Point at = event.sceneObj->scenePos();
    Cell& cell = cellAt(cellOf(at));
    // An object's position is relative to its cell: 1200, 700 becomes 200, 100 in the cell at
    // 1000, 600.
    event.sceneObj->move(at - cell.box->position());
    enterCell(*event.sceneObj, cellOf(at));
    sortSoon(cell);
}

void BaseSceneObjRender::objectMoved(SceneEvent& event)
{
    const Point to = event.destPoint.value_or(event.sceneObj->scenePos());
    Cell& cell = cellAt(cellOf(to));
    const Point inside = to - cell.box->position();
    event.sceneObj->move(std::floor(inside.x), std::floor(inside.y));
    if (cell.box != event.sceneObj->parent()) enterCell(*event.sceneObj, cellOf(to));
    sortSoon(cell);
}

// What reaches into the view from a cell beside it is seen at once, not only when the view has moved on.
void BaseSceneObjRender::enterCell(ISceneObj& object, MapCell at)
{
    Container* box = cellAt(at).box.get();
    box->add(&object);
    // There is nothing to place before the first render(), for an object that stays within its
    // cell, or when the cell was already among those chosen at the last placing.
    if (!placedFor_ || !object.overBrost() || holds(std::span(attached_).first(inView_), box)) return;
    const auto view = MapCellRange::inView(viewPort->maxRect(), *placedFor_, BROST_WIDTH, BROST_HEIGHT);
    if (withNeighbours(view).holds(at)) placeCells(*placedFor_);
}

void BaseSceneObjRender::objectRemoved(SceneEvent& event)
{
    event.sceneObj->removeFromParent();
}

void BaseSceneObjRender::displayAdded(SceneEvent& event)
{
    for (const auto& [type, layer] : displayLayers)
        if (event.type().text() == type) viewPort->getLayerContainer(layer)->add(event.data.as<DisplayObject>());
}

bool BaseSceneObjRender::reachesOut(MapCell at) const
{
    const auto found = cells_.find(at);
    return found != cells_.end() && std::ranges::any_of(found->second.box->children(), [](const auto& child) {
               const auto* object = cast<ISceneObj>(child);
               return object && object->overBrost();
           });
}

std::vector<MapCell> BaseSceneObjRender::getViewTiles(const Rect& maxRect, const Rect& viewRect, int tileWidth,
                                                      int tileHeight) const
{
    // A view of 1000 × 600 at the map's corner covers 2 rows and 2 columns. With neighbours the
    // range is 3 × 3, so five more cells are asked whether something reaches out of them.
    const auto view = MapCellRange::inView(maxRect, viewRect, tileWidth, tileHeight);
    std::vector<MapCell> cells;
    withNeighbours(view).each([&](MapCell at) {
        if (view.holds(at) || reachesOut(at)) cells.push_back(at);
    });
    return cells;
}

void BaseSceneObjRender::render()
{
    const Rect view = viewPort->viewRect();
    // Compares with the view of the last placing, not of the last frame, so slow scrolling adds up
    // until it passes the limit.
    if (placedFor_ && nearlySame(*placedFor_, view)) return;
    placedFor_ = view;
    placeCells(view);
}

void BaseSceneObjRender::placeCells(const Rect& view)
{
    std::vector<Container*> shown;
    for (const MapCell at : getViewTiles(viewPort->maxRect(), view, BROST_WIDTH, BROST_HEIGHT)) {
        Container* box = cellAt(at).box.get();
        // The cells to show take the lowest places in their listed order, so lower rows cover
        // upper ones.
        layer_->addAt(box, static_cast<int>(shown.size()));
        shown.push_back(box);
    }
    inView_ = shown.size();
    for (Container* box : attached_)
        if (!holds(shown, box)) shown.push_back(box);
    attached_ = std::move(shown);
    // Each placing starts the wait anew, so nothing is detached while placings follow each other
    // within the delay.
    detachTimer_->reset();
    detachTimer_->start();
}

void BaseSceneObjRender::detachLeftCells()
{
    // Cells that left stand at the end of `attached_`, so taking from the back stops at the ones
    // to show. The containers live on in `cells_` with their objects.
    while (attached_.size() > inView_) {
        Container* box = attached_.back();
        attached_.pop_back();
        layer_->remove(box);
    }
}

void BaseSceneObjRender::update(int, double)
{
    if (++ticks_ < ticksPerSort) return;
    ticks_ = 0;
    for (Cell* cell : std::exchange(unsorted_, {})) {
        cell->unsorted = false;
        sort(*cell->box);
    }
}

ISceneObj* BaseSceneObjRender::pick(MapCell at) const
{
    const auto found = cells_.find(at);
    if (found == cells_.end()) return nullptr;
    const Container& box = *found->second.box;
    for (int i = box.count() - 1; i >= 0; --i)
        if (auto* object = cast<ISceneObj>(box.child(i)); object && object->visible() && object->isMouseOver())
            return object;
    return nullptr;
}

ISceneObj* BaseSceneObjRender::getMouseOverObject()
{
    const auto [row, col] = cellOf(layer_->pointer());
    ISceneObj* front = nullptr;
    // Objects can reach over their cell's edge, so the cells around the pointer's are searched
    // too, 3 × 3 away from the map's top and left edges. The largest sceneY() wins, and on a tie
    // the one found first.
    for (int c = col > 0 ? col - 1 : col; c <= col + 1; ++c)
        for (int r = row > 0 ? row - 1 : row; r <= row + 1; ++r)
            if (auto* object = pick({r, c}); object && (!front || object->sceneY() > front->sceneY())) front = object;
    return front;
}

// --- In a battle ---

void BattleSceneObjRender::init()
{
    BaseSceneObjRender::init();
    scene->on(SceneEvent::UPDATE_DEPTH, this, &BattleSceneObjRender::depthChanged);
}

void BattleSceneObjRender::objectMoved(SceneEvent& event)
{
    // Moving queues no sort here; the order waits for UPDATE_DEPTH or an added object.
    Container* box = getContainer(0, 0);
    event.sceneObj->move(event.destPoint.value_or(event.sceneObj->scenePos()) - box->position());
    if (box != event.sceneObj->parent()) box->add(event.sceneObj);
}
