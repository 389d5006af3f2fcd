/*
 * Checks what is kept on disk: stores of values, the program's own files and secret texts. A store
 * is saved by flush(), by the stage's deactivate event and when its last reference goes, so many
 * tests drop a reference and open the same name again to see what reached the file. Others damage
 * or block that file in between. The secret tests run in child processes whose environment selects
 * the key service.
 */
#include "runtime/base/text.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/storage/AppFiles.h"
#include "runtime/storage/SecretStore.h"
#include "runtime/storage/Store.h"
#include "runtime/storage/files.h"
#include "support/TemporaryFolder.h"

#include <chrono>
#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/un.h>

using namespace rt;

namespace {

struct StoreTest : testing::Test {
    // The folder is a static setting, so it's set anew for each test. The member `folder` exists
    // already, as members are made before the constructor's body runs. Stores go one level below
    // it, so that a test can notice files that land beside "data".
    StoreTest() { Store::setFolder(folder.path / "data"); }

    std::vector<std::filesystem::path> files() const
    {
        // Folders are listed too, and in no fixed order, so at(0) is only clear while the store
        // has a single file.
        return {std::filesystem::recursive_directory_iterator(folder.path / "data"), {}};
    }

    TemporaryFolder folder;
};

} // namespace

TEST_F(StoreTest, KeepsEveryKind)
{
    // Several values sit where a format easily loses something: the id is 2^53 + 1, which a double
    // can't hold, the text has a zero byte inside, and 70000 characters exceed a sixteen-bit
    // length. A missing value and null have to stay apart.
    const Value values = record({{"missing", {}},
                                 {"none", nullptr},
                                 {"false", false},
                                 {"true", true},
                                 {"id", int64_t(9007199254740993)},
                                 {"real", 0.1},
                                 {"text", std::string("a\0é", 4)},
                                 {"long", std::string(70000, 'x')},
                                 {"point", Point{1.5, -2}},
                                 {"date", Date(1.7e12)},
                                 {"bytes", Bytes("\xFF\x01")},
                                 {"list", list({1, {}, nullptr, list({"deep"})})},
                                 {"map", record({{"10", 1}, {"2", record()}})}});
    // The store is a temporary whose only reference ends with this statement. That saves it, and
    // the next line reads the file.
    Store::open("kinds")->set("all", values);
    const Value read = Store::open("kinds")->get("all");
    EXPECT_TRUE(read.same(values));
    EXPECT_EQ(read["list"][1].kind(), Value::Kind::missing);
    EXPECT_EQ(read["list"][2].kind(), Value::Kind::none);
    // Keys keep the order they were given in; sorted as numbers, "2" would come first.
    EXPECT_EQ(read["map"].record()->begin()->first, "10");
}

TEST_F(StoreTest, SavesWhatWasChangedInPlace)
{
    auto store = Store::open("live");
    // While a store is in use, opening its name again gives the same object, not a second copy
    // that could overwrite it.
    EXPECT_EQ(store, Store::open("live"));
    const auto names = list({"a"});
    store->set("names", names);
    EXPECT_TRUE(store->flush(1));
    // The list is changed behind the store's back, after a flush and without another set().
    // Dropping the last reference still has to save it.
    names->items.emplace_back("b");
    store = nullptr;

    store = Store::open("live");
    EXPECT_EQ(store->get("names").text(), "a,b");
    store->get("names").list()->items.clear();
    // Deactivating a stage saves open stores. The file is read before the store is dropped, and
    // stays equal afterwards, so the event alone wrote the change.
    create<Stage>(10, 10)->emit(ev::deactivate);
    const Bytes saved = readFile(files().at(0));
    store = nullptr;
    EXPECT_EQ(readFile(files().at(0)), saved);
    EXPECT_EQ(Store::open("live")->get("names").list()->size(), 0U);
    EXPECT_TRUE(Store::open("live")->has("names"));
    Store::open("live")->remove("names");
    EXPECT_FALSE(Store::open("live")->has("names"));
}

TEST_F(StoreTest, TakesAnyTextForAName)
{
    // Among these are paths that lead out of the folder, names that differ only in case or in an
    // escaped slash, and two that differ only after 3000 characters, far beyond what a file name
    // can hold.
    const Texts names{"",      ".",   "..",   "../../out", "/etc/passwd",          "a/b",
                      "a%2Fb", "A/b", "a\nb", "角色",      std::string(3000, 'x'), std::string(3000, 'x') + "y"};
    for (const auto& name : names) Store::open(name)->set("name", name);
    // Reading starts only after everything is written, so two names that shared a file would show
    // up here.
    for (const auto& name : names) EXPECT_EQ(Store::open(name)->get("name").text(), name);
    EXPECT_EQ(files().size(), names.size());
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

TEST_F(StoreTest, TakesADamagedFileForEmpty)
{
    Store::open("s")->set("key", "some longer value");
    const auto file = files().at(0);
    const Bytes whole = readFile(file);
    for (const size_t cut : {size_t(0), size_t(5), size_t(12), whole.size() - 1}) {
        // No store named "s" is open at this point, so the next open() has to read the damaged
        // file.
        replaceFile(file, whole.slice(0, cut));
        EXPECT_FALSE(Store::open("s")->has("key")) << cut;
    }
    std::vector<uint8_t> flipped(whole.begin(), whole.end());
    // The length stays right and a single bit is wrong, so a check of the length alone wouldn't
    // notice.
    flipped[whole.size() - 3] ^= 1;
    replaceFile(file, flipped);
    auto store = Store::open("s");
    EXPECT_FALSE(store->has("key"));
    store->set("key", "new");
    store = nullptr;
    EXPECT_EQ(Store::open("s")->get("key").text(), "new");
}

TEST_F(StoreTest, LeavesTheOldFileWhenTheDiskIsFull)
{
    auto store = Store::open("s");
    store->set("key", "old");
    store->flush();
    store->set("key", std::string(10000, 'x'));

    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // Exceeding the limit raises SIGXFSZ, which would end the process. Ignored, it leaves the
    // write to fail with an error.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit is lowered. Without special rights, a lowered hard limit couldn't be
    // raised again afterwards.
    const rlimit small{1000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    EXPECT_THROW(store->flush(), Error);
    std::string told;
    // Dropping the store tries to save once more and has no caller to throw to, so the failure
    // arrives at this hook.
    const auto hook = onUncaught([&](const Uncaught& uncaught) {
        told = uncaught.text;
        return true;
    });
    store = nullptr;
    removeUncaught(hook);
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    EXPECT_NE(told, "");
    // No half-written file may remain beside the old one.
    EXPECT_EQ(files().size(), 1U);
    EXPECT_EQ(Store::open("s")->get("key").text(), "old");
}

TEST_F(StoreTest, RefusesAListThatHoldsItself)
{
    const auto store = Store::open("s");
    const auto loop = list();
    loop->items.emplace_back(loop);
    store->set("loop", loop);
    EXPECT_THROW(store->flush(), Error);
    // The list holds a reference to itself and would never be freed. Emptied, it can also be saved
    // when the store goes.
    loop->items.clear();
}

TEST(AppFiles, StayInTheirFolder)
{
    const TemporaryFolder folder;
    AppFiles::setFolder(folder.path / "files");
    // This file really exists next to the folder, so the paths that lead to it fail because they
    // are refused, not because nothing is there.
    replaceFile(folder.path / "secret", Bytes("no"));
    replaceFile(folder.path / "files/login/back ground.png", Bytes("yes"));
    EXPECT_EQ(AppFiles::read("login/back ground.png").view(), "yes");
    for (const std::string name : {"", ".", "login", "none", "../secret", "login/../../secret", "/../secret"})
        EXPECT_THROW(AppFiles::read(name), Error) << name;
    EXPECT_THROW(AppFiles::read((folder.path / "secret").string()), Error);
}

// Each of these tests runs in a process of its own, because a process chooses its key service only once.

TEST(SecretStoreDeathTest, KeepsTexts)
{
    // This style starts the test program anew for the child, so nothing has used the key service
    // before the variables below are set.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto check = [] {
        const TemporaryFolder folder;
        setenv("SECRET_BACKEND", "file", 1);
        setenv("SECRET_FILE_TEST_PATH", (folder.path / "keys").c_str(), 1);
        setenv("SECRET_FILE_TEST_PASSWORD", "master", 1);
        bool good = SecretStore::get("login") == "" && SecretStore::set("login", "pässword");
        good = good && SecretStore::get("login") == "pässword" && SecretStore::get("other") == "";
        SecretStore::remove("login");
        return good && SecretStore::get("login") == "";
    };
    // _Exit runs no destructors, so the temporary folder lives inside `check` and is gone before
    // the process ends.
    EXPECT_EXIT(std::_Exit(check() ? 0 : 1), testing::ExitedWithCode(0), "");
}

TEST(SecretStoreDeathTest, DoesNotWaitForAServiceThatHangs)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto check = [] {
        const TemporaryFolder folder;
        // The rest of the address is zero, which also ends the path. The path has to fit into
        // sun_path, 108 bytes on Linux.
        sockaddr_un address{AF_UNIX, {}};
        const std::string path = folder.path / "bus";
        std::copy(path.begin(), path.end(), address.sun_path);
        const int listener = socket(AF_UNIX, SOCK_STREAM, 0);
        if (bind(listener, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0) return false;
        // Connections succeed, as the system queues them, but nobody accepts or answers. set() has
        // to give up by itself and return false.
        listen(listener, 4);
        setenv("DBUS_SESSION_BUS_ADDRESS", ("unix:path=" + path).c_str(), 1);
        const auto begin = std::chrono::steady_clock::now();
        return !SecretStore::set("login", "x")
               && std::chrono::steady_clock::now() - begin < std::chrono::milliseconds(2500);
    };
    EXPECT_EXIT(std::_Exit(check() ? 0 : 1), testing::ExitedWithCode(0), "");
}

// A link in place of the folder acts like missing access rights. Those wouldn't stop a test that root runs.
TEST_F(StoreTest, SaysSoWhenItsFolderCannotBeEntered)
{
    // The link points to itself, so following it fails. Unlike a damaged file, this mustn't pass
    // for an empty store.
    std::filesystem::create_symlink("data", folder.path / "data");
    EXPECT_THROW(Store::open("flags"), Error);
}
