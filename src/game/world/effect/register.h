/*
 * Declares the entry point that registers the effect table and classes.
 */
#pragma once

class Registrar;

void registerEffect(Registrar& add);
