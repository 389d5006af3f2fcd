#pragma once

#include "game/core/service/LanguageManager.h"

// The language texts that belong to one kind of tip or menu, by the end of their key: "PlayerTip.lan0".
inline std::string tipKey(std::string_view name)
{
    return "qorv.core.view.tips.tipsItems." + std::string(name);
}

template <class... Args> std::string tipWord(std::string_view name, const Args&... arguments)
{
    return LanguageManager::getWord(tipKey(name), arguments...);
}
