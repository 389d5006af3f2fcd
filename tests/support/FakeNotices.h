#pragma once

#include "game/core/common/IAlerts.h"
#include "game/widgets/view/IQuickTips.h"

#include <vector>

// Keeps what the player would see.
struct FakeAlerts : IAlerts {
    Ref<Container> show(AlertOptions options) override
    {
        shown.push_back(std::move(options));
        return box = create<Container>();
    }
    // Of the last one.
    void answer(int flag, bool ticked)
    {
        const auto close = shown.back().close; // may show the next box
        const auto answered = box;
        close({flag, ticked ? 1 : 0});
        answered->emit("close");
    }

    std::vector<AlertOptions> shown;
    Ref<Container> box; // the last one
};

struct FakeTips : IQuickTips {
    void show(std::string_view html) override { shown.emplace_back(html); }
    std::vector<std::string> shown;
};
