#pragma once

#include <string_view>

// Tells the player's progress: a big line near the bottom, columns of text at the top left, or a story.
namespace BelowPrompt {

// Starts to tell of levels, quests, systems, guides, partners and stories. The other functions work without it.
void setup();
// Shows the map's caption, if it has one.
void firstEnterMap(int mapId);
// Shows a big line, in place of the current one.
void addMes(std::string_view text);
void removeMes();

} // namespace BelowPrompt
