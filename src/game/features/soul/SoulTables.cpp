/*
 * Keeps the tables of souls, of their experience steps and of the immortals, and works out a
 * soul's colour and attribute values. Each setup function reads its table row by row and adds the
 * rows under their key, where the getters then look them up. Souls are objects held by Ref, while
 * the other two tables hold plain structs.
 */
#include "game/features/soul/SoulTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "game/core/common/types/CategoryType.h"
#include "runtime/base/numbers.h"

namespace {

PerGame<Table<int, Ref<SoulTemplateInfo>>> souls;
PerGame<Table<std::pair<int, int>, SoulExpTemplateInfo>> levels;
PerGame<Table<int, SoulImmortalTemplateInfo>> immortals;

// Reads a list such as "{4,8}".
Texts entries(std::string_view text)
{
    return listedTexts(inner(text));
}

} // namespace

// Takes the columns strictly in the table's order, so a new column must be read at its own place,
// or the fields after it get wrong values.
void SoulTemplateInfo::parseData(ByteReader& row)
{
    setTemplateId(row.i32());
    name = row.text();
    setPicPath(row.text());
    funcType = row.i32();
    openLevel = row.i32();
    attrTypes = entries(row.text());
    quality = row.i32();
    baseAttrs = entries(row.text());
    description = row.text();
    growAttrs = entries(row.text());
    baseExp = row.i32();
    maxLevel = row.i32();
    price = row.i32();
    exchangeCost = row.i32();
    description2 = row.text();
}

int SoulTemplateInfo::shownQuality() const
{
    // Kinds 3 and 4 count as orange for display only; the field `quality` keeps the table's value.
    return funcType == 3 || funcType == 4 ? int{CategoryType::QUALITY_orange} : quality;
}

uint32_t SoulTemplateInfo::color() const
{
    return CategoryType::getQualityColor(shownQuality());
}

std::string_view SoulTemplateInfo::colorStr() const
{
    return CategoryType::getQualityColorString(shownQuality());
}

int SoulTemplateInfo::valueAt(size_t index, int level) const
{
    // Level 1 gives the base alone, hence the minus one: a base of 100 and a gain of 20 make 100 +
    // 20 * 4 = 180 at level 5. The product is formed in 64 bits and narrowed only at the end.
    return toInt32(intAt(baseAttrs, index) + intAt(growAttrs, index) * (int64_t{level} - 1));
}

void SoulTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto soul = create<SoulTemplateInfo>();
        // Must come before the add, because parseData sets the id that serves as key.
        soul->parseData(row);
        souls->add(soul->templateId(), soul);
    });
}

const Table<int, Ref<SoulTemplateInfo>>& SoulTemplateList::dict()
{
    return souls();
}

SoulTemplateInfo* SoulTemplateList::getSoulProp(int templateId)
{
    return rowAt(souls(), templateId);
}

void SoulExpTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        SoulExpTemplateInfo step;
        step.qualityID = row.i32();
        step.level = row.i32();
        step.totalExp = row.i32();
        step.exp = row.i32();
        // Level 5 of quality 2 and level 5 of quality 3 are separate rows, so the key needs both
        // numbers.
        levels->add({step.qualityID, step.level}, step);
    });
}

const Table<std::pair<int, int>, SoulExpTemplateInfo>& SoulExpTemplateList::dict()
{
    return levels();
}

const SoulExpTemplateInfo* SoulExpTemplateList::getSoulExpProp(int qualityID, int level)
{
    return levels->find({qualityID, level});
}

std::vector<const SoulExpTemplateInfo*> SoulExpTemplateList::getSoulExpProps(int qualityID)
{
    // Quality is only half of the key, so the rows are filtered instead of looked up.
    return rowsWhere(levels(), [&](const auto& step) { return step.qualityID == qualityID; });
}

void SoulImmortalTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        SoulImmortalTemplateInfo immortal;
        immortal.templateID = row.i32();
        immortal.name = row.text();
        immortal.costType = row.i32();
        immortal.costVal = row.i32();
        immortals->add(immortal.templateID, immortal);
    });
}

const Table<int, SoulImmortalTemplateInfo>& SoulImmortalTemplateList::dict()
{
    return immortals();
}

const SoulImmortalTemplateInfo* SoulImmortalTemplateList::getSoulImmortalProp(int templateID)
{
    return immortals->find(templateID);
}
