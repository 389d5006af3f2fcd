#include "game/widgets/ui/background/ornaments.h"

#include "game/widgets/ui/art.h"
#include "game/widgets/ui/label/staticText.h"

namespace ui {

MCacheSplit2Line::MCacheSplit2Line(double width, double height) : BitmapView(sharedPicture("SplitLine2Asset"), true)
{
    if (width != -1) setWidth(width);
    if (height != -1) setHeight(height);
}

MCacheSplit3Line::MCacheSplit3Line(double alpha) : BitmapView(sharedPicture("SplitLine3Asset"), true)
{
    setAlpha(alpha);
}

MCacheTitle1::MCacheTitle1(std::string_view label, const Ref<DisplayObject>& displayTitle)
{
    if (displayTitle) add(displayTitle);
    if (label.empty()) return;
    label_ =
        staticText(formatWith(textFormat(18, 0xFFFFFF, FontType::FONT_LISHU), {.bold = false, .align = Align::centre}),
                   {softOutline()});
    label_->setText(label);
    // A panel centres its title by its height: a higher field would lift the text off the band.
    label_->setHeight(label_->textHeight() + 4);
    add(label_);
}

} // namespace ui
