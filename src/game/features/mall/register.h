/*
 * Declares the mall's registration; the forward declaration of Registrar is enough for the
 * reference.
 */
#pragma once

class Registrar;

void registerMall(Registrar& add);
