/*
 * Declares the call that adds the dungeon feature's tables and handlers.
 */
#pragma once

class Registrar;

void registerDungeon(Registrar& add);
