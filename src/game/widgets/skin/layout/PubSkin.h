#pragma once

#include "game/widgets/skin/layout/Node.h"

namespace skin {

// The templates that layouts place by key: standard images, nine-slice images, buttons, tabs and check boxes.
class PubSkin {
public:
    // By placeholder type ("$Image", "$ScaleImage", "$Button", "$RadioButton", "$Movie") and key ("pubBtn4"). None for
    // an unknown one.
    static NodeRef getSkin(std::string_view type, std::string_view type2);
    // A placeholder becomes its template at the placeholder's name, place and size, if it has one; any other node stays
    // itself.
    static NodeRef getSkinBy(const NodeRef& node);

    // Keys are type and key with a ":" between them.
    static const std::map<std::string, NodeRef, std::less<>>& templates();
};

} // namespace skin
