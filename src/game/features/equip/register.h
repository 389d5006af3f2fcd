/*
 * Declares the function that registers the equipment tables and workshop handlers.
 */
#pragma once

class Registrar;

void registerEquip(Registrar& add);
