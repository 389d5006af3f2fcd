#pragma once

#include "game/features/tips/NewBaseTips.h"

class NewTipsUtil;
class StweaponItem;
class StweaponTemplateInfo;
struct RandomProps;

// The tip of an immortal weapon's template.
class ImmortalsTemplateTip : public NewBaseDynamicTips {
public:
    void setItemTemplate(const StweaponTemplateInfo& info);

protected:
    void updateInfo(const StweaponTemplateInfo& info, const RandomProps& polished);

private:
    void addRandomPros(const StweaponTemplateInfo& info, const RandomProps& polished);
};

// The tip of an immortal weapon that somebody owns, with what polishing has given it.
class ImmortalsItemTip : public ImmortalsTemplateTip {
public:
    void setItemInfo(const StweaponItem& iteminfo);
};

void addWeaponTips(NewTipsUtil& tips);
