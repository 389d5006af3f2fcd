#pragma once

#include "game/core/common/notice.h"
#include "game/core/service/Words.h"

// A range of server results whose notices are texts with consecutive numbers. `firstText` belongs to `first`.
struct NumberedResults {
    int first = 1;
    int last = 0;
    int firstText = 0;
};

// Shows the notice for a result in the range. For any other result it shows nothing and returns false.
inline bool noticeNumbered(int result, const Words& word, NumberedResults results)
{
    if (result < results.first || result > results.last) return false;
    noticeText(word(result - results.first + results.firstText));
    return true;
}
