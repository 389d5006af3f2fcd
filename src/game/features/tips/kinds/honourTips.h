#pragma once

#include "game/core/loader/PictureRef.h"
#include "game/features/tips/kinds/BaseItemTip.h"

struct EquipLvAddtionTemplateInfo;

// The tip of honour equipment, which is the mark and the command. Both rise in stars and dip levels, and together they
// make a suit.
class HonorEquipTemplateTip : public BaseItemTip {
public:
    static constexpr int STAR_AMOUNT = 10;
    static constexpr Point STAR_POSITION{12, 45};

    explicit HonorEquipTemplateTip(int forceWidth = 200) : BaseItemTip(forceWidth) {}
    void dispose() override;

protected:
    bool canStarUp() const;
    virtual std::string getMaxLevel() const;
    // Adds the line of one base attribute.
    virtual void addEquipProperty(const std::string& name, int base);
    // Returns what the item's wearer has at that place, or nullptr when the item isn't worn.
    virtual const ItemInfo* wornAt(int /*place*/) const { return nullptr; }

private:
    void updateInfo() override;
    void addStar();
    void loadStars(PictureRef& file, int look, int from, int to);
    const ItemInfo* wornFor(const ItemTemplateInfo* part) const;
    void addSuitProperty();
    void addSuit(const EquipLvAddtionTemplateInfo& suit);
    void addDipSuitProperty();

    PictureRef starBg_;
    PictureRef grayStar_;
    PictureRef litStar_;
};

class HonorEquipTip : public HonorEquipTemplateTip {
public:
    static constexpr int SHOWN_WIDTH = 250;

    HonorEquipTip() : HonorEquipTemplateTip(240) {}
    using BaseItemTip::setItemInfo;

private:
    std::string getName() const override;
    std::string getMaxLevel() const override;
    void addEquipProperty(const std::string& name, int base) override;
    const ItemInfo* wornAt(int place) const override;
};
