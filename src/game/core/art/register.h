#pragma once

class Registrar;

// Registers the bitmap movies, the floating numbers and the object pools.
void registerArt(Registrar& add);
