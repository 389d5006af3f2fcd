#pragma once

class Registrar;

void registerSkin(Registrar& add);

namespace skin {

struct TarneUIManager {
    // Once for each game, before the first widget.
    static void setup();
};

} // namespace skin
