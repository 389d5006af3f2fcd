#pragma once

#include "game/features/tips/kinds/BaseItemTip.h"

class NewTipsUtil;

// The tip of an item template, as for goods, rewards and drops.
class ItemTemplateTips : public BaseItemTip {
public:
    static constexpr int SHOWN_WIDTH = 220;

    ItemTemplateTips() : BaseItemTip(200) {}

protected:
    // Adds what stands beneath the sockets of ordinary equipment.
    virtual void addImprovements() {}

private:
    void updateInfo() override;
    void addCanStrengthTo();
    void addProperty();
    void addWingProperty();
    void addEquipProperty();
};

// The tip of an item that somebody owns.
class ItemInfoTips : public ItemTemplateTips {
public:
    using BaseItemTip::setItemInfo;

private:
    std::string getName() const override;
    void addImprovements() override;
    void addEquipSoulProperty();
    void addPolishProperty();
};

// Adds the tips of item templates and items, also those of honour equipment.
void addItemTips(NewTipsUtil& tips);
