/*
 * Checks how deploy records are parsed from text, how a record's type selects its handler, and
 * what JSUtils and StatUtils ask of the web page around the game. Parsed records are turned into
 * one line of text, so a whole record is compared at once. The page cases share a fixture that
 * sets the configuration, user name and site, and a fake page that notes opened addresses, calls
 * and exposed functions. Reading the opened addresses also empties their list, so an expectation
 * covers just what happened since the last one.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/deploy/CloseGameTipTemplateList.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "runtime/base/numbers.h"
#include "runtime/host/Page.h"
#include "runtime/host/errors.h"
#include "runtime/net/HttpRequest.h"
#include "support/LoggedInGame.h"

using testing::ElementsAre;

namespace {

// NaN is shown as a dash, because it never compares equal, even to itself; as text, a record with
// gaps can be compared.
std::string described(const DeployItemInfo& info)
{
    std::string text = std::to_string(info.type) + ' ' + info.descript;
    for (const double value : {info.param1, info.param2, info.param3, info.param4, info.param5, info.param6})
        text += std::isnan(value) ? " -" : ' ' + numberText(value);
    return text;
}

// Grows with each handler call and is not cleared, so an expectation on it covers everything run
// before.
std::string ran;

// Adds its letter and the record's descript, so that "9000$!" handled by Action<'b'> gives "b!".
// The letter is a template parameter because deploy registers a type, not an object.
template <char Name> struct Action : BaseDeployHandler<9000> {
    void handler(DeployItemInfo& info) override { ran += Name + info.descript; }
};

using Deploy = LoggedInGame;

struct Bridge : LoggedInGame {
    Bridge()
    {
        // The server id may appear twice in one address, and its form depends on the platform's
        // rule. The user name set below contains {server_id} itself, which must come out encoded
        // and not be filled in like a placeholder.
        config().document = Xml::read(R"(<data><config>
            <FILL_PATH value='https://pay/{server_id}?u={user}&amp;s={server_id}'/>
            <OFFICAL_PATH value='http://home/{server_id}/{user}'/><FAVORITE value='http://fav/{server_id}'/>
            <YUYUE value='http://y/{server_id}'/><MOBILE_LINK value='http://m/{server_id}'/>
            <LUCKCODE value='http://one/'/><LUCKCODE_TWO value='http://two/'/><STAT_PATH value='http://stat/s'/>
            <SERVER_ID><rule platform='n' kind='number'/><rule platform='o' kind='offset' base='900000000000'/></SERVER_ID>
            </config></data>)");
        api().pathManager = create<PathManager>(config().document);
        game().tmpUserName = "a&b {server_id}";
        game().tmpSite = "S12";
    }

    // Puts "here " before an address that replaces the game's own window.
    Texts opened()
    {
        Texts addresses;
        for (const auto& [address, window] : std::exchange(page->opened, {}))
            addresses.push_back((window == OpenIn::sameWindow ? "here " : "") + address);
        return addresses;
    }

    const std::string user = "a%26b%20%7Bserver_id%7D";
    // Optional, so that a case can take the page away with reset() and run JSUtils without one.
    std::optional<FakePage> page{std::in_place};
};

} // namespace

TEST_F(Deploy, RecordsAreReadFromTexts)
{
    // Absent and empty fields differ: "125" leaves param1 to param4 at NaN, while the empty fields
    // of "7.9$$1$$$$$" read as 0. The last two parameters are 0 when absent, yet NaN when they
    // hold letters. A type of 7.9 is cut to 7, an unreadable one becomes 0, and a ninth field is
    // dropped.
    const std::pair<const char*, const char*> cases[] = {{"125", "125  - - - - 0 0"},
                                                         {"x$y$ 1 ", "0 y 1 - - - 0 0"},
                                                         {"7.9$$1$$$$$", "7  1 0 0 0 0 0"},
                                                         {"2$$1101$7$3$9$1$2$99", "2  1101 7 3 9 1 2"},
                                                         {"1$a$b$c$d$e$f$g", "1 a - - - - - -"}};
    for (const auto& [text, record] : cases) EXPECT_EQ(described(*DeployItemInfo::parseList(text).at(0)), record);

    for (const char* none : {"", "|"}) EXPECT_TRUE(DeployItemInfo::parseList(none).empty());
    // The outer bars are ignored, but the gap between the two inner ones counts: it becomes a
    // record of type 0.
    const DeployList list = DeployItemInfo::parseList("|3$a||6$b|");
    ASSERT_EQ(list.size(), 3U);
    EXPECT_EQ(list[1]->type, 0);

    // The target form reads three numbers and drops the 6. The link form reads one and keeps the
    // fourth field as text in param, so a $ inside it survives. In both, the last two parameters
    // stay NaN, unlike in parseList.
    EXPECT_EQ(described(*DeployItemInfo::parseTargetEvent("117#Go#85#4#5#6")), "117 Go 85 4 5 - - -");
    const auto link = DeployItemInfo::parseLinkEvent("117#Go#85#1$300#5");
    EXPECT_EQ(described(*link), "117 Go 85 - - - - -");
    EXPECT_EQ(link->param.text(), "1$300");
}

TEST_F(Deploy, TheLastHandlerOfATypeRuns)
{
    const auto record = DeployItemInfo::parseList("9000$!").at(0);
    // Copies the registrations so that they can be put back at the end; otherwise the two handlers
    // added here would stay for cases that run later in the same process.
    const Registrar registered = features();
    features().deploy<Action<'a'>>();
    features().deploy<Action<'b'>>();
    // Registering alone installs nothing: until the enterGame moment has run, the record reaches
    // neither handler.
    DeployEventManager::handle(record);
    EXPECT_EQ(ran, "");

    const auto root = create<Container>();
    api().layerManager = create<LayerManager>(*root); // the HUD needs them when it enters the game
    features().run(Moment::enterGame);
    DeployEventManager::handle(record);
    // Neither null nor a record of type 4 adds to ran. addDeploy then replaces the handler at
    // once, without another enterGame.
    DeployEventManager::handle(nullptr);
    DeployEventManager::handle(DeployItemInfo::parseList("4").at(0));
    DeployEventManager::addDeploy(create<Action<'c'>>());
    DeployEventManager::handle(record);
    EXPECT_EQ(ran, "b!c!");
    features() = registered;
}

TEST_F(Bridge, OpensTheTopUpPageByTheOperatorsRule)
{
    // The rule is looked up at each call, so platform and site may change in between. For o,
    // 900000000000 plus the 12 of S12 gives 900000000012, and a site without digits counts as 0. A
    // platform without a rule passes the site on unchanged, and an empty site stays empty even
    // under o.
    const std::tuple<const char*, const char*, std::string> cases[] = {{"n", "S12", "12"},
                                                                       {"o", "S12", "900000000012"},
                                                                       {"o", "Sx", "900000000000"},
                                                                       {"z", "S12", "S12"},
                                                                       {"o", "", ""}};
    for (const auto& [platform, site, id] : cases) {
        game().platform = platform;
        game().tmpSite = site;
        JSUtils::gotoFill();
        EXPECT_THAT(opened(), ElementsAre(LanguageManager::replaceStrChar("https://pay/{1}?u={2}&s={1}", {id, user})));
    }
    // Without a FILL_PATH the player gets a notice.
    api().pathManager = create<PathManager>(Xml::read("<data/>"));
    JSUtils::gotoFill();
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.utils.JSUtils.chargeNotOpen"));
}

TEST_F(Bridge, OpensWebPagesAndNothingElse)
{
    using namespace JSUtils;
    // Six openers give five addresses: gotoXsk opens nothing with this configuration.
    for (const auto open : {leaveGame, gotoYuYue, gotoMobile, gotoXsk, gotoLuckCode, gotoLuckCodeTwo}) open();
    // Two of these have a scheme other than http or https, and two have none; neither function may
    // open them.
    for (const char* address : {"file:///etc/passwd", "javascript:x()", "page", "-x"}) {
        gotoPage(address);
        gotoPage2(address);
    }
    EXPECT_THAT(opened(), ElementsAre("here http://home/S12/" + user, "http://y/S12", "http://m/S12", "http://one/",
                                      "http://two/"));
}

TEST_F(Bridge, CallsThePageAndAnswersIt)
{
    page->location = {{"hostname", "portal.test"}, {"pathname", "/a%20b%2Fc"}, {"search", "?x"}};
    // Exposes the callbacks and names the page's host as allowed, so it has to come before the
    // checks of both.
    JSUtils::setup();
    EXPECT_THAT(page->allowed, ElementsAre("portal.test"));
    // %20 is decoded but %2F is kept, since a decoded slash would look like a path separator.
    EXPECT_EQ(JSUtils::getUrlParams("PathAndName") + JSUtils::getUrlParams("query"), "/a b%2Fc?x");

    JSUtils::setCloseState();
    JSUtils::setFavoriteState();
    JSUtils::setFavoriteState(false);
    JSUtils::addFavorite();
    JSUtils::checkTopVip();
    Texts calls;
    for (const auto& [name, arguments] : page->calls)
        calls.push_back(arguments.empty() ? name : name + arguments[0].text());
    EXPECT_THAT(calls, ElementsAre("SetState0", "SetState2", "SetState1", "AddFavoritehttp://fav/S12", "checkTopVip"));

    watch(bus::scene(), {SceneModuleEvent::SHOW_TOP_VIP_PANEL});
    // Of no argument, 0, 2 and 1, just one may lead to the event.
    for (const Page::Arguments& arguments : {Page::Arguments{}, {0}, {2}, {1}})
        page->exposed.at("topVipCallBack")(arguments);
    EXPECT_EQ(announced().size(), 1U);
}

TEST_F(Bridge, DoesWithoutAPage)
{
    page.reset();
    int refreshed = 0;
    JSUtils::onRefresh([&] { ++refreshed; });
    // The callback does not run inside F5; it comes with the time that passes next.
    JSUtils::F5();
    EXPECT_EQ(refreshed, 0);
    pass(40);
    EXPECT_EQ(refreshed, 1);
    JSUtils::addFavorite();
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.utils.JSUtils.lan13"));
}

TEST_F(Bridge, RemindsOfWhatIsLeftToday)
{
    // lan12 is put before each line, and the first $ of a text gives way to the number: lan0,
    // "0=$$", with a currentPhysical of 40 becomes ">0=40$".
    std::string words = "qorv.core.utils.JSUtils.lan12:>\nqorv.core.utils.JSUtils.lan9:eight\n";
    for (const char* row : {"0", "1", "2", "3", "4", "6", "8", "10"})
        words += "qorv.core.utils.JSUtils.lan" + std::string(row) + ':' + row + "=$$\n";
    LanguageManager::setup(words);
    // Level 10 falls in the first row and 47 in none, as a row from 50 to 45 matches nothing; the
    // tip is then empty. At level 30, which both first rows name, B is the tip that ends the
    // closing text.
    table("CloseGameTipTemplateList.txt", {{1, 30, "A"}, {20, 40, "B"}, {50, 45, "C"}});
    EXPECT_EQ(CloseGameTipTemplateList::getTip(10) + CloseGameTipTemplateList::getTip(47), "A");
    // The daily guide is still closed.
    versionedTable("SystemOpenTemplateList.txt", {{73, "", 0, 0, 0, 0, i64(99), 0, "", ""}});

    auto& self = selfPlayer();
    self.setLevel(30);
    self.currentPhysical = 40;
    self.enterMultiDupTimes = 3;
    self.setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, 2);
    self.setFreeInfo(FreeInfoConst::GUILD_SACRIFICE, 0);
    self.setFreeInfo(FreeInfoConst::ESCORT_COUNT, 1);
    game().awardTaskInfo->finishCount = 5;
    JSUtils::setup();
    EXPECT_EQ(page->exposed.at("getCloseInfo")({}).text(), ">0=40$\n>4=15$\n>8=1$\n>eight\n>10=2$\n>B\n");
}

TEST_F(Bridge, SendsStatisticsAndMindsNoFailure)
{
    Texts asked;
    const FakeWeb web([&](const HttpRequest&, const std::string& address) {
        asked.push_back(address);
        return FakeWeb::Reply{500, ""};
    });
    const FakeRandom random{0.25};
    // The server answers with status 500, and an error that nobody caught would fail the test
    // here. The hook stays while time passes, so a late error is seen too.
    const auto hook = onUncaught([](const Uncaught& error) {
        ADD_FAILURE() << error.text;
        return true;
    });
    StatUtils::doStat(8);
    // Without a STAT_PATH nothing is asked, so type 9 must not appear among the addresses.
    api().pathManager = create<PathManager>(Xml::read("<data/>"));
    StatUtils::doStat(9);
    pass(40);
    removeUncaught(hook);
    EXPECT_THAT(asked, ElementsAre("http://stat/s?type=8&user_name=" + user + "&rnd=0.25"));
}
