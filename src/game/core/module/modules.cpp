/*
 * Gives access to the data of open modules and delays calls until a module or the scene is ready.
 * The gates only wrap this waiting, so that a HandOver can use either kind.
 */
#include "game/core/module/modules.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"

Value moduleData(int moduleId, std::string_view key)
{
    const auto* module = api().moduleManager->getModule(moduleId);
    return module ? module->getModuleData()[key] : Value();
}

bool saintBeastsCoverMap()
{
    return !saintBeastsRefusal().empty();
}

std::string_view saintBeastsRefusal()
{
    // The temple is tested first, so its notice wins if both are open.
    if (moduleData(ModuleType::SAINT_BEAST, "hasTemplePanel").truth()) return "qorv.common.saintBeastTempleNAOP";
    if (moduleData(ModuleType::SAINT_BEAST, "isFairying").truth()) return "qrov.common.canNotDoByState";
    return {};
}

void whenModuleReady(int moduleId, Fn act, const Fn& open, Unless unless)
{
    if (api().moduleManager->getModule(moduleId)) return act();
    // Both listeners share this list, so whichever event comes first removes the other too.
    const auto listeners = std::make_shared<std::vector<ListenerId>>();
    const auto endWith = [&](std::string_view type, Fn then) {
        listeners->push_back(bus::module().on(type, [moduleId, listeners, then = std::move(then)](DataEvent& event) {
            // The events concern every module, so those with another id are passed over and the
            // wait goes on.
            if (event.data.toInt() != moduleId) return;
            for (const auto id : *listeners) bus::module().off(id);
            if (then) then();
        }));
    };
    endWith(ModuleEvent::MODULE_SETUP, std::move(act));
    if (unless == Unless::failed) endWith(ModuleEvent::MODULE_FAILED, {});
    // Called last, so that the listeners are in place even if the module is set up during this
    // call.
    if (open) open();
}

Gate moduleGate(int moduleId, const Fn& open, Unless unless)
{
    return [=](Fn act) { whenModuleReady(moduleId, std::move(act), open, unless); };
}

Gate sceneGate()
{
    return [](Fn act) {
        if (moduleData(ModuleType::SCENE, "isFacadeSetup").truth()) return act();
        bus::scene().once(SceneModuleEvent::CHANGE_SCENE_COMPLETE, std::move(act));
    };
}
