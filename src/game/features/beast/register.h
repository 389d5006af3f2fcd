/*
 * Declares the function that registers the saint beast feature; a forward declaration of Registrar
 * is enough for the reference.
 */
#pragma once

class Registrar;

void registerBeast(Registrar& add);
