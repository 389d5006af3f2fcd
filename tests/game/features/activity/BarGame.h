/*
 * Puts a game with fake modules, tips and alerts on a common map and offers shorthands to feed it
 * and to read what came of it. A test first sets the table with systems(), then shows icons before
 * or after it builds the bar with bar().setup(). Input comes in through receive(), click() and
 * showRewards(). sent(), noticed() and announced() hand over what has gathered and start anew, so
 * each call covers the time since the one before.
 */
#pragma once

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/clock/GameTime.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/ModuleManager.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/activity/bar/IconView.h"
#include "game/features/loot/pendingRewards.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/display/Bitmap.h"
#include "runtime/storage/Store.h"
#include "support/ShownGame.h"
#include "support/TemporaryFolder.h"

#include <gmock/gmock.h>

using namespace ActivityIconType;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

// A game in a town, before its activity bar is built. The icons' pictures measure 50 × 50 and arrive at once.
struct BarGame : ShownGame {
    // In seconds, so a test multiplies it by 1000 for a field that holds milliseconds.
    static constexpr int loginTime = 1'700'000'000;

    // The defaults describe an open system in the bar's second row, so a test can write just
    // {SPA}.
    struct System {
        int id;
        int type = 4;
        int place = 0;
        bool open = true;
        int tipType = 0;
        // Actions to run when the system opens, as in "77$arena$0$0$0$0", where 77 selects the
        // handler and "arena" is its description.
        std::string deploys;
    };

    BarGame()
    {
        Store::setFolder(folder.path);
        api().moduleManager = modules;
        api().quickTips = tips;
        api().alerts = alerts;
        // Tests set this to nullptr when a picture has to arrive late.
        loaders->held = Bitmap::make(50, 50);
        SetSocketHandler::add();
        GameTime::synchronise(loginTime, true);
        enterMap(MapTemplateInfo::MAP_COMMON);
    }

    // Sets the table of systems. A system's picture has the system's id; a closed system opens at level 30.
    void systems(const std::vector<System>& all)
    {
        std::vector<Fields> rows;
        rows.reserve(all.size());
        // The level 30 stands in each row; the column with -1 or 0 tells open systems from closed
        // ones.
        for (const auto& row : all)
            rows.emplace_back(row.id, "System", row.type, row.id, row.place, row.open ? -1 : 0, i64(30), row.tipType,
                              "", row.deploys);
        LoggedInGame::versionedTable("SystemOpenTemplateList.txt", rows);
        SystemOpenTemplateList::initOpenSystems({});
        // Drops what the set-up has sent, so that a test sees only its own messages.
        sent();
    }

    // Changes the map without announcing it. A test that needs the bar to react emits
    // "changeSceneComplete" itself.
    static void enterMap(int type)
    {
        MapTemplateList::list().add(900 + type, {.mapId = 900 + type, .type = type});
        game().setCurrentMapId(900 + type);
    }

    static void showRewards(int type, std::initializer_list<int64_t> ids)
    {
        const auto rewards = list();
        for (const int64_t id : ids) {
            const auto reward = create<RewardListItem>();
            reward->rewardID = id;
            rewards->items.emplace_back(reward);
        }
        // The param marks the record as a reward, which goes to the reward box and not into a row.
        showIcon(type, {.count = static_cast<int>(ids.size()), .data = rewards, .param = REWARD_TYPE});
    }

    static SetActivityIcon& bar() { return SetActivityIcon::inst(); }
    // Needs a built bar, as do the helpers below that go through it.
    static IconView& view() { return *bar().iconView(); }
    // The icon must exist; ask hasIcon() or ids() when it may be missing.
    static OneActivityIcon& icon(int id) { return *view().icon(id); }
    // The place is relative to the view, not to the stage.
    static Point placeOf(int id) { return view().getIocnXY(view().getIconById(id)); }
    static std::vector<int> ids()
    {
        std::vector<int> found;
        for (const auto& each : view().list()) found.push_back(each->data->id);
        return found;
    }

    // The point is relative to the object. The click goes through the stage, so whatever covers
    // the object gets it instead.
    void click(const DisplayObject& object, Point at = {20, 20})
    {
        const Point onStage = object.toStage(at);
        stage.click(onStage.x, onStage.y);
    }

    // Uses the real module manager, with a module whose art arrives late: see artArrives() and `waiting`.
    void loadModules(std::string_view mainClass)
    {
        struct Module : BaseModule {};
        // The class may already be registered in the program's domain, and then it is left as it
        // is.
        if (!Domain::program()->has(mainClass)) classes::add<Module>(mainClass);
        loaders->art.emplace(mainClass, nullptr);
        loaders->setup(Domain::program(), nullptr);
        const auto manager = create<ModuleManager>();
        manager->setup(api().layerManager.get(), api().pathManager.get(), loaders.get(), waiting.get());
        // From here on the fake in `modules` no longer records what is opened.
        api().moduleManager = manager;
    }
    void artArrives() const
    {
        // Works on a copy, because finishing a loader may change the list during the loop.
        for (const auto& loader : std::vector(loaders->loaders)) {
            loaders->art[loader->path()] = nullptr;
            if (!loader->disposed) loader->finish();
        }
    }

    template <class... Each> void receive(int code, const Each&... fields)
    {
        // The width of a field comes from its type, so callers wrap numbers in i8, i16 or i64
        // where the message needs it.
        connection->receive(code, Fields(fields...));
    }
    std::vector<FakeConnection::Sent> sent() { return connection->news(); }
    Texts noticed() { return std::exchange(tips->shown, {}); }

    // Returns the events since the last call, each as "type" or "type=data".
    Texts announced() { return std::exchange(announced_, {}); }
    // The listeners hold a pointer to this fixture, so the source must not emit after the fixture
    // is gone.
    void watch(Dispatcher& source, std::initializer_list<std::string_view> types)
    {
        for (const auto type : types)
            source.on(type, [this](DataEvent& event) {
                // Keeps the last event's data for tests that need more than its text.
                data = event.data;
                announced_.push_back(event.type().text() + (data.isMissing() ? "" : "=" + data.text()));
            });
    }

    // Declared before the fakes, so it is destroyed after them.
    TemporaryFolder folder;
    Value data;
    Ref<FakeModules> modules = create<FakeModules>();
    Ref<FakeWaiting> waiting = create<FakeWaiting>();
    Ref<FakeTips> tips = create<FakeTips>();
    Ref<FakeAlerts> alerts = create<FakeAlerts>();

private:
    Texts announced_;
};
