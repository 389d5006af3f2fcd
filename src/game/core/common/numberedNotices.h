#pragma once

#include "game/core/common/notice.h"
#include "game/core/service/Words.h"

// Results of the server whose notices are numbered texts that follow each other.
struct NumberedResults {
    int first = 1;
    int last = 0;
    int firstText = 0;
};

// Shows the notice of such a result. Any other shows nothing, and gives false.
inline bool noticeNumbered(int result, const Words& word, NumberedResults results)
{
    if (result < results.first || result > results.last) return false;
    noticeText(word(result - results.first + results.firstText));
    return true;
}
