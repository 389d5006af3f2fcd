#pragma once

#include "game/core/common/tables.h"
#include "game/features/loot/DropTemplateList.h"

#include <optional>

// The tables of the turntable and of the lucky cards. Of two rows with one id the later one counts.

// A prize of the turntable or of the cards, for a range of player levels.
struct LuckPrize {
    int id = 0;
    int index = 0; // position on the turntable or among the cards
    int dropId = 0;
    int minLevel = 0;
    int maxLevel = 0; // included
    int category = 0; // 0 fits every category

    bool serves(int level, int wantedCategory) const;
    // Returns the first entry of the prize's drop for the own player, or none.
    std::optional<DropItemInfo> dropInfo() const;
};

using LuckScrollTemplateInfo = LuckPrize;

namespace LuckScrollTemplateList {

void setup(ByteReader& in);
const LuckScrollTemplateInfo* getTemplate(int id);
// Returns the prizes by position.
std::map<int, const LuckScrollTemplateInfo*> getListByLevel(int level, int category);

} // namespace LuckScrollTemplateList

class LuckCardTemplateInfo : public LuckPrize {
public:
    // Once an entry is found, the card keeps returning it.
    std::optional<DropItemInfo> dropInfo() const;

    int preciousPos = 0; // among the precious cards; 0 for an ordinary one

private:
    mutable std::optional<DropItemInfo> found_;
};

namespace LuckCardTemplateList {

void setup(ByteReader& in);
const LuckCardTemplateInfo* getTemplate(int id);
// Returns all cards sorted by `preciousPos`, or only the precious ones sorted by `index`.
std::vector<const LuckCardTemplateInfo*> getListByLevel(int level, int category, bool justPrecious = false);

} // namespace LuckCardTemplateList

// A count for each play.
namespace LuckCardPlayTemplateList {

void setup(ByteReader& in);
// Returns 0 when there is no row.
int getTemplate(int index);
const Table<int, int>& list();

} // namespace LuckCardPlayTemplateList
