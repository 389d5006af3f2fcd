#pragma once

class Registrar;

// The module manager, and which modules exclude each other.
void registerModules(Registrar& add);
