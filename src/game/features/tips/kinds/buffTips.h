#pragma once

#include "game/features/tips/NewBaseTips.h"

class BattleBuffItemInfo;
class BuffItemInfo;
class NewTipsUtil;

// A buff that the player carries on the map. One without its row shows only how long it lasts.
class BuffTip : public NewBaseDynamicTips {
public:
    BuffTip() : NewBaseDynamicTips(150) {}
    void setBuff(const BuffItemInfo& buff);
};

// One on a fighter; always on the battle's tip layer. Without its row it shows nothing.
class BattleBuffTip : public NewBaseDynamicTips {
public:
    BattleBuffTip() : NewBaseDynamicTips(150) {}
    void setBuff(const BattleBuffItemInfo& buff);
    Container& myParent() const override;
};

void addBuffTips(NewTipsUtil& tips);
