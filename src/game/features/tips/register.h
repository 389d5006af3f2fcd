/*
 * Declares the function that hooks the tips into a Registrar.
 */
#pragma once

class Registrar;

void registerTips(Registrar& add);
