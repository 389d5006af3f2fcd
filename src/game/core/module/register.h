#pragma once

class Registrar;

// The module manager, which systems are open, and which modules exclude each other.
void registerModules(Registrar& add);
