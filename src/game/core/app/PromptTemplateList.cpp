/*
 * Reads the prompt rows into a table keyed by promptId, which getTemplate() then searches.
 */
#include "game/core/app/PromptTemplateList.h"

#include "game/core/common/PerGame.h"

Table<int, PromptTemplateInfo>& PromptTemplateList::list()
{
    static PerGame<Table<int, PromptTemplateInfo>> prompts;
    return prompts();
}

void PromptTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        // Each read moves the reader on, so these four must keep the order of the columns in the
        // row.
        PromptTemplateInfo prompt;
        prompt.promptId = row.i32();
        prompt.description = row.text();
        prompt.btnLabel = row.text();
        prompt.picPath = row.i32();
        list().add(prompt.promptId, prompt);
    });
}

const PromptTemplateInfo* PromptTemplateList::getTemplate(int promptId)
{
    return list().find(promptId);
}
