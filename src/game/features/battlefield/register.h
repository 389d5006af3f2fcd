/*
 * Declares the battlefield's registration; Registrar is only forward-declared, as a reference
 * needs no more.
 */
#pragma once

class Registrar;

void registerBattlefield(Registrar& add);
