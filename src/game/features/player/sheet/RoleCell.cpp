/*
 * Shows the piece worn in one place, with its captions, highlight and improvement buttons, and
 * answers the pointer and drops. A new item, a change of the player's level and a change in the
 * bag all lead to refresh(), which derives the whole display from the current item. The labels
 * exist from initChildren() to dispose(), and countLabel_ serves as the sign that the cell is in
 * use. The highlight is borrowed from a pool shared with other cells, so its listener and its
 * return need care.
 */
#include "game/features/player/sheet/RoleCell.h"

#include "game/core/app/GlobalData.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/art/effectPools.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/DragActionType.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemTables.h"
#include "game/features/player/sheet/equipSteps.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/skin/HoverTip.h"
#include "game/widgets/skin/layout/BitmapDataCache.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "game/world/effect/NavigationEffect.h"

using LanguageManager::getWord;

namespace {

// Returns the level of a trinket, and 0 for any other item.
int advancement(const ItemInfo& item)
{
    const auto* kind = item.getTemplate();
    return kind && kind->isTrinket() ? kind->item_leve : 0;
}

// levelCaption("+", 9) gives "+9". Zero or less gives an empty text, so a piece without a level
// shows no caption.
std::string levelCaption(std::string_view sign, int level)
{
    return level > 0 ? std::string(sign) + std::to_string(level) : "";
}

} // namespace

// A button that opens one way to improve the cell's piece.
class EquipStepButton : public ui::MBitmapButton {
public:
    static constexpr double PLAIN_SIZE = 14; // while its art is missing

    EquipStepButton(const EquipStep& step, Ref<ItemInfo> item, RoleCell& cell)
        : MBitmapButton(AssetUtil::getPicture(step.face, PLAIN_SIZE, PLAIN_SIZE)), step_(step), item_(std::move(item)),
          cell_(&cell)
    {
    }

    void init() override
    {
        MBitmapButton::init();
        // The step names the middle of the button, while move() sets its origin: with a centre at
        // x 30 and a width of 14, x becomes 23.
        move(step_.centre.x - width() / 2, step_.centre.y - height() / 2);
        on(ev::click, this, &EquipStepButton::clicked);
        tip_ = create<HoverTip>(*this, [this](Point at) { showTip(at); });
        // Not every step has a check for materials, so hasMaterials is tested before it is called.
        if (step_.hasMaterials && step_.hasMaterials(*item_)) NavigationEffect::addEffect(this);
    }

    void dispose() override
    {
        const Ref<EquipStepButton> held(this);
        off(ev::click, this, &EquipStepButton::clicked);
        // The tip's callback captures a bare `this`, so the tip is given up together with the
        // button.
        tip_ = nullptr;
        NavigationEffect::removeEffect(this);
        MBitmapButton::dispose();
    }

private:
    void clicked(Event& event)
    {
        event.stopNow(); // or the cell would be clicked too
        step_.open(*item_);
    }

    void showTip(Point at) const
    {
        // The cell may be gone by now; the ordinary text is used then, as it is for a step without
        // a text of its own for honour places.
        const auto cell = cell_.lock();
        const bool forHonour = cell && isHonourPlace(cell->place) && !step_.honourTipKey.empty();
        NewTipsUtil::getInstance().show(getWord(forHonour ? step_.honourTipKey : step_.tipKey), nullptr,
                                        {at.x + step_.tipOffset, at.y + step_.tipOffset, 0, 0});
    }

    // Only a reference is kept, so the list behind equipSteps() must outlive every button.
    const EquipStep& step_;
    Ref<ItemInfo> item_;
    // Weak, because the cell owns its buttons, and a strong reference back would keep both alive
    // for good.
    Weak<RoleCell> cell_;
    Ref<HoverTip> tip_;
};

const ui::LabelStyle& RoleCell::LABELTYPE()
{
    // Built on the first call and then shared by all cells.
    static const ui::LabelStyle style(
        ui::formatWith(ui::textFormat(14, 0xF6FF00, FontType::FONT_HEITI), {.bold = true}), {ui::softOutline(4.5)});
    return style;
}

RoleCell::RoleCell(ClickHandler clickHandler, ClickHandler doubleClickHandler, const Rect& figureBound)
    : BaseItemInfoCell(nullptr, true, true, -1, figureBound), clickHandler_(std::move(clickHandler)),
      doubleClickHandler_(std::move(doubleClickHandler))
{
}

RoleCell::~RoleCell() = default;

void RoleCell::initChildren()
{
    BaseItemInfoCell::initChildren();
    countLabel_ = create<ui::MAssetLabel>("", ui::MAssetLabel::LABELTYPE1);
    countLabel_->move(20, 23);
    add(countLabel_);
    levelLabel_ = create<ui::MAssetLabel>("", LABELTYPE(), TextField::AutoSize::left);
    levelLabel_->move(2, 23);
    add(levelLabel_);
}

// What may be done with a piece depends on the player's level and on what is in the bag.
void RoleCell::initEvent()
{
    BaseItemInfoCell::initEvent();
    bus::common().on(CommonModuleEvent::UPGRADE, this, &RoleCell::refresh);
    game().bagInfo->on(BagInfoUpdateEvent::ITEM_UPDATE, this, &RoleCell::refresh);
}

void RoleCell::removeEvent()
{
    // Must mirror initEvent(): the bus and the bag model serve more than this cell, and a listener
    // left there would go on calling it.
    bus::common().off(CommonModuleEvent::UPGRADE, this, &RoleCell::refresh);
    game().bagInfo->off(BagInfoUpdateEvent::ITEM_UPDATE, this, &RoleCell::refresh);
    BaseItemInfoCell::removeEvent();
}

// --- The piece ---

void RoleCell::setItemInfo(const Ref<ItemInfo>& item)
{
    // Without labels the cell is not built yet or already disposed of. The item is then dropped,
    // not kept for later.
    if (!countLabel_) return;
    const Ref<RoleCell> held(this);
    BaseItemInfoCell::setItemInfo(item);
    refresh();
}

void RoleCell::refresh()
{
    if (!countLabel_) return;
    const ItemInfo* item = itemInfo().get();
    const bool isEquip = item && item->isEquip();
    // All buttons go before any are added, so repeated refreshes don't stack up duplicates.
    removeButtons();
    // An empty cell gets the hand cursor where a furnace can supply the piece.
    setHandCursor(!item && leadsToFurnace());
    countLabel_->setValue(levelCaption("+", item ? item->strengthenLevel : 0));
    levelLabel_->setValue(levelCaption("", item ? advancement(*item) : 0));
    // Another player's piece isn't in the bag model, and gets no buttons.
    if (isEquip && game().bagInfo->searchItemByItemId(item->itemId)) addButtons();
    // isEquip is false without an item, which also keeps the rest of this condition from touching
    // a null pointer.
    showHighlight(isEquip && item->strengthenLevel == item->max_strengthen_level());
}

void RoleCell::addButtons()
{
    for (const auto& step : equipSteps()) {
        // While the buttons are shown, every step on offer gets one. While they are hidden, only
        // steps marked keptHidden do, and those buttons start out invisible.
        if (!(funcBtnsVisible_ || step.keptHidden) || !step.isOffered(*itemInfo())) continue;
        const auto& button = buttons_.emplace_back(create<EquipStepButton>(step, itemInfo(), *this));
        button->setVisible(funcBtnsVisible_);
        add(button);
    }
}

void RoleCell::removeButtons()
{
    // The list is emptied before the first button is disposed of, so nothing that happens during
    // disposal can change the list being walked.
    for (const auto& button : std::exchange(buttons_, {})) button->dispose();
}

void RoleCell::setFuncBtnsVisible(bool visible)
{
    funcBtnsVisible_ = visible;
    for (const auto& button : buttons_) button->setVisible(visible);
}

// --- Effects ---

void RoleCell::showHighlight(bool show)
{
    // The effect is fetched at the first need and kept while hidden. The pool may yield none, and
    // the cell then goes without a highlight.
    if (show && !highlight_) {
        highlight_ = SceneEffectPoolManager::inst().get(MovieTemplateList::getMovie(EffectType::EQUIP_MIX_1));
        if (highlight_) highlight_->on(ev::complete, this, &RoleCell::highlightEnded);
    }
    // A reference of its own, because highlightEnded() clears highlight_ and could do so while the
    // effect is still in use here.
    const auto effect = highlight_;
    if (!effect) return;
    if (!show) {
        effect->stop();
        return effect->removeFromParent();
    }
    // Must be read before add(), which makes this cell the parent. It keeps a running highlight
    // from starting over at every refresh.
    const bool playing = effect->parent() == this;
    effect->move(-2, -2);
    add(effect);
    if (!playing) effect->playEffect();
}

// An effect that has ended by itself is back in the pool, and another cell may use it next.
void RoleCell::highlightEnded()
{
    // The listener has to go first: left on the effect, it would call this cell when the effect
    // ends in another one.
    if (highlight_) highlight_->off(ev::complete, this, &RoleCell::highlightEnded);
    ui::disposePart(highlight_);
}

void RoleCell::showMixEffect()
{
    if (!itemInfo()) return;
    const auto effect = create<BaseLoadEffect>(MovieTemplateList::getMovie(EffectType::EQUIP_MIX_ROLE_CELL));
    effect->on(ev::complete, effect.get(), &BaseLoadEffect::dispose); // also when its art doesn't come
    // Goes in just below the topmost child: with five children at 0 to 4 it takes index 4, and the
    // former top moves to 5.
    addAt(effect, count() - 1);
    effect->play();
}

void RoleCell::setLockCell(bool lock)
{
    // The padlock is made at the first locking and only hidden afterwards. Unlocking a cell that
    // was never locked does nothing.
    if (lock && !lockPic_) lockPic_ = create<BitmapView>(skin::BitmapDataCache::getBitmapData("shared.pubImage3"));
    if (!lockPic_) return;
    if (lock) add(lockPic_);
    lockPic_->setVisible(lock);
}

bool RoleCell::isLock() const
{
    return lockPic_ && lockPic_->visible();
}

// --- The pointer ---

bool RoleCell::leadsToFurnace() const
{
    // Relies on the numeric order of the places: only those numbered before the ring can lead to
    // the furnace, and only once that module is open.
    return place < CategoryType::EQUIP_PLACE_RING && SystemOpenTemplateList::isOpen(ModuleType::FURNACE);
}

// Tells how to get a piece for this place.
std::string RoleCell::emptyTip() const
{
    if (leadsToFurnace()) return getWord("qorv.core.view.role.RoleCell.lan0");
    if (place == CategoryType::EQUIP_PLACE_RING) return getWord("qorv.role.ringTip1") + getWord("qorv.role.ringTip2");
    if (place == CategoryType::EQUIP_PLACE_WING)
        return getWord("qorv.core.view.role.RoleCell.lan1") + getWord("qorv.core.view.role.RoleCell.lan2");
    if (isHonourPlace(place))
        return getWord("qorv.core.view.role.RoleCell.lan3") + getWord("qorv.core.view.role.RoleCell.lan4");
    // A place that matches none of the tests gets an empty text, which showTipHandler() takes to
    // mean no tip at all.
    return place == CategoryType::EQUIP_PLACE_RUYI ? getWord("qorv.role.ruyiTip") : "";
}

void RoleCell::showTipHandler(const PointerEvent* event)
{
    if (!event) return BaseItemInfoCell::showTipHandler(event);

    if (const auto& item = itemInfo()) {
        setHandCursor(false);
        TipsExtraData extra{.gemRefineLv = gemRefine};
        // The piece to compare with is found by the category of the item, not by this cell's
        // place. Without a template there is no category, and the tip shows no comparison.
        if (const auto* kind = item->getTemplate(); kind && isOther)
            extra.info =
                game().bagInfo->getTipContrastEquip(PlaceCategoryTemaplteList::categoryToPlace(kind->sub_category_id));
        NewTipsUtil::getInstance().show(item, nullptr, figureOnStage(), extra);
    } else if (!isLock() && !isOther) {
        // Set again here because a tip for an item switches the hand cursor off.
        if (leadsToFurnace()) setHandCursor(true);
        if (const auto text = emptyTip(); !text.empty()) showTip(text);
    }
}

// click() and doubleClick() call a copy, because the handler may dispose of the cell.
void RoleCell::click()
{
    const auto handler = clickHandler_;
    handler(*this);
}

void RoleCell::doubleClick()
{
    const auto handler = doubleClickHandler_;
    handler(*this);
}

int RoleCell::dragDrop(DragData& data)
{
    const bool fromBag = data.dragSource && data.dragSource->getSourceType() == CellType::BAGCELL;
    const auto item = fromBag ? data.dragSource->getSourceData().as<ItemInfo>() : nullptr;
    // Any equipment from the bag is accepted; whether it belongs in this cell's place isn't
    // compared here.
    return item && item->isEquip() && funcBtnsVisible_ ? DragActionType::TOROLE : DragActionType::NONE;
}

void RoleCell::dispose()
{
    const Ref<RoleCell> held(this);
    removeButtons();
    // Hiding works on highlight_, so it must come before the next step empties that field.
    showHighlight(false);
    // This effect doesn't go back to the pool.
    if (const auto effect = std::exchange(highlight_, nullptr)) effect->clear();
    // Once this label is gone, a later setItemInfo() or refresh() returns at once, even if it is
    // called while the base class is being disposed of.
    ui::disposePart(countLabel_);
    ui::disposePart(levelLabel_);
    // Lets go of whatever the handlers hold. A click that is under way still runs on its own copy.
    clickHandler_ = doubleClickHandler_ = {};
    lockPic_ = nullptr;
    BaseItemInfoCell::dispose();
}
