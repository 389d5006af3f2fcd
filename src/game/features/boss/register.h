/*
 * Declares the function that registers the world boss feature.
 */
#pragma once

class Registrar;

void registerBoss(Registrar& add);
