/*
 * Loads four small item tables and looks up their rows. Each loader hands over a function that
 * takes the columns of one row in stream order, so the reads must keep the order of the data, and
 * that then adds the row to a table at file scope. The lookups use these same tables, so they find
 * nothing until the loader has run. They go by key, except for placeToCategory().
 */
#include "game/features/item/ItemTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tableTexts.h"
#include "game/core/common/tables.h"

namespace {
PerGame<Table<int, PlaceCategoryTemaplteInfo>> placeCategories;
}

void PlaceCategoryTemaplteList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        PlaceCategoryTemaplteInfo category;
        category.categoryId = row.i32();
        category.name = row.text();
        category.place = row.i32();
        placeCategories->add(category.categoryId, category);
    });
}

const PlaceCategoryTemaplteInfo* PlaceCategoryTemaplteList::getPlaceCategoryTemaplteInfo(int categoryId)
{
    return placeCategories->find(categoryId);
}

// An unknown category gives −1 rather than 0, so that it can't be mistaken for place 0.
int PlaceCategoryTemaplteList::categoryToPlace(int categoryId)
{
    const auto* category = placeCategories->find(categoryId);
    return category ? category->place : -1;
}

int PlaceCategoryTemaplteList::placeToCategory(int place)
{
    // There is no index by place, so the rows are walked. When several categories share a place,
    // the first in the table's order is returned.
    for (const auto& [id, category] : placeCategories())
        if (category.place == place) return id;
    return -1;
}

namespace {
PerGame<Table<int, ItemEffectTemplateInfo>> itemEffects;
}

void ItemEffectTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ItemEffectTemplateInfo item;
        item.templateId = row.i32();
        item.effect = row.text();
        itemEffects->add(item.templateId, item);
    });
}

const ItemEffectTemplateInfo* ItemEffectTemplateList::getTemplate(int templateId)
{
    return itemEffects->find(templateId);
}

namespace {
PerGame<Table<int, OrangeItemTemplateInfo>> orangeUpgrades;
}

void OrangeItemTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        OrangeItemTemplateInfo upgrade;
        upgrade.purpleTempId = row.i32();
        upgrade.amethystTempId = row.i32();
        upgrade.amount = row.i32();
        upgrade.orangeTempId = row.i32();
        upgrade.copper = row.i32();
        upgrade.successRate = row.i32();
        // The key is the purple piece, so a piece has at most one upgrade and can't be looked up
        // by its orange result.
        orangeUpgrades->add(upgrade.purpleTempId, upgrade);
    });
}

const OrangeItemTemplateInfo* OrangeItemTemplateList::getOrangeItemTemplateInfo(int purpleId)
{
    return orangeUpgrades->find(purpleId);
}

namespace {
PerGame<Table<int, ItemMapTemplateInfo>> itemSources;
}

void ItemMapTemplateList::setup(ByteReader& in)
{
    readVersionedTable(in, [](ByteReader& row) {
        ItemMapTemplateInfo source;
        source.templateId = row.i32();
        source.dropType = row.i8();
        // A text such as "3|7" becomes the numbers 3 and 7.
        source.dupIds = listedInts(row.text(), "|");
        itemSources->add(source.templateId, source);
    });
}

const ItemMapTemplateInfo* ItemMapTemplateList::getTemplate(int templateId)
{
    return itemSources->find(templateId);
}
