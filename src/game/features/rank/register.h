/*
 * Declares the function that adds the leaderboard handlers to a registrar.
 */
#pragma once

class Registrar;

void registerRank(Registrar& add);
