/*
 * Builds the stack of layers under the root container and places panels on it. Panels of modules
 * live in containers inside the module layer, pop-up panels directly in the pop layer, and both
 * the Esc key and the side-by-side layout search these from the top down. The layout works from
 * the two topmost module panels: it looks up the system of each, compares them with a table of
 * pairs, and then moves panels with short tweens.
 */
#include "game/core/service/LayerManager.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/common/display.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/ModuleType.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"
#include "runtime/tween/Tween.h"

namespace {

using namespace ModuleType;

// Modules whose panels stand side by side: the left one, the right one.
constexpr int sameModules[][2] = {{ROLE, BAG},           {ROLE, EQUIP_GOD_CAST}, {ROLE, EQUIP_MIX}, {ROLE, EQUIP_DIP},
                                  {BAG, EQUIP_GOD_CAST}, {BAG, EQUIP_MIX},       {ROLE, RING_UP}};

// Looks at direct children only, from the top down, and passes over those that aren't panels.
DisplayObject* topPanel(const Container& layer)
{
    for (int i = layer.count(); i-- > 0;)
        if (cast<IPanel>(layer.child(i))) return layer.child(i);
    return nullptr;
}

struct PlacedPanel {
    DisplayObject* shown;
    int systemId;
};

// Returns the two topmost panels of all modules, the upper one first. Returns none at all when one of them belongs to
// no system, or to several.
std::vector<PlacedPanel> topPanels(const Container& layer)
{
    std::vector<PlacedPanel> top;
    for (int i = layer.count(); i-- > 0;) {
        const auto* module = cast<IModule>(layer.child(i));
        for (int j = module ? module->count() : 0; j-- > 0 && top.size() < 2;) {
            if (!cast<IPanel>(module->child(j))) continue;
            std::vector<int> systems;
            for (const auto& [id, panels] : module->modulePanels())
                if (holds(panels, module->child(j))) systems.push_back(id);
            if (systems.size() != 1) return {};
            top.push_back({module->child(j), systems.front()});
        }
    }
    return top;
}

Point sizeOf(const PlacedPanel& panel)
{
    return cast<IPanel>(panel.shown)->layoutSize();
}

void glide(const PlacedPanel& panel, double x, double y)
{
    // Whole pixels: a centred x of 145.5 becomes 145. The comparison below needs the same
    // rounding, or a panel already in place would start a new tween each time.
    const Point target{std::trunc(x), std::trunc(y)};
    if (target == Point{panel.shown->x(), panel.shown->y()}) return;
    const auto way = Tween::to(panel.shown, 0.3, {.x = target.x, .y = target.y});
    // It would hold a panel that closes on the way.
    panel.shown->once(ev::leaveStage, [way] { way->stop(); });
}

void centre(const PlacedPanel& panel)
{
    const Point size = sizeOf(panel);
    glide(panel, (config().GAME_WIDTH - size.x) / 2, (config().GAME_HEIGHT - size.y) / 2);
}

// Centres the pair as one block; both get the y of the left panel, so their tops line up. In a
// width of 1000, panels of 400 and 300 go to x = 145 and 555. Panels of 600 and 500 don't fit: x
// would be -55, so the left one goes to 0 and the right one to 500, and they overlap by 100.
void placeSideBySide(const PlacedPanel& left, const PlacedPanel& right)
{
    constexpr double gap = 10;
    const double width = config().GAME_WIDTH;
    const double leftWidth = sizeOf(left).x;
    const double rightWidth = sizeOf(right).x;
    const double x = (width - leftWidth - gap - rightWidth) / 2;
    const double y = (config().GAME_HEIGHT - sizeOf(left).y) / 2;
    glide(left, std::max(x, 0.0), y);
    glide(right, std::min(x + leftWidth + gap, width - rightWidth), y);
}

} // namespace

// The order of the addLayer() calls is the order of drawing, the lowest layer first.
void LayerManager::init()
{
    scene_ = addLayer();
    modules_ = addLayer();
    pop_ = addLayer();
    tip_ = addLayer();
    battleTip_ = addLayer();
    battleTip_->setVisible(false);
    block_ = addLayer();
    block_->setChildrenTakePointer(false);
    scenePanels_ = create<BaseModule>();
    modules_->add(scenePanels_);
}

Ref<Container> LayerManager::addLayer()
{
    auto layer = create<Container>();
    layer->setTakesPointer(false);
    root_->add(layer);
    return layer;
}

void LayerManager::addScenePanel(DisplayObject* panel, int subModuleId)
{
    // A panel that isn't in the scene module yet is filed under SCENE; for one that is already
    // there the 0 is passed on as it is.
    if (subModuleId == 0 && !scenePanels_->contains(panel)) subModuleId = SCENE;
    scenePanels_->addPanel(panel, subModuleId);
}

void LayerManager::setCenter(DisplayObject& display)
{
    centreInGame(display, Half::exact);
}

void LayerManager::addPopPanel(DisplayObject* panel)
{
    // A panel that is already in the layer keeps its place; setTopPopPanel() is the way to raise
    // it.
    if (panel->parent() != pop_.get()) pop_->add(panel);
}

DisplayObject* LayerManager::getTopPopPanel() const
{
    // Looks at the topmost child alone: if that isn't a panel, the result is nullptr even with a
    // panel below it.
    auto* top = pop_->child(pop_->count() - 1);
    return cast<IPanel>(top) ? top : nullptr;
}

void LayerManager::setTopPopPanel(DisplayObject* panel)
{
    if (panel && panel->parent() == pop_.get()) pop_->add(panel);
}

void LayerManager::escPress()
{
    // Pop-ups come before modules. The Ref keeps the panel alive while its own handler runs, which
    // may close it.
    Ref<DisplayObject> panel = topPanel(*pop_);
    for (int i = modules_->count(); !panel && i-- > 0;) {
        auto* child = modules_->child(i);
        if (const auto* module = cast<IModule>(child))
            panel = topPanel(*module);
        else if (cast<IPanel>(child))
            panel = child;
    }
    if (panel) cast<IPanel>(panel)->doEscHandler();
}

void LayerManager::showOrHideLayer(const std::vector<DisplayObject*>& layers, bool visible)
{
    for (auto* layer : layers)
        if (layer && root_->contains(layer)) layer->setVisible(visible);
}

// Two panels of one system stay where they are, and a pair from the table goes side by side.
// Otherwise one panel is centred: the one whose system comes first in the table, not the upper
// one. With EQUIP_MIX and EQUIP_DIP open, EQUIP_MIX is centred and the other stays. Systems
// outside the table aren't moved.
void LayerManager::adjustModulePanels()
{
    const auto top = topPanels(*modules_);
    const auto of = [&](int systemId) { return std::ranges::find(top, systemId, &PlacedPanel::systemId); };
    const auto none = top.end();
    if (top.size() == 2) {
        if (top[0].systemId == top[1].systemId) return;
        for (const auto& [left, right] : sameModules)
            if (of(left) != none && of(right) != none) return placeSideBySide(*of(left), *of(right));
    }
    for (const auto& pair : sameModules)
        for (const int systemId : pair)
            if (of(systemId) != none) return centre(*of(systemId));
}

Ref<Bitmap> LayerManager::createSnapShotBMD(const std::vector<DisplayObject*>& objects)
{
    auto picture = Bitmap::make(config().GAME_WIDTH, config().GAME_HEIGHT, {.fill = 0xFFFFFFFF});
    // Later objects are drawn over earlier ones. Unlike in showOrHideLayer(), the list must not
    // hold nullptr.
    for (auto* object : objects) picture->draw(*object);
    return picture;
}
