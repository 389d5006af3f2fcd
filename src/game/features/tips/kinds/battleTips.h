#pragma once

#include "game/features/tips/NewBaseTips.h"

namespace ui {
class ProgressBarII;
}

class BattleIllusionItemInfo;
class NewTipsUtil;
class PartnerInfo;

// The tip of a figure on the battlefield. All its parts stand at fixed places. Its bars follow the figure's record
// until the tip is hidden.
class BaseFigureTip : public NewBaseDynamicTips {
public:
    explicit BaseFigureTip(Point size);
    ~BaseFigureTip() override;

    // Shows the tip in its own size. `w` has no effect.
    void show(int w = -1) override;
    void dispose() override;

protected:
    void addBar(std::string_view fill, double value, double total, Point at, bool overflow = false);
    void setBar(size_t index, double value) const;
    // Calls refresh() at each event of that type from the record.
    void follow(const Ref<Dispatcher>& record, std::string_view type);
    virtual void refresh(const Dispatcher& record) const = 0;

    Point size_;

private:
    void changed();

    std::vector<Ref<ui::ProgressBarII>> bars_;
    Ref<Dispatcher> record_;
    std::string_view eventType_;
};

// The tip of a partner, with life and fury. It is always on the battle's tip layer.
class BattlePartnerTips : public BaseFigureTip {
public:
    BattlePartnerTips() : BaseFigureTip({150, 80}) {}
    void setItemInfo(const Ref<PartnerInfo>& partner);
    Container& myParent() const override;

private:
    void refresh(const Dispatcher& record) const override;
};

// The tip of a monster, with its life and what its place in the matrix gives it.
class BattleIllusionMonsterTips : public BaseFigureTip {
public:
    BattleIllusionMonsterTips() : BaseFigureTip({200, 110}) {}
    void setItemInfo(const Ref<BattleIllusionItemInfo>& monster);

private:
    void addLabelled(std::string_view text, double y);
    void addMatrixEffect(int effectId);
    void refresh(const Dispatcher& record) const override;
};

// Adds the tip of the monsters. addPartnerTips() adds that of the partners.
void addBattleTips(NewTipsUtil& tips);
