/*
 * Declares the function that registers the tower features.
 */
#pragma once

class Registrar;

void registerTower(Registrar& add);
