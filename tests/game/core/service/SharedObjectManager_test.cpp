/*
 * Checks how the scene's display switches announce changes and which of them outlive a session.
 * The fixture points the store at a temporary folder. Calling pergame::end() in the middle of a
 * test stands for a restart, after which the switches must come back from the store.
 */
#include "game/core/service/SharedObjectManager.h"

#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

struct SceneSwitches : testing::Test {
    SceneSwitches() { Store::setFolder(folder.path); }
    ~SceneSwitches() override { pergame::end(); }

    static SharedObjectManager& switches() { return SharedObjectManager::instance(); }

    TemporaryFolder folder;
};

} // namespace

TEST_F(SceneSwitches, TellTheSceneOfChanges)
{
    int told = 0;
    bus::scene().on(SceneModuleEvent::UPDATE_PLAYER_FIGURE, [&] { ++told; });
    switches().setHidePlayer(true);
    // A repeated value must not announce anything, so told stays 1 here and the reset below makes
    // it 2.
    switches().setHidePlayer(true);
    EXPECT_EQ(told, 1);
    switches().resetSystemSetting();
    EXPECT_FALSE(switches().hidePlayer.value);
    EXPECT_EQ(told, 2);
}

TEST_F(SceneSwitches, AreStoredExceptForTheOneThatHidesPlayers)
{
    switches().setHidePlayer(true);
    switches().setHidePlayerCharacter(true);
    switches().setHideMonsterCharacter(true);
    switches().save();
    // This comes after save() and is still expected after the restart, so this switch must reach
    // the store without another save() from the test.
    switches().setShouFuYuYueShenQing(true);
    pergame::end();
    EXPECT_FALSE(switches().hidePlayer.value);
    EXPECT_TRUE(switches().hidePlayerCharacter.value && switches().hideMonsterCharacter.value);
    EXPECT_TRUE(switches().shouFuYuYueShenQing.value);
}

TEST_F(SceneSwitches, WorkWithoutAStore)
{
    std::filesystem::create_directory(folder.path / "sharedobject.store"); // a folder can't be read as a file
    switches().setShouFuYuYueShenQing(true);
    switches().save();
    EXPECT_FALSE(switches().shouFuYuYueShenQing.value);
    switches().setHidePlayerCharacter(true);
    EXPECT_TRUE(switches().hidePlayerCharacter.value);
}
