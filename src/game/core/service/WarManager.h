#pragma once

// What the player takes part in, for the feature modules.
struct WarManager {
    bool isInShenMoWar = false;
    bool isInClubPointWar = false;
};
