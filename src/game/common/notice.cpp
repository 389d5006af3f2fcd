/*
 * Sends short notices, event lines and message boxes to the services that show them. Notices and
 * boxes are dropped without an error while their service isn't set.
 */
#include "game/common/notice.h"

#include "game/app/GlobalAPI.h"
#include "game/app/GlobalData.h"
#include "game/bus/bus.h"
#include "game/scene/SceneModuleEvent.h"
#include "game/service/ILayerManager.h"
#include "game/view/IQuickTips.h"

void noticeText(std::string_view html)
{
    if (const auto& tips = api().quickTips) tips->show(html);
}

void sceneLine(std::string_view html)
{
    bus::scene().emit(SceneModuleEvent::ADD_EVENTLIST, html);
}

Ref<Container> alert(AlertOptions options)
{
    return api().alerts ? api().alerts->show(std::move(options)) : nullptr;
}

void alertTableError(std::string_view text, AlertTitle)
{
    alert({.text = std::string(text)});
}

Container* alertLayer()
{
    const auto& layers = api().layerManager;
    // Null is returned in a battle too, as long as there is no layer manager.
    return game().isInBattleScene && layers ? &layers->getBattleTip() : nullptr;
}
