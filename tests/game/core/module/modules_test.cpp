/*
 * Opens, removes and reopens modules through the manager and checks what reaches whoever waits for
 * them. Waiting calls and handed-over values are written into a local string, so one comparison
 * covers both which of them arrived and in which order. Further tests read the data that modules
 * are opened with, let a battle field record count down on the stage's clock, and load a module
 * from a library, from its registration until it is gone.
 */
#include "fakes.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/libraries.h"
#include "game/core/module/modules.h"
#include "game/core/module/openData.h"
#include "runtime/host/errors.h"
#include "support/TemporaryFolder.h"

#include <dlfcn.h>
#include <fstream>
#include <zlib.h>

using namespace ModuleType;

TEST_F(Modules, RunTheirWaitingCallsInOrderOnceTheyOpen)
{
    std::string order;
    whenModuleReady(SKILL, [&] { order += "a"; });
    // The third argument asks for the module and runs before the waiting calls, hence "open " in
    // front. Opening TITLE releases nothing that waits for SKILL.
    whenModuleReady(
        SKILL, [&] { order += "b"; },
        [&] {
            order += "open ";
            open(TITLE);
            open(SKILL);
        });
    EXPECT_EQ(order, "open ab");
    whenModuleReady(
        SKILL, [&] { order += "c"; }, [&] { order += "again"; });
    // "c" ran at once, as SKILL was open. A call is used up when it runs, so reopening adds
    // nothing.
    manager->removeModule(SKILL);
    open(SKILL);
    EXPECT_EQ(order, "open abc");
}

TEST_F(Modules, GetOnlyTheNewestValueThatWaitedForThem)
{
    std::string got;
    int asked = 0;
    {
        // The gate asks for the module at each put while it is closed, so two puts make two
        // requests, but the second value replaces the first.
        HandOver<std::string> news(moduleGate(SKILL, [&] { ++asked; }), [&](const std::string& text) { got += text; });
        news.put("a");
        news.put("b");
        EXPECT_EQ(asked, 2);
        open(SKILL);
        EXPECT_EQ(got, "b");
        news.put("c");
        EXPECT_EQ(got, "bc");
        manager->removeModule(SKILL);
        // "d" is still waiting when the hand-over ends with this block, and it has to vanish with
        // it.
        news.put("d");
    }
    open(SKILL);
    EXPECT_EQ(got, "bc");
}

TEST_F(Modules, TheSceneGetsItsValuesOnceItIsSetUp)
{
    std::string got;
    HandOver<std::string> news(sceneGate(), [&](const std::string& text) { got += text; });
    news.put("a");
    // An open SCENE isn't enough: the values wait until the scene change is complete, and later
    // ones pass at once while the facade is set up.
    auto* scene = open(SCENE);
    news.put("b");
    EXPECT_EQ(got, "");
    bus::scene().emit(SceneModuleEvent::CHANGE_SCENE_COMPLETE);
    EXPECT_EQ(got, "b");
    cast<FakeModule>(scene)->facade = true;
    news.put("c");
    EXPECT_EQ(got, "bc");
    EXPECT_TRUE(moduleData(SCENE, "isFacadeSetup").truth());
    EXPECT_TRUE(moduleData(SCENE, "other").isMissing() && moduleData(BAG, "x").isMissing());
}

TEST_F(Modules, ReadWhatTheyAreOpenedWith)
{
    game().platform = "p1";
    // The id needs more than 32 bits, so a detour through int would change it.
    const Value data = openData(ToRoleData{.partnerId = 1234567890123});
    EXPECT_EQ(data["partnerId"].toInt64(), 1234567890123);
    EXPECT_EQ(data["platformCode"].text(), "p1");
    EXPECT_TRUE(data["other"].isMissing());
    // The pointer leads into the same object that the Value holds, so the change shows there.
    readOpenData<ToRoleData>(data)->remainOpen = true;
    EXPECT_TRUE(data["remainOpen"].truth());
    EXPECT_EQ(readOpenData<ToBagData>(data), nullptr);
    EXPECT_EQ(readOpenData<ToBagData>(5), nullptr);
}

TEST_F(Modules, BattleFieldRecordCountsDown)
{
    const auto over = create<ToMultiPlayerBfData>(ToMultiPlayerBfData::EXIT_BATTLE_FIELD);
    EXPECT_FALSE(api().tickManager->inTick(over.get()));
    const auto field = create<ToMultiPlayerBfData>(ToMultiPlayerBfData::ENTER_BATTLE_FIELD, 0, 0, 2);
    int told = 0;
    field->on(ToMultiPlayerBfData::CHANGE_LEFT_TIME, [&] { ++told; });
    field->update(1, 2500.5);
    EXPECT_EQ(field->leftTime, 0);
    // The 2500.5 took the left time from 2 to 0. Another 520 is enough for -1 because the
    // remaining 500.5 counts on.
    stage.pass(520);
    EXPECT_EQ(Value(field)["leftTime"].toInt(), -1);
    EXPECT_EQ(told, 2);
}

TEST_F(Modules, ComeFromLibraries)
{
    constexpr std::string_view flowers = "qorv.flower.FlowerModule";
    // With the class unregistered, it can only come from the copied library.
    classes::remove(flowers);
    const TemporaryFolder folder;
    std::ofstream(folder.path / "Broken.so") << "no library";
    Dl_info other;
    ASSERT_NE(dladdr(reinterpret_cast<void*>(&zlibVersion), &other), 0);
    // This library loads, but it doesn't hold a module, unlike Broken.so, which isn't a library at
    // all.
    std::filesystem::copy_file(other.dli_fname, folder.path / "Foreign.so");
    const auto build = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
    for (const auto* name : {"FlowerModule.so", "Rival.so"})
        std::filesystem::copy_file(build / "sample/modules/FlowerModule.so", folder.path / name);
    Texts errors;
    const auto hook = onUncaught([&](const Uncaught& error) {
        errors.push_back(error.text);
        return true;
    });
    testing::internal::CaptureStderr();
    loadModuleLibraries(folder.path, features());
    // Of two libraries with the same module, the log names the one that is left out.
    EXPECT_NE(testing::internal::GetCapturedStderr().find(flowers), std::string::npos);
    loadModuleLibraries(folder.path / "missing", features());
    removeUncaught(hook);
    ASSERT_EQ(errors.size(), 2U);
    EXPECT_NE(errors[0].find("Broken.so"), std::string::npos);
    EXPECT_NE(errors[1].find("another version"), std::string::npos);

    manager->addModule(FLOWER, record({{"sendToName", "Lin"}}));
    // A weak reference doesn't keep the module alive, so it shows that the click ends it.
    const Weak<IModule> module = manager->getModule(FLOWER);
    ASSERT_TRUE(module);
    EXPECT_EQ(module->className(), flowers);
    ASSERT_EQ(module->count(), 1);
    stage.click(500, 250);
    stage.pass(1000);
    EXPECT_FALSE(module);
}
