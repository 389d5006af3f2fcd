/*
 * Measures character boxes to find how much of a label fits, then shortens the text from its end
 * until the text and its dots fit together.
 */
#include "game/widgets/skin/AdjustLabelUtil.h"

#include "game/widgets/skin/Label.h"
#include "runtime/base/text.h"

void AdjustLabelUtil::autoAdjustLabel(skin::Label& label)
{
    label.setWordWrap(false);
    const auto fits = [&](int position) { return label.charBox(position).right() <= label.width(); };
    int shown = label.length();
    while (shown > 0 && !fits(shown - 1)) --shown;
    // With three or fewer the dots alone would fill the room.
    if (shown <= 3 || shown == label.length()) return;

    const std::string whole = label.text();
    label.setEnabled(true);
    label.setTooltip(escapeMarkup(whole));
    for (std::string kept = utf16Cut(whole, 0, shown); !kept.empty() && !fits(label.length() - 1);) {
        kept = std::string(inner(kept, 0, 1));
        label.setText(kept + "...");
    }
}
