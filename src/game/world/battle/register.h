/*
 * Declares the single function that registers the battle's tables.
 */
#pragma once

class Registrar;

void registerBattle(Registrar& add);
