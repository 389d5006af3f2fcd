/*
 * Takes a picture of a closing panel and shrinks it to nothing on the tip layer. play() looks up
 * the panel's module and either calls tween() itself or sends the picture in an event, whose
 * receiver calls tween(). flights_ keeps one running effect per key; end() removes it when its
 * tween is over or when a new effect takes the key.
 */
#include "game/widgets/view/motion/PanelCloseEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/display.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/ILayerManager.h"
#include "game/widgets/skin/Panel.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

// Returns −1 for a panel that no module holds.
int moduleIdOf(const DisplayObject& panel)
{
    // Only the direct parent is looked at, so a panel that was already removed would give −1.
    if (const auto* module = cast<IModule>(panel.parent()))
        for (const auto& [id, panels] : module->modulePanels())
            if (holds(panels, &panel)) return id;
    return -1;
}

// Returns a picture of the panel, placed and scaled as the panel is on the stage, or nullptr if it is empty or too
// large.
Ref<BitmapView> pictureOf(DisplayObject& panel)
{
    // With a panelHeight() of 400, an area up to 500 pixels high is drawn whole, and one of 501 is
    // cut to the window.
    Rect area = panel.bounds().wholePixels();
    // Long lists reach far beyond the masks that cut them. Then only the window's own area is drawn.
    if (const auto* window = cast<skin::HPanel>(&panel); window && area.height > window->panelHeight() + 100)
        area = {0, 0, window->panelWidth(), window->panelHeight()};
    const auto pixels = snapshot(panel, area).picture;
    if (!pixels) return nullptr;
    auto picture = create<BitmapView>(pixels, true);
    // The first pixel of the snapshot is the corner of `area`, which need not be the panel's
    // origin. The picture is moved there before the panel's stage matrix applies.
    picture->setMatrix(Matrix::moving(area.x, area.y).then(panel.stageMatrix()));
    return picture;
}

} // namespace

void PanelCloseEffect::play(DisplayObject& panel, bool toItsIcon)
{
    const auto picture = panel.parent() ? pictureOf(panel) : nullptr;
    if (!picture) return;
    const int moduleId = moduleIdOf(panel);
    // Panels without a module all have the id −1, and with that as the key one closing panel would
    // end the effect of another. A random key from 100000 up to 1000000 makes that unlikely.
    if (ModuleGroup::getGroup(moduleId) == ModuleGroup::NONE)
        tween(picture, toInt32((1 + rt::random() * 9) * 100000)); // a key that no module has
    else if (toItsIcon)
        emit(PanelCloseEffectEvent(PanelCloseEffectEvent::LOC_EFFECT, picture, moduleId));
    else
        tween(picture, moduleId);
}

void PanelCloseEffect::tween(const Ref<BitmapView>& bitmap, int moduleId, std::optional<Point> to)
{
    end(moduleId);
    auto& layer = api().layerManager->getTipLayer();
    // Turns the stage matrix into one of the layer, so that the picture stays where the panel was.
    // The goal is worked out from this new position and has to come after it.
    bitmap->setMatrix(bitmap->matrix().then(layer.stageMatrix().inverse()));
    layer.addAt(bitmap, 0);
    // The picture scales about its top left corner, so the corner has to travel to the middle: 200
    // by 100 at (100, 100) goes to (200, 150).
    const Point goal = to ? layer.fromStage(*to) : bitmap->position() + Point{bitmap->width(), bitmap->height()} * 0.5;
    // A strong reference would close a ring, as this object holds the flight, the flight its
    // tween, and the tween this callback.
    const auto ended = [self = Weak<PanelCloseEffect>(this), moduleId] {
        if (self) self->end(moduleId);
    };
    flights_[moduleId] = {bitmap, Tween::to(bitmap, bitmap->width() < 350 ? 0.4 : 0.5,
                                            {.x = goal.x, .y = goal.y, .scaleX = 0, .scaleY = 0, .alpha = 0.2},
                                            {.ease = Ease::cubicInOut, .onEnd = ended})};
}

void PanelCloseEffect::end(int key)
{
    // The extracted entry keeps picture and tween alive until the method returns, even when the
    // tween's own end callback is the caller.
    const auto flight = flights_.extract(key);
    if (!flight) return;
    const auto& [picture, tween] = flight.mapped();
    tween->stop();
    picture->removeFromParent();
    picture->setBitmap(nullptr);
}

int ModuleGroup::getGroup(int moduleId)
{
    switch (moduleId) {
    case ModuleType::ROLE:
    case ModuleType::BAG:
    case ModuleType::SKILL:
    case ModuleType::MATRIX:
    case ModuleType::FURNACE:
    case ModuleType::CLUB:
    case ModuleType::RIDE:
    case ModuleType::SOUL:
    case ModuleType::GARDEN:
    case ModuleType::STORE:
    case ModuleType::IMMORTAL:
    case ModuleType::GEM_FORGE:
        return NAVIGATION;
    case ModuleType::VIP:
        return SELFINFO;
    case ModuleType::RANK:
    case ModuleType::FRIENDS:
    case ModuleType::BIG_MAP:
    case ModuleType::MAIL:
    case ModuleType::GM:
    case ModuleType::SET:
        return SMALLMAP;
    case ModuleType::TASK:
        return FOLLOWTASK;
    case ModuleType::CHAT:
        return CHAT;
    case ModuleType::ONLINE_REWARDS:
    case ModuleType::YUYUE:
        return ACTIVITY;
    default:
        // Other modules count as activities if their template says so. An id without a template
        // gives NONE, for which play() shrinks the picture where it is.
        const auto* system = SystemOpenTemplateList::getTemplateById(moduleId);
        return system && system->isActivity() ? ACTIVITY : NONE;
    }
}
