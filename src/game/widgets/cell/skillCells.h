#pragma once

#include "game/widgets/cell/BaseCell.h"

class SkillItemInfo;
class SkillTemplateInfo;
class TimerEffect;

// A kind of skill; subclasses may add the small picture of its type.
class BaseSkillCell : public BaseCell {
public:
    using BaseCell::BaseCell;

    // None for a record of another kind.
    const SkillTemplateInfo* skillTemplate() const;
    void dispose() override;

protected:
    void initChildren() override;
    void showTipHandler(const PointerEvent*) override { showTip(infoValue()); }
    void hideTipHandler(const PointerEvent* event) override;

    // Replaces an earlier one. A partner's assault has none.
    void loadTypeIcon();
    void clearTypeIcon();
    virtual void createTypeIconFunc(const Ref<Bitmap>& data);

    Ref<BitmapView> typeIcon_;

private:
    PictureRef typePicture_;
};

// A learned skill with its cooldown. Lock and cooldown follow what the record announces, not how it stands when it is
// set.
class BaseSkillItemCell : public BaseSkillCell {
public:
    explicit BaseSkillItemCell(const ILayerInfo* info = nullptr, bool showLoading = true, bool autoDisposeLoader = true,
                               int fillBg = -1);
    ~BaseSkillItemCell() override;

    const Ref<SkillItemInfo>& skillInfo() const { return skillInfo_; }
    // None leaves the last picture, in grey.
    virtual void setSkillInfo(const Ref<SkillItemInfo>& skill);
    // A skill that isn't learned: grey.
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
