#pragma once

#include "game/features/tips/NewBaseTips.h"

class BattleBuffItemInfo;
class BuffItemInfo;
class NewTipsUtil;

// A buff that the player carries on the map. In both tips, one without its row shows nothing.
class BuffTip : public NewBaseDynamicTips {
public:
    BuffTip() : NewBaseDynamicTips(150) {}
    void setBuff(const BuffItemInfo& buff);
};

// One on a fighter; always on the battle's tip layer.
class BattleBuffTip : public NewBaseDynamicTips {
public:
    BattleBuffTip() : NewBaseDynamicTips(150) {}
    void setBuff(const BattleBuffItemInfo& buff);
    Container& myParent() const override;
};

void addBuffTips(NewTipsUtil& tips);
