/*
 * Declares registerText(); the forward declaration is enough for a reference parameter.
 */
#pragma once

class Registrar;

void registerText(Registrar& add);
