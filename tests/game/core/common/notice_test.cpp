/*
 * Checks the messages for results and the questions asked before an action. Fake tips and alert
 * boxes record what is shown, and boxes->answer() plays the player, which runs the action or
 * changes setting 2005. Each test has its own fakes and settings, put into the state that
 * pergame::end() clears.
 */
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/service/settings.h"
#include "support/FakeNotices.h"

#include <gmock/gmock.h>

namespace {

// The key of result 3 has no text in the language set up below, and 0 and 4 are not in the table.
// These three show nothing.
constexpr ResultText results[] = {{1, "full"}, {2, "gone"}, {3, "missing"}};

struct Notices : testing::Test {
    Notices()
    {
        LanguageManager::setup("full:no room for {1}\ngone:gone\nqorv.common.alertTitle:title");
        api().quickTips = tips;
        api().alerts = boxes;
        game().setting = create<SettingList>();
    }
    ~Notices() override { pergame::end(); }

    int setting() const { return game().setting->getById(2005)->param(); }
    void ask(bool done, Remember remember = Remember::whenDone)
    {
        // At 1 the question is asked; at 0 the action runs without it.
        game().setting->getById(2005)->setParam(1);
        // The action counts its call and then reports `done`, which decides whether the wish not
        // to be asked is kept.
        confirmBySetting(
            2005, "sure?", [=, this] { return ++acted, done; }, remember);
    }

    Ref<FakeTips> tips = create<FakeTips>();
    Ref<FakeAlerts> boxes = create<FakeAlerts>();
    int acted = 0;
};

} // namespace

TEST_F(Notices, TellResults)
{
    for (const int result : {0, 1, 2, 3, 4}) noticeByResult(result, results, "beads");
    EXPECT_EQ(tips->shown, (Texts{"no room for beads", "gone"}));
}

TEST_F(Notices, AskBeforeActing)
{
    confirm("sure?", [&] { ++acted; });
    EXPECT_EQ(boxes->shown.back().title, "title");
    boxes->answer(MAlertFlag::CANCEL, false);
    boxes->answer(0, false);
    EXPECT_EQ(acted, 0);
    boxes->answer(MAlertFlag::OK, false);
    EXPECT_EQ(acted, 1);
}

TEST_F(Notices, RememberNotToAsk)
{
    ask(true);
    boxes->answer(MAlertFlag::CANCEL, true);
    EXPECT_EQ(setting(), 1);
    ask(false);
    boxes->answer(MAlertFlag::OK, true);
    // The player agreed and ticked the box, but the action reported false, so the question stays.
    EXPECT_EQ(setting(), 1);
    ask(true);
    boxes->answer(MAlertFlag::OK, true);
    EXPECT_EQ(setting(), 0);
    EXPECT_EQ(acted, 2);

    ask(true, Remember::always);
    boxes->answer(MAlertFlag::CANCEL, true);
    // Remember::always keeps the wish even when the player cancels, without acting.
    EXPECT_EQ(setting(), 0);
    EXPECT_EQ(acted, 2);

    confirmBySetting(2005, "sure?", [&] { return ++acted, true; });
    EXPECT_EQ(acted, 3);
    // The four calls of ask() each showed a box; the last confirmation showed none.
    EXPECT_EQ(boxes->shown.size(), 4U);
}
