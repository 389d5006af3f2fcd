/*
 * Runs the game's loaders against a local test server and checks the requests that the server saw,
 * the reports that came back, and what stays in the cache or in a class domain. A test sets up the
 * answers, starts its loads and then waits for log lines, because answers arrive while the event
 * loop runs. Answers set with putSlow are held until openGate, which leaves time to act on a load
 * under way. The later half is about packages, which share three lines and can serve several
 * requests with one download.
 */
#include "LoaderTest.h"
#include "game/core/app/GlobalData.h"
#include "game/core/loader/LoaderState.h"
#include "game/core/loader/files/PriorityLoader.h"
#include "game/core/loader/files/WebserviceLoader.h"
#include "game/core/loader/files/ZipArchive.h"
#include "game/core/loader/untilLoaded.h"
#include "runtime/event/types.h"
#include "runtime/package/pictures.h"

using testing::ElementsAre;

namespace {

// Notes what loaders report, in order.
struct Log {
    ILoader::Complete done(const std::string& name)
    {
        return [this, name](ILoader*) { lines.push_back(name); };
    }
    template <class Loader> Loader watch(Loader loader, const std::string& name)
    {
        loader->on(LoaderEvent::LOAD_ERROR, [this, name] { lines.push_back(name + " failed"); });
        return loader;
    }
    bool wait(size_t count)
    {
        // Counts the lines since the log was made or last cleared, so a second load on the same
        // log has to wait for 2.
        return waitFor([&] { return lines.size() >= count; });
    }

    rt::Texts lines;
};

} // namespace

TEST_F(LoaderTest, AddressesCarryACode)
{
    const FakeRandom random{0.25, 0.5};
    EXPECT_EQ(loaders->addCode("a/b.png", 0), "a/b.png?0.25");
    EXPECT_EQ(loaders->addCode("a/b.png", 0), "a/b.png?0.5");
    useCache("<version value='12'><path value='a/' file='b.png'/></version>");
    EXPECT_EQ(loaders->addCode("a/b.png", 0), "a/b.png?12");
    // The last argument is added to the listed version: 12 + 2 = 14. The address that already has
    // a query gets a further field instead, holding the 2 alone.
    EXPECT_EQ(loaders->addCode("a/b.png", 2), "a/b.png?14");
    EXPECT_EQ(loaders->addCode("a/c.php?x=1", 2), "a/c.php?x=1&rnd=2");
}

TEST_F(LoaderTest, TriesAgainAfterAPause)
{
    clock::Fake time;
    useCache();
    // The first answer ends too early, the second one is an error.
    answer("a", [](auto& request, auto&) {
        if (request.target == "/a?0") return std::string("HTTP/1.1 200 -\r\nContent-Length: 500\r\n\r\nhalf");
        return request.target == "/a?1" ? HttpServer::reply("sorry", 500) : HttpServer::reply("whole");
    });
    Log log;
    const auto loader = create<BytesLoader>(address("a"), log.done("a"), fetch::bytes(3));
    loader->loadSync();
    loader->loadSync();
    for (size_t attempt = 1; attempt <= 3; ++attempt) {
        ASSERT_TRUE(asked(attempt));
        // Turns the event loop long enough for a hasty repeat to reach the server. The fake clock
        // stands still meanwhile, so the count must not grow until time moves on by 4000.
        for (int i = 0; i < 20; ++i) loop::turn(5);
        EXPECT_EQ(server.requests().size(), attempt);
        time.advance(4000);
    }
    ASSERT_TRUE(log.wait(1));
    EXPECT_EQ(loader->getData().bytes().view(), "whole");
    EXPECT_TRUE(loader->isFinish());
    EXPECT_THAT(requests(true), ElementsAre("a?0", "a?1", "a?2"));
}

TEST_F(LoaderTest, TellsOfFailureOnce)
{
    Log log;
    // Three ways to fail: a file that the server lacks, a scheme that is not HTTP, and an address
    // with a line break. The last two must report through the same event as the first.
    for (const auto& address : {server.address("/missing"), std::string("ftp://nowhere/a"), std::string("a\nb")}) {
        const auto loader = log.watch(create<BytesLoader>(address, log.done("done")), "it");
        loader->loadSync();
        ASSERT_TRUE(log.wait(1)) << address;
        EXPECT_THAT(log.lines, ElementsAre("it failed"));
        EXPECT_FALSE(loader->isStart());
        log.lines.clear();
    }
}

TEST_F(LoaderTest, CancelledLoadersAreSilent)
{
    put("a", text('a'));
    Log log;
    const auto loader = log.watch(create<BytesLoader>(address("a"), log.done("a")), "a");
    loader->cancel();
    loader->loadSync();
    loader->cancel();
    const auto other = create<BytesLoader>(address("a"), log.done("b"));
    other->loadSync();
    ASSERT_TRUE(log.wait(1));
    EXPECT_THAT(log.lines, ElementsAre("b"));
}

TEST_F(LoaderTest, PackedRepliesAreKeptAsTheyCame)
{
    const auto cache = useCache();
    std::string plain;
    for (int i = 0; i < 200; ++i) plain += std::to_string(i * i);
    const Bytes packed = deflate(Bytes(plain), Packing::raw);
    put("l", packed);

    Log log;
    for (int run = 0; run < 2; ++run) {
        // The first round fetches the file, the second finds it in the cache. Both hand out the
        // unpacked text, although the cache holds the packed bytes.
        const auto loader = loaders->createRequestLoader(address("l"), {}, log.done("l"), true, 1);
        loader->loadSync();
        ASSERT_TRUE(log.wait(static_cast<size_t>(run) + 1));
        EXPECT_EQ(loader->getData().bytes().view(), plain);
    }
    EXPECT_EQ(cache->getFile(address("l")), packed);
    EXPECT_THAT(requests(true), ElementsAre("l?0"));

    // An address given to load is used as it stands and goes to the server in spite of the cached
    // copy. The test does not hold this loader, so the running load must keep it alive.
    loaders->createRequestLoader(address("l"), {}, log.done("l"), true, 1)->load(address("l?77"));
    ASSERT_TRUE(log.wait(3));
    EXPECT_EQ(requests(true).back(), "l?77");
}

TEST_F(LoaderTest, OnlyPlainFilesOfTheSiteAreAnsweredFromTheCache)
{
    useCache();
    // Each case below loads one address twice: 1 request means that the cache answered the second
    // load, 2 that it did not. Fields sent along, or an address outside this root, rule the cache
    // out.
    game().ASSET_PRE = address("site/");
    const std::tuple<const char*, TextPairs, int> cases[] = {
        {"site/a", {}, 1}, {"site/b", {{"q", "1"}}, 2}, {"elsewhere", {}, 2}};
    for (const auto& [name, fields, times] : cases) {
        put(name, text('a'));
        const size_t before = server.requests().size();
        for (int i = 0; i < 2; ++i) {
            Log log;
            loaders->createRequestLoader(address(name), fields, log.done(name), false, 1)->loadSync();
            ASSERT_TRUE(log.wait(1));
        }
        EXPECT_EQ(server.requests().size() - before, times) << name;
    }
}

// The damaged copies are long enough for the cache, but are neither a package nor a packed text.
TEST_F(LoaderTest, ADamagedCopyIsReplaced)
{
    const auto cache = useCache();
    const Bytes good = package("ui.A");
    put("a.swf", good);
    put("l", deflate(Bytes("words"), Packing::raw));
    cache->setFile(address("a.swf"), text('?'));
    cache->setFile(address("l"), text('?'));

    Log log;
    loaders->loadSwf(address("a.swf"), log.done("a"), 1, nullptr);
    const auto request = loaders->createRequestLoader(address("l"), {}, log.done("l"), true, 1);
    request->loadSync();
    ASSERT_TRUE(log.wait(2));
    EXPECT_EQ(request->getData().bytes().view(), "words");
    EXPECT_TRUE(loaders->getHadDefined("ui.A"));
    EXPECT_THAT(requests(), testing::UnorderedElementsAre("a.swf", "l"));
}

// Only the length that the server states can tell whether a plain text is complete. A packed text shows it by itself.
TEST_F(LoaderTest, ATextOfUnstatedLengthIsNotKept)
{
    const auto cache = useCache();
    std::string plain;
    for (int i = 0; i < 200; ++i) plain += std::to_string(i * i);
    const std::string packed(deflate(Bytes(plain), Packing::raw).view());
    Log log;
    // The plain round has to come first. It leaves the cache empty, so the packed round really
    // asks the server, whereas a kept file could answer the plain request.
    for (const bool isPacked : {false, true}) {
        answer("l", [file = isPacked ? packed : plain](auto&, auto&) {
            return "HTTP/1.1 200 -\r\nConnection: close\r\n\r\n" + file;
        });
        loaders->createRequestLoader(address("l"), {}, log.done("l"), isPacked, 1)->loadSync();
        ASSERT_TRUE(log.wait(isPacked ? 2 : 1));
        EXPECT_EQ(cache->getFile(address("l")).empty(), !isPacked);
    }
}

TEST_F(LoaderTest, AFileIsKeptInTheVersionThatItWasAskedForWith)
{
    const auto list = [](int version) {
        return "<version value='" + std::to_string(version) + "'><path value='' file='a'/></version>";
    };
    const auto cache = useCache(list(1));
    putSlow("a", package("p.A"));
    Log log;
    loaders->loadSwf(address("a"), log.done("a"), 1, nullptr);
    ASSERT_TRUE(asked(1));
    // The file was asked for as version 1 and arrives when 2 is current. Storing it under 2 would
    // pass off old content as new, so the lookup at the end must find nothing.
    cache->updateFileVersion(versions(list(2)));
    openGate();
    ASSERT_TRUE(log.wait(1));
    EXPECT_TRUE(cache->getFile(address("a")).empty());
}

TEST_F(LoaderTest, ALoaderTakesAnotherPathAndGivesOtherFormats)
{
    put("l", Bytes("a=1&b=%C3%A9"));
    Log log;
    const auto loader = loaders->createRequestLoader(address("wrong"), {}, log.done("l"), false, 1);
    loader->setPath(address("l"));
    loader->loadSync();
    loader->setPath(address("late"));
    ASSERT_TRUE(log.wait(1));
    EXPECT_EQ(loader->path(), address("l"));
    // The format is applied when the data is read, so it can change after the load. As text the
    // percent signs stay; as variables %C3%A9 is decoded from UTF-8 to é.
    loader->setDataFormat(DataFormat::text);
    EXPECT_EQ(loader->getData().text(), "a=1&b=%C3%A9");
    loader->setDataFormat(DataFormat::variables);
    EXPECT_EQ(loader->getData()["b"].text(), "é");
}

TEST_F(LoaderTest, AQueueRunsInOrderAndEndsAtAnError)
{
    for (const char* name : {"a", "b", "d"}) put(name, text(*name));
    Log log;
    const auto file = [&](const char* name) { return create<BytesLoader>(address(name), log.done(name)); };
    loaders->createQueueLoader({file("a"), file("b")}, log.done("all"))->loadSync();
    ASSERT_TRUE(log.wait(3));
    EXPECT_THAT(log.lines, ElementsAre("a", "b", "all"));

    log.lines.clear();
    const auto broken =
        log.watch(loaders->createQueueLoader({file("a"), file("c"), file("d")}, log.done("all")), "queue");
    broken->loadSync();
    ASSERT_TRUE(log.wait(2));
    // The queue stops at c, which the server lacks. The file d exists but is not started.
    EXPECT_THAT(log.lines, ElementsAre("a", "queue failed"));
    // An empty queue finishes inside loadSync, which is why the line is read without waiting.
    loaders->createQueueLoader({}, log.done("none"))->loadSync();
    EXPECT_EQ(log.lines.back(), "none");
}

TEST_F(LoaderTest, ADamagedArchiveIsFetchedAgain)
{
    ZipWriter zip;
    zip.add("a.txt", text('a'));
    zip.add("b.txt", text('b'));
    const std::string good(zip.take().view());
    const std::string bad = good.substr(0, 50); // ends inside the second entry
    // The request being answered is already in the server's list, so a size of 1 means the first
    // attempt. That one gets the broken archive, the repeat the good one.
    answer("t", [&](auto&, auto&) { return HttpServer::reply(server.requests().size() == 1 ? bad : good); });

    Log log;
    const auto loader = loaders->createZipLoader(address("t"), log.done("t"), 1);
    loader->loadSync();
    ASSERT_TRUE(log.wait(1));
    ASSERT_EQ(loader->getZip()->entries().size(), 2);
    EXPECT_EQ(loader->getZip()->find("b.txt")->bytes(), text('b'));

    answer("t", [&](auto&, auto&) { return HttpServer::reply(bad); });
    // The last argument is the number of repeats after the first attempt. The loader above used 1
    // + 1 requests and this one uses 1 + 3, which makes the 6 counted below.
    log.watch(loaders->createZipLoader(address("t"), log.done("t"), 3), "t")->loadSync();
    ASSERT_TRUE(log.wait(2));
    EXPECT_EQ(log.lines.back(), "t failed");
    EXPECT_EQ(server.requests().size(), 6);
}

TEST_F(LoaderTest, AnArchiveIsTakenForWhatItHolds)
{
    ZipWriter zip;
    zip.add("a", text('a'));
    zip.add("e", Bytes());
    const std::string good(zip.take().view());
    const size_t directory = good.find("PK\1\2");
    // Changes a field of the first or second entry, in the entry's own header and in that of the directory.
    const auto with = [&](size_t entry, size_t field, char value) {
        std::string odd = good;
        odd[good.find("PK\3\4", entry) + field] = value;
        odd[good.find("PK\1\2", directory + entry) + field + 2] = value;
        return odd;
    };
    std::string partial = good;
    const size_t end = good.rfind("PK\5\6");
    partial[end + 8] = partial[end + 10] = 1;
    // Sets the flag for sizes that follow the data, then blanks the checksum and both sizes in the
    // entry's own header. The directory keeps the real values, so the reader has to take them from
    // there.
    std::string streamed = with(0, 6, 8);
    streamed.replace(14, 12, std::string(12, '\0'));
    const std::map<std::string, std::string> archives{
        {"a wrong checksum", with(0, 14, 1)},
        {"a wrong size", with(0, 22, 1)},
        {"said to be encrypted", with(0, 6, 1)},
        {"deflated without data", with(1, 8, 8)},
        {"an entry that the directory leaves out", partial},
        {"sizes that only the directory tells", streamed},
        {"no directory", good.substr(0, directory) + "PK\5\6" + std::string(18, 0)}};
    for (const auto& [name, archive] : archives) {
        put("t", Bytes(archive));
        Log log;
        const auto loader = log.watch(loaders->loadZip(address("t"), log.done("t"), 0), "t");
        ASSERT_TRUE(log.wait(1));
        ASSERT_TRUE(loader->getZip()) << name;
        ASSERT_EQ(loader->getZip()->entries().size(), 2) << name;
        EXPECT_EQ(loader->getZip()->find("a")->bytes(), text('a')) << name;
        EXPECT_TRUE(loader->getZip()->find("e")->bytes().empty()) << name;
    }
}

TEST_F(LoaderTest, AnArchiveShowsItsPictures)
{
    const auto archive = create<ZipArchive>();
    archive->addFileFromBytes("p.png", pictures::writePng(Pixels(4, 3)));
    Ref<DisplayObject> shown;
    archive->on(ZipEvent::ZIP_CONTENT_LOADED, [&](DataEvent& event) { shown = event.data.as<DisplayObject>(); });
    archive->getBitmapByName("missing");
    archive->getBitmapByName("p.png");
    ASSERT_TRUE(waitFor([&] { return shown != nullptr; }));
    EXPECT_EQ(shown->width(), 4);
}

// --- Packages ---

TEST_F(LoaderTest, ThreePackagesLoadAtATimeTheMostUrgentFirst)
{
    for (const char* name : {"1", "2", "3", "low", "high", "higher"}) putSlow(name, package(std::string("p.") + name));
    Log log;
    const auto first = loaders->priorityLoad(address("1"), log.done("1"), 1, 0);
    // The last argument is the urgency. 1, 2 and 3 take the three lines at once, and the more
    // urgent requests that come later do not push out a load that is running.
    for (const char* name : {"2", "3", "low"}) loaders->priorityLoad(address(name), log.done(name), 1, 0);
    loaders->priorityLoad(address("high"), log.done("high"), 1, 1);
    const auto higher = loaders->priorityLoad(address("higher"), log.done("higher"), 1, 2);
    ASSERT_TRUE(asked(3));
    EXPECT_EQ(loaders->getSpaceSwfLoaderNum(), 0);
    const auto paths = PriorityLoader::pathMap();
    EXPECT_EQ(paths.size(), 6);
    EXPECT_TRUE(paths.at(address("1")).isLoading);
    EXPECT_FALSE(paths.at(address("high")).isLoading);

    // Drops one waiting load and one running load. Just the running one frees a line, so a single
    // new request goes out, and it is for high rather than for low, which was asked for earlier.
    higher->dispose();
    first->dispose();
    ASSERT_TRUE(asked(4));
    EXPECT_EQ(requests().back(), "high");
    openGate();
    ASSERT_TRUE(log.wait(4));
    EXPECT_THAT(log.lines, testing::UnorderedElementsAre("2", "3", "low", "high"));
    EXPECT_EQ(loaders->getSpaceSwfLoaderNum(), 3);
}

TEST_F(LoaderTest, BadPackagesDoNotStopTheOthers)
{
    Log log;
    // Three bad packages fill the three lines. If a failure kept its line, the two loads behind
    // them would never start.
    for (const char* name : {"1", "2", "3"}) {
        put(name, text('?'));
        log.watch(loaders->loadSwf(address(name), log.done(name), 1, nullptr), name);
    }
    log.watch(loaders->loadSwf(address("missing"), log.done("missing"), 2, nullptr), "missing");
    put("good", package("p.Good"));
    loaders->loadSwf(address("good"), log.done("good"), 1, nullptr);
    ASSERT_TRUE(log.wait(5));
    EXPECT_THAT(log.lines, testing::UnorderedElementsAre("1 failed", "2 failed", "3 failed", "missing failed", "good"));
    EXPECT_EQ(std::ranges::count(requests(), "missing"), 3);
    EXPECT_FALSE(loaders->pathHadLoaded(address("1")));
}

TEST_F(LoaderTest, WhatTheWholeGameNeedsIsAskedForUntilItComesOrTheGameEnds)
{
    clock::Fake time;
    put("a", Bytes("<html>Sign in to use this network</html>"));
    Log log;
    // An attempt is over when its request has arrived and the line is free again. Moving the clock
    // earlier could let time pass before the pause has begun.
    const auto failed = [&](size_t requests) {
        return waitFor([&] { return server.requests().size() >= requests && loaders->getSpaceSwfLoaderNum() == 3; });
    };
    loadForGame(address("a"), log.done("a"), 0);
    ASSERT_TRUE(failed(1));
    time.advance(4000);
    ASSERT_TRUE(failed(2));
    // The pause grows: 4000 was enough after the first failure but is not after the second. The
    // third request needs another step of 4000.
    time.advance(4000);
    waitFor([] { return false; }, 50);
    EXPECT_EQ(server.requests().size(), 2);
    put("a", package("p.A"));
    time.advance(4000);
    ASSERT_TRUE(log.wait(1));

    loadForGame(address("missing"), {}, 0);
    ASSERT_TRUE(failed(4));
    // Ending the game must drop the pending repeat. However far the clock moves, the count stays
    // at 4: three requests for a and one for missing.
    pergame::end();
    time.advance(100'000);
    waitFor([] { return false; }, 50);
    EXPECT_EQ(server.requests().size(), 4);
    EXPECT_EQ(log.lines.size(), 1);
}

TEST_F(LoaderTest, AListenersErrorDoesNotBlockTheNextLoad)
{
    for (const char* name : {"1", "2", "3"})
        loaders->loadSwf(address(name), {}, 0, nullptr)->on(LoaderEvent::LOAD_ERROR, [] { throw Error("careless"); });
    put("good", package("p.Good"));
    Log log;
    loaders->loadSwf(address("good"), log.done("good"), 0, nullptr);
    EXPECT_TRUE(log.wait(1));
}

TEST_F(LoaderTest, OneLoadServesAllRequestsForAPackage)
{
    put("a", package("p.A"));
    Log log;
    Ref<ILoader> inside;
    loaders->loadSwf(address("a"), log.done("first"), 1, nullptr);
    // Runs while the finished package is being handed to the requests that wait for it, so a new
    // request can join during that walk. It must be answered too, without a second download.
    const auto again = [&](ILoader*) {
        log.lines.emplace_back("second");
        // This request is made while the others are being answered.
        inside = loaders->loadSwf(address("a"), log.done("inside"), 1, nullptr);
    };
    loaders->loadSwf(address("a"), again, 1, nullptr);
    create<ModuleLoader>(address("a"), log.done("module"))->loadSync();
    ASSERT_TRUE(log.wait(4));
    EXPECT_EQ(requests().size(), 1);
    EXPECT_THAT(log.lines, testing::UnorderedElementsAre("first", "second", "inside", "module"));

    const auto known = loaders->loadSwf(address("a"), log.done("known"), 1, nullptr);
    EXPECT_EQ(log.lines.back(), "known");
    EXPECT_TRUE(known->getLoader());
    EXPECT_EQ(loaders->loadUiSwf(
                  address("a"), [&](ILoader* none) { EXPECT_FALSE(none); }, 1, 0),
              nullptr);

    const auto picture = loaders->getObjectByClassPath("p.A");
    EXPECT_TRUE(cast<Bitmap>(picture));
    EXPECT_EQ(loaders->getObjectByClassPath("p.A"), picture);
    EXPECT_EQ(loaders->getObjectByClassPath("p.B"), nullptr);
}

TEST_F(LoaderTest, TheNextRequestTakesOverALoadThatIsGivenBack)
{
    // The second request joins either through loadSwf or as a loader of its own. Each round uses
    // its own name, since a package loaded in the first round would need no request in the second.
    for (const bool queued : {true, false}) {
        const std::string name = queued ? "queued" : "sharing";
        putSlow(name, package("p." + name));
        Log log;
        const auto first = loaders->loadSwf(address(name), log.done("first"), 1, nullptr);
        if (queued)
            loaders->loadSwf(address(name), log.done("second"), 1, nullptr);
        else
            loaders->createSwfLoader(address(name), log.done("second"), 1)->loadSync();
        ASSERT_TRUE(waitFor([&] { return !requests().empty() && requests().back() == name; }));
        // Gives back the load that made the request while the answer is still held. The download
        // has to pass to the second request, and the first must stay silent.
        first->dispose();
        openGate();
        ASSERT_TRUE(log.wait(1));
        EXPECT_THAT(log.lines, ElementsAre("second"));
        EXPECT_EQ(loaders->getSpaceSwfLoaderNum(), 3);
    }
}

TEST_F(LoaderTest, ALoadGivenBackAtItsFirstBytesLeavesItsLineFree)
{
    put("a", package("p.A"));
    bool began = false;
    const auto loader = loaders->createSwfLoader(address("a"), {}, 1);
    // Disposes the loader from inside its own event, while the download is still delivering. The
    // count of free lines must return to 3, no more and no less.
    loader->on(ev::progress, [&] {
        began = true;
        loader->dispose();
    });
    loader->loadSync();
    ASSERT_TRUE(waitFor([&] { return began; }));
    EXPECT_EQ(loaders->getSpaceSwfLoaderNum(), 3);
}

TEST_F(LoaderTest, AClearedLoadBeginsAnew)
{
    putSlow("a", package("p.A"));
    Log log;
    loaders->loadSwf(address("a"), log.done("first"), 1, nullptr);
    create<ModuleLoader>(address("a"), log.done("module"))->loadSync();
    ASSERT_TRUE(asked(1));
    // Forgets the load under way: its line is free at once, and neither first nor module is
    // answered later. The next request therefore starts a download of its own.
    loaders->clearLoadState(address("a"));
    EXPECT_EQ(loaders->getSpaceSwfLoaderNum(), 3);
    loaders->loadSwf(address("a"), log.done("next"), 1, nullptr);
    ASSERT_TRUE(asked(2));
    openGate();
    ASSERT_TRUE(log.wait(1));
    EXPECT_THAT(log.lines, ElementsAre("next"));
}

TEST_F(LoaderTest, OnlyPackagesWithADomainOfTheirOwnGo)
{
    put("own", package("p.Own"));
    put("game", package("p.Game"));
    Log log;
    const auto own = loaders->loadSwf(address("own"), log.done("own"), 1, Domain::child(domain.get()));
    const auto shared = loaders->loadSwf(address("game"), log.done("game"), 1, nullptr);
    ASSERT_TRUE(log.wait(2));
    EXPECT_TRUE(own->getDomain()->has("p.Own"));
    EXPECT_FALSE(loaders->getHadDefined("p.Own"));
    own->dispose();
    shared->dispose();
    EXPECT_FALSE(loaders->pathHadLoaded(address("own")));
    EXPECT_TRUE(loaders->pathHadLoaded(address("game")));
    EXPECT_TRUE(loaders->getHadDefined("p.Game"));
    // A package in the game's domain stays on record after dispose, and a new request gets the
    // very same loader back.
    EXPECT_EQ(loaders->loadSwf(address("game"), {}, 1, nullptr), shared);
}

TEST_F(LoaderTest, LoadsEndWithTheGame)
{
    putSlow("a", text('a'));
    Log log;
    create<BytesLoader>(address("a"), log.done("a"))->loadSync();
    ASSERT_TRUE(asked(1));
    pergame::end();
    openGate();
    for (int i = 0; i < 20; ++i) loop::turn(5);
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(LoaderTest, LoadsThatAreStillHeldEndWithTheGameToo)
{
    put("a", package("p.A"));
    Log log;
    // Holding the loaders keeps them alive, so the silence must come from the end of the game and
    // not from their destruction.
    const std::vector held{log.watch(loaders->loadSwf(address("missing"), log.done("missing"), 0, nullptr), "missing"),
                           loaders->loadSwf(address("a"), log.done("a"), 0, nullptr),
                           loaders->loadSwf(address("a"), log.done("a again"), 0, nullptr)};
    pergame::end();
    waitFor([] { return false; }, 200);
    EXPECT_TRUE(log.lines.empty());
    EXPECT_FALSE(held[0]->isStart() || held[2]->isStart() || domain->has("p.A"));
}

// Map tiles are loaded into one domain like this.
TEST_F(LoaderTest, PackagesLeaveADomainThatTheyShare)
{
    const auto tiles = Domain::child();
    for (const char* name : {"first", "second", "game"}) put(name, package("p.Tile"));
    Log log;
    const auto first = loaders->loadSwf(address("first"), log.done(""), 1, tiles);
    ASSERT_TRUE(log.wait(1));
    // The first package was awaited alone, so this is its class. It is held weakly, so that the
    // test does not keep it alive and can see when it is gone.
    const Weak<Class> art = tiles->find("p.Tile").get();
    const auto second = loaders->loadSwf(address("second"), log.done(""), 1, tiles);
    const auto ofTheGame = loaders->loadSwf(address("game"), log.done(""), 1, domain);
    ASSERT_TRUE(log.wait(3));
    EXPECT_EQ(tiles->find("p.Tile"), art.lock());

    // With first gone, the class of the same name from second takes its place, so the tiles lose
    // p.Tile after both are disposed. A package in the game's domain leaves its class there.
    first->dispose();
    EXPECT_FALSE(art || first->getDomain());
    EXPECT_TRUE(tiles->has("p.Tile"));
    second->dispose();
    EXPECT_FALSE(tiles->has("p.Tile"));
    ofTheGame->dispose();
    EXPECT_TRUE(domain->has("p.Tile"));
}
