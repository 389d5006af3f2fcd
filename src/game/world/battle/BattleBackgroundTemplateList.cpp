/*
 * Keeps the battle backgrounds in a table by system, which setup() fills from a byte stream and
 * getBgTemplateInfo() searches.
 */
#include "game/world/battle/BattleBackgroundTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"

namespace {

PerGame<Table<int, BattleBackgroundTemplateInfo>> backgrounds;

} // namespace

void BattleBackgroundTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        BattleBackgroundTemplateInfo background;
        // The reads follow the order of the stream, so they can't change places.
        background.sysId = row.i32();
        background.bgId = row.i32();
        background.isDefaultPanel = row.i8();
        backgrounds->add(background.sysId, background);
    });
}

const BattleBackgroundTemplateInfo* BattleBackgroundTemplateList::getBgTemplateInfo(int sysId)
{
    return backgrounds->find(sysId);
}
