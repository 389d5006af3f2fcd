#pragma once

class Registrar;

// Registers the frame clock.
void registerClock(Registrar& add);
