#pragma once

#include "game/widgets/skin/layout/Node.h"

namespace skin {

// Returns the layout of one of the core's windows, or nullptr for an unknown name. The names are logoSkin,
// logoSkin_tovrin, coolDownSkin, friendAddSkin, rewardsPanelSkin and clubPearEnterPanelSkin.
NodeRef layout(std::string_view name);

// A picture that the templates or the layouts show, with its size. The name begins with its art package, up to the
// point.
struct Link {
    std::string name;
    double width;
    double height;
    Insets insets; // of nine-slice pictures: the picture must be larger than its insets together
};
// Returns all pictures of the templates and the layouts, each once.
std::vector<Link> links();

} // namespace skin
