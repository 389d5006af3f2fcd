#pragma once

#include "game/core/common/game.h"
#include "game/features/tips/ColorType.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

class LoadingImg;

namespace skin {
class ScaleImage;
}

// A column of lines on a background, made of pooled parts. A tip is made, filled, shown and hidden once. It lets the
// pointer through.
class NewBaseTips : public Container, public virtual IDispose {
public:
    static constexpr int DEFAULT_FONT_LEADING = 4;
    static constexpr int OFFSET = 10;  // left and right of the lines
    static constexpr int LEADING = 12; // above and below them
    static constexpr int DEFAULT_TEXT_WIDTH = 180;
    // The format of plain lines: light blue.
    static const TextFormat& DEFAULT_FORMAT();
    // The style of marked-up lines: white.
    static const StyleSheet& defaultStyle();

    explicit NewBaseTips(int forceWidth = -1);
    ~NewBaseTips() override;
    void init() override;

    // Adds the next line or, with `loc`, one that stands there and takes no room. A marked-up line ignores `format`.
    // The line belongs to the tip and goes back to the pool with clear().
    TextField& baseTips(std::string_view tip, const TextFormat& format = DEFAULT_FORMAT(), bool isHtml = false,
                        std::optional<Point> loc = {});
    // Adds a separator, in the middle of 20 pixels.
    void addLine();

    // Puts the tip on its layer, `w` pixels wide; −1 follows the widest line. The caller must place it.
    virtual void show(int w = -1);
    virtual void hide() { dispose(); }
    // Removes the lines and the pictures. The background stays, and the next line still goes below the removed ones.
    void clear();
    void dispose() override;

    virtual Container& myParent() const;
    // The size is that of the background.
    double width() const override;
    double height() const override;

    int textWidth; // the width at which lines wrap; counts for lines that are added later

protected:
    Ref<TextField> createTextField() const;

    Ref<skin::ScaleImage> bg_;    // nullptr after dispose()
    int currentHeight_ = LEADING; // where the next line goes
    std::vector<Ref<TextField>> textArr_;
    std::vector<Ref<BitmapView>> lineArr_;
    std::vector<Ref<BitmapView>> picArr_;
    std::vector<Ref<LoadingImg>> loadImgArr_;
};

// The base of all tips, with the kinds of lines that they are made of. By itself it is the tip of a text.
// In marked-up lines, put other players' names only through escapeMarkup().
class NewBaseDynamicTips : public NewBaseTips {
public:
    using NewBaseTips::NewBaseTips;

    static TextFormat getTextFormat(uint32_t color, double size = 12, Align align = Align::left, bool bold = false);

    TextField& addStringToField(std::string_view tip, const TextFormat& format = DEFAULT_FORMAT(), bool isHtml = false)
    {
        return baseTips(tip, format, isHtml);
    }
    TextField& addStringWithLoc(std::string_view tip, const TextFormat& format = DEFAULT_FORMAT(), bool isHtml = false,
                                double x = 0, double y = 0)
    {
        return baseTips(tip, format, isHtml, Point{x, y});
    }
    TextField& addPlain(std::string_view tip, uint32_t color) { return baseTips(tip, getTextFormat(color)); }
    // Adds the name of what the tip is about, large and bold.
    TextField& addPlainTitle(std::string_view tip, std::optional<Point> loc = {})
    {
        return baseTips(tip, getTextFormat(ColorType::YELLOW_FF, 14, Align::left, true), false, loc);
    }

    // --- Marked up ---
    TextField& addMarkup(std::string_view tip) { return baseTips(tip, {}, true); }
    void addCommonTitle(std::string_view tip, uint32_t color = ColorType::YELLOW_DD, int size = 14, bool bold = true,
                        std::string_view font = {})
    {
        addCommonContent(tip, color, size, bold, font);
    }
    TextField& addCommonContent(std::string_view tip, uint32_t color = ColorType::BLUE_9B, int size = 12,
                                bool bold = false, std::string_view font = {});
    // Adds a label, a value and a bonus in one line.
    TextField& addCommonDescription(std::string_view tipYellow, std::string_view tipBlue,
                                    std::string_view tipGreen = {});
    TextField& addCommonSell(int64_t copper = 100);
    void addCommonSendToChat();
    virtual void setTips(std::string_view mes) { addCommonContent(mes); }

    // --- Pictures take no room ---
    LoadingImg& addLoadingImgToField(const std::string& picPath, const Rect& picRect);
    // A width or height of 0 is the picture's own.
    BitmapView& addIconToField(const Ref<Bitmap>& pic, const Rect& picRect);

    void addBlankLine(int blankHeight = 12) { currentHeight_ += blankHeight; }

    // Call this after you have placed the tip yourself. Where it would leave the game, it moves to the other side of
    // that point.
    void setPos();
};
