/*
 * Each setter passes its own qualified name to later() and leaves its argument unread.
 */
#include "game/features/tips/suitTips.h"

#include "game/core/common/later.h"

void EquipStrengthTip::setInfo(const SuitLevel&)
{
    // The name is a plain string, so renaming the class or the method means changing it here too.
    later("EquipStrengthTip::setInfo");
}

void EquipGodcastTip::setInfo(const SuitLevel&)
{
    later("EquipGodcastTip::setInfo");
}

void EquipSoulAdditionTip::setInfo(const SuitLevel&)
{
    later("EquipSoulAdditionTip::setInfo");
}

void GemSuitTip::setTip(const GemSuitState&)
{
    later("GemSuitTip::setTip");
}

void TrinketGemSuitTip::setTip(const GemSuitState&)
{
    later("TrinketGemSuitTip::setTip");
}

void GemMixSuiteAdditionTip::setTip(const GemMixSum&)
{
    later("GemMixSuiteAdditionTip::setTip");
}
