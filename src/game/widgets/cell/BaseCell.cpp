/*
 * Shows the icon of a record and keeps it right while records change, pictures load and the
 * pointer moves. setInfo() is the centre: it drops the old picture, asks for the new one through
 * createContent() and marks the cell for draw(), which starts or ends the loading animation. The
 * picture comes back through createPicComplete(), which fits it and sets its filters. Tips depend
 * on whether the pointer or the last tap is on this cell. After dispose(), setInfo() does nothing.
 */
#include "game/widgets/cell/BaseCell.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/ColorUtils.h"
#include "game/core/art/effectPools.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/common/display.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/service/PathManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/features/skill/SkillTemplateList.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/cell/CellTouchLayer.h"
#include "game/widgets/cell/IDragManager.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/base/lists.h"
#include "runtime/host/app.h"

namespace {

// setInfo() marks the cell with this name, and draw() looks for it.
constexpr std::string_view loadingMark = "initLoading";
constexpr double levelLabelRise = 21; // from the cell's lower edge

// The id alone isn't enough, as rows of different tables may share one. typeid compares the actual
// classes of the records.
bool sameIcon(const ILayerInfo& a, const ILayerInfo& b)
{
    return typeid(a) == typeid(b) && a.templateId() == b.templateId() && a.iconPath() == b.iconPath();
}

} // namespace

BaseCell::BaseCell(const ILayerInfo* info, bool showLoading, bool autoDisposeLoader, int fillBg,
                   const Rect& figureBound)
    : figureBound_(figureBound), showLoading_(showLoading), autoDisposeLoader_(autoDisposeLoader),
      boundSprite_(create<Container>()), pic_(create<BitmapView>(nullptr, true)), levelPic_(create<BitmapView>()),
      info_(info), fillBg_(fillBg)
{
    levelPic_->move(4, 4);
}

BaseCell::~BaseCell() = default;

void BaseCell::init()
{
    // The constructor merely parked the first record here. If it stayed, setInfo() would take it
    // for the one already shown and never ask for its picture.
    const auto* first = std::exchange(info_, nullptr);
    MSprite::init();
    setTakesPointer(false);
    initEvent();
    if (first) setInfo(first);
}

void BaseCell::configUI()
{
    MSprite::configUI();
    // Must come first, because initChildren() places the pointer area by figureBound_.
    initFigureBound();
    initChildren();
}

void BaseCell::initChildren()
{
    // Drawn from the sprite's own origin, since the sprite itself is moved. By default that is 40
    // by 40 at 0, 0, moved to 2, 2.
    hitArea(boundSprite_->graphics(), {0, 0, figureBound_.width, figureBound_.height});
    boundSprite_->move(figureBound_.x, figureBound_.y);
    addAt(boundSprite_, 0);
    add(pic_);
}

// --- The record and its picture ---

void BaseCell::setInfo(const ILayerInfo* info)
{
    if (disposed_) return;
    // Comes before the comparison, so that setting the same record again unlocks the cell too.
    setLocked(false);
    // On this path no picture is requested and no CELL_CHANGE goes out.
    if (info_ && info && sameIcon(*info_, *info)) return updatePicGrayFilters();

    hideOwnTip(); // it tells what the cell held before
    clearPic();
    levelPic_->removeFromParent();
    info_ = info;
    // The const may go, because everybody who gets this value only reads it.
    infoValue_ = const_cast<Object*>(cast<const Object>(info));
    if (info) {
        // Must be set before createContent(). A picture that is already at hand may arrive within
        // that call and clear the flag; set afterwards, the flag would start an animation for a
        // picture that has already come.
        hasLoading_ = showLoading_;
        createContent();
    }
    updateLbLabel();
    // Also needed when the record is null: draw() then removes an animation left from the record
    // before.
    invalidate(loadingMark);
    // Comes last, so that listeners find the new record, picture request and level label in place.
    // It is sent for an emptied cell too.
    emit(DataEvent(CellEvent::CELL_CHANGE));
}

void BaseCell::createContent()
{
    const auto& paths = *api().pathManager;
    // The record's class decides which path rule applies. A mount card is found by its ridePath,
    // not by iconPath().
    if (cast<const SkillTemplateInfo>(info_))
        loadPicture(paths.getSkillIconPath(info_->iconPath()));
    else if (const auto* card = cast<const RideStyleCardTemplateInfo>(info_))
        loadPicture(paths.getMountIconPath(card->ridePath));
    else
        loadPicture(paths.getDisplayItemPath(info_->iconPath()));
}

void BaseCell::loadPicture(const std::string& path)
{
    picture_.load(path, [this](const Ref<Bitmap>& data) { createPicComplete(data); });
}

void BaseCell::createPicComplete(const Ref<Bitmap>& data)
{
    // Cleared first, so that a draw() still to come doesn't start the animation.
    hasLoading_ = false;
    clearLoading();
    if (!info_) return;
    pic_->setBitmap(data);
    // Fitted after the bitmap is set, as the measures come from it.
    updateSize(*pic_);
    updatePicGrayFilters();
    // The fill is drawn with the first picture and stays for later ones. A negative colour means
    // none.
    if (fillBg_ >= 0 && !bgShape_) drawFill();
}

void BaseCell::clearPic()
{
    picture_.release();
    pic_->setBitmap(nullptr);
    hasLoading_ = false;
}

void BaseCell::drawFill()
{
    const Rect area = boundSprite_->bounds(this);
    bgShape_ = create<Shape>();
    bgShape_->setFilters({glow(0x7F714B, 1, 2, 2, 8)});
    bgShape_->graphics().fill(static_cast<uint32_t>(fillBg_));
    bgShape_->graphics().roundRect(area.x, area.y, area.width, area.height, 4, 4);
    bgShape_->graphics().endFill();
    // Takes the picture's place in the order of children, so the fill lies beneath it.
    addAt(bgShape_, indexOf(pic_.get()));
}

void BaseCell::updateSize(DisplayObject& obj) const
{
    // Back to full scale first; otherwise width() and height() would measure the picture as the
    // last fit left it.
    obj.setScaleX(1);
    obj.setScaleY(1);
    // With the default figure a picture of 60 by 30 has room −20 and 10. It is narrowed to 40,
    // keeps its height of 30 and goes to 2, 7.
    const Point room{figureBound_.width - obj.width(), figureBound_.height - obj.height()};
    if (room.x < 0) obj.setWidth(figureBound_.width);
    if (room.y < 0) obj.setHeight(figureBound_.height);
    obj.move(figureBound_.x + std::max(room.x, 0.0) / 2, figureBound_.y + std::max(room.y, 0.0) / 2);
}

// --- Looks ---

void BaseCell::setLocked(bool locked)
{
    // setInfo() calls this for each record, so the filters are made anew just when the state
    // really changes.
    if (changed(locked_, locked)) updatePicGrayFilters();
}

int BaseCell::getQuality() const
{
    const auto* item = cast<const ItemTemplateInfo>(info_);
    return item ? item->quality : 0;
}

void BaseCell::updatePicGrayFilters()
{
    const auto* item = cast<const ItemTemplateInfo>(info_);
    Filters filters;
    if (locked_) filters.push_back(ColorUtils::grayMatrix());
    // A locked item loses its glow unless it is equipment. Skills and other records that aren't
    // items get none.
    if (item && (!locked_ || CategoryType::isEquip(item->categoryId)))
        filters.push_back(CategoryType::getGlowByQuality(getQuality()));
    pic_->setFilters(std::move(filters));
}

Ref<ui::MAssetLabel> BaseCell::makeLevelLabel(double cellHeight)
{
    const ui::LabelStyle style(ui::formatWith(ui::textFormat(14, 0xF6FF00, FontType::FONT_HEITI), {.bold = true}),
                               {ui::softOutline()});
    auto label = create<ui::MAssetLabel>("", style, TextField::AutoSize::left);
    // In a cell 44 high the label stands at 23.
    label->move(2, cellHeight - levelLabelRise);
    return label;
}

void BaseCell::updateLbLabel()
{
    // Taken off before the checks, so that the level of a former gem doesn't stay on the next
    // record.
    if (lbLabel_) lbLabel_->removeFromParent();
    const auto* gem = cast<const ItemTemplateInfo>(info_);
    if (!gem || gem->categoryId != CategoryType::GEM_TYPE || gem->mixLevel <= 0) return;
    // Made for the first gem that needs it, then reused with a new number.
    if (!lbLabel_) lbLabel_ = makeLevelLabel(height());
    lbLabel_->setValue(std::to_string(gem->mixLevel));
    add(lbLabel_);
}

// Runs a frame after setInfo(), so that a picture that has loaded by then needs no animation.
void BaseCell::draw()
{
    if (isInvalid(loadingMark)) {
        if (hasLoading_)
            createLoading();
        else
            clearLoading();
    }
    MSprite::draw();
}

void BaseCell::createLoading()
{
    // An animation still running for the record before goes on for the new one.
    if (loadingAsset_) return;
    const auto effect = SceneEffectPoolManager::inst().get(MovieTemplateList::getMovie(EffectType::ITEM_LOADING));
    // Without an animation the cell simply stays empty until its picture comes.
    if (!effect) return;
    loadingAsset_ = effect;
    // Cut to whole pixels: by default 2 + (40 − 39) / 2 is 2.5 and becomes 2.
    effect->move(std::trunc(figureBound_.x + (figureBound_.width - LOADING_SIZE) / 2),
                 std::trunc(figureBound_.y + (figureBound_.height - LOADING_SIZE) / 2));
    add(effect);
    // An animation that ends by itself returns to the pool, where another cell may take it before the picture comes.
    effect->on(ev::complete, this, &BaseCell::clearLoading);
    // Played after the listener is set, so that even an early end is noticed.
    effect->playEffect();
}

void BaseCell::clearLoading()
{
    // The member is emptied before anything else, so a repeated call returns at once.
    const auto effect = std::exchange(loadingAsset_, nullptr);
    if (!effect) return;
    // The animation may serve another cell next, and its end there must not reach this one.
    effect->off(ev::complete, this, &BaseCell::clearLoading);
    effect->dispose();
}

// --- The pointer ---

void BaseCell::initEvent()
{
    // Under touch the layer takes the place of the pointer listeners, and hovered_ stays false.
    if (platform::touch) {
        touch_ = create<CellTouchLayer>(*this, *boundSprite_);
    } else {
        boundSprite_->on(ev::pointerOver, this, &BaseCell::pointerCame);
        boundSprite_->on(ev::pointerOut, this, &BaseCell::pointerWent);
        on(ev::leaveStage, this, &BaseCell::leftStage);
    }
}

void BaseCell::removeEvent()
{
    boundSprite_->off(ev::pointerOver, this, &BaseCell::pointerCame);
    boundSprite_->off(ev::pointerOut, this, &BaseCell::pointerWent);
    off(ev::leaveStage, this, &BaseCell::leftStage);
    touch_ = nullptr;
}

void BaseCell::pointerCame(PointerEvent& event)
{
    // Set before the tip shows, because hideOwnTip() judges by it whether the tip is this cell's.
    hovered_ = true;
    showTipHandler(&event);
}

void BaseCell::pointerWent(PointerEvent& event)
{
    hovered_ = false;
    hideTipHandler(&event);
}

// A cell that is removed under the pointer may get no pointerOut event.
void BaseCell::leftStage()
{
    // Does nothing if pointerOut has already come, so the tip of another cell isn't hidden.
    if (std::exchange(hovered_, false)) hideTipHandler(nullptr);
}

void BaseCell::showTip(const Value& about) const
{
    if (!about.isNothing()) NewTipsUtil::getInstance().show(about, nullptr, figureOnStage());
}

void BaseCell::hideTip()
{
    NewTipsUtil::getInstance().hide();
}

// The visible tip belongs to the cell under the pointer, or to the one tapped last. Other cells must not hide it.
void BaseCell::hideOwnTip() const
{
    if (hovered_ || (touch_ && touch_->tappedLast())) hideTip();
}

void BaseCell::contentLeaves()
{
    hideOwnTip();
    emit(CONTENT_LEAVES);
}

void BaseCell::dragStart()
{
    api().dragManager->startDrag(*this);
}

Ref<DisplayObject> BaseCell::getDragImage()
{
    if (disposed_) return nullptr;
    // A second view of the same bitmap, fitted in the same way; the cell keeps its own picture.
    // The grey and the glow aren't carried over.
    auto image = create<BitmapView>(pic_->bitmap(), true);
    updateSize(*image);
    return image;
}

void BaseCell::dispose()
{
    // The flag is set before the cleaning begins. A second call returns here, and a setInfo() made
    // on the way is ignored.
    if (std::exchange(disposed_, true)) return;
    hideOwnTip(); // no pointerOut event will come any more
    clearPic();
    clearLoading();
    removeEvent();
    MSprite::dispose();
}
