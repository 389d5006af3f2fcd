/*
 * Runs the module manager with the real LoaderManager over a fake web, where a file arrives some
 * time after it was asked for. The tests therefore wait for the story of the modules, a count of
 * failures or an event before they compare. Setting `missing` makes the matching files fail, and
 * `asked` keeps the addresses requested, which shows whether something was downloaded twice or
 * tried again.
 */
#include "fakes.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/modules.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/PackageWriter.h"
#include "support/wait.h"

using namespace ModuleType;

namespace {

// Modules with the real loaders, so that art always arrives late. The site doesn't have the file `missing`.
struct LateArt : Modules {
    // The base has set everything up with the fake loaders by now. This puts the real ones in
    // their place, which takes a second setup() of the manager.
    LateArt()
    {
        api().pathManager = create<PathManager>(Xml::read("<data><config><SITE value='http://s/'/></config></data>"));
        real->setup(Domain::child(), nullptr);
        real->setTickManager(ticks.get());
        api().loaderAPI = real;
        api().waitingLoading = waiting;
        manager->setup(layers.get(), api().pathManager.get(), real.get(), waiting.get());
    }

    bool tells(std::string_view story)
    {
        // Waits for the length and leaves the comparison to the next line, so a wrong or cut-off
        // story is printed in full, not just reported as a timeout.
        const bool told = waitFor([&] { return FakeModule::story.size() >= story.size(); });
        EXPECT_EQ(FakeModule::story, story);
        return told;
    }

    // Part of an address, not a whole one. It needs some text that no address has when nothing is
    // to fail, since an empty one would be found in all of them.
    std::string missing = "none";
    Texts asked;
    FakeWeb web{[this](const HttpRequest&, const std::string& address) {
        // Leaves out the query, so that the tests can compare plain addresses.
        asked.push_back(address.substr(0, address.find('?')));
        if (address.find(missing) != std::string::npos) return FakeWeb::Reply{404, ""};
        PackageWriter package;
        package.data("anything", record());
        return FakeWeb::Reply{200, std::string(package.take().view())};
    }};
    Ref<LoaderManager> real = create<LoaderManager>();
};

TEST_F(LateArt, BringsEachModuleWhatItWasAskedInThatOrder)
{
    for (const int story : {11, 12, 13}) manager->addModule(PLOT, story);
    // The three requests wait for the same art. The first one opens the module, and the others
    // reach it through configure() in the order they were made.
    EXPECT_TRUE(tells("setup 11; configure 12; configure 13; "));

    // The second request needs no art, but still has to wait for the first.
    FakeModule::story.clear();
    manager->addModule(MULTI_INSTANCE, "hall");
    manager->addModule(MULTI_INSTANCE, "room", {.loadAssets = false});
    EXPECT_TRUE(tells("setup hall; configure room; "));
    EXPECT_EQ(waiting->shown, 0);
}

TEST_F(LateArt, ThatCannotBeHadLeavesNoWaitingPanel)
{
    missing = "navigation";
    int failures = 0;
    for (int i = 0; i < 2; ++i) manager->addModule(NAVIGATION, {}, {.failed = [&] { ++failures; }});
    EXPECT_EQ(waiting->shown, NAVIGATION);
    EXPECT_FALSE(waiting->cancel);
    // Both requests have to hear of the one failed download, not just the one that started it.
    EXPECT_TRUE(waitFor([&] { return failures == 2; }));
    EXPECT_EQ(waiting->shown, 0);

    missing = "none";
    // The failure isn't kept: the same file is asked for again, and arrives this time.
    manager->addModule(NAVIGATION, "again");
    EXPECT_TRUE(tells("setup again; "));
}

TEST_F(LateArt, DownloadsThePackageOfAModuleOnceAlsoWhenItIsNotInstalled)
{
    classes::remove(ModuleList::getInfo(CHAT)->mainClass);
    int failures = 0;
    for (int i = 0; i < 2; ++i) manager->addModule(CHAT, {}, {.loadAssets = false, .failed = [&] { ++failures; }});
    EXPECT_TRUE(waitFor([&] { return failures == 2; }));
    // Two requests share one download. The package arrives without the class, and that may not
    // start the download over for the second request.
    EXPECT_EQ(asked, Texts{"http://s/moduleSwf/ChatModule.swf"});
    EXPECT_EQ(waiting->shown, 0);
}

TEST_F(LateArt, OfAModuleThatNoClickOpensIsAskedForAgain)
{
    // Listens from the moment it is called, so it has to follow the request directly. That is
    // early enough, as the replies come in while it waits.
    const auto failed = [&] {
        bool told = false;
        bus::module().once(ModuleEvent::MODULE_FAILED, [&] { told = true; });
        return waitFor([&] { return told; });
    };
    // Moves the clock past the pause, then gives any new request a moment to reach the web. The
    // condition is never met on purpose, so the wait takes its full time. The result is the number
    // of files asked for since the call.
    const auto afterPause = [&] {
        const size_t before = asked.size();
        stage.time.advance(4000);
        waitFor([] { return false; }, 50);
        return asked.size() - before;
    };

    const std::tuple<int, void (*)(), const char*> modules[]{
        {NAVIGATION, SetModuleUtils::addNavigation, "navigation.swf"},
        {CREATE_ROLE, SetModuleUtils::addCreateRole, "rc.swf"}};
    for (const auto& [id, add, art] : modules) {
        missing = art;
        add();
        ASSERT_TRUE(failed());
        missing = "none";
        // Nobody asks for the module again here. After the pause it has to be requested anew by
        // itself, and now the file is there.
        stage.time.advance(4000);
        EXPECT_TRUE(waitFor([&, id = id] { return manager->getModule(id) != nullptr; })) << id;
    }

    // A click opens the module during the pause, and another one closes it.
    missing = "RecentTarget";
    SetModuleUtils::addRecentTarget();
    ASSERT_TRUE(failed());
    missing = "none";
    manager->addModule(RECENT_TARGET);
    EXPECT_TRUE(waitFor([&] { return manager->getModule(RECENT_TARGET) != nullptr; }));
    manager->removeModule(RECENT_TARGET);
    // The pause was still running when the module was opened and closed. Its end may not bring
    // back what the player has closed, so nothing is downloaded.
    EXPECT_EQ(afterPause(), 0);
    EXPECT_FALSE(manager->getModule(RECENT_TARGET));

    // The module isn't installed, or fails in its set-up.
    missing = "chat";
    classes::remove(ModuleList::getInfo(CHAT)->mainClass);
    SetModuleUtils::addChat();
    ASSERT_TRUE(failed());
    // The art is missing here too, but a module without a class couldn't open even with it, so
    // there is no second attempt.
    EXPECT_EQ(afterPause(), 0);
    struct Broken : BaseModule {
        void setup(IModule*, const Value&) override { throw Error("broken"); }
    };
    classes::remove(ModuleList::getInfo(TASK)->mainClass);
    classes::add<Broken>(ModuleList::getInfo(TASK)->mainClass);
    SetModuleUtils::addTask();
    ASSERT_TRUE(failed());
    // The files did arrive this time and setup() itself failed, which another download wouldn't
    // change.
    EXPECT_EQ(afterPause(), 0);
}

} // namespace
