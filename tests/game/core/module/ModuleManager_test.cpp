/*
 * Checks how the module manager opens, configures, replaces and ends modules, using the fixture of
 * fakes.h. Downloads stay pending until a test lets them arrive, finish or fail, and the fake
 * waiting panel tells which module is being waited for. Each fake module adds its calls to the
 * shared text FakeModule::story, so one comparison checks both what happened and in which order.
 * addModule() opens a module beside the others, while setModule() replaces the current one, and
 * does so at once when its last argument is false.
 */
#include "fakes.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/module/ModuleType.h"

using namespace ModuleType;

TEST_F(Modules, OpenAtOnceWhenAllIsIn)
{
    bus::module().on(ModuleEvent::MODULE_SETUP,
                     [](DataEvent& event) { FakeModule::story += "announced " + event.data.text() + "; "; });
    manager->addModule(EQUIP, "a");
    manager->addModule(EQUIP, "b");
    // The event comes after setup() has ended and carries the module's id, 7. The second request
    // finds the module open, so it leads to configure() and to no second event.
    EXPECT_EQ(FakeModule::story, "setup a; announced 7; configure b; ");
    EXPECT_TRUE(loaders->loaders.empty());
    EXPECT_EQ(manager->getModule(EQUIP)->parent(), &layers->getModuleLayer());

    manager->removeModule(EQUIP);
    // The module is gone already, so this has to do nothing: "end 7; " stands in the story once.
    manager->removeModule(EQUIP);
    EXPECT_EQ(manager->getModule(EQUIP), nullptr);
    EXPECT_EQ(FakeModule::story, "setup a; announced 7; configure b; end 7; ");
}

TEST_F(Modules, WaitForPackageAndArt)
{
    needsPackage(BAG);
    manager->addModule(BAG, "a");
    EXPECT_EQ(loaders->asked(), (Texts{"BagModule.swf", "bagPanel.swf", "activityQianggou.swf"}));
    EXPECT_EQ(waiting->shown, BAG);
    // Half of one file out of three is 0.5 / 3, about 16.7 percent in total. The bounds leave room
    // for what the passing time adds to the shown value.
    loaders->loaders[1]->emit(LoaderEvent(LoaderEvent::LOAD_PROGRESS, {}, 500, 1000));
    stage.pass(4000);
    EXPECT_GT(waiting->percent, 16);
    EXPECT_LT(waiting->percent, 25);

    loaders->arrive("activity");
    loaders->arrive("BagModule");
    // Two of the three files are in, the package among them, but the module may not open before
    // its last piece of art.
    EXPECT_EQ(manager->getModule(BAG), nullptr);
    loaders->arrive("bagPanel");
    EXPECT_EQ(FakeModule::story, "setup a; ");
    EXPECT_EQ(waiting->shown, 0);
    // The one reference left is that of the list in the fake loaders, so the manager has let go of
    // its own. The loop takes the loaders by reference, as a copy would count as a second one.
    for (const auto& loader : loaders->loaders) EXPECT_TRUE(loader->disposed && loader->references() == 1);
}

TEST_F(Modules, LoadTheArtThatIsAskedFor)
{
    // Each case gives a request and the files it has to ask for. An empty entry in assetNeeds is
    // skipped, loadAssets = false leaves out the module's own art but not assetNeeds, and
    // showLoading = false changes nothing about the files. The first EQUIP and SKILL cases open
    // their modules at once, so the ones after them ask for art for a module that is already open.
    const struct {
        int moduleId;
        IModuleManager::AddOptions options;
        Texts files;
    } cases[] = {{EQUIP, {}, {}},
                 {EQUIP, {.assetNeeds = {"a/mix.swf", ""}}, {"mix.swf"}},
                 {SKILL, {.loadAssets = false}, {}},
                 {SKILL, {.loadAssets = false, .assetNeeds = {"a/own.swf"}}, {"own.swf"}},
                 {TITLE, {.showLoading = false}, {"title.swf"}}};
    for (const auto& [moduleId, options, files] : cases) {
        // Drops the loaders of the cases before, so that asked() names the files of this case
        // alone.
        loaders->loaders.clear();
        manager->addModule(moduleId, {}, options);
        EXPECT_EQ(loaders->asked(), files);
    }
    loaders->arrive("title");
    EXPECT_NE(manager->getModule(TITLE), nullptr);
}

TEST_F(Modules, CanBeCancelledAndAskedForAnew)
{
    needsPackage(BAG);
    manager->addModule(BAG);
    waiting->cancel();
    for (const auto& loader : loaders->loaders) EXPECT_TRUE(loader->disposed);
    manager->addModule(BAG, "again");
    // The cancelled loaders stay in the list, so 3 old and 3 new ones make 6. arrive() passes over
    // the disposed ones, and the first request can't come through any more.
    EXPECT_EQ(loaders->loaders.size(), 6U);
    for (const char* file : {"BagModule", "bagPanel", "activity"}) loaders->arrive(file);
    EXPECT_EQ(FakeModule::story, "setup again; ");
    // The game can't go on without these modules, so their waiting panel gets no way to cancel.
    for (const int needed : {+BATTLE, +SCENE, +NAVIGATION, +CHAT, +FRIENDS, +MULTI_INSTANCE, +CREATE_ROLE}) {
        manager->addModule(needed);
        EXPECT_EQ(waiting->shown, needed);
        EXPECT_FALSE(waiting->cancel);
    }
}

TEST_F(Modules, AreCancelledForAllWhoSawTheWaitingPanel)
{
    needsPackage(BAG);
    manager->addModule(BAG, "unseen", {.showLoading = false});
    for (const auto* data : {"a", "b"}) manager->addModule(BAG, data, {.loadAssets = false});
    // Takes back "a" and "b", which were waiting behind the panel. The request without a panel
    // still needs the downloads, so they have to go on and open the module for it.
    waiting->cancel();
    for (const char* file : {"BagModule", "bagPanel", "activity"}) loaders->arrive(file);
    EXPECT_EQ(FakeModule::story, "setup unseen; ");
}

TEST_F(Modules, StayClosedWhenNobodyWantsThemAnyMore)
{
    bool wanted = true;
    int failures = 0;
    for (const auto* data : {"a", "b"})
        manager->addModule(TITLE, data, {.failed = [&] { ++failures; }, .wanted = [&] { return wanted; }});
    // Changed while the art is still on its way: `wanted` has to be asked when the module could
    // open, not just when it is requested. Both requests are then told that they failed.
    wanted = false;
    loaders->arrive("title");
    EXPECT_EQ(manager->getModule(TITLE), nullptr);
    EXPECT_EQ(failures, 2);
    EXPECT_EQ(waiting->shown, 0);
}

TEST_F(Modules, TellOnceThatTheyCouldNotBeOpened)
{
    int failures = 0;
    const IModuleManager::AddOptions options{.failed = [&] { ++failures; }};
    manager->addModule(EQUIP, {}, options);
    EXPECT_EQ(failures, 0);

    needsPackage(BAG);
    manager->addModule(BAG, {}, options);
    waiting->cancel();
    EXPECT_EQ(failures, 1);

    manager->addModule(BAG, {}, options);
    // One of three downloads fails. That ends the request as a whole, and `failed` is called once
    // for it, not once per file.
    loaders->loaders.back()->fail();
    EXPECT_EQ(failures, 2);
    EXPECT_EQ(waiting->shown, 0);
    // The request has ended already, so cancelling it late may not report it a second time.
    waiting->cancel();
    EXPECT_EQ(failures, 2);

    needsPackage(PLOT);
    manager->addModule(PLOT, {}, {.loadAssets = false, .failed = options.failed});
    // Unlike arrive(), this doesn't enter the path in `art`, so the loaders still don't know the
    // class after the download has ended.
    loaders->loaders.back()->finish(); // the package arrives, but lacks the class
    EXPECT_EQ(failures, 3);
}

TEST_F(Modules, AreAddedToTheirLayers)
{
    game().isInBattleScene = true;
    for (const int inScene : {+BATTLE, +PLOT, +CREATE_ROLE, +ROLE})
        EXPECT_EQ(open(inScene)->parent(), &layers->getSceneLayer()) << inScene;
    // The layer is chosen when a module opens. Without this, the next request would just configure
    // the open module and leave it in the scene layer.
    manager->removeModule(ROLE);
    game().isInBattleScene = false;
    EXPECT_EQ(open(ROLE)->parent(), &layers->getModuleLayer());
}

TEST_F(Modules, ReplaceTheCurrentOne)
{
    manager->setModule(SCENE, "a", false);
    manager->setModule(SCENE, "b", false);
    EXPECT_EQ(manager->getCurrentModule()->parent(), &layers->getSceneLayer());
    manager->setModule(PLOT, "c", false);
    // Asking for the current module again configures it. Another one takes its place in a fixed
    // order: the old module ends first, but is still there to be handed to the setup() of the new
    // one, which reads its id for "after 1".
    EXPECT_EQ(FakeModule::story, "setup a; configure b; end 1; setup c after 1; ");
    EXPECT_EQ(layers->getSceneLayer().count(), 1);
    manager->setModule(FURNACE, {}, false); // no module has this id
    EXPECT_EQ(manager->getCurrentModule()->moduleId, PLOT);
    EXPECT_EQ(manager->getModule(SCENE), nullptr);
}

TEST_F(Modules, ThatAreNotInstalledAreNamedInTheLog)
{
    const auto mainClass = ModuleList::getInfo(SCENE)->mainClass;
    classes::remove(mainClass);
    testing::internal::CaptureStderr();
    manager->setModule(SCENE, {}, false);
    EXPECT_NE(testing::internal::GetCapturedStderr().find(mainClass), std::string::npos);
}

// Closes itself in configure(), and has to live until that call has ended.
struct ClosesItself : FakeModule {
    // Marks the moment of destruction in the story. If dispose() in configure() freed the module
    // at once, "gone; " would come before "configure b; ", and the rest of that call would run on
    // a destroyed object.
    ~ClosesItself() override { story += "gone; "; }
    void configure(const Value& data) override
    {
        dispose();
        FakeModule::configure(data);
    }
};

TEST_F(Modules, MayCloseThemselvesWhenAskedForAgain)
{
    const auto mainClass = ModuleList::getInfo(EQUIP)->mainClass;
    // The fixture has registered a FakeModule under this name, so that one has to go first. The
    // fixture's destructor removes by name and takes the replacement along.
    classes::remove(mainClass);
    classes::add<ClosesItself>(mainClass);
    manager->addModule(EQUIP, "a");
    manager->addModule(EQUIP, "b");
    EXPECT_EQ(FakeModule::story, "setup a; end 7; configure b; gone; ");
    EXPECT_EQ(manager->getModule(EQUIP), nullptr);
}

TEST_F(Modules, AreAskedForAnewWhenTheyFailInTheirSetup)
{
    struct Fails : FakeModule {
        void setup(IModule* previous, const Value& data) override
        {
            FakeModule::setup(previous, data);
            if (data.text() == "bad") throw Error("no such shop");
        }
    };
    const auto mainClass = ModuleList::getInfo(EQUIP)->mainClass;
    classes::remove(mainClass);
    classes::add<Fails>(mainClass);
    int failures = 0;
    const IModuleManager::AddOptions options{.failed = [&] { ++failures; }};
    // The error may not leave addModule(). The module that was half set up is ended, which gives
    // "end 7; ", and the request is told once.
    manager->addModule(EQUIP, "bad", options);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(manager->getModule(EQUIP), nullptr);

    // The module is set up by the time the listener throws, so this error isn't the module's: it
    // stays open, and `failures` stays at 1.
    bus::module().once(ModuleEvent::MODULE_SETUP, [] { throw Error("a listener's own"); });
    manager->addModule(EQUIP, "good", options);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(FakeModule::story, "setup bad; end 7; setup good; ");
}

TEST_F(Modules, ThatAreCurrentFailWithoutHarm)
{
    struct Fails : FakeModule {
        void setup(IModule* previous, const Value& data) override
        {
            FakeModule::setup(previous, data);
            check(data);
        }
        void configure(const Value& data) override
        {
            FakeModule::configure(data);
            check(data);
        }
        void check(const Value& data)
        {
            // Stays true after the first good data. A module that has seen nothing but "bad"
            // throws in removeEvent() too, so the manager meets a second error while it clears up
            // after the first.
            ready |= data.text() != "bad";
            if (data.text() == "bad") throw Error("no such map");
        }
        void removeEvent() override
        {
            FakeModule::removeEvent();
            if (!ready) throw Error("nothing to end");
        }
        bool ready = false;
    };
    const auto mainClass = ModuleList::getInfo(SCENE)->mainClass;
    classes::remove(mainClass);
    classes::add<Fails>(mainClass);
    const auto enter = [&](const char* map) {
        manager->setModule(SCENE, map, false);
        return manager->getCurrentModule();
    };
    EXPECT_EQ(enter("bad"), nullptr);
    EXPECT_EQ(manager->getModule(SCENE), nullptr);
    // The reference keeps the old module in memory after its dispose(). Otherwise a new module
    // could get the same address, and the comparison with "c" below would prove nothing.
    const Ref<IModule> scene = enter("a");
    // An error in configure() is milder than one in setup(): the module was working before, so it
    // stays the current one and can take "b" next.
    EXPECT_EQ(enter("bad"), scene);
    EXPECT_EQ(enter("b"), scene);
    scene->dispose();
    EXPECT_EQ(manager->getModule(SCENE), nullptr);
    EXPECT_NE(enter("c"), scene);
    EXPECT_EQ(FakeModule::story, "setup bad; end 1; setup a; configure bad; configure b; end 1; setup c; ");
}

TEST_F(Modules, ChangeAtFullBlack)
{
    manager->setModule(SCENE, "a");
    // The change waits for full black, which the third frame reaches. Until then no module may be
    // set up.
    stage.frame(2);
    EXPECT_EQ(FakeModule::story, "");
    stage.frame();
    EXPECT_EQ(FakeModule::story, "setup a; ");
    stage.frame();
    manager->setModule(SCENE, "b"); // while the black fades out, from 0.8
    // One frame is enough this time, since the black darkens from where it stands and doesn't
    // start from nothing.
    stage.frame();
    EXPECT_EQ(FakeModule::story, "setup a; configure b; ");
    stage.frame(3);
    EXPECT_EQ(layers->getTipLayer().count(), 0);
}

TEST_F(Modules, LeaveNothingBehind)
{
    // Leaves a download, a change of scene and an open panel unfinished, so that the game ends in
    // the middle of all three.
    needsPackage(BAG);
    manager->addModule(BAG);
    manager->setModule(SCENE);
    open(EQUIP)->addPanel(create<FakePanel>().get());
    const Weak<IModule> module = manager->getModule(EQUIP);
    const Weak<FakeLoader> loader = loaders->loaders[0];
    const Weak<ModuleManager> gone = manager;
    // The fixture's own references have to go first, or the weak ones below would stay alive
    // whatever the game does.
    manager = nullptr;
    loaders = nullptr;
    waiting = nullptr;
    layers = nullptr;
    pergame::end();
    EXPECT_FALSE(gone || loader);
    stage.pass(1000); // lets the panel's fade end
    root->removeFromParent();
    root = nullptr;
    EXPECT_FALSE(module);
}
