/*
 * Implements two layers of skill cell. The lower one can load a second, small picture for the
 * skill's type; the upper one binds the cell to a learned skill and its cooldown. setSkillInfo()
 * swaps the record through follow(), unlocks the cell, prepares the timer effect and hands the
 * template to the base class. After that the record's events drive the lock and the timer, until
 * follow() is given another record or nullptr.
 */
#include "game/widgets/cell/skillCells.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/service/PathManager.h"
#include "game/features/skill/SkillItemInfo.h"
#include "game/widgets/cell/TimerEffect.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/lists.h"

void BaseSkillCell::initChildren()
{
    BaseCell::initChildren();
    typeIcon_ = create<BitmapView>();
    add(typeIcon_);
}

const SkillTemplateInfo* BaseSkillCell::skillTemplate() const
{
    return cast<const SkillTemplateInfo>(info());
}

void BaseSkillCell::loadTypeIcon()
{
    // Comes before the test, so that a cell whose new record has no type icon doesn't keep the
    // earlier one.
    clearTypeIcon();
    const auto* skill = skillTemplate();
    if (!skill || skill->battleScript == SkillTemplateList::SCRIPT_PARTNER_ASSAULT) return;
    typePicture_.load(api().pathManager->getSkillIconPath(SkillTemplateList::getTypeIconPath(skill->iconType)),
                      [this](const Ref<Bitmap>& data) { createTypeIconFunc(data); });
}

void BaseSkillCell::createTypeIconFunc(const Ref<Bitmap>& data)
{
    typeIcon_->setBitmap(data);
    // Adding the icon again puts it above whatever was added since initChildren().
    add(typeIcon_);
}

void BaseSkillCell::clearTypeIcon()
{
    typePicture_.release();
    typeIcon_->setBitmap(nullptr);
}

void BaseSkillCell::hideTipHandler(const PointerEvent*)
{
    if (info()) hideTip();
}

void BaseSkillCell::dispose()
{
    // The load callback holds a bare `this`, so the type picture is released before the base class
    // is disposed.
    clearTypeIcon();
    BaseCell::dispose();
}

// --- Learned skills ---

BaseSkillItemCell::BaseSkillItemCell(const ILayerInfo* info, bool showLoading, bool autoDisposeLoader, int fillBg)
    : BaseSkillCell(info, showLoading, autoDisposeLoader, fillBg, {2, 2, 51, 50})
{
}

BaseSkillItemCell::~BaseSkillItemCell() = default;

void BaseSkillItemCell::setSkillInfo(const Ref<SkillItemInfo>& skill)
{
    if (skill == skillInfo_) return;
    follow(skill);
    // A new record unlocks the cell and nullptr locks it.
    setLocked(!skillInfo_);
    if (!skillInfo_) return;

    const auto* kind = skillInfo_->getTemplate();
    // Without a template the cooldown is 0, and the effect is still created, because
    // cooldownChanged() relies on it.
    const int cooldown = kind ? kind->coldDownTime() : 0;
    if (timerEffect_) {
        // An effect left from the previous skill is reused. setTime() stops its run if the length
        // differs from the time left.
        timerEffect_->setTime(cooldown);
    } else {
        timerEffect_ = create<TimerEffect>(cooldown, figureBound_);
        add(timerEffect_);
    }
    BaseSkillCell::setInfo(kind); // BaseSkillItemCell::setInfo() would lock the cell
}

void BaseSkillItemCell::follow(const Ref<SkillItemInfo>& skill)
{
    using Update = SkillItemInfoUpdateEvent;
    if (const auto earlier = std::exchange(skillInfo_, skill)) {
        earlier->off(Update::LOCKUPDATE, this, &BaseSkillItemCell::lockChanged);
        earlier->off(Update::COOLDOWN_UPDATE, this, &BaseSkillItemCell::cooldownChanged);
    }
    if (skillInfo_) {
        skillInfo_->on(Update::LOCKUPDATE, this, &BaseSkillItemCell::lockChanged);
        skillInfo_->on(Update::COOLDOWN_UPDATE, this, &BaseSkillItemCell::cooldownChanged);
    } else {
        // The effect lives as long as the cell has a record. That is why cooldownChanged() can use
        // it after testing skillInfo_ alone.
        ui::disposePart(timerEffect_);
    }
}

void BaseSkillItemCell::setInfo(const ILayerInfo* info)
{
    BaseSkillCell::setInfo(info);
    setLocked(true);
}

void BaseSkillItemCell::lockChanged()
{
    if (skillInfo_) setLocked(skillInfo_->lock());
}

void BaseSkillItemCell::cooldownChanged()
{
    if (!skillInfo_) return;
    const bool cooling = skillInfo_->isInCooldown();
    // The cell ignores the pointer for as long as the skill cools down.
    setTakesPointer(!cooling);
    if (cooling)
        timerEffect_->begin();
    else
        timerEffect_->stop();
}

void BaseSkillItemCell::createPicComplete(const Ref<Bitmap>& data)
{
    BaseSkillCell::createPicComplete(data);
    // Keeps the dark sector above the picture that has just arrived.
    if (timerEffect_) add(timerEffect_);
}

void BaseSkillItemCell::setSelected(bool selected)
{
    if (changed(selected_, selected)) setFilters(selected ? Filters{glow(0xFFFFFF, 1, 4, 4, 4)} : Filters{});
}

Value BaseSkillItemCell::getSourceData() const
{
    return skillInfo_;
}

void BaseSkillItemCell::showTipHandler(const PointerEvent*)
{
    showTip(skillInfo_ ? Value(skillInfo_) : infoValue());
}

void BaseSkillItemCell::hideTipHandler(const PointerEvent*)
{
    if (skillInfo_ || info()) hideTip();
}

void BaseSkillItemCell::dispose()
{
    // Ends the subscriptions first, so that no record event reaches a disposed cell.
    follow(nullptr);
    BaseSkillCell::dispose();
}
