/*
 * Declares the feature's single entry point; Registrar is passed by reference, so a forward
 * declaration is enough.
 */
#pragma once

class Registrar;

void registerPartner(Registrar& add);
