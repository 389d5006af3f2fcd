#include "game/features/equip/RecipeTables.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/item/BagInfo.h"
#include "runtime/base/lists.h"

bool EquipCombineTemplateInfo::fitsLevel(int level) const
{
    const auto* result = ItemTemplateList::getTemplate(newEquipId);
    return result && result->needLevel <= level;
}

ItemTemplateInfo* EquipMallTemplateInfo::getTemplate() const
{
    return ItemTemplateList::getTemplate(templateId);
}

namespace EquipCombineTemplateList {

namespace {
PerGame<Table<int, EquipCombineTemplateInfo>> recipes;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipCombineTemplateInfo recipe;
        recipe.oldEquipId = row.i32();
        recipe.newEquipId = row.i32();
        recipe.reelId = row.i32();
        recipe.meterial1 = row.i32();
        recipe.meterialCount1 = row.i32();
        recipe.meterial2 = row.i32();
        recipe.meterialCount2 = row.i32();
        recipes->add(recipe.oldEquipId, recipe);
    });
}

const Table<int, EquipCombineTemplateInfo>& list()
{
    return recipes();
}

const EquipCombineTemplateInfo* getTemplate(int oldEquipId)
{
    return recipes->find(oldEquipId);
}

const EquipCombineTemplateInfo* getTemplateByReel(int reelId)
{
    for (const auto& wearer : game().bagInfo->wearers()) {
        for (const int place : BagInfo::MIX_PLACES) {
            const auto* equip = wearer.at(place);
            const auto* recipe = equip ? getTemplate(equip->templateId) : nullptr;
            if (recipe && recipe->reelId == reelId && recipe->fitsLevel(wearer.level)) return recipe;
        }
    }
    return nullptr;
}

} // namespace EquipCombineTemplateList

namespace EquipMeltTemplateList {

namespace {
PerGame<Table<int, EquipMeltTemplateInfo>> recipes;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipMeltTemplateInfo recipe;
        recipe.templateId = row.i32();
        recipe.needTemplateId = row.i32();
        recipe.needCount = row.i32();
        recipe.needMallId = row.i32();
        recipe.needTemplateId1 = row.i32();
        recipe.needCount1 = row.i32();
        recipe.needMallId1 = row.i32();
        recipe.needCopper = row.i32();
        recipe.canDirect = row.i8();
        recipe.tagPos = row.i8();
        recipe.tagName = row.text();
        recipe.itemLevel = row.i8();
        recipe.needLevel = row.i8();
        recipes->add(recipe.templateId, recipe);
    });
}

const Table<int, EquipMeltTemplateInfo>& list()
{
    return recipes();
}

const EquipMeltTemplateInfo* getTemplate(int templateId)
{
    return recipes->find(templateId);
}

std::string getNameByPos(int pos)
{
    const auto* first = firstWith(recipes(), &EquipMeltTemplateInfo::tagPos, pos);
    return first ? first->tagName : "";
}

std::vector<int> getTagPos()
{
    std::vector<int> tabs;
    for (const auto& [id, recipe] : recipes())
        if (!holds(tabs, recipe.tagPos)) tabs.push_back(recipe.tagPos);
    std::ranges::sort(tabs, {}, [](int tab) { return std::to_string(tab); });
    return tabs;
}

std::vector<const EquipMeltTemplateInfo*> getTemplateListByTagAndLevel(int pos, int selfLevel)
{
    return rowsWhere(recipes(),
                     [&](const auto& recipe) { return recipe.tagPos == pos && recipe.needLevel <= selfLevel; });
}

} // namespace EquipMeltTemplateList

namespace EquipRemoldTemplateList {

namespace {
PerGame<Table<int, EquipRemoldTemplateInfo>> recipes;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipRemoldTemplateInfo recipe;
        recipe.oldEquipId = row.i32();
        for (int& id : recipe.newEquipIds) id = row.i32();
        recipe.remoldRuneId = row.i32();
        recipe.needCount = row.i32();
        recipe.mallId = row.i32();
        recipes->add(recipe.oldEquipId, recipe);
    });
}

const Table<int, EquipRemoldTemplateInfo>& list()
{
    return recipes();
}

const EquipRemoldTemplateInfo* getTemplate(int oldEquipId)
{
    return recipes->find(oldEquipId);
}

} // namespace EquipRemoldTemplateList

namespace EquipMallTemplateList {

namespace {
PerGame<Table<int, EquipMallTemplateInfo>> offers;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipMallTemplateInfo offer;
        offer.id = row.i32();
        offer.templateId = row.i32();
        offer.payType = row.i8();
        offer.price = row.i32();
        offer.index = row.i32();
        offers->add(offer.id, offer);
    });
}

const Table<int, EquipMallTemplateInfo>& list()
{
    return offers();
}

const EquipMallTemplateInfo* getTemplate(int id)
{
    return offers->find(id);
}

const EquipMallTemplateInfo* getTemplateByItemId(int templateId)
{
    return firstWith(offers(), &EquipMallTemplateInfo::templateId, templateId);
}

} // namespace EquipMallTemplateList
