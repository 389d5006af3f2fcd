/*
 * Reads the anniversary gifts row by row into a table kept per game, and hands that table out for
 * lookup. The columns have to be read in the order id, dropId, title.
 */
#include "game/features/marriage/MarryMemoryTemplateList.h"

#include "game/core/common/PerGame.h"

namespace {

PerGame<Table<int, MarryMemoryTemplateInfo>> gifts;

} // namespace

void MarryMemoryTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        MarryMemoryTemplateInfo gift;
        gift.id = row.i8();
        gift.dropId = row.i32();
        gift.title = row.text();
        gifts->add(gift.id, gift);
    });
}

const Table<int, MarryMemoryTemplateInfo>& MarryMemoryTemplateList::list()
{
    return gifts();
}
