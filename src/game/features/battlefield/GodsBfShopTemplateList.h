#pragma once

#include "game/core/common/tables.h"

// Goods of the shop of the gods' battlefield.
struct GodsBfShopTemplateInfo {
    int itemID = 0; // the item template
    int currencyID = 0;
    int price = 0;
    int needHonor = 0;
    int position = 0;
    int minLevel = 0;
};

// By item; a later row replaces.
namespace GodsBfShopTemplateList {

void setup(ByteReader& in);
const Table<int, GodsBfShopTemplateInfo>& shopList();
const GodsBfShopTemplateInfo* getTemplate(int itemID);

} // namespace GodsBfShopTemplateList
