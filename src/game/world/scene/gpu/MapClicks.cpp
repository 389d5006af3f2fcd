#include "game/world/scene/gpu/MapClicks.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/world/scene/gpu/Context.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "game/world/scene/render/BaseViewPort.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"
#include "runtime/text/TextField.h"

namespace acc {

namespace {

// --- Names and chains ---

// Returns the name of the object's class in lower case. When the class isn't registered, the text is the compiler's
// name for it, which contains the class's own.
std::string classText(const DisplayObject& object)
{
    const std::string registered = object.className();
    return lower(registered.empty() ? typeid(object).name() : registered);
}

std::string nameText(const DisplayObject& object)
{
    return classText(object) + ' ' + lower(object.name());
}

bool mentions(std::string_view text, std::initializer_list<std::string_view> words)
{
    return std::ranges::any_of(words, [&](std::string_view word) { return text.find(word) != std::string_view::npos; });
}

// Returns the first object that passes the test: the given one, its parent, and so on. At most `limit` objects are
// asked.
template <class Test> DisplayObject* firstInChain(DisplayObject* object, int limit, Test passes)
{
    for (; object && limit > 0; object = object->parent(), --limit)
        if (passes(*object)) return object;
    return nullptr;
}

// Does the same for each object under the point, the front one first, until one is found.
template <class Test> DisplayObject* firstUnder(Point at, int limit, Test passes)
{
    for (const auto& object : Stage::current()->objectsAt(at))
        if (auto* found = firstInChain(object.get(), limit, passes)) return found;
    return nullptr;
}

// --- Points ---

// Returns the event's point, moved inside the stage. On a dense screen a point far outside is taken to be in the
// device's pixels.
Point stagePointOf(const PointerEvent& event)
{
    const double width = Stage::current()->stageWidth();
    const double height = Stage::current()->stageHeight();
    Point at = event.stagePoint;
    if (platform::contentScale > 1 && (at.x > width + 2 || at.y > height + 2)) at = at * (1 / platform::contentScale);
    if (width > 0) at.x = std::clamp(at.x, 0.0, width - 1);
    if (height > 0) at.y = std::clamp(at.y, 0.0, height - 1);
    return at;
}

// Whether a click at the point may start a walk. The rim of the view belongs to the bars and buttons.
bool isMapMoveArea(Point at, double width, double height)
{
    return at.x >= std::max(150.0, 0.12 * width) && at.x <= width - std::max(210.0, 0.16 * width)
           && at.y >= std::max(75.0, 0.10 * height) && at.y <= height - std::max(105.0, 0.14 * height);
}

// --- Scene objects ---

bool isInteractionTarget(DisplayObject& display)
{
    const auto* object = cast<BaseSceneObj>(&display);
    if (!object) return false;
    using namespace MapElementType;
    switch (object->getObjType()) {
    case SELF_PLAYER:
        return false;
    case PLAYER:
    case NPC:
    case MONSTER:
    case BOSS:
    case COLLECT_PROP:
    case FALL_PROP:
    case IA:
        return true;
    default:
        const std::string name = nameText(display);
        return !mentions(name, {"selfsceneplayer"})
               && mentions(name, {"basescenenpc", "basesceneplayer", "basescenemonster", "basesceneboss",
                                  "basescenecollect", "basescenedrop", "basesceneiaobject"});
    }
}

// Clicks the scene object at the point or, as a finger is wide, near it. Returns false when there is none.
bool clickSceneObjectAt(Point at)
{
    constexpr Point probes[] = {{0, 0},    {-10, 0}, {10, 0},  {0, -10}, {0, 10},  {-18, -18}, {18, -18},
                                {-18, 18}, {18, 18}, {-24, 0}, {24, 0},  {0, -24}, {0, 24}};
    for (const Point offset : probes)
        if (auto* object = firstUnder(at + offset, 32, isInteractionTarget)) {
            object->emit(DataEvent(BaseSceneObjectEvent::SCENEOBJ_CLICK));
            return true;
        }
    return false;
}

// Returns the container that holds the scene and all that lies over it as a part of the land. That is never the stage,
// which holds the interface too.
const Container& groundOf(const IViewPort& scene, const Container* startedWith)
{
    return startedWith && startedWith != scene.stage() && startedWith->contains(&scene) ? *startedWith : scene;
}

// --- The guild's management button, whose menu is put beside it ---

bool hasGuildManageLabel(const DisplayObject& object, int levels)
{
    if (const auto* field = cast<const TextField>(&object))
        return mentions(lower(field->text()),
                        {"gestão", "gestao", "management", "gestión", "gestion", "yönet", "管理"});
    const auto* container = cast<const Container>(&object);
    return container && levels > 0 && std::ranges::any_of(container->children(), [&](const auto& child) {
               return hasGuildManageLabel(*child, levels - 1);
           });
}

DisplayObject* guildManageButtonAt(DisplayObject* target, Point at)
{
    constexpr int limit = 18;
    const auto isButton = [at](const DisplayObject& object) {
        if (!object.has(ev::click) || !object.stage()) return false;
        const Rect box = object.bounds(object.stage());
        return box.width >= 36 && box.width <= 320 && box.height >= 14 && box.height <= 96 && box.contains(at)
               && hasGuildManageLabel(object, 5);
    };
    auto* button = firstInChain(target, limit, isButton);
    return button ? button : firstUnder(at, limit, isButton);
}

DisplayObject* findGuildManageMenu(DisplayObject& object, int levels)
{
    if (!object.visible() || !(object.alpha() > 0)) return nullptr;
    if (mentions(classText(object), {"clubmanagemenu"})) return &object;
    if (const auto* container = cast<Container>(&object); container && levels > 0)
        for (int i = container->count() - 1; i >= 0; --i)
            if (auto* menu = findGuildManageMenu(*container->child(i), levels - 1)) return menu;
    return nullptr;
}

// Puts the menu to the right of the button, or else to the left, at the same height and inside the stage.
void placeBeside(DisplayObject& menu, const DisplayObject& button, const Stage& stage)
{
    constexpr double gap = 10;
    constexpr double margin = 12;
    const Rect own = menu.bounds(&stage);
    const Rect beside = button.bounds(&stage);
    const Point last{stage.stageWidth() - own.width - margin, stage.stageHeight() - own.height - margin};
    Point corner{beside.right() + gap, beside.y - (own.height - beside.height) / 2};
    if (corner.x > last.x) corner.x = beside.x - own.width - gap;
    corner = {std::max(std::min(corner.x, last.x), margin), std::max(std::min(corner.y, last.y), margin)};
    const Container& parent = *menu.parent();
    menu.move(menu.position() + parent.fromStage(corner) - parent.fromStage({own.x, own.y}));
}

// The menu opens a little after the press, so it is looked for up to six times.
void placeGuildManageMenuSoon(const Weak<DisplayObject>& button, int attempt = 0)
{
    afterInGame(attempt == 0 ? 35 : 70, [button, attempt] {
        auto* stage = button ? button->stage() : nullptr;
        if (!stage || !gpu::Stage::current()) return;
        if (auto* menu = findGuildManageMenu(*stage, 41); menu && menu->parent())
            placeBeside(*menu, *button.get(), *stage);
        else if (attempt < 5)
            placeGuildManageMenuSoon(button, attempt + 1);
    });
}

} // namespace

MapClicks::MapClicks(Context* context) : context_(context) {}
MapClicks::~MapClicks() = default;

void MapClicks::init()
{
    constexpr ListenOptions last{.priority = -1000};
    auto& stage = *Stage::current();
    constexpr ListenOptions first{.priority = std::numeric_limits<int>::max(), .capture = true};
    stage.on(ev::pointerDown, this, &MapClicks::onPress, first);
    stage.on(ev::click, this, &MapClicks::onClick, last);
    stage.on(ev::touchTap, this, &MapClicks::onNativeTouchTap, last);
    stage.on(ev::touchEnd, this, &MapClicks::onNativeTouchTap, last);
}

const IViewPort* MapClicks::scene() const
{
    return context_ ? context_->mapModel->viewPort.get() : nullptr;
}

bool MapClicks::isUiOrActorClickTarget(const DisplayObject* target) const
{
    const auto* scene = this->scene();
    if (!scene || !target) return true;
    if (!target->contains(scene) && !groundOf(*scene, context_->rawContainer()).contains(target)) return true;
    // The search ends at what holds the scene, as that lies beneath it.
    for (int left = 24; !target->contains(scene) && left > 0; target = target->parent(), --left) {
        const std::string name = nameText(*target);
        if (mentions(name, {"acc.map", "maplayer", "mapview", "scene.viewport", "basemap", "stage"})) continue;
        if (cast<const TextField>(target)
            || mentions(name, {"button", "btn", "panel", "window", "alert", "textfield", "textinput", "list", "cell",
                               "scroll", "task", "quest", "mission", "prompt", "menu", "dialog", "icon"}))
            return true;
        if (target->has(ev::click) || target->has(ev::pointerDown) || target->has(ev::pointerUp)) return true;
    }
    return false;
}

void MapClicks::unheard(const Fn& act)
{
    if (std::exchange(processingNativeClick_, true)) return;
    guarded(act);
    processingNativeClick_ = false;
}

// Remembers whether the interface has taken the press. What took it may be gone by the time of the click, which then
// reaches the stage alone.
void MapClicks::onPress(PointerEvent& press)
{
    pressTaken_ = isUiOrActorClickTarget(cast<DisplayObject>(press.target()));
}

void MapClicks::onClick(PointerEvent& click)
{
    if (processingNativeClick_) return;
    const bool pressTaken = std::exchange(pressTaken_, false);
    const Point at = stagePointOf(click);
    lastClick_ = ui::TapMark::now(at);
    auto* target = cast<DisplayObject>(click.target());
    if (auto* button = guildManageButtonAt(target, at)) placeGuildManageMenuSoon(button);
    if (pressTaken || isUiOrActorClickTarget(target) || clickSceneObjectAt(at)) return;
    unheard([&] { walkToMapPoint(at); });
}

void MapClicks::walkToMapPoint(Point at) const
{
    const auto* scene = this->scene();
    if (!scene) return;
    const Rect& view = scene->viewRect();
    const Point inView = scene->fromStage(at);
    if (!isMapMoveArea(inView, view.width, view.height)) return;
    const Point target = inView + Point{view.x, view.y};
    bus::scene().emit(SceneModuleEvent::WALKTOPOINT,
                      record({{"sceneId", game().currentMapId()},
                              {"target", Point{std::trunc(target.x), std::trunc(target.y)}},
                              {"walkComplete", nullptr},
                              {"stopAtDistance", 0}}));
}

void MapClicks::onNativeTouchTap(PointerEvent& touch)
{
    const Point at = stagePointOf(touch);
    if (lastTouch_.within(120, at, 20)) return; // one tap sends both events
    lastTouch_ = ui::TapMark::now(at);
    afterInGame(90, [self = Weak<MapClicks>(this), at, target = Ref(cast<DisplayObject>(touch.target()))] {
        if (const auto held = self.lock()) held->processNativeTouchFallback(at, target.get());
    });
}

void MapClicks::processNativeTouchFallback(Point at, DisplayObject* target)
{
    if (!Stage::current() || lastClick_.within(350, at, 50)) return; // the touch has led to a click
    if (const Ref button = guildManageButtonAt(target, at))
        return unheard([&] {
            button->emit(PointerEvent(ev::click, at));
            placeGuildManageMenuSoon(button);
        });
    if (!isUiOrActorClickTarget(target)) clickSceneObjectAt(at);
}

} // namespace acc
