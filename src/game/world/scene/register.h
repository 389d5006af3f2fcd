/*
 * Declares the one call that registers the scene's template tables.
 */
#pragma once

class Registrar;

void registerScene(Registrar& add);
