/*
 * Declares the single call that enters the mount feature in a Registrar.
 */
#pragma once

class Registrar;

void registerMount(Registrar& add);
