#pragma once

namespace skin {
class Label;
}

namespace AdjustLabelUtil {

// Keeps the label on one line. A text that is too wide for it ends in "...", and is told in full by a tooltip; not so
// where three characters or fewer would show.
void autoAdjustLabel(skin::Label& label);

} // namespace AdjustLabelUtil
