/*
 * Checks which ids the module table knows, when the names in it are looked up, and which modules a
 * lock takes in. Words and locks outlast a single call, so the two tests that set them finish with
 * pergame::end().
 */
#include "game/core/common/PerGame.h"
#include "game/core/module/ModuleList.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/LanguageManager.h"

#include <gtest/gtest.h>

TEST(ModuleList, KnowsTheModulesOnly)
{
    EXPECT_EQ(ModuleList::list().size(), 55U);
    EXPECT_EQ(ModuleList::getInfo(ModuleType::CREATE_ROLE)->packageName(), "CreateRoleModule");
    EXPECT_EQ(ModuleList::getInfo(ModuleType::GUILD_BATTLE)->mainClass, "tarne.guildBattle.GuildBattleModule");
    for (const int without : {+ModuleType::FURNACE, +ModuleType::SPRING_WATER, 0, -2, 740021})
        EXPECT_EQ(ModuleList::getInfo(without), nullptr) << without;
}

TEST(ModuleList, LooksUpItsWordsWhenRead)
{
    // Taken before there are any words: the same pointer has to give "war" later, so the name
    // can't be stored when the table is built.
    const ModuleInfo* module = ModuleList::getInfo(ModuleType::GUILD_BATTLE);
    EXPECT_EQ(module->name(), "");
    LanguageManager::setup("tarne.guildBattle.loading:war");
    EXPECT_EQ(module->name(), "war");
    EXPECT_EQ(ModuleList::getInfo(ModuleType::BAG)->name(), "背包");
    pergame::end();
}

TEST(ModuleLock, LocksModules)
{
    using namespace ModuleType;
    // FURNACE has no entry in the module table, so naming it here locks nothing.
    ModuleLock::setLock({BAG, FURNACE});
    EXPECT_TRUE(ModuleLock::isLocked(BAG));
    EXPECT_FALSE(ModuleLock::isLocked(FURNACE) || ModuleLock::isLocked(ROLE));
    // Replaces the lock before it: BAG, locked until now, comes free.
    ModuleLock::setExceptLock({BAG});
    EXPECT_TRUE(ModuleLock::isLocked(ROLE));
    EXPECT_FALSE(ModuleLock::isLocked(BAG));
    ModuleLock::release();
    EXPECT_FALSE(ModuleLock::isLocked(ROLE));
    pergame::end();
}
