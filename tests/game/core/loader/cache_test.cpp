/*
 * Checks that the cache finds its files again in a later run, keeps versions and sites apart, and
 * never hands out a damaged file. setFile() puts a file in a queue that is written bit by bit,
 * while saveFile() writes at once. Tests play a restart by dropping the cache and opening it
 * again, and a kill by copying the folder while the cache is still open.
 */
#include "game/core/loader/CacheManager.h"
#include "runtime/base/clock.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

int waits = 0;

} // namespace

// Replaces the function with which the program waits until the disk has a file.
extern "C" int fsync(int)
{
    ++waits;
    return 0;
}

namespace {

const std::string site = "http://site/res/";

struct CacheTest : testing::Test {
    CacheTest() { Store::setFolder(folder.path); }

    // Opens the cache as a start of the program does.
    static Ref<CacheManager> open(const std::string& versions = "")
    {
        return create<CacheManager>(versionsOf(Xml::read("<r><update>" + versions + "</update></r>")), site,
                                    "http://client/");
    }
    static Ref<CacheManager> openFirst(const std::string& versions = "")
    {
        auto cache = open(versions);
        // Nothing is kept without the permission, and the saved list is the index that the next
        // run reads.
        cache->setCanCache(true);
        EXPECT_TRUE(cache->saveCacheList());
        return cache;
    }
    // Lets the queue write one file. A test with three files in it has to call this three times.
    void writeOne()
    {
        time.advance(500);
        loop::turn();
    }

    TemporaryFolder folder;
    clock::Fake time;
    // With 63 bytes it is long enough to be kept, and its end can be changed without changing its
    // length.
    const Bytes file{std::string(60, 'a') + "end"};
};

} // namespace

TEST_F(CacheTest, FindsFilesInTheNextRun)
{
    auto cache = openFirst();
    int written = 0;
    cache->setFile(site + "../odd/path.png", file, [&] { ++written; });
    cache->setFile(site + "b.txt", Bytes(std::string(5000, 'b')));
    // Nothing has been written yet, so this comes from the queue.
    EXPECT_EQ(cache->getFile(site + "b.txt").size(), 5000);
    writeOne();
    EXPECT_EQ(written, 1);
    writeOne();

    // The old cache must be gone before the new one opens the folder. A plain assignment would
    // create the new one first.
    cache = nullptr;
    cache = open();
    // The addresses of the site and of the client lead to the same entry when the rest of the path
    // is equal.
    EXPECT_EQ(cache->getFile("http://client/../odd/path.png"), file);
    EXPECT_EQ(cache->getFile(site + "b.txt").size(), 5000);
    EXPECT_TRUE(cache->getFile(site + "c.txt").empty());
    cache->clearCache();
    EXPECT_TRUE(cache->getFile(site + "b.txt").empty());
}

TEST_F(CacheTest, AnswersFromTheQueueWithoutACopy)
{
    const auto cache = openFirst();
    cache->setFile("a", file);
    // The same address in memory shows that the bytes were not copied.
    EXPECT_EQ(cache->getFile("a").data(), file.data());
}

TEST_F(CacheTest, ForgetsFilesOfAnotherVersion)
{
    const auto list = [](int version) {
        return "<version value='3'><path value='ui/' file='a.swf'/></version><group><version value='"
               + std::to_string(version) + "'><path value='ui/' file='b.swf'/></version></group>";
    };
    auto cache = openFirst(list(5));
    EXPECT_EQ(cache->getFileVersion(site + "ui/a.swf"), 3);
    EXPECT_EQ(cache->getFileVersion(site + "ui/b.swf"), 5);
    // A file that no version names has version 0.
    EXPECT_EQ(cache->getFileVersion(site + "ui/c.swf"), 0);
    for (const char* name : {"ui/a.swf", "ui/b.swf", "ui/c.swf"}) cache->setFile(site + name, file);
    for (int i = 0; i < 3; ++i) writeOne();

    cache = nullptr;
    cache = open(list(6));
    EXPECT_EQ(cache->getFile(site + "ui/a.swf"), file);
    // Only b.swf has changed its version, from 5 to 6, so the other two are still valid.
    EXPECT_TRUE(cache->getFile(site + "ui/b.swf").empty());
    EXPECT_EQ(cache->getFile(site + "ui/c.swf"), file);

    // A file that still waits to be written is forgotten too.
    const Bytes fresh(std::string(70, 'n'));
    cache->setFile(site + "ui/a.swf", Bytes(std::string(80, 'o')));
    // Raises a.swf from version 3 to 7 while its old content is still in the queue.
    cache->updateFileVersion(versionsOf(Xml::read("<r><update><version value='7'>"
                                                  "<path value='ui/' file='a.swf'/></version></update></r>")));
    EXPECT_TRUE(cache->getFile(site + "ui/a.swf").empty());
    cache->setFile(site + "ui/a.swf", fresh);
    EXPECT_EQ(cache->getFile(site + "ui/a.swf"), fresh);
    writeOne();
    // Two turns, so that a write left over from the old content would show itself by replacing the
    // fresh one.
    writeOne();
    EXPECT_EQ(cache->getFile(site + "ui/a.swf"), fresh);
}

// The index on the disk is older than the file.
TEST_F(CacheTest, KnowsTheVersionOfAFileWrittenBeforeAKill)
{
    const auto list = [](int version) {
        return "<version value='" + std::to_string(version) + "'><path value='' file='a'/></version>";
    };
    auto cache = openFirst(list(5));
    cache->setFile(site + "a", Bytes(std::string(60, '5')));
    writeOne();
    cache = nullptr;
    cache = open(list(5));
    // The version changes while the program runs, so the file below is stored under 6, after the
    // index was saved with 5.
    cache->updateFileVersion(versionsOf(Xml::read("<r><update>" + list(6) + "</update></r>")));
    cache->setFile(site + "a", file);
    writeOne();

    const TemporaryFolder killed;
    // The copy is taken before the cache can close, as the disk would look after a kill.
    std::filesystem::copy(folder.path, killed.path, std::filesystem::copy_options::recursive);
    cache = nullptr;
    Store::setFolder(killed.path);
    // The file must count as version 6 whatever the index says: a run that expects 5 gets nothing,
    // and one that expects 6 gets the file.
    EXPECT_TRUE(open(list(5))->getFile(site + "a").empty());
    EXPECT_EQ(open(list(6))->getFile(site + "a"), file);
}

TEST_F(CacheTest, KeepsTheFilesOfEachSiteApart)
{
    const std::string other = "http://other/res/";
    const auto openOther = [&] { return create<CacheManager>(std::vector<Xml>(), other, "http://client/"); };
    auto cache = openFirst();
    cache->setFile(site + "a", file);
    writeOne();
    cache = nullptr;
    cache = openOther();
    cache->setCanCache(true);
    // The name is the same on both sites, but the file belongs to the first.
    EXPECT_TRUE(cache->getFile(other + "a").empty());
    cache->saveCacheList();
    const Bytes others(std::string(60, 'o'));
    cache->setFile(other + "a", others);
    writeOne();
    cache = nullptr;
    // Saving the list of the second site has not harmed the first one's.
    EXPECT_EQ(open()->getFile(site + "a"), file);
    EXPECT_EQ(openOther()->getFile(other + "a"), others);
}

TEST_F(CacheTest, MovesWithItsSiteToHttps)
{
    auto cache = openFirst();
    cache->setFile(site + "a", file);
    writeOne();
    cache = nullptr;
    const std::string moved = "https://site/res/";
    // The scheme is no part of what tells sites apart, so files kept under http are found under
    // https.
    EXPECT_EQ(create<CacheManager>(std::vector<Xml>(), moved, "")->getFile(moved + "a"), file);
}

TEST_F(CacheTest, SavesAtOnceWhatThePlayerHasDecided)
{
    auto cache = openFirst();
    cache->setFile(site + "art", file);
    cache->setFile("answers", Bytes(std::string(60, 'o')));
    // Replaces the older answers that still wait in the queue, and writes without waiting for a
    // turn.
    cache->saveFile("answers", file);
    EXPECT_EQ(cache->getFile("answers"), file);

    const TemporaryFolder killed;
    // No turn has passed, so the copy holds just what was written at once.
    std::filesystem::copy(folder.path, killed.path, std::filesystem::copy_options::recursive);
    // Enough turns for both queued files. The older answers must not be written over the saved
    // ones.
    for (int i = 0; i < 2; ++i) writeOne();
    EXPECT_EQ(cache->getFile("answers"), file);
    cache = nullptr;
    Store::setFolder(killed.path);
    EXPECT_EQ(open()->getFile("answers"), file);
}

TEST_F(CacheTest, WaitsForTheDiskOnlyWithWhatThePlayerHasDecided)
{
    const auto cache = openFirst();
    waits = 0;
    cache->setFile("answers", file);
    writeOne();
    // Losing a file that can be downloaded again does no harm, so the queue does not wait for the
    // disk.
    EXPECT_EQ(waits, 0);
    cache->saveFile("answers", Bytes(std::string(60, 'n')));
    EXPECT_EQ(waits, 2); // for the file and the index
}

TEST_F(CacheTest, TakesAVersionWithinAnotherForAPartOfIt)
{
    std::string list;
    // Builds versions 5 to 8, each inside the one before and each naming the same file. The
    // outermost, 5, must win.
    for (int i = 5; i < 9; ++i) list += "<version value='" + std::to_string(i) + "'><path value='' file='a'/>";
    for (int i = 5; i < 9; ++i) list += "</version>";
    EXPECT_EQ(open(list)->getFileVersion(site + "a"), 5);
}

TEST_F(CacheTest, NeverAnswersWithWhatItCannotCheck)
{
    const auto cache = openFirst();
    cache->setFile("small", Bytes(std::string(50, 's')));
    cache->setFile("damaged", file);
    // Fifty bytes are too few to be kept, so the file is missing even before the queue is written.
    EXPECT_TRUE(cache->getFile("small").empty());
    writeOne();
    writeOne();
    EXPECT_TRUE(cache->getFile("small").empty());
    EXPECT_EQ(cache->getFile("damaged"), file);

    // Opens the store that the cache itself uses, to change the files behind its back.
    const auto store = Store::open("https://site/res/damaged");
    // The length stays at 63 bytes, so the damage can be found only by looking at the content.
    store->set("damaged", Bytes(std::string(60, 'a') + "END"));
    EXPECT_TRUE(cache->getFile("damaged").empty());
    store->set("damaged", file);
    // The file is whole again, but the number kept beside it, under its name with an "s" added, no
    // longer fits.
    store->set("damageds", 12);
    EXPECT_TRUE(cache->getFile("damaged").empty());
}

TEST_F(CacheTest, WaitsForPermissionAndObeysItsEnd)
{
    auto cache = open();
    // Accepted before the permission, but not handed out until it is given.
    cache->setFile("a", file);
    EXPECT_FALSE(cache->saveCacheList());
    EXPECT_TRUE(cache->getFile("a").empty());
    cache->setCanCache(true);
    EXPECT_EQ(cache->getFile("a"), file);
    EXPECT_TRUE(cache->saveCacheList());
    writeOne();

    cache->setCanCache(false);
    EXPECT_TRUE(cache->getFile("a").empty());
    cache->setCanCache(true);
    // Once the permission has been taken back, giving it again opens what is already stored, but
    // this cache takes no new files.
    cache->setFile("b", file);
    EXPECT_TRUE(cache->getFile("b").empty());
    EXPECT_EQ(cache->getFile("a"), file);
}
