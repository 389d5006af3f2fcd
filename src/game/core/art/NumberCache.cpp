/*
 * Builds floating numbers as a row of digit pictures with an optional label. setup() fills one
 * shared set of pictures. getNumber() lets styleOf() choose the digits, the label and the sprite
 * class for a type, appends the pictures from left to right, and centres the row on the sprite's
 * origin, except for MULTI.
 */
#include "game/core/art/NumberCache.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/common/PerGame.h"

namespace {

// The pictures of 0 to 9. Some sets have a plus sign after them.
using Digits = std::vector<Ref<Bitmap>>;

// The digit lists stay empty until setup() fills them, and digitOf() then answers nullptr for each
// character.
struct Pictures {
    Digits red, green, blue, count, multi, critical, pop;
    Ref<Bitmap> criticalLabel, blockLabel, times, criticalBacking;
};

Pictures& pictures()
{
    static PerGame<Pictures> state;
    return state();
}

// A null `digits` marks a type that shows no number, and getNumber() returns its sprite without
// pictures.
struct Style {
    const Digits* digits = nullptr;
    Ref<Bitmap> label;
    Ref<NumberSprite> sprite;
};

// `gain` matters only for HIT, where it swaps the red digits for the green ones. The other types
// have fixed digits.
Style styleOf(int type, bool gain)
{
    using namespace AttackTargetResultType;
    const auto& art = pictures();
    switch (type) {
    case HIT:
        return {gain ? &art.green : &art.red, nullptr, create<HitNum>()};
    case ADDBLOOD:
        return {&art.green, nullptr, create<HitNum>()};
    case BLOCK:
        // Without a label picture a block moves like a plain hit. CRITICAL falls back in the same
        // way.
        if (!art.blockLabel) return {&art.blue, nullptr, create<HitNum>()};
        return {&art.blue, art.blockLabel, create<BlockNum>()};
    case CRITICAL:
        if (!art.criticalLabel) return {&art.critical, nullptr, create<HitNum>()};
        return {&art.critical, art.criticalLabel, create<CriticalNum>()};
    case POP:
        return {&art.pop, nullptr, create<PopNum>()};
    case MULTI:
        return {&art.multi, art.times, create<NumberSprite>()};
    case COUNT:
        return {&art.count, nullptr, create<NumberSprite>()};
    default:
        return {nullptr, nullptr, create<HitNum>()};
    }
}

// Adds the picture at the right edge of the sprite.
void append(NumberSprite& sprite, const Ref<Bitmap>& picture, double y)
{
    const auto view = create<BitmapView>(picture, true);
    // The width equals the right edge only while the row starts at x 0, so centre() must wait
    // until the last append().
    view->move(sprite.width(), y);
    sprite.add(view);
}

Ref<Bitmap> digitOf(const Digits& digits, char character)
{
    // '7' gives index 7 and '+' gives 10, one past the digits. A set of only ten pictures
    // therefore answers nullptr for the plus sign.
    const size_t index = character == '+' ? 10 : static_cast<size_t>(character - '0');
    return index < digits.size() ? digits[index] : nullptr;
}

void centre(NumberSprite& sprite)
{
    // Both offsets are measured before the loop, because moving the first part already changes the
    // bounds of the sprite.
    const double left = sprite.width() / 2;
    const double up = sprite.height() / 2;
    for (const auto& part : sprite.children()) part->move(part->x() - left, part->y() - up);
}

} // namespace

namespace NumberCache {

void setup()
{
    const std::string folder = "qorv.common.";
    const auto picture = [&](const std::string& name) { return AssetUtil::getPicture(folder + name); };
    const auto optional = [&](const std::string& name) { return AssetUtil::getAsset<Bitmap>(folder + name); };
    const auto digits = [&](const std::string& set) {
        Digits found;
        for (int digit = 0; digit < 10; ++digit) found.push_back(picture(set + std::to_string(digit)));
        return found;
    };
    auto& art = pictures();
    art.red = digits("r");
    art.green = digits("g");
    // The plus sign must follow the ten digits, so that it lands at index 10, where digitOf()
    // looks for it.
    art.green.push_back(picture("g+"));
    art.blue = digits("b");
    art.count = digits("c");
    art.multi = digits("x");
    art.critical = digits("ct");
    art.pop = digits("p");
    art.criticalLabel = picture("crit");
    art.blockLabel = picture("block");
    art.times = optional("X");
    art.criticalBacking = optional("ctBg");
}

Ref<NumberSprite> getNumber(int value, int type, std::string_view color, int side, int pure)
{
    const bool gain = color == "green";
    const auto [digits, label, sprite] = styleOf(type, gain);
    // This return comes before type and side are set, so an empty sprite keeps type 0 and side 1.
    if (!digits) return sprite;
    sprite->type = type;
    sprite->side = side;

    // The value is widened to 64 bits first, because the absolute value of the smallest int
    // doesn't fit an int. The sign is dropped: −35 reads "35", or "+35" for a gain.
    const std::string text = (gain ? "+" : "") + std::to_string(std::abs(int64_t{value}));
    // A factor puts its label before the digits and ignores `pure`. It returns before centre(), so
    // the row begins at the origin.
    if (type == AttackTargetResultType::MULTI) {
        if (label) append(*sprite, label, 0);
        for (const char character : text) {
            const auto digit = digitOf(*digits, character);
            // Centres the digit on the label's height: a digit 20 high beside a label 30 high
            // starts at y 5.
            append(*sprite, digit, label && digit ? (label->height() - digit->height()) / 2.0 : 0);
        }
        return sprite;
    }

    if (pure <= 0)
        for (const char character : text) append(*sprite, digitOf(*digits, character), 0);
    // The height is read before the label is added, so it is that of the digits: after digits 40
    // high, a label 30 high starts at y 5.
    if (pure >= 0 && label) append(*sprite, label, (sprite->height() - label->height()) / 2);
    centre(*sprite);
    // The backing comes after centre(), so its size doesn't shift the row. It is centred by itself
    // and goes in at index 0 to lie behind the digits.
    if (const auto backing = getCtBgAsset(); backing && type == AttackTargetResultType::CRITICAL) {
        const auto view = create<BitmapView>(backing, true);
        view->move(-backing->width() / 2.0, -backing->height() / 2.0);
        sprite->addAt(view, 0);
    }
    return sprite;
}

Ref<Bitmap> getCriticalAsset()
{
    return pictures().criticalLabel;
}

Ref<Bitmap> getCtBgAsset()
{
    return pictures().criticalBacking;
}

} // namespace NumberCache
