#pragma once

#include "game/features/tips/NewBaseTips.h"

class NewTipsUtil;
class StweaponItem;
class StweaponTemplateInfo;
struct RandomProps;

// A kind of immortal weapon.
class ImmortalsTemplateTip : public NewBaseDynamicTips {
public:
    void setItemTemplate(const StweaponTemplateInfo& info);

protected:
    void updateInfo(const StweaponTemplateInfo& info, const RandomProps& polished);

private:
    void addRandomPros(const StweaponTemplateInfo& info, const RandomProps& polished);
};

// One that somebody owns, with what polishing has given it.
class ImmortalsItemTip : public ImmortalsTemplateTip {
public:
    void setItemInfo(const StweaponItem& iteminfo);
};

void addWeaponTips(NewTipsUtil& tips);
