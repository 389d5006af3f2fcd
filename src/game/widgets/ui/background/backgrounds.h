#pragma once

#include "game/core/art/BaseMovieWrapper.h"
#include "game/widgets/skin/Image.h"

namespace ui {

// What backgrounds are made of: names in the interface art.
namespace BackgroundType {

// Stands for a piece that brings its own display object.
inline constexpr std::string_view DISPLAY = "display";

inline constexpr std::string_view NEW_BORDER_LIGHT = "NewLightBorder";
inline constexpr std::string_view EQUIP_COMPARE_TIP = "EquipCompareTip";
inline constexpr std::string_view NEW_SHOP_ITEM_TITLE = "NewShopItemTitle";
inline constexpr std::string_view NEW_TASK_OVER_BG = "NewItemOverBorder";
inline constexpr std::string_view BORDER_5 = "BorderAsset005";

// These are stretched between their insets.
inline constexpr std::string_view NEW_BORDER2_1 = "shared.pubScaleImg1";
inline constexpr std::string_view NEW_BORDER2_2 = NEW_BORDER2_1;
inline constexpr std::string_view BORDER_3 = NEW_BORDER2_1;
inline constexpr std::string_view BORDER_4 = "shared.pubScaleImg2";
inline constexpr std::string_view NEW_BORDER_TEXT = "shared.pubScaleImg15";
inline constexpr std::string_view NEW_INPUT_TXT_BG = NEW_BORDER_TEXT;
inline constexpr std::string_view NEW_SUB_TITLE = "shared.pubScaleImg22";
inline constexpr std::string_view NEW_SHOP_ITEM_BG = "shared.pubScaleImg7";
inline constexpr std::string_view NEW_BORDER22 = NEW_SHOP_ITEM_BG;
inline constexpr std::string_view TitleBar = "shared.pubScaleImg12";
inline constexpr std::string_view BAR_1 = TitleBar;
inline constexpr std::string_view panelJianBianBg2 = TitleBar;

// Returns whether `source` is one of the stretched pictures above, and is in the art.
bool isScaleImage(std::string_view source);
// Makes a stretched picture from the key of a shared template ("pubScaleImg1"), in the template's size or in `area`.
// Throws Error for an unknown key.
Ref<skin::ScaleImage> createScaleImage(std::string_view name);
Ref<skin::ScaleImage> createScaleImage(std::string_view name, const Rect& area);

} // namespace BackgroundType

// One piece of a background.
struct BackgroundInfo {
    BackgroundInfo(std::string_view source, const Rect& rect, Ref<DisplayObject> display = nullptr)
        : source(source), rect(rect), display(std::move(display))
    {
    }

    std::string source;
    Rect rect; // a width or height of −1 is the piece's own; a nine-slice picture is then as small as its insets allow
    Ref<DisplayObject> display;
};

namespace BackgroundUtils {

// Draws all pieces into one picture, the later ones on top. What lies left of or above the origin is cut off. The
// picture belongs to the caller.
Ref<BaseMovieWrapper> setBackground(const std::vector<BackgroundInfo>& bgs);
// Puts the pieces into a container as they are, without drawing them into one picture. `size` receives how far they
// reach from the origin.
Ref<Container> changeToMc(const std::vector<BackgroundInfo>& bgs, Point* size = nullptr);

} // namespace BackgroundUtils

} // namespace ui
