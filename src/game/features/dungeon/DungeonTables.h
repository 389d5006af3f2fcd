#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

#include <memory>

struct CopyTemplateItem {
    enum : int { TYPE_SINGLE = 1, TYPE_MULTI = 2, TYPE_TRIAL = 3 };
    // Sub-types of a dungeon for one player, and grades of a dungeon for teams.
    enum : int { SINGLE_NORMAL = 0, SINGLE_ADVENTURE = 1, SINGLE_ADVENTURE_HEROIC = 2 };
    enum : int { MULTI_TYPE_NORMAL = 1, MULTI_TYPE_ELITE = 2, MULTI_TYPE_DEEP = 3 };
    // Ids of the festivals' dungeons.
    enum : int { COPY_CHILDREN = 1002, COPY_QIXI = 1003 };

    void parseDate(ByteReader& row);

    bool isMulti() const { return type == TYPE_MULTI || isTrial(); }
    bool isTrial() const { return type == TYPE_TRIAL; }
    // Returns the name, followed by the grade if the dungeon has grades.
    std::string multiCopyName() const;
    // Returns "" for a number that is no grade.
    static std::string getMultiSubTypeName(int subType);
    // Returns the same dungeon in another grade, or nullptr. A trial dungeon returns itself for every grade.
    const CopyTemplateItem* getRelativeMultiDup(int grade) const;

    int copyId = 0;
    std::string name;
    Texts segmentDoor;
    int taskId = 0;
    int dropTemplateId = 0;
    int mapId = 0; // the first one
    int dupBackgroudPath = 0;
    Texts dropItems; // ids of the items shown as its drops
    int type = 0;
    int chapter = 0; // −1: in no chapter
    int minLevel = 0;
    int maxLevel = 0;
    int battleMapId = 0;
    int iconPos = 0;
    int startX = 0;
    int startY = 0;
    int subType = 0;
    int commonCopyId = 0; // the same dungeon one grade lower
    int cost = 0;
    int enterMax = 0;
};

// The dungeons in the order of the file. Look-ups return the first match.
namespace CopyTemplateList {

using Dungeons = std::vector<const CopyTemplateItem*>;

void parseData(ByteReader& in);
Dungeons& list();
const CopyTemplateItem* getCopy(int copyId);
// Returns the table's own list for type 0. For any other type it is a new list of the dungeons in that chapter, or in
// all chapters for chapter 0.
std::shared_ptr<Dungeons> getListByType(int type, int chapter = 0);

bool isFirstDupMap(int dupId, int mapId);
bool isMultiCopy(int copyId);
// True for a normal dungeon for one player, but not for an adventure.
bool isSingleCopy(int copyId);

// These return only the dungeons of the lowest grade.
Dungeons getCommonMultiCopy(int chapter = 0);
Dungeons getCommonTrialMultiCopy(int chapter = 0);
// Returns the dungeons for one player that have this sub-type.
Dungeons getSingleAdv(int subType);

} // namespace CopyTemplateList
