#pragma once

#include <string_view>

// Tells the player's progress: a big line near the bottom, columns of text at the top left, or a story.
namespace BelowPrompt {

// Begins to follow levels, quests, systems, guides, partners and stories. The others work without it.
void setup();
// The map's caption, if it has one.
void firstEnterMap(int mapId);
// A big line, in place of the one that shows.
void addMes(std::string_view text);
void removeMes();

} // namespace BelowPrompt
