/*
 * Declares the entry point that registers the VIP tables and message handlers.
 */
#pragma once

class Registrar;

void registerVip(Registrar& add);
