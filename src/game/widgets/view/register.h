/*
 * Declares the function that enters this folder's views with the registrar.
 */
#pragma once

class Registrar;

void registerView(Registrar& add);
