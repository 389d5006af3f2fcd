#pragma once

#include "game/features/tips/NewBaseTips.h"

class ItemInfo;
class ItemTemplateInfo;

// The sections that the tips of ordinary items and of honour equipment share, for a template and for an item of it.
class BaseItemTip : public NewBaseDynamicTips {
public:
    static constexpr int GEM_PIC_SIZE = 15;

    explicit BaseItemTip(int forceWidth);
    ~BaseItemTip() override;

    // Fills the tip. Call this only once. A price of 0 stands for the template's price.
    void setItemTemplate(const ItemTemplateInfo& info, int price = 0);

protected:
    // `isUsing` marks the item as worn. Its gems are refined to the player's own level when `gemRefineLv` is −1, and
    // with `isInfo2`, which is for the second tip of a comparison. An item without a template leaves the tip empty.
    void setItemInfo(const ItemInfo& iteminfo, int price = 0, bool isUsing = false, int gemRefineLv = -1,
                     bool isInfo2 = false);

    virtual void updateInfo() = 0;
    // Returns the name, marked up.
    virtual std::string getName() const;
    // Returns the name with a smaller text behind it.
    static std::string withSuffix(const std::string& name, const std::string& suffix);
    uint32_t qualityColor() const;
    bool isEquip() const;

    void addTitle() { addCommonTitle(getName(), qualityColor()); }
    void addRequirements();
    void addEquipPosition(std::string_view place);
    // Adds the item's sockets. For a template this is a single empty one.
    void addGemProperty();
    void addDescription();
    void addGetWays();
    void addSell();

    Ref<const ItemTemplateInfo> info_;
    Ref<const ItemInfo> iteminfo_; // nullptr in the tip of a template

private:
    void addEmptySocket();
    void addGem(const ItemTemplateInfo& gem, int refinePercent);
    void addTableText(std::string_view headerKey, std::string_view text);

    int price_ = 0;
    int gemRefineLv_ = 0;
};

// These lines are for the tips of immortal weapons, too.
void addNeedCareer(NewBaseDynamicTips& tip, int needCareer);
void addNeedLevel(NewBaseDynamicTips& tip, int needLevel);

// Returns whether the tips of that item, and of the mount that it grants, have an additional line. One operator wants
// it for one item.
bool hasOperatorLine(int itemTemplateId);
