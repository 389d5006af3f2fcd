#pragma once

class Registrar;

// The loader service, the preload table, and who loads by it.
void registerLoader(Registrar& add);
