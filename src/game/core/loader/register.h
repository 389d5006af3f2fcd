#pragma once

class Registrar;

// Registers the loader service, the preload table and the service that loads by it.
void registerLoader(Registrar& add);
