/*
 * Keeps the table of tips in file order, which getTip() relies on.
 */
#include "game/features/deploy/CloseGameTipTemplateList.h"

#include "game/core/common/PerGame.h"

namespace {

PerGame<RowList<CloseGameTipTemplateInfo>> rows;

} // namespace

void CloseGameTipTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        CloseGameTipTemplateInfo info;
        info.minLevel = row.i32();
        info.maxLevel = row.i32();
        info.tip = row.text();
        rows->add(std::move(info));
    });
}

std::string CloseGameTipTemplateList::getTip(int level)
{
    std::string tip;
    // Runs on after a match: with rows for 1 to 30 and 20 to 40, level 25 gets the second tip.
    for (const auto& row : rows())
        if (row.minLevel <= level && level <= row.maxLevel) tip = row.tip;
    return tip;
}
