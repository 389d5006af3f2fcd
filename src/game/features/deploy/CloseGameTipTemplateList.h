#pragma once

#include "game/core/common/tables.h"

struct CloseGameTipTemplateInfo {
    int minLevel = 0; // both included
    int maxLevel = 0;
    std::string tip;
};

// What to tell a player who is about to leave. Of the rows that cover a level the last one counts.
namespace CloseGameTipTemplateList {

void setup(ByteReader& in);
// Returns "" when no row covers the level.
std::string getTip(int level);

} // namespace CloseGameTipTemplateList
