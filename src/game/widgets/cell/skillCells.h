#pragma once

#include "game/widgets/cell/BaseCell.h"

class SkillItemInfo;
class SkillTemplateInfo;
class TimerEffect;

// Shows a skill template. Subclasses may add the small icon of the skill's type.
class BaseSkillCell : public BaseCell {
public:
    using BaseCell::BaseCell;

    // Returns nullptr when the cell's record isn't a skill.
    const SkillTemplateInfo* skillTemplate() const;
    void dispose() override;

protected:
    void initChildren() override;
    void showTipHandler(const PointerEvent*) override { showTip(infoValue()); }
    void hideTipHandler(const PointerEvent* event) override;

    // Loads the type icon of the present skill in place of an earlier one. A partner's assault has no type icon.
    void loadTypeIcon();
    void clearTypeIcon();
    virtual void createTypeIconFunc(const Ref<Bitmap>& data);

    Ref<BitmapView> typeIcon_;

private:
    PictureRef typePicture_;
};

// A learned skill with its cooldown. The cell locks and cools down when the record announces it; setSkillInfo() doesn't
// read whether the skill is locked or cooling down already.
class BaseSkillItemCell : public BaseSkillCell {
public:
    explicit BaseSkillItemCell(const ILayerInfo* info = nullptr, bool showLoading = true, bool autoDisposeLoader = true,
                               int fillBg = -1);
    ~BaseSkillItemCell() override;

    const Ref<SkillItemInfo>& skillInfo() const { return skillInfo_; }
    // For nullptr the last picture stays, in grey.
    virtual void setSkillInfo(const Ref<SkillItemInfo>& skill);
    // Shows a skill that isn't learned, in grey.
    void setInfo(const ILayerInfo* info) override;
    bool selected() const { return selected_; }
    void setSelected(bool selected);

    int getSourceType() const override { return CellType::SKILLCELL; }
    Value getSourceData() const override;
    void dispose() override;

protected:
    void createPicComplete(const Ref<Bitmap>& data) override;
    void showTipHandler(const PointerEvent* event) override;
    void hideTipHandler(const PointerEvent* event) override;

private:
    void follow(const Ref<SkillItemInfo>& skill);
    void lockChanged();
    void cooldownChanged();

    Ref<SkillItemInfo> skillInfo_;
    Ref<TimerEffect> timerEffect_; // while there is a skill
    bool selected_ = false;
};
