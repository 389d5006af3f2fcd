/*
 * Shows panels inside modules and in the scene and pop layers, and follows them from fading in to
 * closing. The fixture's show() opens a module when needed and adds a panel to it, and the
 * manager, the layers and the module's own list then tell where the panel is. Fades and moves run
 * on the stage's clock, so tests pass time to reach the middle or the end of one. Other tests
 * cover the panels that shut each other out, the pairs that stand side by side and the way Esc
 * finds its target.
 */
#include "fakes.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/module/ModuleMutex.h"
#include "game/core/module/ModuleType.h"
#include "game/features/friend/FriendModuleEvent.h"
#include "game/features/team/TeamRoom.h"
#include "runtime/tween/Tween.h"
#include "support/FakeConnection.h"

using namespace ModuleType;

namespace {

struct Panels : Modules {
    // Opens the module only if it isn't there yet, so a second call adds a panel to the same
    // module. The returned reference keeps the panel alive after it has closed.
    Ref<FakePanel> show(int moduleId, int subModuleId = 0, Point size = {100, 100})
    {
        auto* module = manager->getModule(moduleId);
        auto panel = create<FakePanel>(size);
        (module ? module : open(moduleId))->addPanel(panel.get(), subModuleId);
        return panel;
    }
    // Writes a table with one row and reads it back through setup(), as there is no other way in
    // here. The others are a text of numbers separated by commas.
    static void exclude(int systemId, std::string_view others)
    {
        ByteWriter out;
        out.flag(true);
        out.text("note");
        out.i32(1);
        out.i32(systemId);
        out.text(others);
        ByteReader in(out.take());
        SystemMutexTemplateList::setup(in);
    }
};

} // namespace

TEST_F(Panels, AreListedOnceAndComeToTheFront)
{
    const auto first = show(SKILL);
    const auto second = show(SKILL, 77);
    auto* module = manager->getModule(SKILL);
    open(TITLE);
    stage.pass(1000);
    // Without a sub-module the panel is listed under the module's own number. Adding it again
    // brings it in front of the second panel, and its module in front of TITLE.
    module->addPanel(first.get());
    EXPECT_EQ(module->modulePanels().at(SKILL).size(), 1U);
    EXPECT_EQ(first->alpha(), 1); // the panel doesn't fade in again
    EXPECT_EQ(module->indexOf(first.get()), 1);
    EXPECT_EQ(layers->getModuleLayer().child(2), module);

    second->emit(ev::pointerDown);
    EXPECT_EQ(module->indexOf(second.get()), 1);
    second->dispose();
    EXPECT_TRUE(module->modulePanels().at(77).empty());
    // The module has to take its listeners back, or a panel shown again would carry them twice.
    EXPECT_FALSE(second->has(ev::pointerDown) || second->has(ev::close));
}

TEST_F(Panels, MayCloseOnceTheirOwnButtonHasEndedTheGame)
{
    // The reference keeps the module alive after the game has ended, so that its list can still be
    // read.
    const Ref<IModule> module = open(EQUIP);
    const auto panel = create<FakePanel>();
    module->addPanel(panel.get());
    pergame::end();
    panel->dispose();
    EXPECT_TRUE(module->modulePanels().at(EQUIP).empty());
}

TEST_F(Panels, ShownAgainInMidFadeEndOpaque)
{
    const auto panel = show(SKILL);
    stage.pass(200);
    EXPECT_LT(panel->alpha(), 1);
    panel->dispose();
    manager->getModule(SKILL)->addPanel(panel.get());
    // Showing the panel again starts a new fade from 0. The broken-off one must not disturb its
    // end.
    EXPECT_EQ(panel->alpha(), 0);
    stage.pass(1000);
    EXPECT_EQ(panel->alpha(), 1);
}

TEST_F(Panels, AreGoneOnceTheyHaveClosed)
{
    // Nothing here but the module and the running fade can hold the panel. After 200 the fade is
    // halfway, so this fails if a tween keeps a closed panel alive.
    const auto goneAfter = [&](const std::function<void(FakePanel&)>& close, int moduleId = SKILL) {
        const Weak<FakePanel> panel = show(moduleId).get();
        stage.pass(200);
        close(*panel.lock());
        return !panel;
    };
    EXPECT_TRUE(goneAfter([](FakePanel& panel) { panel.dispose(); }));
    EXPECT_TRUE(goneAfter([&](FakePanel&) { manager->removeModule(SKILL); }));
    // On its way to the middle.
    EXPECT_TRUE(goneAfter([](FakePanel& panel) { panel.dispose(); }, ROLE));
    EXPECT_TRUE(goneAfter([&](FakePanel&) { manager->removeModule(ROLE); }, ROLE));
}

TEST_F(Panels, CloseTheirOwnFadeAlone)
{
    const auto panel = show(SKILL);
    stage.pass(200);
    // This move belongs to somebody else. Closing ends the fade, but the move has to reach 100.
    Tween::to(panel, 0.5, {.x = 100});
    panel->dispose();
    EXPECT_EQ(panel->alpha(), 1); // it has to be opaque when it is shown again
    stage.pass(1000);
    EXPECT_EQ(panel->x(), 100);

    manager->getModule(SKILL)->addPanel(panel.get());
    // This fade isn't the panel's own, so closing must not complete it, and the alpha stays below
    // 1.
    Tween::to(panel, 0.5, {.alpha = 0.5});
    stage.pass(100);
    panel->dispose();
    EXPECT_LT(panel->alpha(), 1);
}

TEST_F(Panels, CloseThoseThatTheyExclude)
{
    // The empty entry and the "x" are no numbers and must not stop the others from being read.
    exclude(SKILL, "102,42,12,,x");
    const auto mixing = show(EQUIP, EQUIP_MIX);
    const auto mixing2 = show(EQUIP, EQUIP_MIX);
    const auto casting = show(EQUIP, EQUIP_GOD_CAST);
    const auto map = create<FakePanel>();
    layers->addScenePanel(map.get(), BIG_MAP);
    const auto old = show(SKILL);
    for (const auto& closed : {mixing, mixing2, map}) EXPECT_EQ(closed->parent(), nullptr);
    EXPECT_NE(casting->parent(), nullptr);

    // A new panel of the same system takes the place of the old one, but must not close itself.
    const auto replacing = show(SKILL, SKILL);
    EXPECT_EQ(old->parent(), nullptr);
    EXPECT_NE(replacing->parent(), nullptr);
    show(EQUIP, CREATE_ROLE);
    EXPECT_NE(replacing->parent(), nullptr);
}

TEST_F(Panels, CloseWholeModulesAndLeaveTheirRooms)
{
    const auto& dungeon = game().multiDupTeamData;
    const auto& arena = game().multiAthTeamData;
    const auto connection = create<FakeConnection>();
    api().socketManager = connection;
    // The player is in a dungeon room only, so closing both modules sends one packet.
    dungeon->roomId = 5;
    exclude(SKILL, "174,183,121,82");
    for (const int whole : {+MULTI_INSTANCE, +MULTI_ATHLETICS, +SOUL}) open(whole);
    const auto friends = show(FRIENDS);
    int minimised = 0;
    bus::friends().on(FriendModuleEvent::MIN_ALL_CHAT_PANEL, [&] { ++minimised; });

    show(SKILL);
    for (const int whole : {+MULTI_INSTANCE, +MULTI_ATHLETICS, +SOUL}) EXPECT_EQ(manager->getModule(whole), nullptr);
    EXPECT_EQ(friends->parent(), nullptr);
    EXPECT_EQ(minimised, 1);
    EXPECT_EQ(connection->sent, (std::vector<FakeConnection::Sent>{{12209, ""}}));

    // A dungeon that has started adds no second packet, while the arena's room now sends its own.
    dungeon->isStart = true;
    arena->roomId = 7;
    ModuleMutex::mutex(SKILL);
    EXPECT_EQ(connection->sent, (std::vector<FakeConnection::Sent>{{12209, ""}, {35007, ""}}));
}

TEST_F(Panels, OfAPairStandSideBySide)
{
    struct Shown {
        int moduleId, subModuleId;
        Point size;
        Point place;
    };
    constexpr Point untouched{0, 0};
    // The places follow from an area of 1000 by 500 and a gap of 10. In the first row 300 + 10 +
    // 301 is 611, so the pair begins at (1000 - 611) / 2, rounded down to 194, and the bag stands
    // at 194 + 300 + 10 = 504. Both share the top of the taller one, (500 - 201) / 2 = 149. In the
    // third row the two are too wide together, so they go to the left and right edges and overlap.
    // A panel without a partner is centred or left untouched.
    const std::vector<Shown> cases[] = {
        {{ROLE, 0, {300, 201}, {194, 149}}, {BAG, 0, {301, 100}, {504, 149}}},
        {{BAG, 0, {301, 100}, {504, 149}}, {ROLE, 0, {300, 201}, {194, 149}}},
        {{ROLE, 0, {600, 100}, {0, 200}}, {EQUIP, EQUIP_MIX, {700, 100}, {300, 200}}},
        {{BAG, 0, {300, 100}, {350, 200}}, {SKILL, 0, {100, 100}, untouched}},
        {{SKILL, 0, {100, 100}, untouched}},
        {{ROLE, 0, {100, 100}, {450, 200}}, {SKILL, 0, {100, 100}, untouched}, {TITLE, 0, {100, 100}, untouched}},
        {{ROLE, 0, {100, 100}, {450, 200}}, {ROLE, 0, {200, 100}, untouched}},
    };
    for (const auto& panels : cases) {
        std::vector<Ref<FakePanel>> shown(panels.size());
        std::ranges::transform(panels, shown.begin(),
                               [&](const Shown& panel) { return show(panel.moduleId, panel.subModuleId, panel.size); });
        // The panels glide to their places, so they are compared after the move.
        stage.pass(1000);
        for (size_t i = 0; i < panels.size(); ++i)
            EXPECT_EQ((Point{shown[i]->x(), shown[i]->y()}), panels[i].place)
                << "case " << &panels - cases << ", panel " << i;
        // Otherwise a panel of this row could pair up with one of the next.
        for (const auto& panel : panels) manager->removeModule(panel.moduleId);
    }
}

TEST_F(Panels, GetEscFromTheTop)
{
    // With no panel on show, Esc must simply do nothing.
    layers->escPress();
    const auto box = create<FakePanel>();
    const auto lower = show(SKILL);
    const auto upper = show(SKILL);
    open(TITLE); // this module lies in front, but has no panel
    layers->addPopPanel(box.get());
    // This lies above the box but is no panel, so Esc has to look past it.
    layers->getPopLayer().add(create<Container>());
    layers->escPress();
    EXPECT_EQ(box->escapes, 1);
    box->dispose();
    layers->escPress();
    EXPECT_EQ(upper->escapes, 1);
    // The box already counts 1, so the sum shows that the lower panel got nothing and the closed
    // box nothing more.
    EXPECT_EQ(lower->escapes + box->escapes, 1);
}

TEST_F(Panels, OfThePopLayerKeepTheirPlace)
{
    const auto lower = create<FakePanel>();
    const auto upper = create<FakePanel>();
    EXPECT_EQ(layers->getTopPopPanel(), nullptr);
    // Adding the lower panel a second time doesn't raise it. That takes setTopPopPanel().
    for (const auto& panel : {lower, upper, lower}) layers->addPopPanel(panel.get());
    EXPECT_EQ(layers->getTopPopPanel(), upper.get());
    layers->setTopPopPanel(lower.get());
    EXPECT_EQ(layers->getTopPopPanel(), lower.get());
}

TEST_F(Panels, OfTheSceneBelongToItUnlessTheySaySo)
{
    const auto panel = create<FakePanel>();
    const auto alert = create<FakePanel>();
    layers->addScenePanel(panel.get());
    layers->addScenePanel(alert.get(), TRANSPORT);
    const auto& panels = layers->getScenePanelModule().modulePanels();
    EXPECT_EQ(panels.at(SCENE).size(), 1U);
    EXPECT_EQ(panels.at(TRANSPORT).size(), 1U);
}

TEST_F(Panels, OfTheSceneComeBackAfterTheyWereAskedForTwice)
{
    const auto panel = create<FakePanel>();
    layers->addScenePanel(panel.get());
    layers->addScenePanel(panel.get());
    // Closing once undoes both requests, so the third one shows the panel again.
    panel->dispose();
    layers->addScenePanel(panel.get());
    EXPECT_EQ(panel->parent(), &layers->getScenePanelModule());
}

TEST_F(Panels, TheirLayersCanBeHiddenAndDrawn)
{
    const auto stranger = create<Container>();
    // A null entry and a container that is no layer are both passed over.
    layers->showOrHideLayer({&layers->getTipLayer(), nullptr, stranger.get()});
    EXPECT_FALSE(layers->getTipLayer().visible());
    EXPECT_TRUE(stranger->visible());

    auto& tips = layers->getTipLayer();
    tips.graphics().fill(0xFF0000, 1);
    tips.graphics().rect(0, 0, 10, 10);
    // The snapshot ignores the layer's own position: the red square is found at 5, not at 55,
    // where the white ground shows.
    tips.setX(50);
    const auto picture = layers->createSnapShotBMD({&tips});
    EXPECT_EQ(picture->width(), config().GAME_WIDTH);
    EXPECT_EQ(picture->pixel(5, 5), 0xFFFF0000);
    EXPECT_EQ(picture->pixel(55, 5), 0xFFFFFFFF);
}
