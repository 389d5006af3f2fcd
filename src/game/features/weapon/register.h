/*
 * Declares the entry point that adds the immortal weapons' tables and message handlers.
 */
#pragma once

class Registrar;

void registerWeapon(Registrar& add);
