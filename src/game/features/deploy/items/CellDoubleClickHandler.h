#pragma once

class ItemInfo;

// What a double click on an item does: it moves between bag and storage, is put on or taken off, opens the system that
// it belongs to, or is used.
namespace CellDoubleClickHandler {

// Ids of item templates.
inline constexpr int tianfuId = 322002;     // trains a partner's talent
inline constexpr int changeNameId = 354011; // the rename card
inline constexpr int godcastId = 462411;    // the material of god-casting

// Handles every "cellDoubleClick" from now on and stops the event. A module that wants the event listens at a higher
// priority.
void setup();

// Uses an item. For most items this sends a request; some open a panel or ask a question. `failTip` isn't read.
void useItem(ItemInfo& item, bool failTip = false);

} // namespace CellDoubleClickHandler
