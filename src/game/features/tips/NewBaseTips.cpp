/*
 * Builds a tooltip as a column of texts, separators and pictures borrowed from TipsPool, and
 * returns them there in clear() and dispose(). currentHeight_ is the cursor that the lines share:
 * a line without a fixed place goes there and moves it down, and show() sizes the background from
 * it. So init() must fetch the background first, then the lines are added, then show() measures
 * them. The helpers of the derived class build formats or markup and hand them to baseTips().
 */
#include "game/features/tips/NewBaseTips.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/display.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/markupText.h"
#include "game/features/tips/TipsPool.h"
#include "game/widgets/cell/LoadingImg.h"
#include "game/widgets/skin/Image.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/numbers.h"

namespace {

TextFormat tipFormat(uint32_t color, double size = 12)
{
    return ui::formatWith(ui::textFormat(size, color), {.leading = NewBaseTips::DEFAULT_FONT_LEADING});
}

} // namespace

const TextFormat& NewBaseTips::DEFAULT_FORMAT()
{
    static const TextFormat format = tipFormat(ColorType::BLUE_9B);
    return format;
}

const StyleSheet& NewBaseTips::defaultStyle()
{
    static const StyleSheet style = [] {
        StyleSheet sheet;
        // baseTips() wraps marked-up text in this tag, so white is the colour wherever the markup
        // sets none.
        sheet.set("p", tipFormat(0xFFFFFF));
        return sheet;
    }();
    return style;
}

// Zero and negative widths both fall back to 180.
NewBaseTips::NewBaseTips(int forceWidth) : textWidth(forceWidth > 0 ? forceWidth : DEFAULT_TEXT_WIDTH) {}

NewBaseTips::~NewBaseTips() = default;

void NewBaseTips::init()
{
    ignorePointer(*this);
    // Added before any line, so that it lies beneath them all.
    bg_ = TipsPool::inst().getBg();
    add(bg_);
}

Ref<TextField> NewBaseTips::createTextField() const
{
    auto field = TipsPool::inst().getText();
    field->setWidth(textWidth);
    return field;
}

TextField& NewBaseTips::baseTips(std::string_view tip, const TextFormat& format, bool isHtml, std::optional<Point> loc)
{
    // The array holds references to the fields, so the returned field stays valid when later lines
    // make the array grow.
    TextField& field = *textArr_.emplace_back(createTextField());
    add(&field);
    // An empty marked-up text takes the plain branch and gets `format` after all.
    if (isHtml && !tip.empty()) {
        field.setStyleSheet(defaultStyle());
        field.setHtmlText("<p>" + std::string(tip) + "</p>");
    } else {
        field.setText(tip);
        field.applyFormat(format);
    }
    // The text has wrapped at textWidth by now. Shrinking the field lets show() find the widest
    // line: a text 100 wide gives a field of 106, but never more than textWidth.
    field.setWidth(std::min<double>(field.textWidth() + 6, textWidth));
    field.move(loc.value_or(Point{OFFSET, 1.0 * currentHeight_}));
    // The fields overlap by their gutters, so that their texts follow each other as wrapped lines do.
    if (!loc) currentHeight_ += toInt32(field.textHeight());
    return field;
}

void NewBaseTips::addLine()
{
    const auto& line = lineArr_.emplace_back(TipsPool::inst().getLine());
    // With the cursor at 12, the line stands at 22 and the next text at 32.
    line->move(OFFSET, currentHeight_ + 10);
    add(line);
    currentHeight_ += 20;
}

void NewBaseTips::show(int w)
{
    // There is no background before init() or after dispose(), and then the tip stays off its
    // layer.
    if (!bg_) return;
    if (w == -1) {
        double widest = 0;
        // Only the widths of the texts count. Pictures, and the x of a text with its own place, do
        // not widen the tip.
        for (const auto& field : textArr_) widest = std::max(widest, field->width());
        w = toInt32(widest) + 2 * OFFSET;
    }
    // The cursor began at LEADING, so adding it once more gives equal margins: one text 16 high
    // makes 12 + 16 + 12 = 40.
    bg_->setSize(w, currentHeight_ + LEADING);
    // Separators get their length only here, because the width depends on all the texts.
    for (const auto& line : lineArr_) line->setWidth(bg_->width() - 2 * OFFSET);
    if (parent() != &myParent()) myParent().add(this);
}

void NewBaseTips::clear()
{
    auto& pool = TipsPool::inst();
    // Each array is emptied before its parts go back, so a second clear() returns nothing twice.
    for (const auto& text : std::exchange(textArr_, {})) pool.gcText(text);
    for (const auto& line : std::exchange(lineArr_, {})) pool.gcLine(line);
    for (const auto& picture : std::exchange(picArr_, {})) pool.gcBmp(picture);
    for (const auto& picture : std::exchange(loadImgArr_, {})) pool.gcLoadImg(picture);
}

void NewBaseTips::dispose()
{
    clear();
    TipsPool::inst().gcBg(std::exchange(bg_, nullptr));
    removeFromParent();
}

Container& NewBaseTips::myParent() const
{
    return game().isInBattleScene ? api().layerManager->getBattleTip() : api().layerManager->getTipLayer();
}

double NewBaseTips::width() const
{
    // Means something only after show(), which sets the size of the background.
    return bg_ ? bg_->width() : 0;
}

double NewBaseTips::height() const
{
    return bg_ ? bg_->height() : 0;
}

// --- The kinds of lines ---

TextFormat NewBaseDynamicTips::getTextFormat(uint32_t color, double size, Align align, bool bold)
{
    TextFormat format = tipFormat(color, size);
    format.align = align;
    format.bold = bold;
    return format;
}

TextField& NewBaseDynamicTips::addCommonContent(std::string_view tip, uint32_t color, int size, bool bold,
                                                std::string_view font)
{
    // `tip` goes in unescaped, so tags inside it work and can override this run's font, colour and
    // size.
    const std::string run = "<font face='" + std::string(font.empty() ? FontType::DEFAULT_FONT : font) + "' color='#"
                            + hexText(color) + "' size='" + std::to_string(size) + "'>" + std::string(tip) + "</font>";
    return addMarkup(bold ? "<b>" + run + "</b>" : run);
}

TextField& NewBaseDynamicTips::addCommonDescription(std::string_view tipYellow, std::string_view tipBlue,
                                                    std::string_view tipGreen)
{
    using namespace ColorType;
    // The three runs share one call, because each call of baseTips() without a place starts a new
    // line.
    return addMarkup(fontRun(tipYellow, YELLOW_DD) + fontRun(tipBlue, BLUE_9B) + fontRun(tipGreen, GREEN_3D));
}

TextField& NewBaseDynamicTips::addCommonSell(int64_t copper)
{
    return addMarkup(LanguageManager::getWord("qorv.common.sellCopperHtml", copper));
}

void NewBaseDynamicTips::addCommonSendToChat()
{
    addCommonContent(LanguageManager::getWord("qorv.common.sendToChat"), ColorType::GREEN_3D);
}

LoadingImg& NewBaseDynamicTips::addLoadingImgToField(const std::string& picPath, const Rect& picRect)
{
    LoadingImg& picture = *loadImgArr_.emplace_back(TipsPool::inst().getLoadImg());
    // The cursor does not move, so the caller must keep room for the picture, for example with
    // addBlankLine().
    add(&picture);
    picture.move(picRect.x, picRect.y);
    picture.setSize(picRect.width, picRect.height);
    picture.loadingImg(picPath);
    return picture;
}

BitmapView& NewBaseDynamicTips::addIconToField(const Ref<Bitmap>& pic, const Rect& picRect)
{
    BitmapView& picture = *picArr_.emplace_back(TipsPool::inst().getBmp());
    add(&picture);
    picture.setBitmap(pic);
    picture.setMatrix(Matrix::moving(picRect.x, picRect.y)); // takes away the scale of the last use
    // The size must come after the bitmap and the matrix: it scales the picture that is set, and a
    // later matrix would wipe that scale out.
    if (picRect.width > 0) picture.setWidth(picRect.width);
    if (picRect.height > 0) picture.setHeight(picRect.height);
    return picture;
}

void NewBaseDynamicTips::setPos()
{
    constexpr double gap = 20;
    // Needs show() first, for the size. In a game 1000 wide, a tip 150 wide at x 900 would end at
    // 1050, so it moves to 900 - 150 - 20 = 730. Each axis is decided by itself.
    if (x() + width() > config().GAME_WIDTH) setX(x() - width() - gap);
    if (y() + height() > config().GAME_HEIGHT) setY(y() - height() - gap);
}
