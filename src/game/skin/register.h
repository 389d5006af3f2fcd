#pragma once

class Registrar;

// The widgets and their templates are ready from the game's initialisation on.
void registerSkin(Registrar& add);
