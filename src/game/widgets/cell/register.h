/*
 * Declares the function that adds the drag managers to a Registrar.
 */
#pragma once

class Registrar;

void registerCell(Registrar& add);
