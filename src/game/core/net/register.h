#pragma once

class Registrar;

// The game connection, and the messages that belong to no other feature.
void registerNet(Registrar& add);
