#pragma once

class Registrar;

// Registers the keyboard, the focus, the client's log, the small faces in texts, and the table of the player's
// settings.
void registerServices(Registrar& add);
