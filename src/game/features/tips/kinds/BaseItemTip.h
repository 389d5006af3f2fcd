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

    // Fills it, once. A price of 0 is the template's.
    void setItemTemplate(const ItemTemplateInfo& info, int price = 0);

protected:
    // `isUsing` marks it as worn. Its gems are refined to the player's own level when `gemRefineLv` is −1, and in the
    // second tip of a comparison. An item without a template leaves it empty.
    void setItemInfo(const ItemInfo& iteminfo, int price = 0, bool isUsing = false, int gemRefineLv = -1,
                     bool isInfo2 = false);

    virtual void updateInfo() = 0;
    // Marked up.
    virtual std::string getName() const;
    // A name with something smaller behind it.
    static std::string withSuffix(const std::string& name, const std::string& suffix);
    uint32_t qualityColor() const;
    bool isEquip() const;

    void addTitle() { addCommonTitle(getName(), qualityColor()); }
    void addRequirements();
    void addEquipPosition(std::string_view place);
    // An item's sockets; a template shows a single empty one.
    void addGemProperty();
    void addDescription();
    void addGetWays();
    void addSell();

    Ref<const ItemTemplateInfo> info_;
    Ref<const ItemInfo> iteminfo_; // none in the tip of a template

private:
    void addEmptySocket();
    void addGem(const ItemTemplateInfo& gem, int refinePercent);
    void addTableText(std::string_view headerKey, std::string_view text);

    int price_ = 0;
    int gemRefineLv_ = 0;
};

// Immortal weapons have these two lines too.
void addNeedCareer(NewBaseDynamicTips& tip, int needCareer);
void addNeedLevel(NewBaseDynamicTips& tip, int needLevel);

// One operator has more to say about one item, and about the mount that it grants.
bool hasOperatorLine(int itemTemplateId);
