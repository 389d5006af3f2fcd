/*
 * Tells whether a ladder is finished, resets it, and lets a pack be read by property name.
 */
#include "game/features/reward/charge/ladders.h"

#include <algorithm>

bool ChargeInfoBase::getAll() const
{
    // An open ladder without steps also counts as claimed.
    return isOpen == 1 && std::ranges::all_of(awardDic, [](const auto& step) { return step.second.state == HAS_GET; });
}

void ChargeInfoBase::clear()
{
    accCount = 0;
    nextIndex = 1;
    isOpen = 0;
    awardDic.clear();
}

Value FeedbackPackInfo::property(std::string_view name) const
{
    if (name == "index") return index;
    if (name == "times") return times;
    return {};
}
