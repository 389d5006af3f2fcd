/*
 * Declares the call that registers the arena's handlers, table and first requests.
 */
#pragma once

class Registrar;

void registerArena(Registrar& add);
