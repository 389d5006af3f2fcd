#pragma once

class Registrar;

// Bitmap movies, floating numbers, head pictures, object pools.
void registerArt(Registrar& add);
