/*
 * Declares the quest registration; a forward declaration spares includers Registrar's header.
 */
#pragma once

class Registrar;

void registerQuest(Registrar& add);
