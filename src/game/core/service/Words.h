#pragma once

#include "game/core/service/LanguageManager.h"

// Looks up language texts by the end of their keys, which all begin with `stem`. The number 12 means the end "lan12":
//     constexpr Words word{"qorv.core.utils.JSUtils."};
//     word("chargeNotOpen") + word(12)
struct Words {
    std::string key(std::string_view end) const { return std::string(stem).append(end); }

    template <class... Args> std::string operator()(std::string_view end, const Args&... arguments) const
    {
        return LanguageManager::getWord(key(end), arguments...);
    }
    template <class... Args> std::string operator()(int number, const Args&... arguments) const
    {
        return (*this)("lan" + std::to_string(number), arguments...);
    }

    std::string_view stem;
};
