/*
 * Drives the keyboard, focus and double-click managers with simulated input on a test stage. Each
 * test creates what it needs or calls the static click manager, then moves time or sends events
 * through the stage. The input method switch is shared with the whole process, so the focus test
 * puts its old state back.
 */
#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/input/DoubleClickManager.h"
#include "game/core/service/input/KeyboardManager.h"
#include "game/core/service/input/MyFocusManager.h"
#include "runtime/controls/TextInput.h"
#include "runtime/host/TestStage.h"
#include "runtime/text/TextField.h"

#include <gtest/gtest.h>

namespace {

struct Inputs : testing::Test {
    Inputs() { api().layerManager = create<LayerManager>(*stage); }
    ~Inputs() override { pergame::end(); }

    TestStage stage;
};

struct Target : Object, IDoubleClick {
    // Keeps a reference to the log, so the string must outlive the target, even when the manager
    // holds the last reference to it.
    Target(std::string& log, const char* name) : log(log), name(name) {}
    void click() override { log += name; }
    void doubleClick() override { log += name + std::string("2"); }

    std::string& log;
    const char* name;
};

} // namespace

TEST_F(Inputs, KnowTheHeldKeys)
{
    const auto keyboard = create<KeyboardManager>();
    auto& input = stage->input();
    std::string presses;
    // With its higher priority this listener runs before the manager records the key. The first
    // press therefore sees the key up and writes p, and the repeat sees it held and writes r.
    keyboard->getKeyListener()->on(ev::keyDown, [&] { presses += keyboard->keyIsDown(key::a) ? 'r' : 'p'; },
                                   {.priority = 1});
    input.keyDown(key::a, {});
    input.keyDown(key::a, {});
    EXPECT_EQ(presses, "pr");
    input.keyDown(key::a + 1, {});
    input.keyUp(key::a, {});
    EXPECT_FALSE(keyboard->keyIsDown(key::a));
    // One held key of the list is enough, and an empty list never matches.
    EXPECT_TRUE(keyboard->hasKeyDown({key::a, key::a + 1}));
    EXPECT_FALSE(keyboard->hasKeyDown({}));
    // Losing activation must release held keys, since their key-up events may go elsewhere.
    input.activate(false);
    EXPECT_FALSE(keyboard->keyIsDown(key::a + 1));

    keyboard->dispose();
    keyboard->dispose();
    EXPECT_FALSE(keyboard->getKeyListener());
    input.keyDown(key::a, {});
    EXPECT_FALSE(keyboard->keyIsDown(key::a));
}

TEST_F(Inputs, UseTheInputMethodInTextFieldsOnly)
{
    const bool before = ime::on();
    const auto focus = create<MyFocusManager>();
    std::vector<Ref<TextField>> fields;
    for (const int x : {0, 100}) {
        fields.push_back(create<TextField>());
        fields.back()->setInput(true);
        fields.back()->setX(x);
        stage->add(fields.back());
    }
    ime::set(false);
    // The fields begin at 0 and 100, so 50 and 150 hit one each, while 250 hits neither and clears
    // the focus.
    stage.click(50, 50);
    EXPECT_TRUE(ime::on());
    stage.click(150, 50);
    EXPECT_TRUE(ime::on());
    EXPECT_EQ(stage->focus(), fields[1].get());
    stage.click(250, 50);
    EXPECT_FALSE(ime::on());
    EXPECT_FALSE(stage->focus());
    stage.key(key::tab);
    EXPECT_TRUE(ime::on());

    ime::set(false);
    stage->setFocus(fields[1].get()); // as a dialog does
    EXPECT_TRUE(ime::on());
    ime::set(false);
    // A password field must leave the input method off, although the focus does move to it.
    fields[0]->setPassword(true);
    stage->setFocus(fields[0].get());
    EXPECT_FALSE(ime::on());
    const auto control = create<TextInput>();
    stage->add(control);
    stage->setFocus(control.get());
    EXPECT_TRUE(ime::on());
    ime::set(before);
}

TEST_F(Inputs, TellSingleFromDoubleClicks)
{
    std::string log;
    auto a = create<Target>(log, "a");
    const auto b = create<Target>(log, "b");
    // "-" clicks no target.
    const struct {
        const char* clicks;
        int pause;
        const char* expected;
    } rows[] = {{"a", 0, "a"},     {"aa", 200, "a2"},  {"aa", 400, "aa"},
                {"ab", 100, "ab"}, {"aaa", 50, "a2a"}, {"a-", 9, "a"}};
    for (const auto& row : rows) {
        log.clear();
        for (const char* click = row.clicks; *click; ++click) {
            // A pause of 200 joins two clicks on one target and 400 separates them. A click on
            // another target ends the wait, and in "aaa" the third click starts afresh, giving
            // "a2a".
            DoubleClickManager::addClick(*click == '-' ? nullptr : *click == 'a' ? a.get() : b.get());
            if (click[1]) stage.pass(row.pause);
        }
        stage.pass(301);
        EXPECT_EQ(log, row.expected) << row.clicks << ' ' << row.pause;
    }

    log.clear();
    DoubleClickManager::addClick(a.get());
    // With the test's own reference gone, the click at 300 ms can arrive only if the manager keeps
    // the target alive.
    a = nullptr;
    stage.pass(299);
    EXPECT_EQ(log, "");
    stage.pass(1);
    EXPECT_EQ(log, "a");
    DoubleClickManager::addClick(b.get());
    // Ending the session must drop the click on b that is still waiting.
    pergame::end();
    stage.pass(400);
    EXPECT_EQ(log, "a");
}
