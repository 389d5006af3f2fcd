/*
 * Moves a view over a map as its focus moves, and fits it to the size of the game. setFocusPoint()
 * shifts the view and, at half the distance, the background; setViewRect() then holds the view
 * inside the map and centres the movable box in it again. updateGameSize() also runs when the
 * game's size changes, and writes the new size into the same shared rectangles, so whoever keeps
 * them sees it. init() must run first, as it makes the layers and the black strips.
 */
#include "game/world/scene/render/BaseViewPort.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/world/scene/gpu/MapModel.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

// By how many whole pixels a coordinate lies outside a span; negative before it.
double excess(double at, double from, double to)
{
    // For a span from 350 to 650, 680 gives 30, 340 gives -10 and 420 gives 0.
    return std::min(toInt32(at - from), 0) + std::max(toInt32(at - to), 0);
}

} // namespace

BaseViewPort::BaseViewPort(double mapWidth, double mapHeight, double focusX, double focusY, double movWidth,
                           double movHeight, double viewWidth, double viewHeight)
    : map_{0, 0, mapWidth, mapHeight}, box_{0, 0, movWidth, movHeight}, focus_{focusX, focusY},
      view_(create<SharedRect>(Rect{0, 0, viewWidth, viewHeight})), background_(create<SharedRect>(view_->rect))
{
}

void BaseViewPort::init()
{
    setTakesPointer(false);
    // The layers are made in the order of LayerIndex, so its values serve as indices into
    // `layers_`. The strips are added after them and lie on top.
    for (const size_t index : LayerIndex::getLayers()) {
        const auto& layer = layers_.emplace_back(create<Container>());
        layer->setTakesPointer(LayerIndex::getMouseEnableds()[index]);
        layer->setChildrenTakePointer(LayerIndex::getMouseChildrens()[index]);
        add(layer);
    }
    for (auto& side : outside_) add(side = create<Shape>());
    on(ev::enterStage, this, &BaseViewPort::entered);
    on(ev::leaveStage, this, &BaseViewPort::left);
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &BaseViewPort::gameSizeChanged);
}

Container* BaseViewPort::getLayerContainer(int layer) const
{
    // A negative number becomes a huge one here and fails the same check.
    const auto index = static_cast<size_t>(layer);
    return index < layers_.size() ? layers_[index].get() : nullptr;
}

void BaseViewPort::selfAdaptionViewRect(Rect& target, const Rect& source, double param) const
{
    // The far edge is applied last and wins: on a map 800 wide, a view 1000 wide ends up at x
    // -200.
    target = {std::min(std::max(source.x, map_.x), map_.x + map_.width * param - source.width),
              std::min(std::max(source.y, map_.y), map_.y + map_.height * param - source.height), source.width,
              source.height};
}

void BaseViewPort::setViewRect(const Rect& view)
{
    selfAdaptionViewRect(view_->rect, view);
    setMovableRect(box_);
}

void BaseViewPort::setMovableRect(const Rect& box)
{
    const Rect& view = view_->rect;
    box_ = {view.x + (view.width - box.width) / 2, view.y + (view.height - box.height) / 2, box.width, box.height};
}

void BaseViewPort::setFocusPoint(Point focus)
{
    constexpr double scale = BACKGROUND_SCALE_PARAM;
    focus_ = focus;
    // Measured before setViewRect() moves the box. A focus 30 pixels past the box shifts the view
    // by 30 and the background by 15, before both are held inside their limits.
    const Point by{excess(focus.x, box_.x, box_.right()), excess(focus.y, box_.y, box_.bottom())};

    Rect background = background_->rect.moved(by.x * scale, by.y * scale);
    if (std::exchange(placeBackground_, false)) {
        background.x = toInt32(focus.x * scale - background.width / 2);
        background.y = toInt32(focus.y * scale - background.height / 2);
    }
    selfAdaptionViewRect(background_->rect, background, scale);
    setViewRect(view_->rect.moved(by.x, by.y));
}

void BaseViewPort::entered()
{
    shown_ = true;
    countMap();
}

void BaseViewPort::left()
{
    shown_ = false; // first: it still has its stage, and hears of the new size
    config().removeMap(this);
}

void BaseViewPort::countMap() const
{
    if (shown_ && sized_ && !map_.empty()) config().addMap(this, {map_.width, map_.height});
}

Point BaseViewPort::getUpdateSize(bool isBattleWin)
{
    const auto& game = config();
    // Stays set once the map's size was known, and must come before countMap(), which checks it.
    sized_ |= !map_.empty();
    countMap();
    if (isBattleWin) setFocusPoint(focus_);
    return {1.0 * std::min(game.GAME_WIDTH, toInt32(map_.width)),
            1.0 * std::min(game.GAME_HEIGHT, toInt32(map_.height))};
}

void BaseViewPort::updateGameSize(bool isBattleWin)
{
    const Point size = getUpdateSize(isBattleWin);
    for (Rect* view : {&view_->rect, &background_->rect}) {
        view->width = size.x;
        view->height = size.y;
    }
    if (auto* model = acc::activeMapModel()) model->setMainViewport(view_);
    drawOutside(size);
}

// Blacks out all four sides, as the launcher may show the game in the middle of a larger window. The strips are
// separate drawings: a single one would cover the view too, and be drawn over it in every frame.
void BaseViewPort::drawOutside(Point size)
{
    constexpr double far = 10000;
    // Left and right run past the corners, so top and bottom need only the width of the view.
    const Rect strips[]{
        {-far, -far, far, 2 * far}, {size.x, -far, far, 2 * far}, {0, -far, size.x, far}, {0, size.y, size.x, far}};
    for (size_t i = 0; i < outside_.size(); ++i) {
        outside_[i]->graphics().clear();
        paintRect(outside_[i]->graphics(), strips[i], 0x000000);
    }
}
