/*
 * Checks how the focus moves between objects and how keys and typed text find its owner. Scene
 * puts two fields on a stage and logs the focus events that arrive there. A test then clicks,
 * presses a key or calls setFocus, and compares what told() returns. A click or Tab first asks
 * with an event at the stage, which a listener may refuse, while setFocus doesn't ask.
 */
#include "boxes.h"
#include "runtime/base/Error.h"
#include "runtime/host/errors.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

// Takes the focus and gathers the text typed into it, which is all that these tests need.
struct Field : Container {
    bool takesFocus() const override { return true; }
    void type(std::string_view typed) override { text += typed; }
    std::string text;
};

// Its listeners keep a pointer to the scene, so it must not be copied or moved.
struct Scene {
    TestStage stage;
    Ref<Field> a = box<Field>("a", {0, 0, 10, 10});
    Ref<Field> b = box<Field>("b", {20, 0, 10, 10});
    std::string log;

    Scene()
    {
        for (const auto& field : {a, b}) {
            field->setTabEnabled(true);
            stage->add(field);
        }
        for (const auto& type : {ev::focusByPointer, ev::focusByKey, ev::focusOut, ev::focusIn})
            stage->on(type, [this](FocusEvent& event) {
                // Written as type:target>next. For focusIn, target and next are the same object.
                log += event.type().text() + ':' + nameOf(event.target()) + '>' + nameOf(event.next) + ' ';
            });
    }
    // Empties the log, so the next check sees only what came after.
    std::string told() { return std::exchange(log, {}); }
    std::string focus() const { return nameOf(stage->focus()); }
};

} // namespace

TEST(Focus, GoesWhereThePlayerClicks)
{
    Scene s;
    const auto inner = box("inner", {0, 0, 5, 5});
    s.a->add(inner);
    s.stage->on(ev::pointerDown, [&] { s.log += "down "; });
    // inner doesn't take the focus itself, so it goes to a, which holds it. The focus has moved by
    // the time pointerDown is heard.
    s.stage.click(2, 2);
    EXPECT_EQ(s.told(), "focusByPointer:stage>a focusIn:a>a down ");
    s.stage.click(8, 8);
    EXPECT_EQ(s.told(), "down ");
    s.stage.click(25, 5);
    EXPECT_EQ(s.told(), "focusByPointer:stage>b focusOut:a>b focusIn:b>b down ");

    const auto refusal = s.stage->on(ev::focusByPointer, [](Event& event) { event.refuse(); });
    s.stage.click(100, 100);
    EXPECT_EQ(s.told(), "focusByPointer:stage>none down ");
    EXPECT_EQ(s.focus(), "b");
    s.stage->off(refusal);
    // A click beside the fields takes the focus away, unless a listener refuses as above.
    s.stage.click(100, 100);
    EXPECT_EQ(s.focus(), "none");
}

TEST(Focus, ArrivesThoughItsLastOwnerFails)
{
    Scene s;
    s.stage.click(2, 2);
    s.told();
    s.a->on(ev::focusOut, [] { throw Error("a failure"); });
    const auto hook = onUncaught([](const Uncaught&) { return true; });
    s.stage.click(25, 5);
    removeUncaught(hook);
    // The failing listener keeps focusOut from reaching the stage, but not the focus from reaching
    // b.
    EXPECT_EQ(s.told(), "focusByPointer:stage>b focusIn:b>b ");
}

TEST(Focus, IsSetByCodeWithoutAsking)
{
    Scene s;
    s.stage->setFocus(s.a.get());
    // Setting the same owner again sends no event.
    s.stage->setFocus(s.a.get());
    EXPECT_EQ(s.told(), "focusIn:a>a ");

    // When a listener sets the focus elsewhere, its choice counts.
    s.a->on(ev::focusOut, [&] { s.stage->setFocus(nullptr); });
    s.stage->setFocus(s.b.get());
    EXPECT_EQ(s.focus(), "none");

    s.stage->setFocus(create<Field>().get());
    EXPECT_EQ(s.focus(), "none") << "off the stage nobody has it";
}

TEST(Focus, EndsWhenItsObjectLeavesTheStage)
{
    Scene s;
    const auto panel = create<Container>();
    panel->add(s.a);
    s.stage->add(panel);
    s.stage->setFocus(s.a.get());
    s.told();
    // The owner leaves along with its parent. The stage still hears its focusOut.
    panel->removeFromParent();
    EXPECT_EQ(s.told(), "focusOut:a>none ");
    EXPECT_EQ(s.focus(), "none");
}

TEST(Focus, FollowsTab)
{
    Scene s;
    const auto group = create<Container>();
    const auto c = box<Field>("c", {});
    const auto hidden = box<Field>("hidden", {});
    c->setTabEnabled(true);
    hidden->setTabEnabled(true);
    hidden->setVisible(false);
    group->add(c);
    // Index 1 puts the group between a and b, so Tab goes a, c, b and round again. hidden is left
    // out as it is invisible, and without as it isn't enabled for Tab.
    s.stage->addAt(group, 1);
    s.stage->add(hidden);
    s.stage->add(box<Field>("without", {}));

    const auto tab = [&](bool shift = false) {
        s.stage.key(key::tab, {.shift = shift});
        return s.focus();
    };
    EXPECT_EQ(tab(), "a");
    EXPECT_EQ(s.told(), "focusByKey:stage>a focusIn:a>a ");
    EXPECT_EQ(tab(), "c");
    EXPECT_EQ(tab(), "b");
    EXPECT_EQ(tab(), "a");
    EXPECT_EQ(tab(true), "b");
    // Takes c out of the round, so going back from b leads straight to a.
    group->setTabChildren(false);
    EXPECT_EQ(tab(true), "a");
    group->setTabChildren(true);
    s.stage->on(ev::focusByKey, [&](FocusEvent& event) {
        if (event.next == c.get()) event.refuse();
    });
    // A refusal of c doesn't end the search: b is asked next. If everything is refused, as below,
    // the focus stays and the search still ends.
    EXPECT_EQ(tab(), "b");
    s.stage->on(ev::focusByKey, [](Event& event) { event.refuse(); });
    EXPECT_EQ(tab(), "b");
}

TEST(Keys, GoToTheFocus)
{
    Scene s;
    const auto log = [&](KeyEvent& event) {
        s.log += event.type().text() + ':' + nameOf(event.target()) + ' ' + std::to_string(event.code)
                 + (event.keys.shift ? "+ " : " ");
    };
    s.stage->on(ev::keyDown, log);
    s.stage->on(ev::keyUp, log);
    s.stage.key(key::a, {.shift = true});
    s.stage.type("lost");
    // Without an owner, keys go to the stage, and typed text goes to nobody.
    EXPECT_EQ(s.told(), "keyDown:stage 65+ keyUp:stage 65+ ");

    s.stage->setFocus(s.a.get());
    s.told();
    // Keeps keyDown from the stage's listener. keyUp and typed text still arrive.
    s.a->on(ev::keyDown, [](Event& event) { event.stop(); });
    s.stage.key(key::del);
    s.stage.type("é");
    EXPECT_EQ(s.told(), "keyUp:a 46 ");
    EXPECT_EQ(s.a->text, "é");
}
