#pragma once

#include "game/features/tips/NewBaseTips.h"

class NewTipsUtil;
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
    // One for all who ask, until it has been hidden.
    static EquipGodcastTip& getInstance();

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

// Of the player's saint beasts, as far as all four are awake.
class SaBeastAwakeSuitTip : public NewBaseDynamicTips {
public:
    void setInfo();
};

// The last of these; the role sheet builds the others itself.
void addSuitTips(NewTipsUtil& tips);
