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

// Makes a text that wraps within its place and ignores the pointer.
Ref<TextField> mobileLabel(std::string_view text, const Rect& place, const LabelStyle& style);

// An input field of 300 × 32 pixels. While it is empty it shows a hint, in plain letters even in a password field.
class MobileInput : public TextField {
public:
    MobileInput(std::string_view hint, bool secret = false, int maxChars = 0);

    // Returns what the player has entered, without the hint.
    std::string value() const;
    void setValue(std::string_view value);

private:
    void show(std::string_view text, bool isHint);
    void focused();
    void left();

    std::string hint_;
    bool secret_;
};

// Replaces the drawing by a black area of that size.
void blackOut(Graphics& g, Point size);
// Draws a box with a golden frame, and a thin frame inside it at the distance `inset`.
void drawBox(Graphics& g, const Rect& box, uint32_t fill, double alpha, double inset = 4);
void drawMobileInputFrame(Container& target, const Rect& box);

// Calls `act` on each click. The control's parents don't get the click.
void onClick(Container& control, std::function<void()> act);
// Keeps every press, release and click on the control from the game and from the stage.
void guardGameButton(Container& control);

Ref<Container> createSmallButton(std::string_view label, double width = 142, double height = 34, double size = 14);
Ref<Container> createMobilePlayButton(std::string_view label);
// Makes a button that shows the letter until its picture is loaded.
Ref<Container> createImageButton(const std::string& file, double width, double height, std::string_view letter);

enum class PictureFit {
    stretch, // fills the box exactly
    inside,  // shows the whole picture in the middle of the box
    atMost,  // does the same, but never enlarges the picture
    cover    // fills the box and cuts nothing off, so the picture may reach beyond it
};
void fitPicture(DisplayObject& picture, const Rect& box, PictureFit fit);
// Loads the first of these shipped files that can be loaded, adds the picture to the holder and calls `shown`. Does
// nothing when none can be loaded.
void loadPicture(Container& holder, Texts files, const Rect& box, PictureFit fit, const Callback<>& shown = {});

// Returns 1200 × 800 when the object isn't on a stage.
Point stageSize(const DisplayObject& object);

} // namespace launcher
