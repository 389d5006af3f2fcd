/*
 * Declares the function that adds the frame clock to a registrar.
 */
#pragma once

class Registrar;

void registerClock(Registrar& add);
