/*
 * Declares the single entry point that registers the result feature's handlers.
 */
#pragma once

class Registrar;

void registerResult(Registrar& add);
