/*
 * Declares the function that adds the chat's message handler to a Registrar.
 */
#pragma once

class Registrar;

void registerChat(Registrar& add);
