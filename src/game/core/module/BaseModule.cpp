/*
 * Keeps a module's panels in lists by sub-module id and moves the one that was added or pressed to
 * the front, together with the module itself. A panel enters through addPanel(), which starts its
 * fade-in and listens for presses and closing; panelClosed() undoes all of this. dispose() ends
 * the module, and its last event lets the owner forget it.
 */
#include "game/core/module/BaseModule.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/DataEvent.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/module/ModuleMutex.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/ILayerManager.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

namespace {

void toFront(DisplayObject& object)
{
    if (auto* parent = object.parent()) parent->add(&object);
}

} // namespace

void BaseModule::setup(IModule*, const Value&)
{
    moduleInfo = ModuleList::getInfo(moduleId);
    initEvent();
}

void BaseModule::free(IModule*)
{
    dispose();
}

void BaseModule::addPanel(DisplayObject* panel, int subModuleId)
{
    const Ref<BaseModule> self(this); // may be among those that the new panel excludes
    const Ref<DisplayObject> held(panel);
    if (subModuleId == 0) subModuleId = moduleId;
    const auto& listed = panels_[subModuleId];
    // A panel that is listed already skips this block, so it is only brought to the front, without
    // a second fade or double listeners.
    if (!holds(listed, held)) {
        if (subModuleId != ModuleType::CREATE_ROLE) ModuleMutex::mutex(subModuleId);
        // Looked up afresh, because the exclusion above may have disposed this module. dispose()
        // swaps the map out, and `listed` would then refer to a list that is gone.
        panels_[subModuleId].push_back(held);
        add(panel);
        panel->on(ev::pointerDown, this, &BaseModule::panelPressed);
        panel->on(ev::close, this, &BaseModule::panelClosed);
        playPanelShowEffect(*panel);
    }
    setPanelToTop(panel);
    setToTop();
    api().layerManager->adjustModulePanels();
}

void BaseModule::setPanelToTop(DisplayObject* panel)
{
    if (panel && panel->parent() == this) toFront(*panel);
}

void BaseModule::setToTop()
{
    toFront(*this);
}

void BaseModule::playPanelShowEffect(DisplayObject& panel)
{
    fades_[&panel] = Tween::from(&panel, 0.7, {.alpha = 0});
}

// It would hold the panel, whose listeners still hear while its parts are gone.
void BaseModule::endFade(DisplayObject& panel)
{
    const auto fade = fades_.extract(&panel);
    if (!fade || !fade.mapped()->running()) return;
    fade.mapped()->stop();
    // A fade stopped half-way would leave the panel partly transparent if it is shown again.
    panel.setAlpha(1);
}

void BaseModule::panelPressed(Event& event)
{
    setPanelToTop(cast<DisplayObject>(event.currentTarget()));
    setToTop();
}

void BaseModule::panelClosed(Event& event)
{
    auto* panel = cast<DisplayObject>(event.currentTarget());
    // Where it stayed listed it would count as shown, and never be shown again.
    for (auto& [id, panels] : panels_) std::erase(panels, panel);
    endFade(*panel);
    panel->off(ev::pointerDown, this, &BaseModule::panelPressed);
    panel->off(ev::close, this, &BaseModule::panelClosed);
    // None once the panel's own button has ended the game.
    if (const auto& layers = api().layerManager) layers->adjustModulePanels();
}

void BaseModule::dispose()
{
    // Leaving the parent may drop the last reference, and the event below still needs the module.
    const Ref<BaseModule> held(this);
    removeEvent();
    moduleInfo = nullptr;
    for (const auto& [id, panels] : std::exchange(panels_, {}))
        for (const auto& panel : panels) endFade(*panel);
    removeFromParent();
    emit(DataEvent(ModuleEvent::MODULE_DISPOSE));
}
