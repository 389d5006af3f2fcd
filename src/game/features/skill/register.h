/*
 * Declares the entry point that registers the skill feature's tables and handlers.
 */
#pragma once

class Registrar;

void registerSkill(Registrar& add);
