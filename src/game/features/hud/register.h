/*
 * Declares the call that registers the HUD's table and message handlers.
 */
#pragma once

class Registrar;

void registerHud(Registrar& add);
