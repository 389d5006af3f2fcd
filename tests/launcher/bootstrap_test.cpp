/*
 * Drives the launcher from a login to the running core against a local resource site and a local
 * game server. Tests first script the two servers through site.files and game.answers, then call
 * start(), which hands a Launch to the shell. Since replies come over real connections, until()
 * alternates between the event loop and the stage's clock until a condition holds. The outcome is
 * read from the shell, from the global game() and config(), and from the servers' counts of
 * requests, messages and closed lines. Successful starts show in shell->tarne, failed ones in the
 * login view coming back.
 */
#include "GameServers.h"
#include "Shell.h"
#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/app/Tarne.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/loader/CacheManager.h"
#include "game/core/loader/LoaderManager.h"
#include "game/core/text/WordFilterUtils.h"
#include "game/features/deploy/JSUtils.h"
#include "launcher/bootstrap/Loading.h"
#include "launcher/bootstrap/RoleCreateView.h"
#include "launcher/bootstrap/TarnePrepare.h"

namespace launcher {

namespace {

// The launcher with a resource site and a game server.
struct Bootstrap : testing::Test {
    Bootstrap()
    {
        // Both folders lie in the fixture's own temporary folder, so files cached by one test
        // can't answer the requests of the next.
        Store::setFolder(folder.path / "stores");
        AppFiles::setFolder(folder.path);
        // The members are built before this body runs, so the site already has an address to give.
        app::setParameters({{"DEFAULT_ASSET_PATH", site.server.address()}, {"username", "x"}});
        shell = create<TarneStarter>();
        stage->add(shell);
        shell->removeAll(); // removes the launch form
    }
    ~Bootstrap() override
    {
        // This body runs before the members are destroyed, so the session ends while the servers
        // and the stage still exist. The per-game data and the parameters are global and would
        // otherwise leak into the next test of the process.
        shell->cleanupGameSessionForLogin();
        pergame::end();
        app::setParameters({});
    }

    void start(Launch launch = {})
    {
        // Name and server are overwritten whatever the caller gave. The port is filled in only
        // when empty, which lets a test aim at a bad one.
        launch.name = "ana";
        launch.server = "127.0.0.1";
        if (launch.port.empty()) launch.port = std::to_string(game.server.port());
        shell->hgPrepare(launch);
    }
    void answerWithRoles(int count)
    {
        // Replaces the reply to message 10001, so a later call changes what the next login gets. A
        // count other than 0, 1 or 2 leaves the reply as it was. The port 0xFFF0 is 65520, which a
        // signed 16-bit read would turn into -16.
        std::string& answer = game.answers[10001];
        if (count == 0) answer = GameServer::packet(packetBytes(10002, i16(0), i8(3), "10.0.0.1", i16(0xFFF0)));
        if (count == 1)
            answer = GameServer::packet(
                packetBytes(10002, i16(1), i8(3), bigId, true, 55, "Ana", "Bia", "10.0.0.1", i16(0xFFF0)));
        if (count == 2)
            answer = GameServer::packet(packetBytes(10002, i16(2), i8(3), bigId, true, 55, "Ana", "Bia", i16(1), i8(2),
                                                    i64(8), true, 56, "Caio", "Davi", i16(1), i8(2), "10.0.0.1",
                                                    i16(0xFFF0)));
    }
    // Lets time pass for the program and the servers until the condition holds.
    bool until(const std::function<bool()>& condition)
    {
        // Gives up after 500 rounds, which is 20 seconds on the stage's clock and at least one
        // second of real time. A condition that already holds lets no time pass.
        for (int i = 0; i < 500 && !condition(); ++i) {
            loop::turn(5);
            stage.pass(40);
            // The stage's clock is moved by hand, but sockets need real time to deliver.
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        // Asks once more, so a condition met in the last round still counts. The condition is
        // therefore called again after it has held, which matters for one that has side effects.
        return condition();
    }
    bool gameStarts()
    {
        return until([this] { return shell->tarne != nullptr; });
    }
    template <class T> static Ref<T> find(const Container& container)
    {
        // Searches depth first and tests a child before its descendants. The container passed in
        // isn't tested itself, and null means that nothing matched.
        for (const auto& child : container.children()) {
            if (auto* found = cast<T>(child.get())) return Ref<T>(found);
            if (const auto* inner = cast<Container>(child.get()))
                if (auto found = find<T>(*inner)) return found;
        }
        return nullptr;
    }
    static DisplayObject* part(const RoleCreateView& view, std::string_view name)
    {
        // The view's first child is its art, whether it was handed in or made by the view, and the
        // named parts are direct children of it. The name must exist, because callers use the
        // result unchecked.
        return cast<Container>(view.child(0))->childByName(name);
    }
    static std::string error(const RoleCreateView& view) { return cast<TextField>(part(view, "error"))->text(); }
    void press(const RoleCreateView& view, std::string_view name)
    {
        // Clicks the middle of the part in stage coordinates, so the click takes the pointer's way
        // through the stage instead of being emitted on the part.
        const Rect place = part(view, name)->bounds(&*stage);
        stage.click(place.x + place.width / 2, place.y + place.height / 2);
    }

    static constexpr int64_t bigId = 0x1234567890ABCDEF; // too large to be exact in a double
    TemporaryFolder folder;
    // Optional, so that a test can take the page away while the launcher lives on.
    std::optional<FakePage> page{std::in_place};
    ResourceSite site;
    GameServer game;
    TestStage stage{1200, 675};
    Ref<TarneStarter> shell;
};

} // namespace

// The number of roles doubles as the number of the round: in round 2 the server has seen two
// sign-ins, and one line had ended before the cleanup closes the second.
TEST_F(Bootstrap, StartsTheGameWithTheFirstRole)
{
    // The configuration is also served under /op, where configPath points, while ASSET_PRE must
    // still be the root of the site.
    site.files["/op/config/xml/quellor_config.xml"] = site.files["/config/xml/quellor_config.xml"];
    for (const int roles : {1, 2}) {
        answerWithRoles(roles);
        start({.site = "S3", .platform = "op", .configPath = site.server.address("/op"), .language = "EN"});
        ASSERT_TRUE(gameStarts());
        EXPECT_EQ(::game().tmpId, bigId);
        EXPECT_EQ(::game().tmpUserName, "Ana");
        EXPECT_EQ(::game().tmpIp, "10.0.0.1");
        EXPECT_EQ(::game().tmpPort, 0xFFF0);
        EXPECT_EQ(::game().clientVersion, 3);
        EXPECT_FALSE(::game().isFirstLogin);
        EXPECT_EQ(WordFilterUtils::nameFilterWords(), (Texts{"rude", "bad"}));
        EXPECT_EQ(::game().ASSET_PRE, site.server.address());
        EXPECT_EQ(config().LANGUAGE, "en");
        // With a role at hand, the art for making one isn't even requested.
        EXPECT_EQ(site.asked("/swf/tarneRoleCreate.swf"), 0);
        EXPECT_TRUE(until([&] { return game.got(20001) == roles; })); // the core signs in on the same line
        EXPECT_EQ(game.ended, roles - 1);
        shell->cleanupBeforeGameStart();
        EXPECT_FALSE(shell->tarne);
        EXPECT_TRUE(until([&] { return game.ended == roles; })); // that line is closed
    }
}

TEST_F(Bootstrap, LetsThePlayerMakeARoleWhileTheCoreLoads)
{
    // An account without roles gets the creation view while loading goes on. The sign-in 20001 has
    // to wait until a role exists.
    answerWithRoles(0);
    // A first byte of 1 refuses the role and carries the reason. Further down, a 0 accepts it and
    // carries the new id.
    game.answer(10004, 10004, i8(1), "Nome em uso");
    start();
    ASSERT_TRUE(gameStarts());
    ASSERT_TRUE(until([&] { return find<RoleCreateView>(*shell) && game.got(10032) == 1; }));
    EXPECT_TRUE(::game().isFirstLogin);
    EXPECT_EQ(::game().tmpId, 0);

    const auto view = find<RoleCreateView>(*shell);
    // The view has to shrink to a stage narrower than the usual 1200, and the size is put back
    // before the clicks.
    stage->setStageSize(340, 675);
    EXPECT_LE(view->width(), 340);
    stage->setStageSize(1200, 675);
    press(*view, "create");
    // Checked without until(): the empty name is refused at once, with no answer from the server.
    EXPECT_EQ(error(*view), "Digite o nome do personagem.");
    press(*view, "nick");
    stage.type("Bia");
    press(*view, "career3");
    press(*view, "create");
    EXPECT_TRUE(until([&] { return error(*view) == "Nome em uso"; }));

    // The refused role must not have let the core sign in. The refusal is then cleared, so that
    // the same button gets the acceptance.
    EXPECT_EQ(game.got(20001), 0);
    game.answers.clear();
    game.answer(10004, 10004, i8(0), bigId);
    press(*view, "create");
    EXPECT_TRUE(until([&] { return ::game().tmpId == bigId; }));
    // The name is the "ana" of the login, not the "Bia" typed for the role.
    EXPECT_EQ(::game().tmpUserName, "ana");
    EXPECT_FALSE(view->parent());
    EXPECT_TRUE(until([&] { return game.got(20001) == 1; }));
}

TEST_F(Bootstrap, TakesAReloadOfTheGameBackToTheLogin)
{
    // With no page to reload, F5 has to end the game inside the launcher: the line closes and the
    // login view returns.
    page.reset();
    answerWithRoles(1);
    start();
    ASSERT_TRUE(until([&] { return game.got(20001) == 1; }));
    JSUtils::F5();
    ASSERT_TRUE(until([&] { return game.ended == 1; }));
    EXPECT_FALSE(shell->tarne);
    EXPECT_TRUE(shell->mobileLogin && shell->mobileLogin->parent());
}

TEST_F(Bootstrap, EndsAGameThatStillLoads)
{
    answerWithRoles(1);
    // Holding this lock keeps the common art from arriving, so the cleanup below falls in the
    // middle of the core's loading.
    std::unique_lock late(site.commonArt);
    start();
    ASSERT_TRUE(until([&] { return site.asked("/artResources/ui/ui/common.swf") == 1; }));
    // While the core loads, it shows a caption of its own.
    EXPECT_EQ(find<Loading>(*shell)->tip2->text(), "[Programa principal 3/6] Carregando... 100.00%");
    shell->cleanupBeforeGameStart();
    late.unlock();
    // Counts rounds instead of waiting for a state: the twentieth call brings rounds to 0 after 19
    // turns, time enough for the late art to do harm. The closing call in until() then sees -1 and
    // returns false, so the result is ignored.
    until([rounds = 20]() mutable { return --rounds == 0; });
    EXPECT_FALSE(api().tickManager); // the core sets it up after the common art
}

TEST_F(Bootstrap, HandsOnWhatThePortalSays)
{
    app::setParameters({{"from_launcher", "2"}, {"isTw", "1"}, {"viplevel", "5"}});
    for (const bool isPortal : {false, true}) {
        // Calls onPrepared() directly, which skips the site and the server. The parameter isTw is
        // passed on for both platforms, viplevel only for "tolvane".
        TarneParam param;
        param.platform = isPortal ? "tolvane" : "other";
        shell->onPrepared(param);
        EXPECT_EQ(::game().clientType, 2);
        EXPECT_EQ(::game().platParams->get("isTw").text(), "1");
        EXPECT_EQ(::game().platParams->get("viplevel").isMissing(), !isPortal);
        shell->cleanupBeforeGameStart();
    }
}

TEST_F(Bootstrap, SaysThatAGameCannotStart)
{
    features();
    // The registry is global, so the class is added back right after the attempt, before any
    // check, and later tests find it again.
    classes::remove("qorv.loader.LoaderManager");
    TarneParam param;
    shell->onPrepared(param);
    classes::add<LoaderManager>("qorv.loader.LoaderManager");
    // The last child is drawn on top, so nothing may cover the login view.
    EXPECT_EQ(shell->child(shell->count() - 1), shell->mobileLogin.get());
    EXPECT_TRUE(Shell::find(*shell->mobileLogin, "Nao foi possivel iniciar o jogo."));
}

TEST_F(Bootstrap, ReturnsToTheLoginWithoutItsDocuments)
{
    PackageWriter picture;
    picture.picture("qorv.login.LoadingViewAsset", Pixels(8, 8));
    // Well-formed XML whose 16,777,216 trailing spaces pack into little but unpack to more than 16
    // MiB.
    const std::string list = "<root><update/></root>" + std::string(16 << 20, ' ');
    // Each case spoils one document: unreadable bytes, an oversized list, and last a readable
    // package that holds a mere picture under the name of the loading view.
    const std::pair<const char*, std::string> cases[] = {{"/config/xml/quellor_config.xml", "?"},
                                                         {"/version.swf", "?"},
                                                         {"/version.swf", ResourceSite::packed(list)},
                                                         {"/swf/loading.swf", "?"},
                                                         {"/swf/loading.swf", std::string(picture.take().view())}};
    for (const auto& [file, bad] : cases) {
        // Keeps the good document to put it back at the end of the round, so each round has a
        // single fault.
        const std::string whole = std::exchange(site.files[file], bad);
        start();
        EXPECT_TRUE(until([&] { return shell->mobileLogin && shell->mobileLogin->parent(); })) << file;
        EXPECT_TRUE(Shell::find(*shell, "Nao foi possivel iniciar o jogo."));
        // Only the login view is left, with no loading view behind it.
        EXPECT_EQ(shell->count(), 1);
        site.files[file] = whole;
        // Takes the login view off again. Otherwise the next round's until() would be satisfied at
        // once by the view of this one.
        shell->removeAll();
    }
}

TEST_F(Bootstrap, SaysWhyTheServerRefusesTheLogin)
{
    // The refusal comes with markup, and the player must see the text without its tags.
    game.answer(10001, 10012, "<b>Servidor</b> em manutencao");
    start();
    EXPECT_TRUE(until([&] { return Shell::find(*shell, "Servidor em manutencao") != nullptr; }));
}

TEST_F(Bootstrap, KeepsNoArtWithoutItsView)
{
    const char* const path = "/artResources/ui/loading/loadingBg.swf";
    // This art can be read but lacks what the loading view looks for. The game must start without
    // it.
    const std::string whole = std::exchange(site.files[path], ResourceSite::art("another", R"({"show": []})"));
    answerWithRoles(1);
    // Round 1 fetches the useless art, which must not be kept, so round 2 asks again and gets the
    // whole file. Round 3 finds that one in the cache, and the count stays at 2.
    for (const int asked : {1, 2, 2}) {
        start();
        ASSERT_TRUE(gameStarts());
        stage.pass(3000); // time for the cache to write
        EXPECT_EQ(site.asked(path), asked);
        shell->cleanupBeforeGameStart();
        site.files[path] = whole;
    }
}

TEST_F(Bootstrap, ReplacesKeptFilesThatItCannotRead)
{
    PackageWriter picture;
    picture.picture("qorv.login.LoadingViewAsset", Pixels(8, 8));
    const std::pair<const char*, Bytes> files[] = {
        {"swf/loading.swf", picture.take()},
        {"artResources/ui/loading/loadingBg.swf", Bytes(ResourceSite::art("another", R"({"show": []})"))},
        {"client/words.txt", Bytes(ResourceSite::noise())}};
    const std::string address = site.server.address("/");
    {
        // Fills a cache under the versions that the site itself lists, so the launcher has no
        // newer version as a reason to fetch these files. The block ends this cache before the
        // launcher starts.
        const Bytes list(site.files["/version.swf"]);
        const auto cache =
            create<CacheManager>(versionsOf(Xml::read(inflate(list, Packing::raw).view())), address, address);
        cache->setCanCache(true);
        cache->saveCacheList();
        for (const auto& [path, file] : files) cache->setFile(address + path, file);
        // Three files at two a second need 1.5 seconds to be written.
        stage.pass(3000);
    }
    answerWithRoles(1);
    for (int i = 0; i < 2; ++i) {
        start();
        ASSERT_TRUE(gameStarts());
        EXPECT_EQ(WordFilterUtils::chatFilterWords(), Texts{"worse"});
        EXPECT_TRUE(until([&] { return find<Loading>(*shell)->count() == 2; })); // the view and its background
        // The cache writes two files a second.
        stage.pass(5000);
        shell->cleanupBeforeGameStart();
        // In the first round each unreadable file is fetched once and replaced. In the second the
        // replacement is read from the cache, so the count is still 1.
        for (const auto& [path, file] : files) EXPECT_EQ(site.asked('/' + std::string(path)), 1) << path;
    }
}

TEST_F(Bootstrap, WaitsForARefusedLogin)
{
    // No reply is scripted, so the login stays open. Five seconds are far less than the three
    // minutes after which a silent server counts as lost.
    start();
    EXPECT_TRUE(until([&] { return game.got(10001) == 1; }));
    stage.pass(5000);
    EXPECT_FALSE(shell->tarne);
    // Another login takes the place of the refused one, and closes its line.
    answerWithRoles(1);
    start();
    EXPECT_TRUE(gameStarts());
    EXPECT_EQ(game.ended, 1);
}

TEST_F(Bootstrap, ReturnsToTheLoginWithoutItsGameServer)
{
    const auto isBack = [&] {
        return shell->mobileLogin && shell->mobileLogin->parent()
               && Shell::find(*shell, "Nao foi possivel iniciar o jogo.");
    };
    // The temporary server finds a free port and is gone at the end of the statement, so nothing
    // listens there any more.
    const std::string closed = std::to_string(TcpServer([](TcpServer::Peer&) {}).port());
    // A port above 65535, a port that nobody listens on, and the fixture's own server hanging up
    // after the login message.
    const std::pair<std::string, int> cases[] = {{"70000", 0}, {closed, 0}, {"", 10001}};
    for (const auto& [port, hangsUpAfter] : cases) {
        game.hangsUpAfter = hangsUpAfter;
        start({.port = port});
        EXPECT_TRUE(until(isBack)) << port;
        shell->removeAll();
    }
    game.hangsUpAfter = 0;
    start();
    // The count is 2 because the case that hung up had already received one login.
    ASSERT_TRUE(until([&] { return game.got(10001) == 2; }));
    // Passed in one go, since until() covers only 20 seconds of stage time.
    stage.pass(180'000); // the server stays silent
    EXPECT_TRUE(isBack());
    shell->removeAll();
    game.answer(10001, 10002, i16(1)); // a reply that is cut off
    start();
    EXPECT_TRUE(until(isBack));

    // After all these failures the same shell must still be able to start a game.
    game.answers.clear();
    answerWithRoles(1);
    start();
    EXPECT_TRUE(gameStarts());
}

TEST_F(Bootstrap, GoesOnWithoutBrokenFilterWords)
{
    const std::string whole = site.files["/client/words.txt"];
    // The length of 22 is given because the bytes contain zeros, at which a plain literal would
    // end.
    const std::string negative = ResourceSite::packed(std::string("\1\0\0\0\0\0\1\0\0\0\0\0\0\xFF\xFF\0\0\0\1abc", 22));
    answerWithRoles(1);
    const std::string refusal = ResourceSite::packed('\0' + ResourceSite::noise());
    // A file cut in half, two that unpack to unusable content, and one that can't be unpacked. The
    // game starts each time, with empty filter lists.
    for (const auto& file : {whole.substr(0, whole.size() / 2), negative, refusal, std::string("?")}) {
        site.files["/client/words.txt"] = file;
        start();
        ASSERT_TRUE(gameStarts());
        EXPECT_EQ(WordFilterUtils::nameFilterWords(), Texts{});
        stage.pass(3000);
        shell->cleanupBeforeGameStart();
    }
    site.files["/client/words.txt"] = whole;
    // The four broken rounds asked the site once each. The first round here makes the fifth
    // request, and the second is served from the cache.
    for (int i = 0; i < 2; ++i) {
        start();
        ASSERT_TRUE(gameStarts());
        EXPECT_EQ(WordFilterUtils::chatFilterWords(), Texts{"worse"});
        stage.pass(3000);
        shell->cleanupBeforeGameStart();
    }
    EXPECT_EQ(site.asked("/client/words.txt"), 5); // only the whole file was kept, none of the broken ones
}

TEST_F(Bootstrap, TellsOfAGuestAboutToLeave)
{
    // A guest logs in with 10010 instead of 10001 but gets the same kind of reply, 10002 with one
    // role.
    game.answer(10010, 10002, i16(1), i8(3), bigId, true, 55, "Ana", "Bia", "h", i16(1));
    site.files.erase("/artResources/ui/loading/loadingBg.swf");
    site.files.erase("/client/languageC.txt"); // without this file the core doesn't take over the line
    start({.guest = true});
    ASSERT_TRUE(until([&] { return (*stage).focus() == shell.get(); }));
    // Three moves toward the upper edge of the stage may send message 10031 only once.
    stage.move(300, 50);
    stage.move(300, 49);
    stage.move(300, 10);
    EXPECT_TRUE(gameStarts());
    EXPECT_TRUE(::game().isVisitor);
    EXPECT_TRUE(until([&] { return game.got(10031) > 0; }));
    EXPECT_EQ(game.got(10031), 1);
}

TEST_F(Bootstrap, AsksPastEveryCacheInDebugMode)
{
    app::setParameters({{"debug", "true"}});
    answerWithRoles(1);
    start();
    ASSERT_TRUE(gameStarts());
    EXPECT_TRUE(config().ISDEBUG);
    // The query starts like a fraction below one. An address that changes with each request can't
    // be answered from a cache.
    EXPECT_TRUE(std::ranges::any_of(site.server.requests(),
                                    [](const auto& request) { return request.target.starts_with("/version.swf?0."); }));
}

TEST_F(Bootstrap, ShowsTheProgress)
{
    // The panel is opened before the start and must stay above the loading view that is added
    // later.
    shell->settingsPanel->toggleSettingsPanel();
    start();
    ASSERT_TRUE(until([&] { return game.got(10001) == 1 && find<Loading>(*shell); }));
    EXPECT_EQ(shell->child(shell->count() - 1), shell->settingsPanel.get());
    const auto view = find<Loading>(*shell);
    // The frame is half the percentage, rounded down and held between 1 and 50: 42% gives 21, 95%
    // gives 47 and 300% stops at 50. A total of 0 shows 95% once something is loaded, and 0%
    // before that.
    const std::tuple<double, double, const char*, int> cases[] = {
        {42, 100, "a 42.00%", 21}, {0, 0, "a 0.00%", 1}, {5, 0, "a 95.00%", 47}, {300, 100, "a 300.00%", 50}};
    for (const auto& [loaded, total, text, frame] : cases) {
        cast<TarnePrepare>(shell->currentPrepare)->setProgress("a ", loaded, total);
        EXPECT_EQ(view->tip2->text(), text);
        EXPECT_EQ(view->progressBar->frame(), frame);
    }
    // Clicks near the start of the link, which leaves the loading and closes the line to the
    // server.
    const Rect link = view->tip3->bounds(&*stage);
    stage.click(link.x + 10, link.y + 10);
    EXPECT_FALSE(view->parent());
    EXPECT_TRUE(shell->mobileLogin->parent());
    EXPECT_TRUE(until([&] { return game.ended == 1; }));
}

TEST(RoleCreateView, TakesWholeArtOnly)
{
    const auto art = create<Container>();
    for (const char* name : {"career1", "career2", "career3", "male", "female", "create"}) {
        const auto part = create<Container>();
        part->setName(name);
        art->add(part);
    }
    // The art still lacks the two text fields, so the view passes it over and uses art of its own.
    // Once "nick" and "error" are added, the same art is taken.
    EXPECT_NE(create<RoleCreateView>(art)->child(0), art.get());
    for (const char* name : {"nick", "error"}) {
        const auto part = create<TextField>();
        part->setName(name);
        art->add(part);
    }
    EXPECT_EQ(create<RoleCreateView>(art)->child(0), art.get());
}

TEST(RoleCreateView, AsksForWhatIsChosen)
{
    for (const auto& [button, code] : {std::pair("male", 1), std::pair("female", 2)}) {
        const auto view = create<RoleCreateView>(nullptr);
        std::vector<int> asked;
        view->initFunc([&](int career, int sex, const std::string&, const auto&) { asked = {career, sex}; }, {});
        cast<TextField>(Bootstrap::part(*view, "nick"))->setText("Bia");
        // "create" comes last because it hands over what was chosen before. The clicks are emitted
        // on the parts, as this view is on no stage.
        for (const char* name : {"career2", button, "create"}) Bootstrap::part(*view, name)->emit(ev::click);
        EXPECT_EQ(asked, (std::vector{2, code}));
    }
}

TEST_F(Bootstrap, ReturnsToTheLoginWhenTheLineDropsInRoleCreation)
{
    answerWithRoles(0);
    // The server closes the line after 10032, the message that the creation view's appearance goes
    // with.
    game.hangsUpAfter = 10032;
    start();
    ASSERT_TRUE(until([&] { return game.ended == 1; }));
    const auto view = find<RoleCreateView>(*shell);
    press(*view, "nick");
    stage.type("Bia");
    ASSERT_TRUE(until([&] {
        // Pressed anew in each round, because the launcher may notice the closed line only some
        // rounds after the server has closed it.
        press(*view, "create");
        return error(*view) == "O servidor foi desconectado. A página será atualizada automaticamente em 3 segundos.";
    }));
    // The message promises three seconds: after 2.9 the view must still be there, after 3.1 it
    // must be gone.
    stage.pass(2900);
    EXPECT_TRUE(view->parent());
    stage.pass(200);
    EXPECT_FALSE(view->parent());
    EXPECT_FALSE(shell->tarne);
    ASSERT_TRUE(shell->mobileLogin);
    EXPECT_TRUE(shell->mobileLogin->parent());
}

} // namespace launcher
