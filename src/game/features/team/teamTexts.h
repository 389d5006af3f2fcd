#pragma once

#include "game/core/common/notice.h"

// The numbered language texts of one of the teams' handlers.
struct TeamTexts {
    std::string_view handler; // with its package, if it has one: "dup.MultiDupExitRoomSocketHandler"

    template <class... Args> std::string operator()(int number, const Args&... arguments) const
    {
        const std::string key = "qorv.core.socketHandlers.team." + std::string(handler) + ".lan";
        return LanguageManager::getWord(key + std::to_string(number), arguments...);
    }

    // The results 1 to `last` have the texts from 0 on; any other shows nothing.
    void noticeRefusal(int result, int last) const
    {
        if (result >= 1 && result <= last) noticeText((*this)(result - 1));
    }
};
