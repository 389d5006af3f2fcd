#pragma once

class Registrar;

// The frame clock, the system date and the small services on them.
void registerClock(Registrar& add);
