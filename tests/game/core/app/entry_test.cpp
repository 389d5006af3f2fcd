/*
 * Runs the start-up from the first download to the login packet, against a site and a server that
 * the test makes up. begin() creates the game from a set of parameters and puts it on the stage;
 * frames then drive it while it asks the fake web for its files, until a packet reaches the fake
 * peer. Tests change the site, the parameters or the cache, and read the requests in asked, the
 * packet's code and the log of callbacks. A game has to be ended with end() before the next one
 * begins, because both use the same per-game state.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/app/Tarne.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/loader/CacheManager.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/PackageIn.h"
#include "game/core/net/ProtocolType.h"
#include "game/core/service/LanguageManager.h"
#include "runtime/host/TestStage.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/PackageWriter.h"
#include "runtime/package/Zip.h"
#include "support/FakeNotices.h"
#include "support/ShownGame.h"
#include "support/TemporaryFolder.h"
#include "support/wait.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

std::string packed(const Bytes& bytes)
{
    return std::string(bytes.view());
}

std::string art()
{
    PackageWriter package;
    package.data("anything", record());
    return packed(package.take());
}

std::string tables()
{
    // With this one table in sm2.txt the start-up gets as far as the login.
    ZipWriter archive;
    ByteWriter prompts;
    prompts.flag(true);
    prompts.text("");
    prompts.i32(0);
    archive.add("PromptTemplateList.txt", prompts.view());
    return packed(archive.take());
}

// What a network's sign-in portal sends in place of a file. The fake site delivers it with status
// 200, so the status can't tell it from the real file.
const std::string page = "<html>\n<a href='http://portal/'>Sign in to use this network</a>\n</html>";

// A game on a stage. The test is its site and its server.
struct Entry : testing::Test {
    // Ends the game in the destructor's body, while the site, server, stage and log that it uses
    // still exist; members are destroyed only after that.
    ~Entry() override { end(); }

    TarneParam param()
    {
        TarneParam param;
        param.name = "lin";
        param.fromSite = "S12";
        param.platform = "tovrin";
        param.cm = "";
        // This is 2^53 + 1, the first whole number that a double can't hold. An id that went
        // through a double on its way would come out as 9007199254740992.
        param.tmpID = 9007199254740993;
        param.isRegister = true;
        param.configData = Xml::read("<data><config><SITE value='http://site/'/><LANGUAGE/></config></data>");
        param.clientVersion = 2;
        param.socket = create<Socket>();
        param.socket->connect("server", 1);
        loop::turn();
        // This callback and the next write to the log, so that a test sees which of them ran and
        // in what order.
        param.removeSocketEvt = [this] { log += "detached "; };
        param.disposeFunc = [this] { log += "views gone "; };
        param.setProgress = [this](std::string_view caption, double, double) { caption_ = caption; };
        return param;
    }

    void begin(TarneParam with)
    {
        game_ = create<Tarne>();
        game_->init(std::move(with));
        stage->add(game_);
    }
    // May be called again: without a game it returns at once, so a test can end its game early and
    // the destructor does no harm. The per-game state goes last, after the game has been disposed.
    void end()
    {
        if (!game_) return;
        game_->dispose();
        game_->removeFromParent();
        game_ = nullptr;
        pergame::end();
    }

    // Looks at the condition before each frame, so one that holds already costs no frame. Gives up
    // after 2000 frames, which with the pauses take at least two seconds.
    template <class Condition> bool until(Condition condition)
    {
        for (int i = 0; i < 2000; ++i) {
            if (condition()) return true;
            stage.frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // other threads unpack packages
        }
        return false;
    }
    // Returns 0 while the server has no packet.
    int firstCode()
    {
        // Takes what the server has got since the last call, so a packet is seen once and those
        // behind the first are dropped. Fewer than 7 bytes aren't parsed.
        const auto bytes = server.received();
        return bytes.size() < 7 ? 0 : create<PackageIn>(std::vector(bytes.begin(), bytes.end()))->code();
    }

    std::map<std::string, std::string> site{{"shared.swf", art()},
                                            {"common.swf", art()},
                                            {"bloods.swf", art()},
                                            {"languageC.txt", "tarne.greeting:Olá {1}"},
                                            {"sm2.txt", tables()}};
    std::vector<std::string> asked;
    // Declared after site and asked, which its closure uses, so that it is destroyed before them.
    // The file is looked up at each request, so a test can change the site while the game runs; a
    // name that isn't there gets a 404.
    FakeWeb web{[this](const HttpRequest&, const std::string& address) {
        const std::string name = address.substr(0, address.find('?')).substr(address.rfind('/', address.find('?')) + 1);
        asked.push_back(name);
        const auto file = site.find(name);
        return file == site.end() ? FakeWeb::Reply{404, ""} : FakeWeb::Reply{200, file->second};
    }};
    FakePeer server;
    TestStage stage{1200, 675};
    std::string log;
    std::string_view caption_;
    Ref<Tarne> game_;
};

} // namespace

TEST_F(Entry, LoadsItsFilesInOrderAndLogsIn)
{
    begin(param());
    EXPECT_EQ(game().tmpId, 9007199254740993);
    EXPECT_EQ(game().tmpCM, "1");
    EXPECT_FALSE(game().isLocalSwf);
    EXPECT_EQ(config().GAME_WIDTH, 1200);
    int code = 0;
    ASSERT_TRUE(until([&] { return (code = firstCode()) != 0; }));
    EXPECT_EQ(code, ProtocolType::LOGIN);
    // These packages may be asked for between the others, so they are taken out before the order
    // is compared.
    std::erase(asked, "bloods.swf");
    std::erase(asked, "logo_tovrin.swf");
    EXPECT_GT(std::erase(asked, "987000.swf"), 0U); // the package of the faces
    ASSERT_GE(asked.size(), 4U);
    EXPECT_EQ(std::vector(asked.begin(), asked.begin() + 4),
              (std::vector<std::string>{"shared.swf", "common.swf", "languageC.txt", "sm2.txt"}));
    EXPECT_EQ(LanguageManager::getWord("tarne.greeting", "Lin"), "Olá Lin");
    // At login the socket's events have been handed over, but the views stay until
    // enterGameDispose().
    EXPECT_EQ(log, "detached ");

    game().enterGameDispose();
    EXPECT_EQ(log, "detached views gone ");
}

TEST_F(Entry, ReplacesADamagedLanguageFile)
{
    const TemporaryFolder folder;
    Store::setFolder(folder.path);
    const auto cache = create<CacheManager>(std::vector<Xml>(), "http://site/", "http://client/");
    cache->setCanCache(true);
    // The cache holds rubbish under the address of the language file. As raw deflate data, '?'
    // (0x3F) begins with block type 3, which doesn't exist, so unpacking fails and the file has to
    // come from the site.
    cache->setFile("http://site/client/en/languageC.swf", Bytes(std::string(100, '?')));
    site["languageC.swf"] = packed(deflate(Bytes("tarne.greeting:Hello {1}"), Packing::raw));

    auto with = param();
    with.configData = Xml::read("<data><config><SITE value='http://site/'/><LANGUAGE value='en'/></config></data>");
    with.cacheAPI = cache;
    with.useCache = true;
    begin(std::move(with));
    ASSERT_TRUE(until([&] { return firstCode() == ProtocolType::LOGIN; }));
    EXPECT_EQ(LanguageManager::getWord("tarne.greeting", "Lin"), "Hello Lin");
}

TEST_F(Entry, TakesNoWebPageForItsLanguage)
{
    const std::string words = "qorv.common.alertTitle:Aviso\n" + std::string(50, '/');
    // In the first round the site sends the page, in the second the cache holds it and the site
    // has the words.
    for (const bool isKept : {false, true}) { // by an earlier version
        const TemporaryFolder folder;
        Store::setFolder(folder.path);
        auto with = param();
        with.cacheAPI = create<CacheManager>(std::vector<Xml>(), "http://site/", "http://client/");
        with.cacheAPI->setCanCache(true);
        with.useCache = true;
        if (isKept) with.cacheAPI->setFile("http://site/client/languageC.txt", Bytes(page));
        site["languageC.txt"] = isKept ? words : page;
        asked.clear();
        begin(std::move(with));
        // In the second round this request alone shows that the kept page was refused. In the
        // first it has just fetched the page, and a further request has to find the words set
        // below.
        EXPECT_TRUE(until([&] { return std::ranges::count(asked, "languageC.txt") == 1; }));
        site["languageC.txt"] = words;
        EXPECT_TRUE(until([&] { return firstCode() == ProtocolType::LOGIN; }));
        EXPECT_EQ(LanguageManager::getAlertTitle(), "Aviso");
        // Ends the game while this round's folder still exists, and clears the way for the next
        // begin().
        end();
    }
}

TEST_F(Entry, SaysWhyItsTablesCannotBeRead)
{
    ZipWriter archive;
    // The length is given because the zero byte would otherwise end the string. The table breaks
    // off after these two bytes.
    archive.add("PreloaderTemplateList.txt", Bytes(std::string("\1\0", 2)));
    site["sm2.txt"] = packed(archive.take());
    begin(param());
    const auto alerts = create<FakeAlerts>();
    ASSERT_TRUE(waitFor([&] {
        api().alerts = alerts; // replaces the alerts that the start-up has set
        return !alerts->shown.empty();
    }));
    EXPECT_EQ(alerts->shown[0].text, "end of data");
    // Gives the start-up time to go on in spite of the error, which it must not do.
    stage.frame(20);
    EXPECT_EQ(firstCode(), 0);
}

TEST_F(Entry, WaitsForARole)
{
    auto with = param();
    with.isRegister = false;
    begin(std::move(with));
    ASSERT_TRUE(until([&] { return caption_.find("6/6") != std::string_view::npos || asked.size() >= 5; }));
    // The files have been asked for by now, so these frames would show a login that doesn't wait
    // for the role.
    for (int i = 0; i < 60; ++i) stage.frame();
    EXPECT_EQ(firstCode(), 0);
    game_->setIdAndName(7, "Mei");
    game_->registerComplete();
    EXPECT_TRUE(until([&] { return firstCode() == ProtocolType::LOGIN; }));
    EXPECT_EQ(game().tmpUserName, "Mei");
}

TEST_F(Entry, EndsInTheMiddleOfLoadingAndBeginsAnew)
{
    begin(param());
    stage.frame(2);
    end();
    // Ending before the login still runs both callbacks, in the usual order.
    EXPECT_EQ(log, "detached views gone ");

    // Left over from the game before; the next begin() has to reset it.
    config().beKick = true;
    auto second = param();
    second.name = "mei";
    begin(std::move(second));
    EXPECT_FALSE(config().beKick);
    EXPECT_EQ(game().tmpUserName, "mei");
    EXPECT_TRUE(until([&] { return firstCode() == ProtocolType::LOGIN; }));
}

// Puts a closure on the stage, which outlives the game.
struct Listening : BaseModule {
    // Static, because the module manager makes the module from its class name, and the test reads
    // these values after the module has gone.
    static inline bool withServices = false;
    static inline int pressed = 0;

    void initEvent() override
    {
        // The closure uses the module, so removeEvent() has to take it off the stage before the
        // module is destroyed.
        keys_ = stage()->on(ev::keyDown, [this] { pressed = moduleId; });
    }
    void removeEvent() override
    {
        // Notes whether the services and the module itself can still be reached while it is being
        // removed.
        withServices = api().socketManager && api().moduleManager->getModule(moduleId);
        stage()->off(keys_);
        // Asks for a new module in the middle of the disposal; the test expects that none comes of
        // it.
        api().moduleManager->addModule(ModuleType::EQUIP);
    }

    ListenerId keys_ = 0;
};

TEST_F(Entry, DisposesOpenModulesWhileItsServicesStand)
{
    constexpr std::string_view mainClass = "tarne.theEight.TheEightModule";
    struct Late : BaseModule {};
    // Takes the place of the real main class, so that the manager builds the listening module
    // under its type.
    classes::add<Listening>(mainClass);
    classes::add<Late>("qorv.equip.EquipModule");
    begin(param());
    ASSERT_TRUE(until([&] { return firstCode() == ProtocolType::LOGIN; }));
    // Without assets to load, the module is there at once, as the next check needs.
    api().moduleManager->addModule(ModuleType::THE_EIGHT, {}, {.loadAssets = false});
    ASSERT_TRUE(api().moduleManager->getModule(ModuleType::THE_EIGHT));
    stage.key(key::enter);
    // Reading the value also resets it to 0, so that a closure left on the stage would show after
    // the end.
    EXPECT_EQ(std::exchange(Listening::pressed, 0), ModuleType::THE_EIGHT);
    // This reference keeps the manager alive beyond end(), so that it can still be asked for the
    // late module.
    const auto manager = api().moduleManager;

    end();
    EXPECT_TRUE(Listening::withServices);
    EXPECT_EQ(manager->getModule(ModuleType::EQUIP), nullptr);
    stage.key(key::enter);
    EXPECT_EQ(Listening::pressed, 0);
    classes::remove(mainClass);
    classes::remove("qorv.equip.EquipModule");
}

TEST_F(Entry, BuildsNothingOnceItHasEnded)
{
    begin(param());
    // Turns the loop without stage frames and stops as soon as the package has been asked for.
    for (int i = 0; i < 1000 && std::ranges::count(asked, "common.swf") == 0; ++i) loop::turn(5);
    // The destructor's end() disposes the game once more, so dispose() has to bear a second call.
    game_->dispose(); // while the common art is unpacked
    for (int i = 0; i < 20; ++i) loop::turn(5);
    EXPECT_EQ(std::ranges::count(asked, "common.swf"), 1);
    EXPECT_FALSE(api().moduleManager);
}

TEST_F(Entry, AsksAgainForAFileThatWasAWebPageOnceThePlayerKnows)
{
    for (const char* name : {"shared.swf", "common.swf", "languageC.txt", "sm2.txt"}) {
        // Puts the page in the file's place and keeps the real content for later.
        const std::string whole = std::exchange(site[name], page);
        begin(param());
        EXPECT_TRUE(until([] { return api().layerManager->getTopPopPanel() != nullptr; }));
        // Counted once the message is up, since the file may have been asked for more than once
        // before. From here on nothing may be requested until the player answers.
        const auto before = std::ranges::count(asked, name);
        stage.frame(20);
        EXPECT_EQ(std::ranges::count(asked, name), before);
        EXPECT_EQ(firstCode(), 0);
        EXPECT_EQ(ShownGame::textsIn(api().layerManager->getPopLayer()),
                  (Texts{"提示", "加载数据出错: " + std::string(name), "OK"}));
        // Has to be put right before the click, which starts the next request.
        site[name] = whole;
        // The last text in the layer is the label of the OK button, as the list above shows; the
        // click goes to its middle.
        const Rect ok = ShownGame::all<TextField>(api().layerManager->getPopLayer()).back()->bounds(&*stage);
        stage.click(ok.x + ok.width / 2, ok.y + ok.height / 2);
        EXPECT_TRUE(until([&] { return firstCode() == ProtocolType::LOGIN; })) << name;
        end();
    }
}

TEST_F(Entry, AsksLaterForCombatNumbersThatWereAWebPage)
{
    site["bloods.swf"] = page;
    begin(param());
    // The login doesn't wait for the combat numbers.
    ASSERT_TRUE(until([&] { return firstCode() == ProtocolType::LOGIN; }));
    EXPECT_TRUE(until([&] { return std::ranges::count(asked, "bloods.swf") == 2; }));
}

TEST_F(Entry, TellsOnceOfAGuestAboutToLeave)
{
    auto with = param();
    with.guest = "true";
    begin(std::move(with));
    ASSERT_TRUE(until([&] { return firstCode() == ProtocolType::ACCOUNT_GUEST_LOGIN; }));
    // The packet goes out when the pointer moves from 50 to 49. Starting at 0 crosses nothing, and
    // the second crossing, from 100 to 20, is no longer told.
    const std::pair<int, int> moves[] = {
        {0, 0}, {50, 0}, {49, ProtocolType::PP_MISC_GUEST_MOVE_TOP}, {100, 0}, {20, 0}};
    for (const auto& [y, code] : moves) {
        stage.move(5, y);
        EXPECT_EQ(firstCode(), code) << y;
    }
}

TEST_F(Entry, TellsWhenTheWindowIsLeft)
{
    begin(param());
    std::string told;
    // ISACTIVITY has to be changed before the event is sent; a "?" in the text would show the
    // wrong order.
    bus::common().on(CommonModuleEvent::DEACTIVATE, [&] { told += config().ISACTIVITY ? "?" : "left "; });
    bus::common().on(CommonModuleEvent::ACTIVATE, [&] { told += config().ISACTIVITY ? "back" : "?"; });
    stage->input().activate(false);
    stage->input().activate(true);
    EXPECT_EQ(told, "left back");
}

TEST_F(Entry, TakesEmptySitesFromTheLauncher)
{
    auto with = param();
    with.configData = Xml::read("<data><config><SITE value=''/></config></data>");
    with.clientSite = "http://client/";
    with.from_launcher = "2";
    begin(std::move(with));
    // This is the fromSite of param(), not the clientSite set above.
    EXPECT_EQ(game().ASSET_PRE, "S12");
    EXPECT_EQ(game().clientType, 2);
}
