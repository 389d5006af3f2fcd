#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// The small tables about items. In all of them the later of two rows with one key counts.

// Which place a sub-category of equipment is worn in.
struct PlaceCategoryTemaplteInfo {
    int categoryId = 0;
    std::string name;
    int place = 0;
};

namespace PlaceCategoryTemaplteList {

void parseData(ByteReader& in);
const PlaceCategoryTemaplteInfo* getPlaceCategoryTemaplteInfo(int categoryId);
// These give −1 without a row.
int categoryToPlace(int categoryId);
int placeToCategory(int place);

} // namespace PlaceCategoryTemaplteList

struct ItemEffectTemplateInfo {
    int templateId = 0;
    std::string effect;
};

namespace ItemEffectTemplateList {

void setup(ByteReader& in);
const ItemEffectTemplateInfo* getTemplate(int templateId);

} // namespace ItemEffectTemplateList

// How a purple piece becomes an orange one.
struct OrangeItemTemplateInfo {
    int purpleTempId = 0;
    int amethystTempId = 0;
    int amount = 0;
    int orangeTempId = 0;
    int copper = 0;
    int successRate = 0;
};

namespace OrangeItemTemplateList {

void parseData(ByteReader& in);
const OrangeItemTemplateInfo* getOrangeItemTemplateInfo(int purpleId);

} // namespace OrangeItemTemplateList

// Where an item is won.
struct ItemMapTemplateInfo {
    enum DropType { DUP = 1, TOWER = 2, MULTI_ATH = 3, JJC = 4, CLUB = 5 };

    // The name of that kind of place; "" for an unknown one.
    static std::string tip(int dropType);
    // Offers to go there, or tells that it isn't open yet.
    void walkTo() const;

    int templateId = 0;
    int dropType = 0;
    std::vector<int> dupIds;
};

namespace ItemMapTemplateList {

void setup(ByteReader& in);
const ItemMapTemplateInfo* getTemplate(int templateId);

} // namespace ItemMapTemplateList
