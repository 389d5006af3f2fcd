/*
 * Makes pictures on demand and remembers them in three maps of one cache. A stretched picture
 * passes through all three: getBitmapData() supplies the whole one, cut() divides it into nine
 * pieces, and getScaleBitmapData() draws these at the new size. While the result is kept, calls
 * with the same link and size return at the first lookup.
 */
#include "game/widgets/skin/layout/BitmapDataCache.h"

#include "game/core/common/PerGame.h"
#include "game/widgets/skin/Component.h"
#include "runtime/base/Error.h"
#include "runtime/host/app.h"
#include "runtime/package/Domain.h"

#include <array>
#include <tuple>

namespace skin {

namespace {

using Pieces = std::array<Ref<Bitmap>, 9>; // row by row; nullptr where an inset is 0

struct Cache {
    std::map<std::string, Ref<Bitmap>, std::less<>> pictures;
    std::map<std::tuple<std::string, int, int, int, int>, Pieces> pieces;
    std::map<std::tuple<std::string, int, int>, Ref<Bitmap>> scaled;
};
PerGame<Cache> cache;

// Calls `act` with the number and the area of each of a picture's nine parts, row by row.
template <class Act> void eachPart(int width, int height, const Insets& insets, Act act)
{
    // A width of 100 with a left inset of 10 and a right one of 20 gives edges at 0, 10, 80 and
    // 100, so columns of 10, 70 and 20.
    const int x[] = {0, insets.left, width - insets.right, width};
    const int y[] = {0, insets.top, height - insets.bottom, height};
    for (size_t i = 0; i < 9; ++i) {
        const size_t row = i / 3;
        const size_t column = i % 3;
        act(i, Rect{static_cast<double>(x[column]), static_cast<double>(y[row]),
                    static_cast<double>(x[column + 1] - x[column]), static_cast<double>(y[row + 1] - y[row])});
    }
}

// The returned reference lasts while the map grows, since a std::map doesn't move its entries.
const Pieces& cut(const Ref<Bitmap>& picture, std::string_view link, const Insets& insets)
{
    const std::tuple key{std::string(link), insets.top, insets.right, insets.bottom, insets.left};
    if (const auto it = cache().pieces.find(key); it != cache().pieces.end()) return it->second;
    if (insets.top + insets.bottom >= picture->height() || insets.left + insets.right >= picture->width())
        throw Error("Bitmap scale9Grid setting error!");

    Pieces pieces;
    eachPart(picture->width(), picture->height(), insets, [&](size_t i, const Rect& part) {
        pieces[i] = Bitmap::make(part.width, part.height);
        if (pieces[i]) pieces[i]->copy(*picture, part, {});
    });
    return cache().pieces[key] = std::move(pieces);
}

// Drops the stretched pictures that nobody shows, once they hold too many pixels together. Tips come in ever new sizes.
void dropIdleSizes()
{
    constexpr int64_t idlePixels = 1'000'000;
    // One reference is the map's own, so nobody else holds the picture.
    const auto isIdle = [](const auto& entry) { return entry.second->references() == 1; };
    int64_t pixels = 0;
    for (const auto& entry : cache().scaled)
        if (isIdle(entry)) pixels += int64_t{entry.second->width()} * entry.second->height();
    // Drops all idle ones, not just the surplus. At 500 by 400 each, five make exactly 1,000,000
    // and stay; a sixth exceeds it.
    if (pixels > idlePixels) std::erase_if(cache().scaled, isIdle);
}

} // namespace

Ref<Bitmap> BitmapDataCache::getBitmapData(std::string_view link)
{
    auto& pictures = cache().pictures;
    if (const auto it = pictures.find(link); it != pictures.end()) return it->second;
    if (!Component::domain()) throw Error("the domain of the interface art isn't set");
    const auto made = Component::domain()->make<Bitmap>(link);
    if (made)
        pictures.emplace(link, made);
    else if (platform::debugging)
        throw Error("图片资源 " + std::string(link) + "不存在!");
    return made;
}

Ref<Bitmap> BitmapDataCache::getScaleBitmapData(std::string_view link, int width, int height, const Insets& insets)
{
    // Holds the size as asked for, before it is raised below, so a size that is too small is found
    // again too.
    const std::tuple key{std::string(link), width, height};
    if (const auto it = cache().scaled.find(key); it != cache().scaled.end()) return it->second;
    const auto picture = getBitmapData(link);
    if (!picture) return nullptr;

    const Pieces& pieces = cut(picture, link, insets);
    width = std::max(width, insets.left + insets.right);
    height = std::max(height, insets.top + insets.bottom);
    const auto scaled = Bitmap::make(width, height);
    if (!scaled) return nullptr;
    eachPart(width, height, insets, [&](size_t i, const Rect& part) {
        if (part.empty() || !pieces[i]) return;
        // Corners get a factor of 1, as picture and result share the insets. With insets of 10 and
        // 20, a width of 100 stretched to 170 takes the middle from 70 to 140, a factor of 2.
        const Matrix matrix{part.width / pieces[i]->width(), 0, 0, part.height / pieces[i]->height(), part.x, part.y};
        scaled->draw(*pieces[i], {.matrix = matrix, .clip = part});
    });
    dropIdleSizes();
    return cache().scaled[key] = scaled;
}

} // namespace skin
