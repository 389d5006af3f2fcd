#include "game/common/notice.h"

#include "game/app/GlobalAPI.h"
#include "game/app/GlobalData.h"
#include "game/service/ILayerManager.h"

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
    return game().isInBattleScene && layers ? &layers->getBattleTip() : nullptr;
}
