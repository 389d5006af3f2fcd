/*
 * Tests how the launcher starts: which way its parameters lead, what it stores for the next
 * launch, and how its settings, addresses, loading view and loader behave. The parameters, the
 * stored login and the page's calls are shared state, so a test sets them before it builds what
 * reads them. The loader's tests give it a faked web or broken bytes and look at what its
 * callbacks receive.
 */
#include "Shell.h"
#include "game/core/loader/LoaderStatistic.h"
#include "launcher/TarneStarterUtil.h"
#include "launcher/bootstrap/Loading.h"
#include "launcher/bootstrap/TarneLoader.h"
#include "launcher/login/LoginInfo.h"
#include "runtime/input/events.h"
#include "runtime/package/Package.h"
#include "support/wait.h"

namespace launcher {

TEST_F(Shell, TakesTheRoadThatItsParametersAllow)
{
    struct Case {
        TextPairs parameters;
        bool form;
        const char* name; // the name that is stored for the next launch
    };
    // A name and a host start the game directly if a port or "visitor" comes with them; otherwise
    // the form appears and no name is stored. With a port, "%20" is decoded but "%2F" stays as it
    // is. With "visitor" the name is stored just as it came.
    const Case cases[] = {
        {{{"username", "a%20b%2Fc"}, {"serverIP", "h"}, {"port", "1"}}, false, "a b%2Fc"},
        {{{"username", "a%20b"}, {"serverIP", "h"}, {"visitor", "no"}}, false, "a%20b"},
        {{{"username", "a%20b"}, {"serverIP", "h"}}, true, ""},
        {{{"serverIP", "h"}, {"port", "1"}}, true, ""},
    };
    for (const auto& [parameters, form, name] : cases) {
        // Empties the stored login, or the name from the case before would be found in this one.
        LoginInfo::setLoginCacheInfo({});
        app::setParameters(parameters);
        stage.emplace();
        shell = create<TarneStarter>();
        (*stage)->add(shell);
        stage->pass(40);
        EXPECT_EQ(shows("开始登录"), form);
        EXPECT_EQ(LoginInfo::getLoginCacheInfo("name"), name);
        stage->pass(200);
        EXPECT_EQ(page.calls.at(0).first, "doFullScene");
        EXPECT_EQ(page.calls.at(1).first, "removeLoadingImg");
        // The calls are counted from 0 in each case, so those of this one must go.
        page.calls.clear();
        // Lets go of the shell before its stage is destroyed.
        shell = nullptr;
        stage.reset();
    }
}

TEST_F(Shell, TakesALaunchByHand)
{
    // The parameters below have no host, so the form opens. It shows the stored "ana" rather than
    // the "x" given as a parameter.
    LoginInfo::setLoginCacheInfo({.name = "ana", .port = "9000"});
    app::setParameters({{"username", "x"}, {"platform", "p"}});
    stage.emplace(1200, 675);
    (*stage)->add(create<TarneStarter>());
    // The field is found by the text it holds, so this has to come before the name is changed.
    const auto name = find(**stage, "ana");
    ASSERT_TRUE(name);
    (*stage)->setFocus(name.get());
    name->setText("bia");
    stage->key(key::enter);
    EXPECT_FALSE(shows("开始登录"));
    EXPECT_EQ(LoginInfo::getLoginCacheInfo("name"), "bia");
    // The port comes from the stored login and the platform from the parameters, and the launch
    // keeps both.
    EXPECT_EQ(LoginInfo::getLoginCacheInfo("port"), "9000");
    EXPECT_EQ(LoginInfo::getLoginCacheInfo("platform"), "p");
}

TEST_F(Shell, LetsParametersWinOverItsFile)
{
    // Set before Settings is built, which reads them. The site gets its final slash, and the
    // address of the server list is made from it.
    app::setParameters({{"GAME_SOCKET_HOST", "other.test"}, {"GAME_SITE", "http://site.test"}});
    const Settings settings;
    EXPECT_EQ(settings.GAME_SITE, "http://site.test/");
    EXPECT_EQ(settings.GAME_SOCKET_HOST, "other.test");
    EXPECT_EQ(settings.SERVER_LIST_URL, "http://site.test/mobile_servers.php");
    EXPECT_EQ(settings.APP_VERSION, "1.7.3");
}

TEST(TarneStarterUtil, KeepsToTheProgramsScheme)
{
    using namespace TarneStarterUtil;
    // The flag chooses https or http, and the scheme is recognised in capitals too. Addresses with
    // another scheme come back unchanged.
    EXPECT_EQ(toFormatUrl("HTTP://a/b", true), "https://a/b");
    EXPECT_EQ(toFormatUrl("https://a/b", false), "http://a/b");
    EXPECT_EQ(toFormatUrl("ftp://a", true), "ftp://a");
    EXPECT_TRUE(isHTTP("HTTPS://a"));
    EXPECT_FALSE(isHTTP("files:/a"));
}

TEST(Preloading, CountsTime)
{
    TestStage stage;
    const auto view = create<Preloading>();
    stage->add(view);
    const auto percent = [&] { return cast<TextField>(view->child(1))->text(); };
    EXPECT_EQ(percent(), "0%");
    // The percentage grows with time alone: 4000 gives 50%, so 8000 would be full. After 13000 in
    // total it must stop at 100% and not go on to 162%.
    stage.pass(4000);
    EXPECT_EQ(percent(), "50%");
    stage.pass(9000);
    EXPECT_EQ(percent(), "100%");
    view->dispose();
    // A second dispose() must do no harm, as the first has already taken the view off the stage.
    view->dispose();
    EXPECT_EQ(stage->count(), 0);
}

TEST(TarneLoader, FetchesWithAVersion)
{
    std::vector<std::string> addresses;
    const FakeWeb web([&](const HttpRequest&, const std::string& address) -> FakeWeb::Reply {
        addresses.push_back(address);
        return {address.find("missing") == std::string::npos ? 200 : 404, "text"};
    });
    // Makes the random number in an address predictable.
    const FakeRandom random{0.25};
    TestStage time;
    std::vector<std::string> got;
    // A null request stands for failure, so it is tested before its text is read.
    const auto take = [&](HttpRequest* request) { got.push_back(request ? request->text() : "none"); };
    const auto loader = create<TarneLoader>();
    loader->urlLoader("http://a.test/f", take, 12);
    // From here a random number takes the place of the version, so the second address ends in 0.25
    // and not 12.
    loader->isDebug = true;
    loader->urlLoader("http://a.test/missing", take, 12);
    loader->urlLoader("no address", take, 12);
    time.pass(40);
    // "no address" never reaches the web, yet its callback still gets null. The 404 gives null as
    // well, although it has a body.
    EXPECT_EQ(addresses, (std::vector<std::string>{"http://a.test/f?12", "http://a.test/missing?0.25"}));
    EXPECT_EQ(got, (std::vector<std::string>{"text", "none", "none"}));
    EXPECT_GT(LoaderStatistic::totalBytes(), 0);

    loader->urlLoader("http://a.test/f", take, 12);
    // The request is still unanswered, and dispose() must keep its callback from being called, so
    // `got` stays at three.
    loader->dispose();
    time.pass(40);
    EXPECT_EQ(got.size(), 3U);
}

TEST(TarneLoader, TellsOfBrokenPackages)
{
    const auto loader = create<TarneLoader>();
    bool failed = false;
    // Starts before the loader is called, so that its message can't be missed. The comparison
    // below is exact, so any other output to stderr would fail the test.
    testing::internal::CaptureStderr();
    loader->byteLoader(Bytes("no package"), [&](Package* package) { failed = !package; });
    // The result comes later, so `failed` must outlive the wait. A broken package is reported as
    // null.
    EXPECT_TRUE(waitFor([&] { return failed; }));
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "#Erro ao carregar um pacote: not a ZIP archive, or cut\n");
}

} // namespace launcher
