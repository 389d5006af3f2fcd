/*
 * Loads the tables for combining, melting, remoulding and buying equipment, and answers lookups in
 * them. Each setup function turns the rows of one input into structs and adds them to its own
 * PerGame table, so it has to run before the lookups on that table can find a row. Lookups by the
 * table's key go straight to find(), while searches by another column walk the rows.
 * getTemplateByReel() starts from the worn equipment instead, so its answer changes with what is
 * worn and with the wearers' levels.
 */
#include "game/features/equip/RecipeTables.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/item/BagInfo.h"
#include "runtime/base/lists.h"

// Looks up the new piece, not the old one. A new piece without an item template fits nobody, and
// an equal level is enough: if it needs 40, level 40 fits and 39 doesn't.
bool EquipCombineTemplateInfo::fitsLevel(int level) const
{
    const auto* result = ItemTemplateList::getTemplate(newEquipId);
    return result && result->needLevel <= level;
}

// Resolves the item on each call instead of storing a pointer in the offer. The result can be
// null, as fitsLevel() allows for with the same lookup, so check it before use.
ItemTemplateInfo* EquipMallTemplateInfo::getTemplate() const
{
    return ItemTemplateList::getTemplate(templateId);
}

namespace {
// Keyed by the old piece, so a piece has at most one combine recipe.
PerGame<Table<int, EquipCombineTemplateInfo>> combineRecipes;
}

void EquipCombineTemplateList::setup(ByteReader& in)
{
    // Each read takes the next value of the row, so the order of these lines is the row's layout.
    // Swapping two of them would still compile but would put the values into the wrong fields.
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipCombineTemplateInfo recipe;
        recipe.oldEquipId = row.i32();
        recipe.newEquipId = row.i32();
        recipe.reelId = row.i32();
        recipe.meterial1 = row.i32();
        recipe.meterialCount1 = row.i32();
        recipe.meterial2 = row.i32();
        recipe.meterialCount2 = row.i32();
        combineRecipes->add(recipe.oldEquipId, recipe);
    });
}

const Table<int, EquipCombineTemplateInfo>& EquipCombineTemplateList::list()
{
    return combineRecipes();
}

const EquipCombineTemplateInfo* EquipCombineTemplateList::getTemplate(int oldEquipId)
{
    return combineRecipes->find(oldEquipId);
}

// Goes through the worn pieces and looks up the recipe of each, because both the piece and its
// wearer's level decide whether the reel can be used. It doesn't check whether the other materials
// are at hand.
const EquipCombineTemplateInfo* EquipCombineTemplateList::getTemplateByReel(int reelId)
{
    for (const auto& wearer : game().bagInfo->wearers()) {
        for (const int place : BagInfo::MIX_PLACES) {
            const auto* equip = wearer.at(place);
            const auto* recipe = equip ? getTemplate(equip->templateId) : nullptr;
            // A wearer whose level is too low doesn't end the search, as somebody else may wear
            // the same piece. If the new piece needs 40, a player at 30 is passed over and a
            // partner at 45 with the same old piece still yields the recipe.
            if (recipe && recipe->reelId == reelId && recipe->fitsLevel(wearer.level)) return recipe;
        }
    }
    return nullptr;
}

namespace {
PerGame<Table<int, EquipMeltTemplateInfo>> meltRecipes;
}

void EquipMeltTemplateList::setup(ByteReader& in)
{
    // The columns differ in width here: four of them are single bytes and one is a text. Reading
    // one with the wrong width would shift every column after it.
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
        meltRecipes->add(recipe.templateId, recipe);
    });
}

const Table<int, EquipMeltTemplateInfo>& EquipMeltTemplateList::list()
{
    return meltRecipes();
}

const EquipMeltTemplateInfo* EquipMeltTemplateList::getTemplate(int templateId)
{
    return meltRecipes->find(templateId);
}

// Takes the name from the first recipe of the tab. The names in the tab's other rows aren't
// compared with it.
std::string EquipMeltTemplateList::getNameByPos(int pos)
{
    const auto* first = firstWith(meltRecipes(), &EquipMeltTemplateInfo::tagPos, pos);
    return first ? first->tagName : "";
}

std::vector<int> EquipMeltTemplateList::getTagPos()
{
    std::vector<int> tabs;
    for (const auto& [id, recipe] : meltRecipes())
        if (!holds(tabs, recipe.tagPos)) tabs.push_back(recipe.tagPos);
    // The projection makes the sort compare texts: 2, 10 and 1 become 1, 10, 2, where a plain sort
    // would give 1, 2, 10.
    std::ranges::sort(tabs, {}, [](int tab) { return std::to_string(tab); });
    return tabs;
}

// A recipe is listed from its needLevel on, that level included. The result is empty when no
// recipe fits, and its pointers refer to the table's rows, not to copies.
std::vector<const EquipMeltTemplateInfo*> EquipMeltTemplateList::getTemplateListByTagAndLevel(int pos, int selfLevel)
{
    return rowsWhere(meltRecipes(),
                     [&](const auto& recipe) { return recipe.tagPos == pos && recipe.needLevel <= selfLevel; });
}

namespace {
PerGame<Table<int, EquipRemoldTemplateInfo>> remoldRecipes;
}

void EquipRemoldTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipRemoldTemplateInfo recipe;
        recipe.oldEquipId = row.i32();
        // Reads as many columns as the array has places, so a change of NEW_EQUIP_COUNT also
        // changes the expected row layout and moves the three columns after it.
        for (int& id : recipe.newEquipIds) id = row.i32();
        recipe.remoldRuneId = row.i32();
        recipe.needCount = row.i32();
        recipe.mallId = row.i32();
        remoldRecipes->add(recipe.oldEquipId, recipe);
    });
}

const Table<int, EquipRemoldTemplateInfo>& EquipRemoldTemplateList::list()
{
    return remoldRecipes();
}

const EquipRemoldTemplateInfo* EquipRemoldTemplateList::getTemplate(int oldEquipId)
{
    return remoldRecipes->find(oldEquipId);
}

namespace {
// Keyed by the offer's own id, not by the item sold, so one item can have several offers.
PerGame<Table<int, EquipMallTemplateInfo>> shopOffers;
}

void EquipMallTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipMallTemplateInfo offer;
        offer.id = row.i32();
        offer.templateId = row.i32();
        offer.payType = row.i8();
        offer.price = row.i32();
        offer.index = row.i32();
        shopOffers->add(offer.id, offer);
    });
}

const Table<int, EquipMallTemplateInfo>& EquipMallTemplateList::list()
{
    return shopOffers();
}

const EquipMallTemplateInfo* EquipMallTemplateList::getTemplate(int id)
{
    return shopOffers->find(id);
}

// Walks the offers because the key is of no help here. When an item is offered at several prices
// or pay types, only the offer with the lowest id is returned.
const EquipMallTemplateInfo* EquipMallTemplateList::getTemplateByItemId(int templateId)
{
    return firstWith(shopOffers(), &EquipMallTemplateInfo::templateId, templateId);
}
