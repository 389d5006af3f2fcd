#pragma once

#include "game/features/tips/NewBaseTips.h"

class NewTipsUtil;
class PartnerInfo;
class PartnerTemplateInfo;

// A partner who can be recruited.
class PartnerTip : public NewBaseDynamicTips {
public:
    PartnerTip() : NewBaseDynamicTips(150) {}
    void setItemTemplate(const PartnerTemplateInfo& partner);

    // Returns the text without its first blank, wherever that stands.
    static std::string trim(std::string_view text);

private:
    void addGift(std::string_view labelKey, int giftId);
    void addCost(std::string_view labelKey, int needed, int owned);
};

// A partner of the player's, outside a battle.
class PartnerTip1 : public NewBaseDynamicTips {
public:
    PartnerTip1() : NewBaseDynamicTips(150) {}
    void setPatnerInfo(const PartnerInfo& partner);
};

void addPartnerTips(NewTipsUtil& tips);
