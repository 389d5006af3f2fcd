#include "game/features/item/ItemTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tableTexts.h"
#include "game/core/common/tables.h"

namespace PlaceCategoryTemaplteList {

namespace {
PerGame<Table<int, PlaceCategoryTemaplteInfo>> categories;
}

void parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        PlaceCategoryTemaplteInfo category;
        category.categoryId = row.i32();
        category.name = row.text();
        category.place = row.i32();
        categories->add(category.categoryId, category);
    });
}

const PlaceCategoryTemaplteInfo* getPlaceCategoryTemaplteInfo(int categoryId)
{
    return categories->find(categoryId);
}

int categoryToPlace(int categoryId)
{
    const auto* category = categories->find(categoryId);
    return category ? category->place : -1;
}

int placeToCategory(int place)
{
    for (const auto& [id, category] : categories())
        if (category.place == place) return id;
    return -1;
}

} // namespace PlaceCategoryTemaplteList

namespace ItemEffectTemplateList {

namespace {
PerGame<Table<int, ItemEffectTemplateInfo>> effects;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ItemEffectTemplateInfo item;
        item.templateId = row.i32();
        item.effect = row.text();
        effects->add(item.templateId, item);
    });
}

const ItemEffectTemplateInfo* getTemplate(int templateId)
{
    return effects->find(templateId);
}

} // namespace ItemEffectTemplateList

namespace OrangeItemTemplateList {

namespace {
PerGame<Table<int, OrangeItemTemplateInfo>> upgrades;
}

void parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        OrangeItemTemplateInfo upgrade;
        upgrade.purpleTempId = row.i32();
        upgrade.amethystTempId = row.i32();
        upgrade.amount = row.i32();
        upgrade.orangeTempId = row.i32();
        upgrade.copper = row.i32();
        upgrade.successRate = row.i32();
        upgrades->add(upgrade.purpleTempId, upgrade);
    });
}

const OrangeItemTemplateInfo* getOrangeItemTemplateInfo(int purpleId)
{
    return upgrades->find(purpleId);
}

} // namespace OrangeItemTemplateList

namespace ItemMapTemplateList {

namespace {
PerGame<Table<int, ItemMapTemplateInfo>> sources;
}

void setup(ByteReader& in)
{
    readVersionedTable(in, [](ByteReader& row) {
        ItemMapTemplateInfo source;
        source.templateId = row.i32();
        source.dropType = row.i8();
        source.dupIds = listedInts(row.text(), "|");
        sources->add(source.templateId, source);
    });
}

const ItemMapTemplateInfo* getTemplate(int templateId)
{
    return sources->find(templateId);
}

} // namespace ItemMapTemplateList
