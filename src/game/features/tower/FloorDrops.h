#pragma once

#include <initializer_list>
#include <string>
#include <vector>

class ItemTemplateInfo;
struct DropTemplateInfo;

// What a floor of the sky palace or of the mystery place promises, worked out when its row is read.
struct FloorDrops {
    int dropId = 0;
    const DropTemplateInfo* itemTemplate = nullptr; // the catalogue; may be none
    int numCopper = 0;
    std::vector<ItemTemplateInfo*> otherDrop; // the certain drops that have a template
    std::string otherDropStr;                 // the same with their amounts, marked up

protected:
    // `times` stands between name and amount, `end` after each drop.
    void listDrops(std::string_view times, std::string_view end, std::initializer_list<int> leftOut = {});
    int amountOf(int itemId) const;
};
