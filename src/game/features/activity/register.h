/*
 * Declares the one function that adds the activity feature to a Registrar.
 */
#pragma once

class Registrar;

void registerActivity(Registrar& add);
