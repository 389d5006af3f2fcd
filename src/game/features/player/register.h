/*
 * Declares the function that registers the tables and message handlers of the player features.
 */
#pragma once

class Registrar;

void registerPlayer(Registrar& add);
