#pragma once

#include "game/core/loader/ILoader.h"

// For files that the whole game needs and that no click asks for again, such as the art of the main bar. Each function
// makes its request at once, and makes it anew when it has failed: after 4 s, then after 8, 16 and so on, until the
// file is loaded or the game ends.

// Loads a package of art, as ILoaderApi::loadUiSwf() does, and then calls `done` once.
void loadUiForGame(const std::string& path, const ILoader::Complete& done);
// Does the same as ILoaderApi::loadSwf(), so without the positions of controls. `tries` follow each other at once.
void loadForGame(const std::string& path, const ILoader::Complete& done, int tries = 1);
// Makes any other request. `request` has to begin a new one each time, and to call `failed` when that has failed.
void askUntilLoaded(const std::function<void(Fn failed)>& request);
