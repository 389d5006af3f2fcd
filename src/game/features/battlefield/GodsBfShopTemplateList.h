#pragma once

#include "game/core/common/tables.h"

struct GodsBfShopTemplateInfo {
    int itemID = 0; // the item template
    int currencyID = 0;
    int price = 0;
    int needHonor = 0;
    int position = 0;
    int minLevel = 0;
};

// Rows are keyed by item template; of two rows for one item the later one counts.
namespace GodsBfShopTemplateList {

void setup(ByteReader& in);
const Table<int, GodsBfShopTemplateInfo>& shopList();
const GodsBfShopTemplateInfo* getTemplate(int itemID);

} // namespace GodsBfShopTemplateList
