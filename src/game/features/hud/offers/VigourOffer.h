#pragma once

#include "game/core/common/game.h"

// What stamina costs now. The more often in a day, the dearer.
struct VigourOffer {
    static VigourOffer next();
    // Brings the panel that sells it up to date and shows it; hides it when the day's purchases are used up.
    static void showPanel();
    // Asks who can't enter a dungeon without it; `bought` runs when the request is on its way.
    static void askBeforeDungeon(Fn bought);
    // The server refused a purchase: the panel's button may ask for it again.
    static void refused();

    bool affordable() const;

    int made; // purchases today
    int left; // and how many more there may be
    int price;
    int stamina;
};
