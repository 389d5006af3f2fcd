/*
 * Declares the one function that registers the friend and flower features.
 */
#pragma once

class Registrar;

void registerFriend(Registrar& add);
