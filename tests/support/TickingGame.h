#pragma once

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "support/services.h"

#include <gtest/gtest.h>

// A game before its login, without a screen. Tests run its frame clock by hand.
struct TickingGame : testing::Test {
    TickingGame()
    {
        api().tickManager = ticks;
        startServices();
    }
    ~TickingGame() override { pergame::end(); }

    void frame(int64_t milliseconds = 40)
    {
        time.advance(milliseconds);
        ticks->pass();
    }

    clock::Fake time;
    Ref<TickManager> ticks = create<TickManager>();
};
