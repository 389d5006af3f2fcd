#pragma once

#include <initializer_list>
#include <string>
#include <vector>

class ItemTemplateInfo;
struct DropTemplateInfo;

// The rewards that a floor of the sky palace or of the mystery place promises. They are worked out when the floor's row
// is read.
struct FloorDrops {
    int dropId = 0;
    const DropTemplateInfo* itemTemplate = nullptr; // the template of `dropId`; may be none
    int numCopper = 0;
    std::vector<ItemTemplateInfo*> otherDrop; // the certain drops that have a template
    std::string otherDropStr;                 // names and amounts of `otherDrop`, marked up

protected:
    // Fills the members from `dropId`. `times` stands between name and amount, `end` after each drop. Items in
    // `leftOut` aren't listed.
    void listDrops(std::string_view times, std::string_view end, std::initializer_list<int> leftOut = {});
    int amountOf(int itemId) const;
};
