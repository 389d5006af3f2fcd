#pragma once

#include "game/features/tips/NewBaseTips.h"

namespace ui {
class ProgressBarII;
}

class BattleIllusionItemInfo;
class NewTipsUtil;
class PartnerInfo;

// A figure on the battlefield: all stands at fixed places, and the bars follow its record until the tip is hidden.
class BaseFigureTip : public NewBaseDynamicTips {
public:
    explicit BaseFigureTip(Point size);
    ~BaseFigureTip() override;

    // In its own size, whatever is asked for.
    void show(int w = -1) override;
    void dispose() override;

protected:
    void addBar(std::string_view fill, double value, double total, Point at, bool overflow = false);
    void setBar(size_t index, double value) const;
    // At each such event of the record.
    void follow(const Ref<Dispatcher>& record, std::string_view type);
    virtual void refresh(const Dispatcher& record) const = 0;

    Point size_;

private:
    void changed();

    std::vector<Ref<ui::ProgressBarII>> bars_;
    Ref<Dispatcher> record_;
    std::string_view eventType_;
};

// Life and fury; always on the battle's tip layer.
class BattlePartnerTips : public BaseFigureTip {
public:
    BattlePartnerTips() : BaseFigureTip({150, 80}) {}
    void setItemInfo(const Ref<PartnerInfo>& partner);
    Container& myParent() const override;

private:
    void refresh(const Dispatcher& record) const override;
};

// Life, and what its place in the matrix gives it.
class BattleIllusionMonsterTips : public BaseFigureTip {
public:
    BattleIllusionMonsterTips() : BaseFigureTip({200, 110}) {}
    void setItemInfo(const Ref<BattleIllusionItemInfo>& monster);

private:
    void addLabelled(std::string_view text, double y);
    void addMatrixEffect(int effectId);
    void refresh(const Dispatcher& record) const override;
};

// That of the monsters; the partners' comes with their other tips.
void addBattleTips(NewTipsUtil& tips);
