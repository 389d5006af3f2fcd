/*
 * Today() returns what later() gives for its qualified name.
 */
#include "game/features/reward/SignData.h"

#include "game/core/common/later.h"

bool SignData::Today()
{
    return later("SignData::Today");
}
