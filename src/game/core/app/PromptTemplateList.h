#pragma once

#include "game/core/common/tables.h"

struct PromptTemplateInfo {
    int promptId = 0;
    std::string description;
    std::string btnLabel;
    int picPath = 0; // number of the picture
};

// The prompts that the feature modules show. Of two rows with one id the later one counts.
namespace PromptTemplateList {

void setup(ByteReader& in);
Table<int, PromptTemplateInfo>& list();
const PromptTemplateInfo* getTemplate(int promptId);

} // namespace PromptTemplateList
