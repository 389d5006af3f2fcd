#pragma once

class Registrar;

void registerSkin(Registrar& add);

namespace skin {

struct TarneUIManager {
    // Call this once for each game, before the first widget is made.
    static void setup();
};

} // namespace skin
