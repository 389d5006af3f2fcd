/*
 * Declares the function that registers the personal space's tables and handlers.
 */
#pragma once

class Registrar;

void registerSpace(Registrar& add);
