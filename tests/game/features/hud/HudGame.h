#pragma once

#include "game/core/app/CommonConfig.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/clock/GameTime.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "support/ShownGame.h"

#include <list>

using testing::ElementsAre;
using testing::IsEmpty;

// A shown game after its login. Notices, boxes and modules are fakes that only note what happens.
struct HudGame : ShownGame {
    static constexpr int64_t selfId = 77;

    HudGame()
    {
        api().quickTips = tips;
        api().alerts = alerts;
        api().moduleManager = modules;
        selfPlayer().userId = selfId;
        SetSocketHandler::add();
        GameTime::synchronise(LoggedInGame::loginTime, true);
        stage.pass(1000);
        sent();
    }

    // Leaves out the heartbeats that long waits cause.
    std::vector<FakeConnection::Sent> sent()
    {
        auto packets = connection->news();
        std::erase(packets, written(10006, true));
        return packets;
    }
    Texts noticed() { return std::exchange(tips->shown, {}); }
    static Container& popLayer() { return api().layerManager->getPopLayer(); }

    // Passes a single frame, that long after the last one.
    void leap(int64_t milliseconds)
    {
        stage.time.advance(milliseconds);
        stage.frame();
    }

    template <class T> T* the()
    {
        const auto found = all<T>(*root);
        EXPECT_LE(found.size(), 1U);
        return found.empty() ? nullptr : found.front();
    }

    void press(std::string_view caption)
    {
        for (const auto* field : all<TextField>(*root))
            if (field->text() == caption) return click(*field);
        ADD_FAILURE() << "no " << caption;
    }

    // Returns a list to which the data of every further event of that type is added.
    std::vector<Value>& watch(Dispatcher& source, std::string_view type)
    {
        auto& heard = heard_.emplace_back();
        source.on(type, [&heard](DataEvent& event) { heard.push_back(event.data); });
        return heard;
    }

    Ref<FakeTips> tips = create<FakeTips>();
    Ref<FakeAlerts> alerts = create<FakeAlerts>();
    Ref<FakeModules> modules = create<FakeModules>();

private:
    std::list<std::vector<Value>> heard_;
};
