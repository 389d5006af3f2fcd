/*
 * Reads rewards in message order, and a count of zero or less gives an empty list.
 */
#include "game/features/result/rewards.h"

#include "game/core/net/PackageIn.h"

RewardList readRewards(PackageIn& in, Amount amount)
{
    RewardList rewards;
    for (int count = in.readShort(); count > 0; --count) {
        RewardEntry& entry = rewards.emplace_back();
        entry.templateID = in.readInt();
        // `amount` must match the message's format, or later reads start at the wrong byte.
        entry.num = amount == Amount::wide ? in.readNumber() : in.readInt();
    }
    return rewards;
}
