/*
 * Reads the table of the mystery place's floors and finds a row by its floor number. Each row
 * works out its drops while it is parsed, so the drop templates must be loaded before this table.
 */
#include "game/features/tower/MysteryPlaceTemplate.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "game/core/common/types/MoneyType.h"

namespace {

PerGame<Table<int, Ref<MysteryPlaceTemplateInfo>>> floors;

} // namespace

void MysteryPlaceTemplateInfo::parseData(ByteReader& row)
{
    floor = row.i32();
    monsterId = row.i32();
    needTowerFloor = row.i32();
    dropId = row.i32();
    description = row.text();
    // Needs dropId from above, and must precede amountOf, which reads the template found here.
    // Experience and coins are left out of the list.
    listDrops("*", "", {MoneyType::USER_EXP, MoneyType::USER_TONGTIAN});
    numCoin = amountOf(MoneyType::USER_TONGTIAN);
}

void MysteryPlaceTemplate::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto info = create<MysteryPlaceTemplateInfo>();
        info->parseData(row);
        if (!floors->addNew(info->floor, info))
            throw Error("MysteryPlaceTemplate ERROR:" + std::to_string(info->floor));
    });
}

MysteryPlaceTemplateInfo* MysteryPlaceTemplate::getInfoByFloor(int floor)
{
    return rowAt(floors(), floor);
}
