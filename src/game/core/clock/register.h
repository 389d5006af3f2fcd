#pragma once

class Registrar;

// The frame clock.
void registerClock(Registrar& add);
