#pragma once

#include "game/core/common/game.h"

#include <span>

class ItemInfo;

// One way to improve a worn piece, as its cell on the role sheet offers it. The functions take equipment with a
// template.
struct EquipStep {
    std::string_view face; // art of its button
    Point centre;          // of the button, in the cell
    std::string_view tipKey;
    std::string_view honourTipKey{}; // in its place in the cells of honour equipment
    double tipOffset = 5;            // from the pointer
    bool keptHidden = false;         // it has a button also while the cell's buttons are off
    bool (*isOffered)(const ItemInfo&) = nullptr;
    bool (*hasMaterials)(const ItemInfo&) = nullptr; // none: its button never glows
    void (*open)(const ItemInfo&) = nullptr;
};

// That of the mark or of the command.
bool isHonourPlace(int place);

// Of two in one corner, the later lies on top.
std::span<const EquipStep> equipSteps();
