/*
 * Builds small composite labels: text on a background, a caption with its content, an icon with
 * its content, and a title above help text. In the MLabelText family, init() creates the parts,
 * and every later change of caption or content ends in invalidate(). That asks setBgPos() for the
 * background's x and then places the content from it. Subclasses change the layout mainly by
 * overriding createLabel() and setBgPos(), while placeBackground() does the vertical centring for
 * all of them.
 */
#include "game/widgets/ui/label/labels.h"

#include "game/core/common/display.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace ui {

// --- MAssetBgLabel ---

MAssetBgLabel::MAssetBgLabel(std::string_view label, const LabelStyle& labelType, std::string_view backGroud,
                             TextField::AutoSize align, double xGrap, std::optional<Rect> bgRect, bool autoSize)
    : background_(makeArt(backGroud)), label_(create<MAssetLabel>(label, labelType, align))
{
    if (!background_) background_ = BackgroundType::createScaleImage("pubScaleImg22");
    if (bgRect) {
        background_->setWidth(bgRect->width);
        background_->setHeight(bgRect->height);
    }
    if (!autoSize) label_->setAutoSize(TextField::AutoSize::none);
    label_->move(xGrap, 0);
    add(background_);
    add(label_);
}

// The text goes in first because the label's height can depend on it. With a background 30 high
// and a label 20 high, y becomes 5.
void MAssetBgLabel::assignText(std::string_view text)
{
    text_ = text;
    label_->setText(text_);
    label_->setY(halfDown(background_->height() - label_->height()));
}

void MAssetBgLabel::setTextColor(uint32_t color)
{
    setWholeFormat(*label_, {.color = color});
}

// Uses the width of the text, not of the label, because setSize() makes the label as wide as the
// background and the difference would be 0. The x isn't kept up to date, so call this again after
// a new text or size.
void MAssetBgLabel::setCenter()
{
    label_->setX(halfDown(background_->width() - label_->textWidth()));
}

void MAssetBgLabel::setSize(int width, int height)
{
    background_->setWidth(width);
    background_->setHeight(height);
    label_->setSize(width, height);
}

void MAssetBgLabel::setPos(const Rect& area)
{
    move(area.x, area.y);
    setSize(toInt32(area.width), toInt32(area.height));
}

void MAssetBgLabel::setInputText()
{
    label_->setInput(true);
    label_->setRestrict("0-9");
    // The label's constructor turned the pointer off, and without it the player couldn't click
    // into the field.
    label_->setTakesPointer(true);
}

// --- MLabelText ---

MLabelText::MLabelText(LabelStyle labStyle, LabelStyle contStyle, std::string_view bgCls, double bgWidth,
                       double bgHeight, bool fullBg)
    : captionStyle_(std::move(labStyle)), contentStyle_(std::move(contStyle)), source_(bgCls), size_{bgWidth, bgHeight},
      full_(fullBg)
{
}

// Defined here because the header only declares BaseMovieWrapper by name, and releasing
// background_ can need the whole type.
MLabelText::~MLabelText() = default;

// Runs from init(), not from the constructor, so that the overrides of subclasses are reached. The
// caption comes first for a second reason: creating it marks its named style as spaced, so a
// content in the same style also gets letter spacing 1 from format().
void MLabelText::configUI()
{
    createLabel();
    createText();
}

void MLabelText::createLabel()
{
    caption_ = create<MAssetLabel>("", captionStyle_, TextField::AutoSize::left);
    caption_->move(full_ ? 5 : 1, 1);
    add(caption_);
}

void MLabelText::createText()
{
    if (!source_.empty()) {
        background_ = BackgroundUtils::setBackground({{source_, {0, 0, size_.x, size_.y}}});
        // The caption is already in the container, so the background has to go in at the bottom to
        // lie behind it.
        addAt(background_, 0);
    }
    content_ = create<TextField>();
    content_->setText(" ");
    setWholeFormat(*content_, contentStyle_.format());
    content_->setFilters(contentStyle_.filters());
    content_->setY(2);
    add(content_);
}

void MLabelText::setLabel(std::string_view label)
{
    if (!caption_) return;
    caption_->setText(label);
    invalidate();
}

// Needs init() to have run, since content_ doesn't exist before. It still works after dispose(),
// which keeps that field.
void MLabelText::setContent(std::string_view text)
{
    content_->setText(text);
    invalidate();
}

void MLabelText::setHtmlContent(std::string_view html)
{
    content_->setHtmlText(html);
    invalidate();
}

void MLabelText::setInputType(bool input)
{
    content_->setInput(input);
    content_->setTakesPointer(input);
}

Filter MLabelText::gradientGlowFilter()
{
    return gradientGlow(11, 90, {0xFFFFFF, 0xFFFF00}, {0, 1}, {0, 255}, 22, 22, 10, 1, true);
}

// Does nothing without a caption, as in MDisplayLabelText. A later setStyle() on the caption
// removes the glow again, because it replaces all filters.
void MLabelText::labelUseGradientGlowFilter()
{
    if (!caption_) return;
    Filters filters = caption_->filters();
    filters.insert(filters.begin(), gradientGlowFilter());
    caption_->setFilters(std::move(filters));
}

// The content is fitted to its text before its height is used for centring. Take a caption at x 1
// that is 40 wide, so that bgX is 41: the content goes to 43 on a background and to 35 without
// one. With `fullBg` the caption is at 5, and the content goes to 5 + 40 - 3 = 42.
void MLabelText::invalidate()
{
    const int bgX = setBgPos();
    fitToText(*content_);
    if (full_)
        content_->setX(label().empty() ? 0 : caption_->x() + caption_->width() - 3);
    else
        content_->setX(background_ ? bgX + 2 : bgX - 6);
    content_->setY(halfDown(size_.y - content_->height()));
}

int MLabelText::setBgPos()
{
    if (label().empty()) return placeBackground(nullptr, 0);
    return placeBackground(caption_.get(), full_ ? 0 : caption_->x() + caption_->width());
}

int MLabelText::placeBackground(DisplayObject* beside, double x)
{
    // The taller of the two gets y 0 and the other is centred on it. If `beside` is 24 high and
    // the background 18, the background goes to y 3; if `beside` is 14 high, it goes to y 2
    // itself.
    const double higher = beside ? beside->height() - size_.y : 0;
    if (beside) beside->setY(higher > 0 ? 0 : halfDown(-higher));
    if (background_) background_->move(toInt32(x), higher > 0 ? halfDown(higher) : 0);
    return toInt32(x);
}

// Keeps the content's field, so that its text can still be read.
void MLabelText::dispose()
{
    disposePart(caption_);
    disposePart(background_);
    content_->removeFromParent();
}

// --- MDisplayLabelText ---

MDisplayLabelText::MDisplayLabelText(Ref<DisplayObject> display, const LabelStyle& contStyle, std::string_view bgCls,
                                     double bgWidth, double bgHeight)
    : MLabelText(contStyle, contStyle, bgCls, bgWidth, bgHeight), display_(std::move(display))
{
}

// setLabel() returns early here for lack of a caption, so the icon has to be placed once without
// waiting for a content.
void MDisplayLabelText::init()
{
    MLabelText::init();
    invalidate();
}

void MDisplayLabelText::createLabel()
{
    if (display_) add(display_);
}

int MDisplayLabelText::setBgPos()
{
    return placeBackground(display_.get(), display_ ? display_->x() + display_->width() : 0);
}

// --- MTipLabelText ---

MTipLabelText::MTipLabelText(const LabelStyle& labStyle, int contX, const LabelStyle& contStyle, std::string_view bgCls,
                             double bgWidth, double bgHeight, const Ref<Bitmap>& tipBgData, int tipDistance,
                             std::optional<LabelStyle> tipStyle, bool needTip)
    : MLabelText(labStyle, contStyle, bgCls, bgWidth, bgHeight), contX_(contX), tip_(create<BitmapView>(tipBgData)),
      tipDistance_(tipDistance), tipStyle_(std::move(tipStyle)), needTip_(needTip)
{
}

void MTipLabelText::configUI()
{
    MLabelText::configUI();
    if (tipStyle_) {
        tipLabel_ = create<MAssetLabel>("", *tipStyle_);
        tipLabel_->setMouseUnable();
    }
    if (background_) background_->setAlpha(0.6);
}

void MTipLabelText::setTipVisible(bool visible)
{
    // The order of the tests matters: without needTip_ the stored state isn't touched and stays
    // false, so dispose() has nothing to take off.
    if (!needTip_ || !changed(tipShown_, visible)) return;
    for (auto* part : std::initializer_list<DisplayObject*>{tip_.get(), tipLabel_.get()})
        if (part) {
            if (visible)
                add(part);
            else
                remove(part);
        }
}

void MTipLabelText::setTipText(std::string_view text)
{
    if (tipLabel_) tipLabel_->setText(text);
}

int MTipLabelText::setBgPos()
{
    // With contX_ 60 and a caption at x 1, a text 40 wide would end at 44 and the background stays
    // at 60. A text 70 wide pushes it to 74, so that they don't overlap.
    return placeBackground(caption_.get(), std::max<double>(contX_, caption_->x() + caption_->textWidth() + 3));
}

void MTipLabelText::invalidate()
{
    if (!caption_) return; // disposed
    MLabelText::invalidate();
    tip_->setX(tipDistance_);
    if (tipLabel_) tipLabel_->setX(tip_->x() + tip_->width() + 3);
    // With a caption text 40 wide, 163 - 40 = 123 is left, and a background of 130 is narrowed to
    // that. The lower limit of 0 prevents a negative width.
    const double room = std::max(MAX_WIDTH - caption_->textWidth(), 0.0);
    if (background_ && background_->width() > room) background_->setWidth(room);
}

void MTipLabelText::dispose()
{
    // The hint must be taken off while tip_ and tipLabel_ still point to its parts.
    setTipVisible(false);
    MLabelText::dispose();
    tip_ = nullptr;
    tipLabel_ = nullptr;
}

// --- HelpTextField ---

HelpTextField::HelpTextField(std::string_view titleValue, const LabelStyle& titleStyle, double titleGrap,
                             double contentGrap)
    : content_(staticText({}, {glow(0x1D250E, 1, 2, 2, 4.5)}))
{
    const auto title = create<MAssetLabel>(titleValue, titleStyle);
    title->move(titleGrap, 0);
    add(title);

    StyleSheet sheet;
    sheet.set("p", textFormat(12, 0xFFFFFF));
    content_->setStyleSheet(std::move(sheet));
    content_->setMultiline(true);
    content_->move(contentGrap, title->height() + 3);
    add(content_);
}

// The height follows the new text, so it replaces the one from setContentSize(). The width stays,
// and should be set first because the line breaks can depend on it.
void HelpTextField::setHtmlText(std::string_view html)
{
    content_->setHtmlText(html);
    content_->setHeight(content_->textHeight() + 5);
}

void HelpTextField::setContentSize(int width, int height)
{
    content_->setWidth(width);
    content_->setHeight(height);
}

// Without an object there is nothing to place, and null comes back.
Ref<DisplayObject> MBackgroundLabel::getDisplayObject(const Rect& area, Ref<DisplayObject> object)
{
    if (object) setBox(*object, area);
    return object;
}

} // namespace ui
