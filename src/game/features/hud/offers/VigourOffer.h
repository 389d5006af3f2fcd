#pragma once

#include "game/core/common/game.h"

// The present offer of stamina. Its price rises with the purchases of the day.
struct VigourOffer {
    static VigourOffer next();
    // Shows the panel that sells stamina, with the present offer. Hides it when the day's purchases are used up.
    static void showPanel();
    // Offers stamina to a player who lacks it to enter a dungeon. `bought` runs when the request has been sent.
    static void askBeforeDungeon(Fn bought);
    // Call this when the server has refused a purchase. The panel's button can then send the next one.
    static void refused();

    bool affordable() const;

    int made; // purchases today
    int left; // purchases left today
    int price;
    int stamina;
};
