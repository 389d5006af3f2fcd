#pragma once

#include "game/widgets/skin/layout/Node.h"

namespace skin {

// The templates that layouts place by key: standard images, nine-slice images, buttons, tabs and check boxes.
class PubSkin {
public:
    // Finds a template by placeholder type ("$Image", "$ScaleImage", "$Button", "$RadioButton", "$Movie") and key
    // ("pubBtn4"). Returns nullptr for an unknown one.
    static NodeRef getSkin(std::string_view type, std::string_view type2);
    // Returns a placeholder's template, with the name, place and size of the placeholder. Returns `node` itself when it
    // has no template.
    static NodeRef getSkinBy(const NodeRef& node);

    // The keys join type and key with a ":", as in "$Button:pubBtn4".
    static const std::map<std::string, NodeRef, std::less<>>& templates();
};

} // namespace skin
