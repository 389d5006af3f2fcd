/*
 * Builds backgrounds from lists of pieces. Each piece becomes a display object, which is placed,
 * sized and added to a container in the order of the list; setBackground() then has that container
 * drawn into one picture. The functions for scale images use the same templates to make single
 * stretched pictures.
 */
#include "game/widgets/ui/background/backgrounds.h"

#include "game/core/art/IMovieManager.h"
#include "game/widgets/skin/layout/BitmapDataCache.h"
#include "game/widgets/skin/layout/PubSkin.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/art.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/package/Domain.h"

namespace ui {

namespace {

skin::NodeRef scaleTemplate(std::string_view key)
{
    return skin::PubSkin::getSkin("$ScaleImage", key);
}

// Makes a nine-slice piece, never smaller than its insets together. While the art is missing it is a plain box.
Ref<DisplayObject> sliced(const BackgroundInfo& piece, const skin::Insets& insets)
{
    // A width of −1 ends up here as the sum of the insets: with 10 on each side the piece is 20
    // pixels wide.
    const int width = std::max(toInt32(piece.rect.width), insets.left + insets.right);
    const int height = std::max(toInt32(piece.rect.height), insets.top + insets.bottom);
    if (sharedPicture(piece.source))
        return create<BitmapView>(skin::BitmapDataCache::getScaleBitmapData(piece.source, width, height, insets));
    const auto box = create<Shape>();
    plain::field(box->graphics(), width, height, PressState::up);
    return box;
}

// Chooses by the source: the piece's own display object, a nine-slice picture if a "shared." name
// has a template, or else plain art. The result may be null.
Ref<DisplayObject> objectOf(const BackgroundInfo& piece)
{
    constexpr std::string_view package = "shared.";
    if (piece.source == BackgroundType::DISPLAY) return piece.display;
    if (piece.source.starts_with(package))
        if (const auto node = scaleTemplate(piece.source.substr(package.size()))) return sliced(piece, node->insets);
    return makeArt(piece.source);
}

} // namespace

bool BackgroundType::isScaleImage(std::string_view source)
{
    // The other names for stretched pictures are aliases of these, so they are found too.
    constexpr std::string_view images[]{BORDER_3, BORDER_4, NEW_BORDER_TEXT, NEW_SUB_TITLE, NEW_SHOP_ITEM_BG, TitleBar};
    return holds(images, source) && Domain::program()->has(source);
}

Ref<skin::ScaleImage> BackgroundType::createScaleImage(std::string_view name)
{
    auto image = create<skin::ScaleImage>();
    // The key comes without "shared.", the form that objectOf() gets by cutting the prefix off.
    image->setSkin(scaleTemplate(name));
    return image;
}

Ref<skin::ScaleImage> BackgroundType::createScaleImage(std::string_view name, const Rect& area)
{
    auto image = createScaleImage(name);
    image->move(area.x, area.y);
    // The size must follow the skin, so that the area replaces the size of the template.
    image->setSize(area.width, area.height);
    return image;
}

Ref<Container> BackgroundUtils::changeToMc(const std::vector<BackgroundInfo>& bgs, Point* size)
{
    auto whole = create<Container>();
    Point reach;
    for (const auto& piece : bgs) {
        const auto object = objectOf(piece);
        if (!object) continue;
        // A piece with its own display object is not copied: the caller's object itself is moved,
        // resized and added here.
        object->move(piece.rect.x, piece.rect.y);
        // This also brings a nine-slice piece to the exact size asked for. With insets of 20
        // together and a width of 15, it is made 20 pixels wide and then set to 15.
        if (piece.rect.width != -1) object->setWidth(piece.rect.width);
        if (piece.rect.height != -1) object->setHeight(piece.rect.height);
        // Measured after the sizes are set, and from the origin: a piece at −10 that is 30 wide
        // reaches 20.
        reach = {std::max(reach.x, object->x() + object->width()), std::max(reach.y, object->y() + object->height())};
        whole->add(object);
    }
    if (size) *size = reach;
    return whole;
}

Ref<BaseMovieWrapper> BackgroundUtils::setBackground(const std::vector<BackgroundInfo>& bgs)
{
    // A size that was made by scaling may lie a hair above the whole number.
    const auto side = [](double length) { return std::max(length - 1e-6, 1.0); };
    Point size;
    const auto whole = changeToMc(bgs, &size);
    // The lower limit of 1 gives an empty list a picture of one by one pixel.
    auto movie = UIManager::movieWrapperApi().getMovieWrapper(whole, side(size.x), side(size.y));
    movie->gotoAndStop(1);
    return movie;
}

} // namespace ui
