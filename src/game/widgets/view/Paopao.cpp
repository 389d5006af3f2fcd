/*
 * Shows a message over a bubble picture picked by the height of its text. PaopaoSoure draws one
 * piece of art at four heights in advance, so show() only has to choose. It then places picture
 * and text in the caller's container and joins the tick manager, and update() takes both down when
 * the time is over.
 */
#include "game/widgets/view/Paopao.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/text/RichTextField.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/clock.h"

namespace {

constexpr int bubbleWidth = 182;
constexpr int64_t showTime = 5000;

// Returns the smallest bubble in which the text has room. A text that is too high for the largest one runs over it.
Ref<Bitmap> bubbleFor(double textHeight)
{
    const auto& source = game().paopaoSource;
    if (!source) return nullptr;
    // Each limit lies 5 below the height of its picture, which is the gap that show() leaves above
    // the text. A text 60 high gets the bubble 75 high.
    if (textHeight < 50) return source->bgAsset1;
    if (textHeight < 70) return source->bgAsset2;
    return textHeight < 90 ? source->bgAsset3 : source->bgAsset4;
}

} // namespace

void PaopaoSoure::init()
{
    const auto bubble = AssetUtil::getAsset<DisplayObject>("qorv.common.PaopaoAsset");
    if (!bubble) return;
    // The bubble is drawn inside a container, so that its own scale counts.
    const auto holder = create<Container>();
    holder->add(bubble);
    const auto drawn = [&](int height) {
        bubble->setWidth(bubbleWidth);
        bubble->setHeight(height);
        auto picture = Bitmap::make(bubbleWidth, height);
        picture->draw(*holder, {.smooth = true});
        return picture;
    };
    bgAsset1 = drawn(55);
    bgAsset2 = drawn(75);
    bgAsset3 = drawn(95);
    bgAsset4 = drawn(115);
}

PaopaoPanel::PaopaoPanel() : text_(create<RichTextField>(172)), background_(create<BitmapView>()) {}

PaopaoPanel::~PaopaoPanel() = default;

void PaopaoPanel::show(std::string_view message, Container* parent, Point offset)
{
    if (!text_) return;
    RichTextInfo parsed;
    parsed.parse(message);
    text_->clear();
    text_->appendMessage(parsed);

    background_->setBitmap(bubbleFor(text_->height()));
    const double height = background_->bitmap() ? background_->height() : text_->height();
    // Taking off the height keeps the lower edge at offset.y - 170 for each size: a bubble 75 high
    // reaches from -245 to -170.
    background_->move(offset + Point{-80, -170 - height});
    text_->move(background_->position() + Point{4, 5});
    shownAt_ = clock::millis();
    if (!parent) return;
    // The picture is added first, so that the text lies on top of it.
    parent->add(background_);
    parent->add(text_);
    api().tickManager->addTick(this);
}

void PaopaoPanel::hide()
{
    background_->removeFromParent();
    if (text_) text_->removeFromParent();
}

void PaopaoPanel::update(int, double)
{
    // Measured by the clock and not in ticks, so a slow frame rate doesn't stretch the time. A new
    // show() moves `shownAt_` and so starts the wait again.
    if (clock::millis() - shownAt_ <= showTime) return;
    hide();
    api().tickManager->removeTick(this);
}

void PaopaoPanel::dispose()
{
    // This comes before the text is given up, because hide() still has to take the field off its
    // parent.
    hide();
    ui::disposePart(text_);
    api().tickManager->removeTick(this);
}
