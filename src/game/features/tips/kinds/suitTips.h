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
    // Returns one tip that all callers share. Once that has been hidden, the next call makes a new one.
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

// What the player's saint beasts give together. That depends on the level to which all four are awake.
class SaBeastAwakeSuitTip : public NewBaseDynamicTips {
public:
    void setInfo();
};

// Adds the SaBeastAwakeSuitTip. The role sheet builds the other tips itself.
void addSuitTips(NewTipsUtil& tips);
