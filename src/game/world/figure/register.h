/*
 * Declares the function that adds the figure code's type to a Registrar.
 */
#pragma once

class Registrar;

void registerFigure(Registrar& add);
