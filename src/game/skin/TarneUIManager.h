#pragma once

namespace skin {

struct TarneUIManager {
    // Once for each game, before the first widget.
    static void setup();
};

} // namespace skin
