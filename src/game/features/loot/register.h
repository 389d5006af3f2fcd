/*
 * Declares the one function through which the loot code is registered.
 */
#pragma once

class Registrar;

void registerLoot(Registrar& add);
