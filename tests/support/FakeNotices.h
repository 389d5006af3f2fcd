/*
 * Replaces message boxes, quick tips and the waiting panel by records of what was shown. The
 * callbacks are kept too, so a test can act as the player by calling them.
 */
#pragma once

#include "game/core/common/IAlerts.h"
#include "game/widgets/view/IQuickTips.h"
#include "game/widgets/view/IWaitLoading.h"

#include <vector>

// Keeps the message boxes that the player would see.
struct FakeAlerts : IAlerts {
    Ref<Container> show(AlertOptions options) override
    {
        shown.push_back(std::move(options));
        return box = create<Container>();
    }
    // Presses a button of the last box.
    void answer(int flag, bool ticked)
    {
        const auto close = shown.back().close; // the call may show the next box
        // Held for the same reason: a new box would replace `box`, but the event belongs to the
        // one that was answered.
        const auto answered = box;
        close({flag, ticked ? 1 : 0});
        answered->emit("close");
    }

    std::vector<AlertOptions> shown;
    Ref<Container> box;
};

struct FakeTips : IQuickTips {
    void show(std::string_view html) override { shown.emplace_back(html); }
    std::vector<std::string> shown;
};

struct FakeWaiting : IWaitLoading {
    void showLoading(std::string_view, std::function<void()>) override {}
    void showLogin(std::string_view, std::function<void()>) override {}
    void showModuleLoading(int moduleId, std::function<void()> close) override
    {
        shown = moduleId;
        cancel = std::move(close);
    }
    void setProgress(double loaded, double, std::string_view) override { percent = loaded; }
    void hide() override { shown = 0; }

    int shown = 0;
    // Stays at -1 until progress is told; hide() doesn't set it back.
    double percent = -1;
    std::function<void()> cancel;
};
