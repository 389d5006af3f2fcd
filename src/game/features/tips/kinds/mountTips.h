#pragma once

#include "game/features/tips/NewBaseTips.h"

class NewTipsUtil;
class RideInfo;
class RidePractiseInfo;
class RideStyleCardTemplateInfo;

// The tip of a mount: nothing but the background.
class RideInfoTip : public NewBaseDynamicTips {
public:
    void setInfo(const RideInfo& /*info*/) {}
};

// The tip of one track of practice, at its level and at the next.
class RidePractiseInfoTip : public NewBaseDynamicTips {
public:
    void setRidePractiseInfo(const RidePractiseInfo& info);
};

// A look that a mount can take.
class RideStyleCardTip : public NewBaseDynamicTips {
public:
    void setCardTemplate(const RideStyleCardTemplateInfo& card);
};

void addMountTips(NewTipsUtil& tips);
