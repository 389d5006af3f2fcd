/*
 * Reads the prompt table into two indexes, one by id and one by type and then value, and answers
 * lookups from them. Both belong to the current game.
 */
#include "game/features/hud/prompts/BelowTexttemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"

// Each read takes the next field, so the order here must match the columns.
void BelowTexttemplateInfo::parseData(ByteReader& row)
{
    id = row.i32();
    type = row.i32();
    value = row.i32();
    text = row.text();
    other = row.text();
}

namespace {

struct Prompts {
    BelowTexttemplateList::Rows byId;
    std::map<int, BelowTexttemplateList::Rows> byType;
};
PerGame<Prompts> prompts;

} // namespace

void BelowTexttemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto prompt = create<BelowTexttemplateInfo>();
        prompt->parseData(row);
        // Both indexes hold the same object, so a state set through one lookup shows in the other.
        prompts->byId.add(prompt->id, prompt);
        prompts->byType[prompt->type].add(prompt->value, prompt);
    });
}

BelowTexttemplateInfo* BelowTexttemplateList::getById(int id)
{
    return rowAt(prompts->byId, id);
}

const BelowTexttemplateList::Rows* BelowTexttemplateList::getList(int type)
{
    return rowAt(prompts->byType, type);
}

BelowTexttemplateInfo* BelowTexttemplateList::find(int type, int value)
{
    const auto* rows = getList(type);
    return rows ? rowAt(*rows, value) : nullptr;
}
