#pragma once

#include "game/core/common/tables.h"
#include "game/features/loot/DropTemplateList.h"

#include <optional>

// The tables of the turntable and of the lucky cards. A later row replaces.

// A prize of either, for a band of levels.
struct LuckPrize {
    int id = 0;
    int index = 0; // its position
    int dropId = 0;
    int minLevel = 0;
    int maxLevel = 0; // included
    int category = 0; // 0 serves all

    bool serves(int level, int wantedCategory) const;
    // The first entry of its drop for the player.
    std::optional<DropItemInfo> dropInfo() const;
};

using LuckScrollTemplateInfo = LuckPrize;

namespace LuckScrollTemplateList {

void setup(ByteReader& in);
const LuckScrollTemplateInfo* getTemplate(int id);
// By position.
std::map<int, const LuckScrollTemplateInfo*> getListByLevel(int level, int category);

} // namespace LuckScrollTemplateList

class LuckCardTemplateInfo : public LuckPrize {
public:
    // A card keeps the first that it has found.
    std::optional<DropItemInfo> dropInfo() const;

    int preciousPos = 0; // among the precious cards; 0 for an ordinary one

private:
    mutable std::optional<DropItemInfo> found_;
};

namespace LuckCardTemplateList {

void setup(ByteReader& in);
const LuckCardTemplateInfo* getTemplate(int id);
// All of them by `preciousPos`, or the precious ones by `index`.
std::vector<const LuckCardTemplateInfo*> getListByLevel(int level, int category, bool justPrecious = false);

} // namespace LuckCardTemplateList

// A count for each play.
namespace LuckCardPlayTemplateList {

void setup(ByteReader& in);
// 0 without a row.
int getTemplate(int index);
const Table<int, int>& list();

} // namespace LuckCardPlayTemplateList
