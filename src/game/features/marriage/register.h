/*
 * Declares one function, which takes the caller's registrar by reference.
 */
#pragma once

class Registrar;

void registerMarriage(Registrar& add);
