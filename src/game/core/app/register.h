#pragma once

class Registrar;

// Registers the table of prompts, and those start steps that must run in a fixed order across the features.
void registerApp(Registrar& add);
