#pragma once

#include "game/core/common/game.h"

// What stamina costs now. The more often in a day, the dearer.
struct VigourOffer {
    static VigourOffer next();
    // Brings the panel that sells it up to date and shows it; hides it when the day's purchases are used up.
    static void showPanel();
    // Asks who can't enter a dungeon without it; `bought` runs when the request is on its way.
    static void askBeforeDungeon(Fn bought);

    bool affordable() const;

    int left; // purchases of the day
    int price;
    int stamina;
};
