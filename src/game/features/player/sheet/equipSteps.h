#pragma once

#include "game/core/common/game.h"

#include <span>

class ItemInfo;

// One way to improve a worn piece, offered by a button in the piece's cell on the role sheet. The functions need an
// item that has a template.
struct EquipStep {
    std::string_view face; // art of its button
    Point centre;          // centre of the button, within the cell
    std::string_view tipKey;
    std::string_view honourTipKey{}; // replaces `tipKey` in the cells of honour equipment
    double tipOffset = 5;            // of the tip from the pointer
    bool keptHidden = false;         // the button is made even while the cell hides its buttons
    bool (*isOffered)(const ItemInfo&) = nullptr;
    bool (*hasMaterials)(const ItemInfo&) = nullptr; // none: its button never glows
    void (*open)(const ItemInfo&) = nullptr;
};

// Tells whether this is the place of the mark or of the command.
bool isHonourPlace(int place);

// Returns all ways to improve a piece. Of two buttons in one corner the later one lies on top.
std::span<const EquipStep> equipSteps();
