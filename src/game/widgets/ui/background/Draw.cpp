/*
 * Paints frames and textures into containers by repeating pictures over rectangles. The Grid
 * functions cut a picture into equal pieces, keep these for later calls, and let drawFrame() lay
 * them out. Texture() and Bitmap() paint with the whole picture and keep nothing.
 */
#include "game/widgets/ui/background/Draw.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/widgets/ui/art.h"
#include "runtime/package/Domain.h"

namespace ui::Draw {

namespace {

using Pieces = std::vector<Ref<rt::Bitmap>>;

struct Cuts {
    // The same picture can be cut in several ways, so its name alone would not do as the key.
    std::map<std::tuple<std::string, int, int>, Pieces> byName; // by name, columns and rows
    std::unordered_map<Ref<rt::Bitmap>, Pieces> byBitmap;
};
PerGame<Cuts> cuts;

const Pieces& piecesOf(std::string_view uri, int columns, int rows)
{
    auto& pieces = cuts->byName[{std::string(uri), columns, rows}];
    // Cut() frees its source, so this makes a bitmap of its own instead of taking the shared
    // picture. A missing picture leaves the entry empty, and the next call tries again.
    if (pieces.empty())
        if (const auto source = Domain::program()->make<rt::Bitmap>(uri)) pieces = Cut(*source, columns, rows);
    return pieces;
}

Graphics& newLowest(Container& container)
{
    const auto shape = create<Shape>();
    container.addAt(shape, 0);
    return shape->graphics();
}

void tile(Graphics& graphics, rt::Bitmap& picture, const Rect& area, Point scale = {1, 1})
{
    // The matrix starts the pattern at the corner of the area, so each piece begins with its own
    // first pixel.
    if (!area.empty()) paintRect(graphics, area, picture, {scale.x, 0, 0, scale.y, area.x, area.y});
}

// Draws the pieces of a frame. The outer ones keep their size; the middle ones fill the room between them.
void drawFrame(Graphics& graphics, const Pieces& pieces, int columns, const Rect& area)
{
    if (pieces.empty() || !pieces.front()) return;
    const Rect end = pieces.front()->rect();
    // These are the edges of the columns: with ends of 10 pixels and a width of 100 they are 0,
    // 10, 90 and 100, which leaves 80 for the middle. With a single column only the first two
    // count, so Grid3Y() can pass a width of 0; Grid3X() does the same with the height.
    const double x[]{0, end.width, area.width - end.width, area.width};
    const double y[]{0, end.height, area.height - end.height, area.height};
    for (size_t i = 0; i < pieces.size(); ++i) {
        const size_t column = i % static_cast<size_t>(columns);
        const size_t row = i / static_cast<size_t>(columns);
        tile(graphics, *pieces[i],
             {area.x + x[column], area.y + y[row], x[column + 1] - x[column], y[row + 1] - y[row]});
    }
}

} // namespace

std::vector<Ref<rt::Bitmap>> Cut(rt::Bitmap& bitmapData, int w, int h)
{
    Pieces pieces;
    // Sizes and places are rounded down, so all pieces are equally large: a width of 100 in 3
    // columns gives pieces of 33 pixels at 0, 33 and 66, and the last pixel is left out.
    const Point size{bitmapData.rect().width / w, bitmapData.rect().height / h};
    for (int row = 0; row < h; ++row)
        for (int column = 0; column < w; ++column)
            pieces.push_back(bitmapData.part(
                {std::floor(column * size.x), std::floor(row * size.y), std::floor(size.x), std::floor(size.y)}));
    bitmapData.dispose();
    return pieces;
}

void Texture(Container& container, double x, double y, double w, double h, double ellipse, std::string_view uri)
{
    const auto texture = sharedPicture(uri);
    if (!texture) return;
    auto& graphics = newLowest(container);
    graphics.fillBitmap(texture.get());
    graphics.roundRect(x, y, w, h, ellipse, ellipse);
    graphics.endFill();
}

void Grid3X(Container& container, double x, double y, double w, std::string_view uri)
{
    drawFrame(newLowest(container), piecesOf(uri, 3, 1), 3, {x, y, w, 0});
}

void Grid3Y(Container& container, double x, double y, double h, std::string_view uri)
{
    drawFrame(container.graphics(), piecesOf(uri, 1, 3), 1, {x, y, 0, h});
}

void Grid9(Container& container, double x, double y, double w, double h, std::string_view uri)
{
    drawFrame(newLowest(container), piecesOf(uri, 3, 3), 3, {x, y, w, h});
}

void Grid9(Container& container, double x, double y, double w, double h, const Ref<rt::Bitmap>& bitmap)
{
    if (!bitmap) return;
    // The first call frees the bitmap, so later calls with the same object must find its pieces
    // here. This map needs no columns and rows in its key, as it holds only cuts of 3 by 3.
    auto& pieces = cuts->byBitmap[bitmap];
    if (pieces.empty()) pieces = Cut(*bitmap, 3, 3);
    drawFrame(newLowest(container), pieces, 3, {x, y, w, h});
}

void Bitmap(Container& container, double x, double y, rt::Bitmap& bd, int sx, int sy)
{
    // A scale of −1 still fills the same area, because the pattern repeats: in a picture 40 pixels
    // wide, offset 10 falls on −10, which shows column 30.
    tile(container.graphics(), bd, bd.rect().moved(x, y), {1.0 * sx, 1.0 * sy});
}

} // namespace ui::Draw
