/*
 * Declares the one function that takes the registrar for the guild features.
 */
#pragma once

class Registrar;

void registerGuild(Registrar& add);
