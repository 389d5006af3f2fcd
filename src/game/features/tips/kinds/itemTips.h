#pragma once

#include "game/features/tips/kinds/BaseItemTip.h"

class NewTipsUtil;

// An item as the tables describe it: goods, rewards, drops.
class ItemTemplateTips : public BaseItemTip {
public:
    static constexpr int SHOWN_WIDTH = 220;

    ItemTemplateTips() : BaseItemTip(200) {}

protected:
    // Beneath the sockets of ordinary equipment.
    virtual void addImprovements() {}

private:
    void updateInfo() override;
    void addCanStrengthTo();
    void addProperty();
    void addWingProperty();
    void addEquipProperty();
};

// An item that somebody owns.
class ItemInfoTips : public ItemTemplateTips {
public:
    using BaseItemTip::setItemInfo;

private:
    std::string getName() const override;
    void addImprovements() override;
    void addEquipSoulProperty();
    void addPolishProperty();
};

// The tips of item templates and items, honour equipment too.
void addItemTips(NewTipsUtil& tips);
