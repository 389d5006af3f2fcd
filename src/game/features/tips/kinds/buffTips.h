#pragma once

#include "game/features/tips/NewBaseTips.h"

class BattleBuffItemInfo;
class BuffItemInfo;
class NewTipsUtil;

// A buff that the player carries on the map. For a buff without a row in its table, the tip shows only how long it
// still lasts.
class BuffTip : public NewBaseDynamicTips {
public:
    BuffTip() : NewBaseDynamicTips(150) {}
    void setBuff(const BuffItemInfo& buff);
};

// A buff on a fighter. The tip is always on the battle's tip layer, and empty for a buff without a row in its table.
class BattleBuffTip : public NewBaseDynamicTips {
public:
    BattleBuffTip() : NewBaseDynamicTips(150) {}
    void setBuff(const BattleBuffItemInfo& buff);
    Container& myParent() const override;
};

void addBuffTips(NewTipsUtil& tips);
