#pragma once

#include "game/core/service/LanguageManager.h"

namespace rt {
class Container;
}

// A text of the activity icons, by the end of its key.
template <class... Args> std::string iconWord(std::string_view suffix, const Args&... arguments)
{
    return LanguageManager::getWord("qorv.core.view.activityIcon.component.OneActivityIcon." + std::string(suffix),
                                    arguments...);
}

// Another caption for a button of a message box, if it has that one.
void relabelButton(const Ref<Container>& box, int flag, std::string_view caption);
