/*
 * Declares the single call that registers the item feature.
 */
#pragma once

class Registrar;

void registerItem(Registrar& add);
