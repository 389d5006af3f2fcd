/*
 * Stamps a notice that can expire with its time of creation.
 */
#include "game/features/hud/notices/noticeData.h"

#include "runtime/base/clock.h"

#include <algorithm>

// The stamp is at least 1, because expired() reads 0 as "never".
BaseIconData::BaseIconData(int life) : startTimer(life > 0 ? std::max<int64_t>(clock::millis(), 1) : 0), timeLen(life)
{
}
