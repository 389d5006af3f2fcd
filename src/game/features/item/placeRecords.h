#pragma once

#include "game/features/item/ItemInfo.h"

class PackageIn;

// How a message writes a place and its item.
enum class PlaceForm {
    ifThere, // the item only when the place holds one
    always,  // an item also for an empty place
    brief    // as ifThere, without owner and bag type
};

PlaceHead readPlaceHead(PackageIn& in);
Ref<ItemInfo> readPlaceRecord(PackageIn& in, PlaceForm form);
// Reads `count` records; none when the count is 0 or less.
ItemList readPlaceRecords(PackageIn& in, int count, PlaceForm form);
