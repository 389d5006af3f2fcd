#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/base/text.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

namespace launcher {

// The launcher's colours: a lantern festival at night.
namespace look {

inline constexpr uint32_t white = 0xFFFFFF;
inline constexpr uint32_t paper = 0xF4E8D9;   // texts and hints
inline constexpr uint32_t gold = 0xE0AF55;    // titles and frames
inline constexpr uint32_t night = 0x1C110B;   // panels
inline constexpr uint32_t wood = 0x4A2817;    // buttons
inline constexpr uint32_t lantern = 0x9C2F1B; // what to press first

} // namespace look

struct LabelStyle {
    double size = 14;
    uint32_t color = look::paper;
    bool bold = false;
    bool centred = false; // in both directions
    std::string font = "Arial";
};

// A text that wraps within its place, and that the pointer doesn't meet.
Ref<TextField> mobileLabel(std::string_view text, const Rect& place, const LabelStyle& style);

// A typed line, 300 × 32. While it is empty it shows what belongs there, and a password shows no stars then.
class MobileInput : public TextField {
public:
    MobileInput(std::string_view hint, bool secret = false, int maxChars = 0);

    // What the player has entered.
    std::string value() const;
    void setValue(std::string_view value);

private:
    void show(std::string_view text, bool isHint);
    void focused();
    void left();

    std::string hint_;
    bool secret_;
};

// Makes the drawing a black area of that size.
void blackOut(Graphics& g, Point size);
// A box with a golden frame and a thin one inside it.
void drawBox(Graphics& g, const Rect& box, uint32_t fill, double alpha, double inset = 4);
void drawMobileInputFrame(Container& target, const Rect& box);

// The click goes no further than the control.
void onClick(Container& control, std::function<void()> act);
// Keeps every press, release and click on the control from the game and from the stage.
void guardGameButton(Container& control);

Ref<Container> createSmallButton(std::string_view label, double width = 142, double height = 34, double size = 14);
Ref<Container> createMobilePlayButton(std::string_view label);
// Shows the letter until there is a picture.
Ref<Container> createImageButton(const std::string& file, double width, double height, std::string_view letter);

enum class PictureFit {
    stretch, // fills the box exactly
    inside,  // whole, in its middle
    atMost,  // the same, but never larger than it is
    cover    // leaves nothing of the box free
};
void fitPicture(DisplayObject& picture, const Rect& box, PictureFit fit);
// Puts the first of these shipped files that is a picture into the holder, then calls. Without one nothing happens.
void loadPicture(Container& holder, Texts files, const Rect& box, PictureFit fit, const Callback<>& shown = {});

// 1200 × 800 without a stage.
Point stageSize(const DisplayObject& object);

} // namespace launcher
