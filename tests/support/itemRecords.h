#pragma once

#include "support/playerRecords.h"

// A row of ItemTemplateList.txt. A test sets only the fields that it cares about.
struct ItemRow {
    int id = 0;
    std::string name = "Thing";
    int category = 3;
    int subCategory = 0;
    int quality = 1;
    int needLevel = 0;
    int needSex = 0;
    int needCareer = 0;

    Fields fields() const
    {
        return {Fields(id, name, id + 1, id + 2, "About it"),
                Fields(category, subCategory, quality, needLevel, needSex, needCareer),
                counting(11, 15),                               // stack and prices
                Fields(i8(16), i8(17), i8(18), i8(19), i8(20)), // what may be done with it
                Fields("x", "", "yz", "{7,1}", 25, "script")};
    }
};

inline std::vector<Fields> itemRows(const std::vector<ItemRow>& items)
{
    std::vector<Fields> rows;
    rows.reserve(items.size());
    for (const auto& item : items) rows.push_back(item.fields());
    return rows;
}

// A row of ItemGemList.txt. Its first attribute is 0; the others count up.
inline Fields gemRow(int id, int level, int mixLevel = 0)
{
    return {id, 0, counting(2, 20), level, "Mines", 21, i8(mixLevel)};
}

// An item as it stands in packets.
struct ItemRecord {
    int64_t id = 0;
    int templateId = 0;
    int count = 1;
    int strengthenLevel = 0;
    int godcastLevel = 0;
    int state = 0;

    Fields fields() const
    {
        return {Fields(id, i64(77), templateId, 4, 5, strengthenLevel, 7, count, 9, 1'600'000'000, state, 12),
                counting(13, 30), // sockets, attributes, number of added skills
                Fields("skills", "props", 33, true, false, godcastLevel, 37, 38),
                Fields(i16(1), i8(3), 120, i16(0)), // random attributes, and those of a polishing
                counting(41, 43)};
    }
    // Returns the item's record with its place in front.
    Fields at(int bagType, int place, int64_t owner = 77) const { return {owner, bagType, place, true, fields()}; }
};

inline Fields emptyPlace(int bagType, int place, int64_t owner = 77)
{
    return {owner, bagType, place, false};
}
