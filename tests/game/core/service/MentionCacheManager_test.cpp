/*
 * Checks the "don't ask again" memory behind confirmation boxes. mentionWarn either shows a box or
 * acts at once, depending on the remembered flag for its key or, for some numeric keys, on a
 * player setting. The fixture plays the user through fake alerts and keeps the fake cache across
 * sessions, so what was saved can be read again after begin().
 */
#include "game/core/service/MentionCacheManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/settings.h"
#include "support/FakeCache.h"
#include "support/FakeNotices.h"

#include <gtest/gtest.h>

using namespace MentionCacheManager;

namespace {

struct Questions : testing::Test {
    Questions() { begin(); }
    ~Questions() override { pergame::end(); }

    // Starts a new session. The fakes are put in place after the old state has ended, and the
    // cache object stays the same, so its files survive.
    void begin()
    {
        pergame::end();
        api().cacheManager = cache;
        api().alerts = boxes;
    }
    // Returns whether a message box appeared. The actions note their letter.
    bool ask(const std::string& key, MentionOptions options = {})
    {
        // The actions may run later, when a box is answered, so the letters are kept in a member
        // and cleared for each question.
        acted.clear();
        const size_t before = boxes->shown.size();
        mentionWarn("sure?", key, {MAlertFlag::YES, MAlertFlag::NO},
                    {[this] { acted += 'y'; }, [this] { acted += 'n'; }}, options);
        return boxes->shown.size() > before;
    }

    Ref<FakeCache> cache = create<FakeCache>();
    Ref<FakeAlerts> boxes = create<FakeAlerts>();
    std::string acted;
};

} // namespace

TEST_F(Questions, AreRememberedOnThisMachine)
{
    notMention("a", 5);
    notMention("a", 1);
    notMention("b");
    notMention("c");
    deleteNotMention("b");
    setLoginCache("d", true);
    EXPECT_TRUE(getLoginMenetion("d"));

    begin();
    // The first flag stands: the later 1 did not replace the 5. Without a flag -1 is stored, and
    // an unknown key gives 0.
    EXPECT_EQ(getMentionFlag("a"), 5);
    EXPECT_EQ(getMentionFlag("c"), -1);
    EXPECT_EQ(getMentionFlag("b"), 0);
    // Login marks last for the session and are not written to the cache.
    EXPECT_FALSE(isNotMention("b") || getLoginMenetion("d"));

    auto& file = cache->files["mentionCaches"];
    std::vector<uint8_t> damaged(file.begin(), file.end());
    damaged[11] = 0xFF; // the second key claims to be longer than the file
    file = Bytes(std::move(damaged));
    begin();
    // Entries read before the damage are kept; the rest is dropped.
    EXPECT_TRUE(isNotMention("a"));
    EXPECT_FALSE(isNotMention("c"));
}

TEST_F(Questions, EndWithATickAtTheFirstButton)
{
    EXPECT_TRUE(ask("beads"));
    EXPECT_EQ(boxes->shown.back().flags, MAlertFlag::YES | MAlertFlag::NO);
    boxes->answer(MAlertFlag::NO, true);
    EXPECT_EQ(acted, "n");
    EXPECT_TRUE(ask("beads"));
    boxes->answer(MAlertFlag::YES, false);
    EXPECT_EQ(acted, "y");
    EXPECT_TRUE(ask("beads"));
    boxes->answer(MAlertFlag::YES, true);
    EXPECT_FALSE(ask("beads"));
    // Once remembered, the question is skipped and its first action runs straight away.
    EXPECT_EQ(acted, "y");
    EXPECT_TRUE(game().setting->list().empty());
}

TEST_F(Questions, FollowTheSettingThatTheyName)
{
    // With the setting untouched no box appears and the first action runs. Param 1 turns the
    // question on, and a ticked yes sets it back to 0.
    EXPECT_FALSE(ask("2020"));
    EXPECT_EQ(acted, "y");
    game().setting->getById(2020)->setParam(1);
    EXPECT_TRUE(ask("2020"));
    EXPECT_EQ(acted, "");
    boxes->answer(MAlertFlag::YES, true);
    EXPECT_EQ(game().setting->getById(2020)->param(), 0);
    EXPECT_EQ(getMentionFlag("2020"), 1);
    // These keys name no setting.
    for (const char* key : {"0", "", "20x"}) EXPECT_TRUE(ask(key)) << key;
}

TEST_F(Questions, CanRepeatTheRememberedAnswer)
{
    notMention("gems", MAlertFlag::NO);
    notMention("gold", 64);
    // With always off, the action of the remembered button runs instead of the first. 64 belongs
    // to neither button, so nothing runs.
    EXPECT_FALSE(ask("gems", {.always = false}));
    EXPECT_EQ(acted, "n");
    EXPECT_FALSE(ask("gold", {.always = false}));
    EXPECT_EQ(acted, "");
}

TEST_F(Questions, CountTheTickWhenTheBoxCloses)
{
    ask("beads");
    EXPECT_FALSE(boxes->shown.back().clickClose);
    ask("beads", {.closeFunc = true});
    boxes->shown.back().clickClose(1);
    // Closing counts as an answer only when needMetionParam is set as well; closeFunc alone just
    // installs the handler.
    EXPECT_FALSE(isNotMention("beads"));
    ask("beads", {.closeFunc = true, .needMetionParam = true});
    boxes->shown.back().clickClose(1);
    EXPECT_TRUE(isNotMention("beads"));
}

TEST_F(Questions, AboutQuestTipsComeOneAtATime)
{
    game().setting->getById(SettingType::TASK_POP_TIP)->setParam(1);
    EXPECT_TRUE(ask("2026"));
    // While the first tip is open, a second is dropped: no box and no action.
    EXPECT_FALSE(ask("2026"));
    EXPECT_EQ(acted, "");
    boxes->answer(MAlertFlag::NO, false);
    EXPECT_TRUE(ask("2026"));
    boxes->box = nullptr; // the box was closed without an answer
    EXPECT_TRUE(ask("2026"));
}
