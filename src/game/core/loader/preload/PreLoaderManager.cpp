/*
 * Turns three moments of the game into queries of the preload table, and hands the rows found to
 * the loaders. Rows for entering the game go to `enterGame_`, which reports progress; the other
 * moments go through run(), which splits the rows between `direct_` and `space_`. `loaded_` is
 * shared by both ways, so a row loaded on entry isn't loaded again later.
 */
#include "game/core/loader/preload/PreLoaderManager.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/player/SelfPlayerInfo.h"

void PreLoaderManager::init()
{
    bus::common().on(CommonModuleEvent::UPGRADE, this, &PreLoaderManager::upgraded);
}

void PreLoaderManager::enterGameLoader(std::function<void(double, double)> progress, std::function<void()> complete)
{
    const auto rows = PreLoaderTemplateList::getTemplateByCondition(
        {{PreLoaderTempalte::ENTER_GAME_TYPE, PreLoaderTempalte::NULL_VALUE}});
    for (const auto* row : rows) loaded_.insert(row->templateId);
    enterGame_->enterGameLoader(rows, std::move(progress), std::move(complete));
}

void PreLoaderManager::loadMapDataComplete()
{
    run(PreLoaderTempalte::MAP_ENTER_TYPE, game().currentMapId());
}

void PreLoaderManager::upgraded()
{
    run(PreLoaderTempalte::PLAYER_LVE_TYPE, selfPlayer().level());
}

void PreLoaderManager::run(int conditionType, int value)
{
    // Only an equal value matches: a row with the condition "2,30" is found at level 30, but not
    // at level 31.
    const auto rows = PreLoaderTemplateList::getTemplateByCondition({{conditionType, value}});
    for (const auto* row : rows)
        if (!row->isSpaceLoadType() && loaded_.insert(row->templateId).second) direct_->loaderPre(*row);
    // Rows for idle time may be loaded again with every visit.
    for (const auto* row : rows)
        if (row->isSpaceLoadType() && !loaded_.contains(row->templateId)) space_->add(*row);
}
