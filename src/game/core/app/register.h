#pragma once

class Registrar;

// The table of prompts, and the start steps whose order goes across the features.
void registerApp(Registrar& add);
