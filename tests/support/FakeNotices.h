#pragma once

#include "game/ui/IAlerts.h"
#include "game/view/IQuickTips.h"

#include <vector>

// Keeps what the player would see.
struct FakeAlerts : IAlerts {
    Ref<Container> show(AlertOptions options) override
    {
        shown.push_back(std::move(options));
        return nullptr;
    }
    std::vector<AlertOptions> shown;
};

struct FakeTips : IQuickTips {
    void show(std::string_view html) override { shown.emplace_back(html); }
    std::vector<std::string> shown;
};
