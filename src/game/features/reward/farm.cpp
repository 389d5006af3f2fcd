/*
 * Fills three keyed tables from byte readers, for garden levels, plot levels and seeds, and
 * answers lookups from them. A parse function builds one row at a time and files it under its
 * level or, for a seed, its item's template id, so a lookup can succeed only once that table has
 * been parsed. The two handlers at the end copy a time from a server packet into the shared
 * `assistInfo`.
 */
#include "game/features/reward/farm.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/base/lists.h"

namespace {

PerGame<Table<int, GardenExpTemplateInfo>> gardenLevels;
PerGame<Table<int, LandLevelTemplateInfo>> plotLevels;
PerGame<Table<int, SeedTemplateInfo>> seeds;

} // namespace

// --- Levels ---

void GardenExpTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        GardenExpTemplateInfo garden;
        garden.level = row.i8();
        garden.exp = row.i32();
        // `totalExp` is an int64_t, so this read must not become `i32()`: a total above
        // 2,147,483,647 would not fit.
        garden.totalExp = tableNumber(row);
        gardenLevels->add(garden.level, garden);
    });
}

const GardenExpTemplateInfo* GardenExpTemplateList::getTemplate(int level)
{
    return gardenLevels->find(level);
}

const Table<int, GardenExpTemplateInfo>& GardenExpTemplateList::list()
{
    return gardenLevels();
}

void LandLevelTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        LandLevelTemplateInfo plot;
        plot.level = row.i8();
        plot.cost = row.i32();
        plot.increaseOutput = row.i32();
        plot.reduceTime = row.i32();
        plotLevels->add(plot.level, plot);
    });
}

const LandLevelTemplateInfo* LandLevelTemplateList::getTemplate(int level)
{
    return plotLevels->find(level);
}

const Table<int, LandLevelTemplateInfo>& LandLevelTemplateList::list()
{
    return plotLevels();
}

// --- Seeds ---

ItemTemplateInfo* SeedTemplateInfo::getTemplate() const
{
    // The item is looked up at each call and not kept in the seed, so seeds can be parsed before
    // the items are.
    return ItemTemplateList::getTemplate(templateId);
}

void SeedTemplatesList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        SeedTemplateInfo seed;
        // The reads consume the row from front to back, so moving or dropping one shifts the value
        // of each field after it.
        seed.templateId = row.i32();
        seed.requireLevel = row.i8();
        seed.cost = row.i32();
        seed.growUpTime = row.i32();
        seed.bonusType = row.i8();
        seed.bonusNum = row.i32();
        seed.picPath = row.text();
        seed.category = row.i8();
        seed.index = row.i8();
        seed.offsetX = row.i32();
        seed.offsetY = row.i32();
        seeds->add(seed.templateId, seed);
    });
}

const SeedTemplateInfo* SeedTemplatesList::getTemplate(int templateId)
{
    return seeds->find(templateId);
}

std::vector<const SeedTemplateInfo*> SeedTemplatesList::getSeedsByCategoryAndLevel(int category, int gardenLevelMin,
                                                                                   int gardenLevelMax)
{
    // Bounds of 5 and 10 take seeds that need level 5 or 10 and leave out one that needs 11. A
    // minimum above the maximum finds nothing.
    auto found = rowsWhere(seeds(), [&](const auto& seed) {
        return seed.category == category && seed.requireLevel >= gardenLevelMin && seed.requireLevel <= gardenLevelMax;
    });
    // The table is keyed by template id, so its own order says nothing about `index`.
    sortBy(found, asc(&SeedTemplateInfo::index));
    return found;
}

// --- Assistants ---

void AssistAwardInfoHandler::handlePackage(PackageIn& in)
{
    game().assistInfo->assistAwardTime = in.readInt();
}

void AssistGardenInfohandler::handlePackage(PackageIn& in)
{
    game().assistInfo->assistGardenTime = in.readInt();
    // Emitted after the time is stored, so that a listener that reads `assistInfo` gets the new
    // value.
    bus::garden().emit(GardenModuleEvent::GARDEN_ASSIST_STATUS_UPDATE);
}
