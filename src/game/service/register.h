#pragma once

class Registrar;

// The table of the player's settings.
void registerServices(Registrar& add);
