#pragma once

#include "game/widgets/skin/layout/Node.h"

namespace skin {

// A window of the core by the name of its layout: logoSkin, logoSkin_tovrin, coolDownSkin, friendAddSkin,
// rewardsPanelSkin, clubPearEnterPanelSkin. None for any other name.
NodeRef layout(std::string_view name);

// A picture that the templates or the layouts show, and how large. Its art package is named before the point.
struct Link {
    std::string name;
    double width;
    double height;
    Insets insets; // of nine-slice pictures: the picture must be larger than they are together
};
// Each once.
std::vector<Link> links();

} // namespace skin
