/*
 * Builds, lays out, drags and closes a framed window: an optional shade, a frame container on it
 * and a content container inside the frame. configUI() creates the parts once. A change of size
 * only marks "size"; the next draw() then runs drawLayout(), which places title, buttons and
 * background around the content. Until the first draw the panel stands far outside the screen and
 * a requested place is just stored; that draw centres the panel or moves it there. dispose() ends
 * it: focus, drag and parts go first, and "close" is emitted last.
 */
#include "game/widgets/ui/panel/MPanel.h"

#include "game/core/common/display.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/StageDrag.h"
#include "game/widgets/skin/layout/PubSkin.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/base/numbers.h"
#include "runtime/host/errors.h"

namespace ui {

MPanel::MPanel(Ref<DisplayObject> title, bool dragable, double mode, bool closeable, bool toCenter, bool helpable)
    : title_(std::move(title)), escHandler_(this, &MPanel::innerEscHandler), mode_(mode), dragable_(dragable),
      closeable_(closeable), setCenter_(toCenter), helpable_(helpable)
{
}

MPanel::~MPanel() = default;

void MPanel::init()
{
    constexpr double outside = 5000;
    Control::init();
    // MPanel's own setters would only store this place in wanted_, over one that was asked for
    // earlier.
    Control::setX(outside);
    Control::setY(outside);
}

// --- Building ---

void MPanel::initConfigDatas()
{
    contentWidth_ = minWidth_;
    contentHeight_ = minHeight_;
}

void MPanel::configUI()
{
    initConfigDatas();
    if (mode_ >= 0) {
        shade_ = create<Container>();
        paintVeil(shade_->graphics(), mode_);
        add(shade_);
    }
    container_ = create<Container>();
    container_->setX(containerX_);
    add(container_);

    titleBg_ = create<BitmapView>(sharedPicture(bandArt_));
    titleLeft_ = create<BitmapView>(sharedPicture("shared.pubImage30"));
    titleRight_ = create<BitmapView>(sharedPicture("shared.pubImage31"));
    container_->add(titleLeft_);
    container_->add(titleRight_);
    // The drag area lies above the ornaments, which would otherwise keep the pointer from it.
    if (dragable_) {
        dragArea_ = create<Container>();
        dragArea_->on(ev::pointerDown, this, &MPanel::grab);
        container_->add(dragArea_);
    }
    subContainer_ = create<Container>();
    // With the default values the content begins at 4, 34 in the frame. The paddings are read here
    // once; drawLayout() doesn't move the content again.
    subContainer_->move(paddingWidth_, titleHeight_ + paddingTop_);
    container_->add(subContainer_);
    createButtons();
}

void MPanel::createButtons()
{
    if (closeable_) {
        closeBtn_ = create<skin::Button>();
        closeBtn_->setSkin(skin::PubSkin::getSkin("$Button", "pubBtn100"));
        closeBtn_->on(ev::click, this, &MPanel::closeClickHandler);
        container_->add(closeBtn_);
    }
    if (helpable_) {
        helpBtn_ = create<skin::Button>();
        helpBtn_->on(ev::click, this, &MPanel::helpClickHandler);
        helpBtn_->on(ev::pointerOver, this, &MPanel::helpOverHandler);
        helpBtn_->on(ev::pointerOut, this, &MPanel::helpOutHandler);
    }
}

// --- Content and size ---

void MPanel::setContentSize(double width, double height)
{
    contentWidth_ = width;
    contentHeight_ = height;
    // A content of 315 by 170 gives a panel of 323 by 208. Control's setSize() is named outright,
    // because the override leads back into this method and would never end.
    Control::setSize(width + 2 * paddingWidth_, height + titleHeight_ + paddingTop_ + paddingBottom_);
    invalidate("size");
}

void MPanel::setPanelSize(double width, double height)
{
    setContentSize(width - 2 * paddingWidth_, height - titleHeight_ - paddingTop_ - paddingBottom_);
}

Rect MPanel::boundsThrough(const Matrix& matrix) const
{
    return Container::boundsThrough(matrix); // NOLINT(bugprone-parent-virtual-call): not the nominal size
}

Point MPanel::layoutSize()
{
    drawNow();
    return {width(), height()};
}

void MPanel::addContent(const Ref<DisplayObject>& content)
{
    if (content->parent() != subContainer_.get()) subContainer_->add(content);
}

void MPanel::addCentred(const Ref<DisplayObject>& content, double y)
{
    // Both widths are read now, so they must be final; a later setContentSize() doesn't centre the
    // content again.
    content->move(halfDown(contentWidth_ - content->width()), y);
    addContent(content);
}

void MPanel::addContentAt(const Ref<DisplayObject>& content, int index)
{
    subContainer_->addAt(content, index);
}

void MPanel::swapContent(DisplayObject* content1, DisplayObject* content2)
{
    if (subContainer_->indexOf(content1) >= 0 && subContainer_->indexOf(content2) >= 0)
        subContainer_->swap(content1, content2);
}

void MPanel::setStyleToChild(Control& component, const Styles& styles)
{
    for (const auto& [name, style] : styles) component.setStyle(name, style);
}

// --- Place ---

void MPanel::setCenter()
{
    setCenter_ = true;
    invalidate("center");
}

void MPanel::setToTop()
{
    if (parent()) parent()->add(this);
}

void MPanel::setX(double x)
{
    wanted_.x = x;
    if (hadDraw_) Control::setX(std::round(x));
}

void MPanel::setY(double y)
{
    wanted_.y = y;
    if (hadDraw_) Control::setY(std::round(y));
}

void MPanel::grab()
{
    auto* stage = this->stage();
    if (!stage) return;
    const Rect window = windowIn(*parent());
    if (!drag_) drag_ = create<skin::StageDrag>([stage] { stage->redrawNow(); });
    // These are limits for the panel's top left corner: a window of 1000 by 600 leaves a panel of
    // 323 by 208 a range of 677 by 392. They are worked out with each grab, as the sizes may have
    // changed.
    drag_->start(*this, {window.x, window.y, window.width - width(), window.height - height()});
}

// --- Drawing ---

void MPanel::draw()
{
    // A draw may still be due when the panel is disposed. Its parts are gone by then, so nothing
    // is laid out.
    if (disposed_) return dropMarks();
    if (isInvalid("size")) drawLayout();
    // Set before the panel is placed, because setX() and setY() only store a place while this is
    // false.
    const bool first = !std::exchange(hadDraw_, true);
    // Comes after the layout, which may change the size. A later draw without the mark moves
    // nothing, so a dragged panel stays where it was dropped.
    if (setCenter_ && isInvalid("center"))
        centreInGame(*this, Half::exact);
    else if (first)
        move(wanted_);
    Control::draw();
}

void MPanel::drawLayout()
{
    constexpr Point helpBtnOffset{6, 8};
    const double width = contentWidth_ + 2 * paddingWidth_;
    const double height = contentHeight_ + titleHeight_ + paddingTop_ + paddingBottom_;
    if (closeBtn_) closeBtn_->move(width - closeBtnOffset_.x, closeBtnOffset_.y);
    if (helpBtn_) helpBtn_->move(helpBtnOffset + Point{1, -3});
    if (dragArea_) {
        // In a panel 323 wide the area goes from 28 to 279, which leaves room for buttons at both
        // ends.
        const double left = helpBtnOffset.x + buttonWidth_;
        hitArea(dragArea_->graphics(), {left, 0, width - 2 * buttonWidth_ - left, titleHeight_});
    }
    layOutTitle(width);
    createBg(width, height);
    drawWithoutArt();
    // layOutTitle() and createBg() insert at the bottom, the background last and so lowest. The
    // close button is then lifted above the rest of the frame, the content too. A button that has
    // another parent is left there.
    if (closeBtn_ && closeBtn_->parent() == container_.get()) container_->add(closeBtn_);
    if (helpBtn_ && helpBtn_->parent() == container_.get()) container_->setIndex(helpBtn_.get(), 1);
}

void MPanel::layOutTitle(double width)
{
    constexpr double ornamentInset = 45;
    const auto middle = [this](const DisplayObject& part) { return paddingTop_ + (titleHeight_ - part.height()) / 2; };
    if (title_) {
        title_->move(Point{(width - title_->width()) / 2, middle(*title_)} + titleOffset_);
        container_->addAt(title_, 0);
        // The band follows the title sideways, titleOffset_ included. Without a title it isn't
        // added to the frame at all.
        titleBg_->setWidth(width * 0.9);
        titleBg_->move(title_->x() + (title_->width() - titleBg_->width()) / 2,
                       titleHeight_ - titleBg_->height() + bandOffset_);
        container_->addAt(titleBg_, 0);
    }
    titleLeft_->move(ornamentInset, middle(*titleLeft_));
    titleRight_->move(width - ornamentInset - titleRight_->width(), middle(*titleRight_));
}

void MPanel::createBg(double width, double height)
{
    if (!bigBg_) bigBg_ = BackgroundType::createScaleImage("pubScaleImg3");
    bigBg_->setX(containerX_);
    // A panel 323 wide gets a background 331 wide, from -6 to 325, since the frame itself is
    // shifted by containerX_ too.
    bigBg_->setSize(width + 8, height);
    container_->addAt(bigBg_, 0);
}

// Draws a plain panel while the art is missing: this may be the very box that tells of it.
void MPanel::drawWithoutArt()
{
    // Wipes the plain panel of an earlier layout, which must go once the art is there.
    container_->graphics().clear();
    if (!bigBg_ || bigBg_->bitmap()) return;
    const Rect body = bigBg_->bounds(container_.get());
    container_->graphics().line(1, 0x8C8C8C);
    container_->graphics().fill(0x262626);
    container_->graphics().rect(body.x, 0, body.width, body.bottom());
    if (!closeBtn_) return;
    auto& cross = closeBtn_->graphics();
    cross.clear();
    cross.line(2, 0xE8E8E8);
    for (const int from : {5, 15}) {
        cross.moveTo(from, 5);
        cross.lineTo(20 - from, 15);
    }
}

// --- The end ---

void MPanel::disposeWithEffect(bool isLoc)
{
    const Ref<MPanel> held(this);
    // The close effect shows a picture of the panel, which must not include the shade.
    if (shade_) shade_->graphics().clear();
    // An error in the effect is caught, so that dispose() still runs.
    guarded([&] { UIManager::panelCloseEffect().play(*this, isLoc); });
    dispose();
}

void MPanel::dispose()
{
    // Its owner may answer "close" with another dispose().
    if (std::exchange(disposed_, true)) return;
    const Ref<MPanel> held(this);
    // The focus must go before the panel's fields do. Another panel may have taken it already.
    if (auto* stage = this->stage(); stage && contains(stage->focus())) stage->setFocus(nullptr);
    if (drag_) drag_->stop();
    disposePart(closeBtn_);
    disposePart(helpBtn_);
    disposePart(bigBg_);
    removeFromParent();
    container_->removeAll();
    removeAll();
    leaveRegistry();
    // Comes last, so that listeners find the panel off the stage and isDisposed() true. `held`
    // keeps it alive until they are done.
    emit(ev::close);
}

// --- MPanel2 ---

MPanel2::MPanel2(Ref<DisplayObject> title, bool dragable, double mode, bool closeable, bool toCenter)
    : MPanel(std::move(title), dragable, mode, closeable, toCenter)
{
    bandArt_ = "shared.pubImage32";
    titleOffset_ = {10, 2};
    bandOffset_ = 2;
    closeBtnOffset_ = {26, 8};
}

void MPanel2::createBg(double width, double height)
{
    // For a height of 208 the background goes from 22 to 209: it starts 8 above the end of the
    // title's height and ends 1 below the panel.
    if (!bigBg_)
        bigBg_ = BackgroundType::createScaleImage("pubScaleImg2",
                                                  {0, titleHeight_ - 8, width + 10, height - titleHeight_ + 9});
    container_->addAt(bigBg_, 0);
}

DialogTitle::DialogTitle(std::string_view text)
{
    // If the picture can't be made, the next line falls back to a label. An empty text leaves
    // `object` null, and the layout then skips title and band.
    if (text == LanguageUI::AlertTitle) object = makeArt("MAlertDefaultTitleAsset");
    if (!object && !text.empty()) object = create<MAssetLabel>(text, MAssetLabel::PANEL_TITLE);
}

} // namespace ui
