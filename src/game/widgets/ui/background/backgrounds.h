#pragma once

#include "game/core/art/BaseMovieWrapper.h"
#include "game/widgets/skin/Image.h"

namespace ui {

// What backgrounds are made of: names in the interface art.
namespace BackgroundType {

// The piece brings its own display object.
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

// One of those, and in the art.
bool isScaleImage(std::string_view source);
// By the key of a shared template ("pubScaleImg1"), in that one's size, or placed and sized. Throws Error for an
// unknown key.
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
    Rect rect; // a side of −1 is the piece's own; of a nine-slice picture, its insets together
    Ref<DisplayObject> display;
};

namespace BackgroundUtils {

// All pieces in one picture, the later on top. What lies left of or above the origin is cut off. The caller's.
Ref<BaseMovieWrapper> setBackground(const std::vector<BackgroundInfo>& bgs);
// The pieces themselves. `size` is told how far they reach.
Ref<Container> changeToMc(const std::vector<BackgroundInfo>& bgs, Point* size = nullptr);

} // namespace BackgroundUtils

} // namespace ui
