/*
 * Checks how the loader service shares, queues, retries and frees pictures, frame packages, PNG
 * packages, data files and map grids, and how PictureRef and PackageRef hold them. A request waits
 * in a queue until a tick gives it one of two picture slots or three package slots, and its
 * callback then receives an object shared with the other holders. Giving back the last hold frees
 * the bitmaps, which tests see as a width of 0 or a null picture. Tests with a fake clock decide
 * themselves when a retry is due.
 */
#include "LoaderTest.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/loader/PictureRef.h"
#include "game/core/service/PathManager.h"
#include "game/world/scene/map/SceneLoadMapDataProxy.h"
#include "runtime/package/pictures.h"
#include "support/FakeNotices.h"
#include "support/Fields.h"

using testing::ElementsAre;

namespace {

struct ArtTest : LoaderTest {
    static Bytes picture() { return pictures::writePng(Pixels(4, 3)); }

    // Makes a frame package. The frames in `empty` have no width, and so no picture, although the package holds one.
    static Bytes frames(int count, const std::set<int>& empty = {}, int missing = -1)
    {
        PackageWriter out;
        ByteWriter table;
        table.text("fx7.");
        table.i16(count);
        for (int i = 0; i < count; ++i) {
            const bool isEmpty = empty.contains(i);
            // The numbers are x, y, width and height, so frame 44 lies at (-44, 88).
            for (const int number : {-i, 2 * i, isEmpty ? 0 : 4, 3}) table.i16(number);
            // The missing frame keeps its row in the table; only its picture is left out of the
            // package.
            if (i != missing) out.picture("fx7." + std::to_string(i), Pixels(4, 3));
        }
        // Action -1 plays the frames in the order 0, 2, 1, which comes back through frameDic.
        out.data("EffectSourceData_7",
                 record({{"data", table.take()}, {"actionFrame", record({{"-1", list({0, 2, 1})}})}}));
        return out.take();
    }

    // Makes the package of effect 1234, in the version for women.
    static Bytes pngPackage()
    {
        PackageWriter out;
        ByteWriter table;
        table.i8(25);
        table.text("icon.");
        for (int i = 0; i < 25; ++i) {
            // Place and size again, so picture 24 gets the area (24, -24, 4, 3).
            for (const int number : {i, -i, 4, 3}) table.i16(number);
            out.picture("icon." + std::to_string(i), Pixels(4, 3));
        }
        // The service finds the data under this name when it is asked for id 1234,
        // LayerType::EFFECT and 2.
        out.data("effect021234", record({{"boundSource", table.take()}}));
        return out.take();
    }

    // Without `done` the picture is loaded ahead, for nobody in particular.
    void getPicture(const std::string& name, const ILoaderApi::PictureDone& done = {}, int priority = 1)
    {
        loaders->getPicFile(address(name), done, priority, {});
    }
    void getFrames(const ILoaderApi::PackageDone& done, const Callback<>& failed = {}, const Callback<>& immediate = {},
                   int clearType = EffectClearType::NORMAL_EFFECT)
    {
        loaders->getPackageFile(address("fx"), "EffectSourceData_7", done, 3, clearType, failed, immediate);
    }
    // Passes a frame before each look, for loads that need both ticks and answers from the server.
    template <class Condition> bool tickUntil(Condition condition)
    {
        return waitFor([&] {
            ticks->tick();
            return condition();
        });
    }

    std::vector<Ref<Bitmap>> shown;
    // The service tells holders apart by their callback, and copies of one callback count as the
    // same holder. So a test must give back with the very callback it asked with, which is why
    // these are members.
    ILoaderApi::PictureDone show = [this](const Ref<Bitmap>& picture) { shown.push_back(picture); };
    std::vector<Ref<PackageData>> given;
    ILoaderApi::PackageDone take = [this](const Ref<PackageData>& data) { given.push_back(data); };
};

} // namespace

TEST_F(ArtTest, HoldersShareOnePicture)
{
    useCache();
    put("a.png", picture());
    int others = 0;
    const ILoaderApi::PictureDone other = [&](const Ref<Bitmap>&) { ++others; };
    getPicture("a.png");
    getPicture("a.png", show);
    // While the picture is on its way, a second request with the same callback adds nothing, so
    // `show` is called once.
    getPicture("a.png", show);
    getPicture("a.png", other);
    ASSERT_TRUE(tickUntil([&] { return others == 1; }));
    ASSERT_EQ(shown.size(), 1);
    // The picture is there, so the answer comes inside the call. It is a hold of its own: with one
    // for `show` from before and one for `other`, three must be given back.
    getPicture("a.png", show);
    ASSERT_EQ(shown.size(), 2);
    EXPECT_EQ(shown[0], shown[1]);

    // Once the picture has loaded, every request has to be given back by itself.
    loaders->removeAQuote(address("a.png"), show);
    loaders->removeAQuote(address("a.png"), other);
    EXPECT_EQ(shown[0]->width(), 4);
    loaders->removeAQuote(address("a.png"), show);
    EXPECT_EQ(shown[0]->width(), 0);

    // A path that was loaded before is answered from the cache, without waiting for a frame.
    getPicture("a.png", show);
    ASSERT_TRUE(waitFor([&] { return shown.size() == 3; }));
    EXPECT_EQ(shown[2]->width(), 4);
    EXPECT_EQ(server.requests().size(), 1);
}

TEST_F(ArtTest, APictureThatNobodyWaitsForAnyMoreIsFreed)
{
    // In the first round the only holder leaves during the download, and the picture is freed. In
    // the second it was also asked for ahead, and so it stays.
    for (const bool isAhead : {false, true}) {
        const std::string name = isAhead ? "ahead" : "left";
        putSlow(name, picture());
        getPicture(name, show);
        if (isAhead) getPicture(name);
        ticks->tick();
        // Two of the three requests belong to "left", which was freed in the first round and had
        // to be fetched again.
        ASSERT_TRUE(asked(isAhead ? 3 : 1));
        loaders->removeAQuote(address(name), show);
        openGate();
        // Both slots are free again, so the download has ended.
        ASSERT_TRUE(tickUntil([&] { return loaders->getSpacePicLoaderNum() == 2; }));
        getPicture(name, show); // answered at once when the picture is still there
        EXPECT_EQ(shown.size(), isAhead ? 2 : 0);
        ASSERT_TRUE(waitFor([&] { return shown.size() == (isAhead ? 2 : 1); }));
        EXPECT_EQ(shown.back()->width(), 4);
    }
}

TEST_F(ArtTest, OutsidersCancelNoSharedLoad)
{
    putSlow("a", picture());
    getPicture("a", show);
    ticks->tick();
    ASSERT_TRUE(asked(1));
    // The load can be reached through the public list, but a cancel from there must not take the
    // picture from its holder.
    loaders->getLoadingPic().at(0)->cancel();
    openGate();
    EXPECT_TRUE(waitFor([&] { return shown.size() == 1; }));
}

TEST_F(ArtTest, TwoPicturesLoadAtATimeTheLowestNumberFirst)
{
    // The clock stands still until the test moves it, so no download turns slow by accident.
    clock::Fake time;
    int updates = 0;
    loaders->picFileEventDispatcher()->on(LoaderEvent::LOAD_UPDATE, [&] { ++updates; });
    for (const char* name : {"1", "2", "tile", "icon", "map"}) putSlow(name, picture());
    getPicture("1", show, 0);
    getPicture("2", show, 0);
    getPicture("tile", show, 3);
    getPicture("icon", show, 1);
    getPicture("map", show, 0);
    EXPECT_EQ(updates, 5);
    ticks->tick();
    // Each of the five requests sent an update, and so did each of the two starts.
    EXPECT_EQ(updates, 7);
    // Two slots less five unfinished requests, whether loading or waiting, make -3.
    EXPECT_EQ(loaders->getSpacePicLoaderNum(), -3);
    ASSERT_TRUE(asked(2));

    loaders->removeAQuote(address("icon"), show);
    loaders->removeAQuote(address("1"), show);
    // "icon" was still waiting and leaves the queue. "1" is already loading and keeps its slot
    // without a holder, so the number is 2 - 4.
    EXPECT_EQ(loaders->getSpacePicLoaderNum(), -2);
    // Slow downloads lose their slots, but still arrive.
    time.advance(10'001);
    ticks->tick();
    // The two freed slots go to "map" and "tile".
    ASSERT_TRUE(asked(4));
    EXPECT_TRUE(loaders->getWaitingPic().empty());
    openGate();
    // "2", "map" and "tile" arrive. "1" is downloaded too, but its holder has left.
    ASSERT_TRUE(tickUntil([&] { return shown.size() == 3; }));
    EXPECT_THAT(requests(), testing::UnorderedElementsAre("1", "2", "map", "tile"));
}

TEST_F(ArtTest, APictureAskedForAheadCanBeTakenBackWhileItWaits)
{
    getPicture("a.png");
    getPicture("held.png", show);
    // An empty callback takes back a request made ahead. "held.png" has a holder, so its request
    // must survive this.
    for (const char* name : {"a.png", "held.png"}) loaders->removeAQuote(address(name), {});
    ASSERT_EQ(loaders->getWaitingPic().size(), 1);
    EXPECT_EQ(loaders->getWaitingPic()[0]->path(), address("held.png"));
}

TEST_F(ArtTest, BadPicturesAreTriedThreeTimesAndForgotten)
{
    const auto cache = useCache();
    for (const char* name : {"1", "2", "3"}) put(name, text('?'));
    // The bad copy in the cache uses up the first attempt of "1" without a request, so the server
    // sees only its codes 1 and 2.
    cache->setFile(address("1"), text('!'));
    put("good", picture());
    for (const char* name : {"1", "2", "3", "good"}) getPicture(name, show);
    ASSERT_TRUE(tickUntil([&] { return shown.size() == 1 && loaders->getSpacePicLoaderNum() == 2; }));
    auto codes = requests(true);
    // Two pictures load side by side, so the order of arrival is not fixed.
    std::sort(codes.begin(), codes.end());
    EXPECT_THAT(codes, ElementsAre("1?1", "1?2", "2?0", "2?1", "2?2", "3?0", "3?1", "3?2", "good?0"));

    // The failure must not be remembered: the same path, now with a good file, loads as if new.
    put("1", picture());
    getPicture("1", show);
    EXPECT_TRUE(tickUntil([&] { return shown.size() == 2; }));
}

TEST_F(ArtTest, FramesAreTakenAFewAtATime)
{
    // Frame 3 has no width, so the lack of its picture is no failure here. Frame 1 has no width
    // either, and its picture in the package is ignored.
    put("fx", frames(45, {1, 3}, 3));
    getFrames(take);
    getFrames(take);
    ticks->tick();
    // The third tick object is there only while frames are being taken.
    ASSERT_TRUE(waitFor([&] { return ticks->ticks.size() == 3; })); // until the package has arrived
    // Two ticks are not enough for 45 frames, but the third finishes them. The holder gets nothing
    // until the whole package is ready.
    ticks->tick(2);
    EXPECT_TRUE(given.empty());
    ticks->tick();
    ASSERT_EQ(given.size(), 1);

    const auto& data = *given[0];
    ASSERT_EQ(data.datas.size(), 45);
    EXPECT_EQ(data.datas[1], nullptr);
    EXPECT_EQ(data.datas[3], nullptr);
    EXPECT_EQ(data.datas[2]->getBD()->width(), 4);
    EXPECT_EQ(data.datas[44]->getX(), -44);
    EXPECT_EQ(data.datas[44]->getY(), 88);
    EXPECT_THAT(data.frameDic->at(-1), ElementsAre(0, 2, 1));

    // The clone holds the picture by itself, so it keeps its width of 4 after the package has been
    // freed.
    const auto copy = data.datas[0]->clone();
    loaders->removePackageAQuote(address("fx"), take, {});
    EXPECT_EQ(data.datas[0]->getBD(), nullptr);
    EXPECT_EQ(copy->getBD()->width(), 4);
}

TEST_F(ArtTest, BrokenFramePackagesAnswerWithAFailure)
{
    PackageWriter other;
    other.picture("p", Pixels(1, 1));
    // Here frame 1 has a width but no picture, which makes the whole package fail, unlike the
    // empty frames above.
    const std::map<std::string, Bytes> broken{
        {"a missing picture", frames(3, {}, 1)}, {"no data", other.take()}, {"no package", text('?')}};
    int failures = 0;
    for (const auto& [name, file] : broken) {
        put("fx", file);
        getFrames(take, [&] { ++failures; });
        // A request without a holder is told of the failure as well, so each file gives two.
        getFrames({}, [&] { ++failures; });
        EXPECT_TRUE(tickUntil([&] { return failures == 2; })) << name;
        failures = 0;
    }
    EXPECT_TRUE(given.empty());

    // A package with no frames is complete, not broken, and is answered with an empty list.
    put("fx", frames(0));
    getFrames(take);
    ASSERT_TRUE(tickUntil([&] { return given.size() == 1; }));
    EXPECT_TRUE(given[0]->datas.empty());
}

TEST_F(ArtTest, BattlePackagesStayWithoutHolders)
{
    put("fx", frames(1));
    int immediate = 0;
    const Callback<> goOn = [&] { ++immediate; };
    getFrames(take, {}, goOn, EffectClearType::BATTLE_EFFECT);
    // The package is not there yet, so the battle is told at once to go on without it, and `take`
    // will not be called for this request.
    EXPECT_EQ(immediate, 1);
    // Another user may ask for the package and give it back while it still waits for its slot. The battle keeps it.
    getFrames(take);
    loaders->removePackageAQuote(address("fx"), take, {});
    // Both requests share one load, so one of the three slots is spoken for.
    EXPECT_EQ(loaders->getSpacePackageLoaderNum(), 2);
    ASSERT_TRUE(tickUntil([&] { return loaders->getSpacePackageLoaderNum() == 3; }));
    EXPECT_TRUE(given.empty());

    // Another user may hold the loaded package for a while.
    getFrames(take);
    loaders->removePackageAQuote(address("fx"), take, {});
    getFrames(take, {}, goOn, EffectClearType::BATTLE_EFFECT);
    // The first answer went to the other user and the second to the battle, which is now served
    // directly instead of being told to go on.
    ASSERT_EQ(given.size(), 2);
    EXPECT_EQ(immediate, 1);
    // The other user has given the package back, but the battle still keeps it.
    EXPECT_NE(given[0]->datas[0]->getBD(), nullptr);
    getFrames(take);
    // Ends the stay of the package at once, although `take` asked for it just before and has not
    // given it back.
    loaders->removeBattleEffectQuote(address("fx"));
    EXPECT_EQ(given[0]->datas[0]->getBD(), nullptr);

    // Another user may have asked for the package before the battle did.
    getFrames(take);
    ASSERT_TRUE(tickUntil([&] { return given.size() == 4; }));
    const ILoaderApi::PackageDone fight = [](const Ref<PackageData>&) {};
    // The battle joins a package that is already loaded for somebody else. From then on it stays,
    // even when both callbacks have been given back.
    getFrames(fight, {}, goOn, EffectClearType::BATTLE_EFFECT);
    for (const auto& done : {take, fight}) loaders->removePackageAQuote(address("fx"), done, {});
    EXPECT_NE(given[3]->datas[0]->getBD(), nullptr);
}

TEST_F(ArtTest, PngPackagesAreDownloadedOnce)
{
    put("p", pngPackage());
    Ref<DataFileInfo> info;
    const ILoaderApi::DataDone done = [&](const Ref<DataFileInfo>& given) { info = given; };
    for (int round = 0; round < 2; ++round) {
        loaders->getPngPackageFile(address("p"), 1234, LayerType::EFFECT, 2, done);
        ASSERT_TRUE(waitFor([&] { return info != nullptr; }));
        ASSERT_EQ(info->pictures.size(), 25);
        EXPECT_EQ(info->pictures[24].bitmap->width(), 4);
        EXPECT_EQ(info->pictures[24].area, (Rect{24, -24, 4, 3}));
        loaders->removePngPackageFile(address("p"), done);
        // Giving the package back frees its pictures. The exchange also empties `info`, so that
        // the next round waits for its own answer.
        EXPECT_EQ(std::exchange(info, nullptr)->pictures[0].bitmap->width(), 0);
    }
    // The second round gets new pictures without another download, although those of the first
    // were freed.
    EXPECT_EQ(server.requests().size(), 1);
}

TEST_F(ArtTest, APngPackageWithoutItsDataIsForgotten)
{
    const auto cache = useCache();
    Ref<DataFileInfo> info;
    const ILoaderApi::DataDone done = [&](const Ref<DataFileInfo>& given) { info = given; };
    const auto get = [&] { loaders->getPngPackageFile(address("p"), 1234, LayerType::EFFECT, 2, done); };
    // The file is a sound package, but it lacks the entry "effect021234".
    put("p", package("p.Other"));
    get();
    ASSERT_TRUE(asked(1));
    // The condition never holds, so this is just a pause in which the answer can be handled. No
    // callback tells of the failure.
    waitFor([] { return false; }, 100);
    // If the bad file stayed in the cache, the next request would only get it again.
    EXPECT_TRUE(cache->getFile(address("p")).empty());
    put("p", pngPackage());
    get();
    EXPECT_TRUE(waitFor([&] { return info != nullptr; }));
}

TEST_F(ArtTest, DataFilesAreSharedAndCached)
{
    const auto cache = useCache();
    put("client1.txt", text('g'));
    std::vector<Ref<DataFileInfo>> infos;
    // Both callbacks run the same code, but they are made separately and so count as two holders.
    const auto holder = [&] { return ILoaderApi::DataDone([&](const Ref<DataFileInfo>& i) { infos.push_back(i); }); };
    const auto map = holder();
    const auto battle = holder();
    // The second request of `map` comes while the file is on its way and adds no answer, so two
    // arrive for three requests.
    for (const auto* done : {&map, &battle, &map}) loaders->getDataSourceFile(address("client1.txt"), *done, nullptr);
    ASSERT_TRUE(waitFor([&] { return infos.size() == 2; }));
    EXPECT_EQ(infos[0], infos[1]);
    loaders->removeDataFile(address("client1.txt"), map);
    // The file is still held by `battle`, so this is answered inside the call.
    loaders->getDataSourceFile(address("client1.txt"), battle, nullptr);
    ASSERT_EQ(infos.size(), 3);
    loaders->removeDataFile(address("client1.txt"), battle);
    EXPECT_EQ(infos[0]->data, text('g'));

    // The answer comes from the cache, inside the call, and with the very same bytes.
    loaders->getDataSourceFile(address("client1.txt"), map, nullptr);
    ASSERT_EQ(infos.size(), 4);
    EXPECT_EQ(infos[3]->data.data(), infos[0]->data.data());
    EXPECT_EQ(server.requests().size(), 1);
}

// Loads map grids through the game's own reader.
struct GridTest : ArtTest {
    // The game's reader finds its files through the path manager, which must therefore point at
    // the test's server.
    GridTest()
    {
        api().pathManager =
            create<PathManager>(Xml::read("<data><config><SITE value='" + server.address("/") + "'/></config></data>"));
    }
    void enterMap()
    {
        SceneLoadMapDataProxy::loadMapData(1, [this](const Bytes& file) { maps.push_back(file); });
    }
    // Waits until that many requests have been answered, and lets the pause before the next attempt pass.
    void answered(size_t requests, int64_t pause = 4000)
    {
        ASSERT_TRUE(asked(requests));
        // Gives the failure time to be handled before the clock moves. A pause that began only
        // after the jump would not be over.
        waitFor([] { return false; }, 100);
        time.advance(pause);
    }

    // The pauses between attempts pass only when a test advances this clock.
    clock::Fake time;
    const std::string path = "artResources/map//client1.txt"; // of a map without a folder
    const Bytes grid = deflate(Fields(0, "Vale", 1200, 1200, i16(30), i16(30), counting(1, 225)).bytes, Packing::raw);
    // A page such as a network may send in place of the file. It arrives as a normal answer, so
    // only its content shows that it is no grid.
    const Bytes page{"<!DOCTYPE html><html><body>Sign in to use this hotel's network</body></html>"};
    std::vector<Bytes> maps;
};

TEST_F(GridTest, ABadAnswerIsForgotten)
{
    // The second bad answer is the first half of a real grid, as after a broken download.
    for (const Bytes& bad : {page, grid.slice(0, grid.size() / 2)}) {
        const auto cache = useCache();
        put(path, bad);
        enterMap();
        // Counted from the requests so far, because the second round starts with those of the
        // first.
        answered(server.requests().size() + 1);
        EXPECT_TRUE(cache->getFile(address(path)).empty());
        put(path, grid);
        ASSERT_TRUE(waitFor([&] { return !maps.empty(); }));
        EXPECT_EQ(std::exchange(maps, {}), std::vector{grid});
        EXPECT_EQ(cache->getFile(address(path)), grid);
        // Forgets the map, so that the next round has to load it again.
        SceneLoadMapDataProxy::clear();
    }
}

TEST_F(GridTest, ABadCopyIsFetchedAgain)
{
    // The clock is never moved here, so the reader must go to the site at once instead of waiting
    // for a retry.
    useCache()->setFile(address(path), page);
    put(path, grid);
    enterMap();
    ASSERT_TRUE(waitFor([&] { return !maps.empty(); }));
    EXPECT_EQ(maps, std::vector{grid});
}

TEST_F(GridTest, AMissingOneIsToldOnceAndAskedForAgainQuietly)
{
    const auto alerts = create<FakeAlerts>();
    api().alerts = alerts;
    enterMap();
    size_t requests = 0;
    // Attempts come in groups of three. The pause after a group doubles from 4 seconds up to 60,
    // where it stays.
    for (const int64_t pause : {4000, 8000, 16'000, 32'000, 60'000, 60'000}) {
        // The first two attempts of a group are each followed by the plain 4 seconds.
        for (int attempt = 1; attempt < 3; ++attempt) answered(++requests);
        // Stops one millisecond early, to show that the next group does not start before its time.
        answered(++requests, pause - 1);
        EXPECT_FALSE(waitFor([&] { return server.requests().size() > requests; }, 20)) << pause;
        time.advance(1);
    }
    // Six groups make 18 failed requests, but the player sees one message.
    ASSERT_EQ(alerts->shown.size(), 1);
    EXPECT_EQ(alerts->shown[0].text, "加载数据出错: client1.txt");

    put(path, grid);
    enterMap(); // the player comes back, just when the file is due
    ASSERT_TRUE(waitFor([&] { return !maps.empty(); }));
    EXPECT_EQ(maps, std::vector{grid});
    // The retry that was due and the player's return must share one request.
    EXPECT_EQ(server.requests().size(), requests + 1);
}

TEST_F(ArtTest, AnOwnerLoadsOnePictureOutOfAPackage)
{
    put("p", package("ui.Map"));
    for (int round = 0; round < 2; ++round) {
        const auto file = create<DisplayFileList>(address("p"), "ui.Map");
        Ref<Bitmap> map;
        file->addCallback([&](const Ref<DataFileInfo>& info) { map = info->pictures.at(0).bitmap; });
        file->load();
        ASSERT_TRUE(waitFor([&] { return map != nullptr; }));
        EXPECT_EQ(map->width(), 4);
        // The owner frees its picture with the list, yet the second round needs no new download.
        file->dispose();
        EXPECT_EQ(map->width(), 0);
    }
    EXPECT_EQ(server.requests().size(), 1);
}

TEST_F(ArtTest, AReferenceHoldsOneFile)
{
    put("a.png", picture());
    put("b.png", picture());
    put("fx", frames(1));
    Ref<Bitmap> first;
    {
        PictureRef icon;
        icon.load(address("a.png"), [&](const Ref<Bitmap>& picture) { first = picture; });
        ASSERT_TRUE(tickUntil([&] { return first != nullptr; }));
        // Asking again for the address it already holds gives the same picture and must not free
        // it in between.
        icon.load(address("a.png"), [&](const Ref<Bitmap>& picture) { EXPECT_EQ(picture, first); });
        EXPECT_EQ(first->width(), 4);
        // A new address gives back the old picture at once. The reference then ends before any
        // tick, so this callback must stay silent.
        icon.load(address("b.png"), [](const Ref<Bitmap>&) { ADD_FAILURE() << "given back before it came"; });
        EXPECT_EQ(first->width(), 0);
    }
    PackageRef effect;
    const auto play = [&] {
        effect.load(address("fx"), "EffectSourceData_7", [&](const Ref<PackageData>& data) { given.push_back(data); });
    };
    play();
    ASSERT_TRUE(tickUntil([&] { return given.size() == 1; }));
    play();
    ASSERT_EQ(given.size(), 2);
    EXPECT_EQ(given[1]->datas[0]->getBD()->width(), 4);
    // The same package was loaded twice through this reference but is held once, so one release
    // frees it.
    effect.release();
    EXPECT_EQ(given[1]->datas[0]->getBD(), nullptr);
}

TEST_F(ArtTest, APictureThatFailedComesWhenTheSiteIsBack)
{
    clock::Fake time;
    PictureRef icon;
    icon.load(address("a.png"), [this](const Ref<Bitmap>& picture) { shown.push_back(picture); });
    // The file does not exist yet, so the server answers 404 three times and the slot is free
    // again.
    ASSERT_TRUE(tickUntil([&] { return server.requests().size() == 3 && loaders->getSpacePicLoaderNum() == 2; }));
    put("a.png", picture());
    // After this pause the reference asks again by itself; the test makes no second request.
    time.advance(FileRef::firstPause);
    EXPECT_TRUE(tickUntil([&] { return shown.size() == 1; }));
}

TEST_F(ArtTest, WhatASiteLacksDelaysNothingNew)
{
    clock::Fake time;
    std::array<PictureRef, 4> pictures;
    std::array<PackageRef, 4> packages;
    // Four of each are more than the two and three slots, so retries that went first would keep
    // new requests waiting.
    for (const size_t i : {0, 1, 2, 3}) {
        pictures[i].load(address("picture" + std::to_string(i)), [](const Ref<Bitmap>&) {});
        packages[i].load(address("fx" + std::to_string(i)), "EffectSourceData_7", [](const Ref<PackageData>&) {});
    }
    // Three attempts for each of the eight files make 24 requests.
    const size_t requests = 3 * (pictures.size() + packages.size());
    ASSERT_TRUE(tickUntil([&] {
        return server.requests().size() == requests && loaders->getLoadingPic().empty()
               && loaders->getLoadingPackage().empty();
    }));
    time.advance(FileRef::firstPause);
    // The retries have joined the queues, and without a tick none of them can start.
    ASSERT_TRUE(
        waitFor([&] { return loaders->getWaitingPic().size() == 4 && loaders->getWaitingPackage().size() == 4; }));
    getPicture("new", show);
    getFrames(take);
    ticks->tick();
    // The new requests came last, but they get the first slots, ahead of the four retries in each
    // queue.
    EXPECT_EQ(loaders->getLoadingPic().at(0)->path(), address("new"));
    EXPECT_EQ(loaders->getLoadingPackage().at(0)->path(), address("fx"));
}

TEST_F(ArtTest, AReferenceKeepsNothingOfWhoHasReleasedIt)
{
    put("a.png", picture());
    put("fx", frames(1));
    const auto owner = create<Container>();
    PictureRef icon;
    PackageRef effect;
    icon.load(address("a.png"), [owner](const Ref<Bitmap>&) {});
    effect.load(address("fx"), "EffectSourceData_7", [owner](const Ref<PackageData>&) {});
    // Other holders keep both files loaded, so the callbacks of the references must go by the
    // release itself and not because the files are freed.
    getPicture("a.png", show);
    getFrames(take);
    ASSERT_TRUE(tickUntil([&] { return shown.size() + given.size() == 2; }));
    icon.release();
    effect.release();
    // Only the test's own reference is left. A callback kept somewhere would still hold the
    // container.
    EXPECT_EQ(owner->references(), 1U);
}

TEST_F(ArtTest, AReferenceGivesBackOnlyWhatItHolds)
{
    bool failed = false;
    PackageRef unlucky;
    // The site has no such file yet, so this load fails and leaves the reference without a hold.
    unlucky.load(
        address("fx"), "EffectSourceData_7", [](const Ref<PackageData>&) {}, 3, 1, [&] { failed = true; });
    ASSERT_TRUE(tickUntil([&] { return failed; }));
    put("fx", frames(1));
    getFrames(take);
    ASSERT_TRUE(tickUntil([&] { return given.size() == 1; }));
    // A release that gave back a hold here would take the package from `take`.
    unlucky.release();
    EXPECT_NE(given[0]->datas[0]->getBD(), nullptr);
}

TEST_F(ArtTest, TheFirstOnesFailureMayReleaseTheNext)
{
    PackageRef first;
    PackageRef next;
    int failures = 0;
    const auto load = [&](PackageRef& effect) {
        effect.load(
            address("fx"), "EffectSourceData_7", [](const Ref<PackageData>&) {}, 3, 1,
            [&] {
                ++failures;
                // Both references wait for the same load. The first failure releases `next` while
                // the failures are being told, and its own must then not follow.
                next.release();
            });
    };
    load(first);
    load(next);
    ASSERT_TRUE(tickUntil([&] { return failures > 0; }));
    EXPECT_EQ(failures, 1);
}

TEST_F(ArtTest, FramesOnTheirWayEndWithTheGame)
{
    put("fx", frames(1));
    getFrames(take);
    ticks->tick();
    pergame::end(); // the test still holds the service, as a PictureRef may
    waitFor([] { return false; }, 200);
    // The two that remain are there without any load; the third, which takes the frames, must not
    // appear after the end.
    EXPECT_EQ(ticks->ticks.size(), 2);
}
