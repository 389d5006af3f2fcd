/*
 * Declares the function that registers the team feature's messages, table and requests.
 */
#pragma once

class Registrar;

void registerTeam(Registrar& add);
