/*
 * Declares the function that registers the soul feature's tables and handlers.
 */
#pragma once

class Registrar;

void registerSoul(Registrar& add);
