/*
 * Declares the single entry point that registers the reward features.
 */
#pragma once

class Registrar;

void registerReward(Registrar& add);
