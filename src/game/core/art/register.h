#pragma once

class Registrar;

// Bitmap movies, floating numbers, object pools.
void registerArt(Registrar& add);
