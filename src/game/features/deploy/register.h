/*
 * Declares the deploy feature's entry point; the reference needs only a forward declaration.
 */
#pragma once

class Registrar;

void registerDeploy(Registrar& add);
