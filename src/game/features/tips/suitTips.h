/*
 * Declares tips built on NewBaseDynamicTips, each filled through one setter from a state that its
 * caller has worked out.
 */
#pragma once

#include "game/features/tips/NewBaseTips.h"

// Forward declarations are enough here because the setters take references. Code that reads the
// fields must include the full definitions.
struct GemMixSum;
struct GemSuitState;
struct SuitLevel;

// What the suits of worn equipment give now, and at their next tier.

class EquipStrengthTip : public NewBaseDynamicTips {
public:
    void setInfo(const SuitLevel& suit);
};

class EquipGodcastTip : public NewBaseDynamicTips {
public:
    void setInfo(const SuitLevel& suit);
};

class EquipSoulAdditionTip : public NewBaseDynamicTips {
public:
    void setInfo(const SuitLevel& suit);
};

class GemSuitTip : public NewBaseDynamicTips {
public:
    void setTip(const GemSuitState& state);
};

class TrinketGemSuitTip : public NewBaseDynamicTips {
public:
    void setTip(const GemSuitState& state);
};

class GemMixSuiteAdditionTip : public NewBaseDynamicTips {
public:
    void setTip(const GemMixSum& sum);
};
