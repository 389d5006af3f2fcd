#pragma once

namespace skin {
class Label;
}

namespace AdjustLabelUtil {

// Puts the label's text on one line. If it is too wide, it is cut to end in "...", and a tooltip shows all of it. Where
// only three characters or fewer have room, the text isn't cut.
void autoAdjustLabel(skin::Label& label);

} // namespace AdjustLabelUtil
