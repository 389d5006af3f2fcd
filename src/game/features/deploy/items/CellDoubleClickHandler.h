#pragma once

class ItemInfo;

// What a double click on an item does: it moves between bag and storage, is put on or taken off, opens the system that
// it belongs to, or is used.
namespace CellDoubleClickHandler {

// Item templates.
inline constexpr int tianfuId = 322002;     // trains a partner's talent
inline constexpr int changeNameId = 354011; // the rename card
inline constexpr int godcastId = 462411;    // the material of god-casting

// Takes every "cellDoubleClick" for itself. A module that wants one listens at a higher priority.
void setup();

// Most items are a request to the server; some stand for a panel or a question. `failTip` isn't read.
void useItem(ItemInfo& item, bool failTip = false);

} // namespace CellDoubleClickHandler
