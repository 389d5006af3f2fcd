#pragma once

class Registrar;

// The preload table, and who loads by it.
void registerPreload(Registrar& add);
