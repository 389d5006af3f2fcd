#pragma once

#include "game/core/text/IPageBridge.h"

// Notes what the page around the game is asked for.
struct FakePage : IPageBridge {
    void setup() override {}
    void setCloseState(bool ask) override { asks = ask; }
    void reload() override { ++reloads; }
    void gotoPage(std::string_view, bool) override {}
    void gotoOffical(bool self) override { left = self; }

    bool asks = true;
    int reloads = 0;
    bool left = false;
};
