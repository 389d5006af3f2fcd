/*
 * Changes a button's caption on a finished box; other containers than MAlert are left alone.
 */
#include "game/features/activity/captions.h"

#include "game/widgets/ui/panel/MAlert.h"

void relabelButton(const Ref<Container>& box, int flag, std::string_view caption)
{
    const auto* alert = cast<ui::MAlert>(box);
    if (auto* button = alert ? alert->button(flag) : nullptr) button->setLabel(caption);
}
