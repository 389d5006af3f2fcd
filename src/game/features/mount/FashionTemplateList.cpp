/*
 * Loads the table of looks and the table of wardrobe levels, and answers lookups in them. Looks
 * stay in a list in the order of their rows and are searched from the front, while levels are
 * found by key. A card leads to its looks in two steps: its item template gives the ids, and each
 * id is then looked up in the list.
 */
#include "game/features/mount/FashionTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/base/dates.h"
#include "runtime/base/numbers.h"

namespace {

// The list holds references, so a look stays at its address while the vector grows.
PerGame<std::vector<Ref<FashionTemplateInfo>>> looks;
PerGame<Table<int, WardrobeUpgradeInfo>> wardrobeLevels;

} // namespace

void FashionTemplateList::setData(ByteReader& in)
{
    // Rows are appended, so without this the old rows would stay in front after a reload and
    // getInfoById() would still find them.
    looks->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto look = create<FashionTemplateInfo>();
        look->setTemplateId(row.i32());
        look->setPicPath(std::to_string(row.i32()));
        look->setIconPath(std::to_string(row.i32()));
        look->fashionName = row.text();
        look->description = row.text();
        look->categroy = row.i32();
        look->quality = row.i16();
        look->needLev = row.i16();
        look->needSex = row.i8();
        look->needCareer = row.i8();
        look->attributeStr = row.text();
        // Parsed from the text stored just above, so it must come after that read.
        look->randomPros = RandomProps::read(look->attributeStr);
        look->validTime = row.i32();
        look->addWardrobeExpNum = row.i32();
        look->wardrobePos = row.i16();
        look->showType = row.i16();
        look->showTime = localTime(intList(row.text(), ":"));
        looks->push_back(look);
    });
}

const std::vector<Ref<FashionTemplateInfo>>& FashionTemplateList::list()
{
    return looks();
}

const FashionTemplateInfo* FashionTemplateList::getInfoById(int id)
{
    return firstWith(looks(), &FashionTemplateInfo::templateId, id);
}

std::vector<int> FashionTemplateList::getFashionIDsByCardID(int cardID)
{
    std::vector<int> ids;
    // An unknown item leaves the list empty.
    if (const auto* card = ItemTemplateList::getTemplate(cardID))
        std::ranges::transform(card->use_quality, std::back_inserter(ids), toInt);
    return ids;
}

std::vector<const FashionTemplateInfo*> FashionTemplateList::getInfosByCardID(int cardID)
{
    std::vector<const FashionTemplateInfo*> granted;
    // Each id gives one entry, null or not, so both lists match by index.
    std::ranges::transform(getFashionIDsByCardID(cardID), std::back_inserter(granted), getInfoById);
    return granted;
}

void WardrobeUpgradeList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        WardrobeUpgradeInfo level;
        level.level = row.i32();
        level.exp = row.i32();
        level.props = RandomProps::read(row.text());
        wardrobeLevels->add(level.level, level);
    });
}

const Table<int, WardrobeUpgradeInfo>& WardrobeUpgradeList::list()
{
    return wardrobeLevels();
}

const WardrobeUpgradeInfo* WardrobeUpgradeList::getTemplate(int level)
{
    return wardrobeLevels->find(level);
}
