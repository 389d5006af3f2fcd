#pragma once

#include "game/core/common/tables.h"

class PackageIn;
struct CopyTemplateItem;

// How far the player has come in a dungeon for one player.
struct SingleDupItem {
    enum : int { OPEN = 1, FINISH = 2, NOT_OPEN = 3 };

    bool isOpen() const { return state == OPEN || state == FINISH; }

    int dupId = 0;
    int star = 0;
    int state = 0;
    int enterTimes = 0;
};

// The player's progress by dungeon. An update replaces the records that it brings, and leaves the others.
class SingleDupRecords : public Object {
public:
    void parseData(PackageIn& in);
    const SingleDupItem* getSingleDup(int dupId) const { return records_.find(dupId); }

protected:
    Table<int, SingleDupItem> records_;
};

class SingleAdventureDupItemList : public SingleDupRecords {};

class SingleDupItemList : public SingleDupRecords {
public:
    // Returns the open dungeons for one player, by ascending id. Leaves out dungeons that the table doesn't have.
    std::vector<const SingleDupItem*> getOpenList() const;
    // These return the first open dungeon that needs the highest level, or nullptr.
    const CopyTemplateItem* getHighestOpenDup() const;
    const SingleDupItem* getHighestOpenDupItem() const;
};

// The dungeons for teams that the player has passed.
class MultiDups : public Object {
public:
    void parseData(PackageIn& in);
    // A harder grade opens when the one below it is passed. Dungeons that the table doesn't have are open.
    bool isOpen(int dupId) const;

    std::vector<int> ids;
};
