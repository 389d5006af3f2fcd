#include "game/core/app/PromptTemplateList.h"

#include "game/core/common/PerGame.h"

namespace PromptTemplateList {

Table<int, PromptTemplateInfo>& list()
{
    static PerGame<Table<int, PromptTemplateInfo>> prompts;
    return prompts();
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const int id = row.i32();
        list().add(id, {id, row.text(), row.text(), row.i32()});
    });
}

const PromptTemplateInfo* getTemplate(int promptId)
{
    return list().find(promptId);
}

} // namespace PromptTemplateList
