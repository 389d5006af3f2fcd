/*
 * Declares the hook that adds the UI widgets to a Registrar.
 */
#pragma once

class Registrar;

void registerUi(Registrar& add);
