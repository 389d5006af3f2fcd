#include "game/features/hud/prompts/BelowTexttemplateList.h"

#include "game/core/common/PerGame.h"

void BelowTexttemplateInfo::parseData(ByteReader& row)
{
    id = row.i32();
    type = row.i32();
    value = row.i32();
    text = row.text();
    other = row.text();
}

namespace BelowTexttemplateList {

namespace {

struct Prompts {
    Rows byId;
    std::map<int, Rows> byType;
};
PerGame<Prompts> prompts;

BelowTexttemplateInfo* rowOf(const Rows* rows, int key)
{
    const auto* row = rows ? rows->find(key) : nullptr;
    return row ? row->get() : nullptr;
}

} // namespace

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto prompt = create<BelowTexttemplateInfo>();
        prompt->parseData(row);
        prompts->byId.add(prompt->id, prompt);
        prompts->byType[prompt->type].add(prompt->value, prompt);
    });
}

BelowTexttemplateInfo* getById(int id)
{
    return rowOf(&prompts->byId, id);
}

const Rows* getList(int type)
{
    const auto found = prompts->byType.find(type);
    return found == prompts->byType.end() ? nullptr : &found->second;
}

BelowTexttemplateInfo* find(int type, int value)
{
    return rowOf(getList(type), value);
}

} // namespace BelowTexttemplateList
