/*
 * Declares the mail feature's registration; a forward declaration of Registrar suffices here.
 */
#pragma once

class Registrar;

void registerMail(Registrar& add);
