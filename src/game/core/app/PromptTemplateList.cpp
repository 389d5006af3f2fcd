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
        PromptTemplateInfo prompt;
        prompt.promptId = row.i32();
        prompt.description = row.text();
        prompt.btnLabel = row.text();
        prompt.picPath = row.i32();
        list().add(prompt.promptId, prompt);
    });
}

const PromptTemplateInfo* getTemplate(int promptId)
{
    return list().find(promptId);
}

} // namespace PromptTemplateList
