/*
 * The tests write packages in memory and follow them through reading, making instances by name,
 * looking names up in domains, and loading in the background. Package::read() reports bad input by
 * throwing BadData, while PackageLoader turns it into an ioError event in a later turn of the
 * loop. A Domain gathers the names of packages and asks its parent for what it lacks. For the
 * loader a Log collects the events that end a load, and wait() turns the loop until there is one.
 */
#include "runtime/display/Bitmap.h"
#include "runtime/event/types.h"
#include "runtime/host/loop.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/Clip.h"
#include "runtime/package/Package.h"
#include "runtime/package/PackageWriter.h"
#include "runtime/package/lackedNames.h"
#include "runtime/package/pictures.h"
#include "runtime/storage/files.h"
#include "support/wait.h"

#include <gtest/gtest.h>
#include <sstream>

using namespace rt;

namespace {

Pixels filled(int width, int height, uint32_t argb)
{
    Pixels picture(width, height);
    for (int y = 0; y < height; ++y) std::fill_n(picture.row(y), width, argb);
    return picture;
}

Bytes withPicture(std::string_view name, uint32_t color)
{
    PackageWriter out;
    out.picture(name, filled(4, 3, color));
    return out.take();
}

// Writes the archive by hand, so that the list of contents may be broken in ways that a package
// writer needn't allow. The file p.png is there for lists that need a real picture.
Bytes withContents(std::string_view contents)
{
    ZipWriter zip;
    zip.add("package.json", Bytes(contents));
    zip.add("p.png", pictures::writePng(filled(2, 2, 0xFFFFFFFF)));
    return zip.take();
}

struct Log : Object {
    explicit Log(PackageLoader& loader)
    {
        // The listeners keep the address of this Log, so it has to stay in place while the loader
        // can still send events.
        for (const EventType type : {ev::complete, ev::ioError, ev::securityError})
            loader.on(type, [this](Event& event) { text += event.type().text() + ' '; });
    }
    std::string text;
};

// Returns at once when the log already holds something, so the text is cleared before a further
// load. Running out of time isn't a failure here: the comparison that follows in each test finds
// the empty text.
void wait(const Log& log)
{
    waitFor([&] { return !log.text.empty(); });
}

} // namespace

TEST(Package, GivesEachInstancePixelsOfItsOwn)
{
    const auto package = Package::read(withPicture("a.Red", 0xFFFF0000));
    const auto first = package->make<Bitmap>("a.Red");
    const auto second = package->make<Bitmap>("a.Red");
    // Both instances show the same pixels until one of them is changed. setPixel() then gives the
    // first a copy of its own, and neither the second nor a third made later sees the green.
    EXPECT_EQ(first->shown(), second->shown());
    first->setPixel(0, 0, 0xFF00FF00);
    EXPECT_EQ(second->pixel(0, 0), 0xFFFF0000);
    EXPECT_EQ(package->make<Bitmap>("a.Red")->pixel(0, 0), 0xFFFF0000);
    EXPECT_EQ(package->find("a.Red")->kind(), Class::Kind::picture);
    // Names are compared with their case, and an unknown one gives an empty reference instead of
    // an error.
    EXPECT_FALSE(package->make("a.red"));
}

TEST(Package, GivesDataWithBytesInIt)
{
    // The length is given because the text begins with a zero byte, at which a plain string would
    // end.
    const Bytes table(std::string_view("\0\1xyz", 5));
    PackageWriter out;
    // The bytes stand at the top and also inside a record in a list, as they have to come back
    // unharmed from any depth.
    out.data("Source_7", record({{"data", table},
                                 {"actionFrame", record({{"1", list({0, 2, 1})}})},
                                 {"nested", list({record({{"deep", table}})})}}));
    out.font("Face", table);
    const auto package = Package::read(out.take());

    const auto data = package->make<DataObject>("Source_7");
    EXPECT_EQ(data->property("data").bytes(), table);
    EXPECT_EQ(data->property("actionFrame")["1"][1].toInt(), 2);
    EXPECT_EQ(data->property("nested")[0]["deep"].bytes(), table);
    EXPECT_TRUE(data->property("none").isMissing());
    EXPECT_EQ(package->make("Face")->property("bytes").bytes(), table);

    // Empties the record of one instance. The next instance still has its one entry, so nested
    // values are copied for each of them too.
    data->property("actionFrame").record()->clear();
    EXPECT_EQ(package->make("Source_7")->property("actionFrame").record()->size(), 1U);
}

TEST(Package, TellsWhatIsWrong)
{
    // Each pair holds a list of contents and a part of the message it must cause. The part names
    // the culprit where it can, so that an error for another reason doesn't pass.
    const std::pair<const char*, const char*> cases[] = {
        {"[", "parse"},
        {R"({"picture": {}})", "unknown member picture"},
        {R"({"pictures": {"a": "b.png"}})", "lacks the file \"b.png\""},
        {R"({"pictures": {"a": "package.json"}})", "\"package.json\" in a package: neither a PNG nor a JPEG"},
        {R"({"pictures": {"a": "p.png"}, "sounds": {"a": "p.png"}})", "a is there twice"},
        {R"({"main": "a"})", "main clip"},
        {R"({"data": {"a": 5}})", "the data of a"},
        {R"({"clips": {"a": {}}})", "the clip a needs a list as show"},
        {R"({"clips": {"a": {"show": [{"box": "#FF0000", "heigth": 5}]}}})", "unknown member heigth"},
        {R"({"clips": {"a": {"show": [{"x": 5}]}}})", "needs one of"},
        {R"({"clips": {"a": {"show": [{"box": "red"}]}}})", "needs a colour"},
        {R"({"clips": {"a": {"show": [{"picture": "b"}]}}})", "isn't there: b"},
        {R"({"clips": {"a": {"show": [{"clip": "b"}]}}})", "isn't there: b"},
        {R"({"clips": {"a": {"show": [{"clip": "a"}]}}})", "holds itself"},
        {R"({"clips": {"a": {"frames": 3, "show": [{"box": "", "to": 4}]}}})", "frames that the clip hasn't"},
        {R"({"clips": {"a": {"frames": 3, "show": [{"box": "", "to": 2, "at": {"3": {}}}]}}})", "without it"},
        {R"({"clips": {"a": {"size": [10, 10], "grid": [2, 2, 0, 5], "show": []}}})", "needs a size, and a grid"},
        {R"({"clips": {"a": {"grid": [2, 2, 5, 5], "show": []}}})", "needs a size, and a grid"},
    };
    for (const auto& [contents, message] : cases) {
        try {
            Package::read(withContents(contents));
            // Notes the failure and goes on, so one run shows all the lists that were wrongly
            // accepted. An exception of another type would leave the loop and end the test.
            ADD_FAILURE() << contents;
        } catch (const BadData& error) {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << contents << ": " << error.what();
        }
    }
}

TEST(Package, RefusesClipsThatMultiply)
{
    std::ostringstream clips;
    clips << R"({"clips": {"c0": {"show": [{"box": ""}]})";
    // Each clip holds the one before it three times. No clip holds itself and the text stays
    // short, but c14 would need 3 to the power of 14, or 4,782,969, copies of c0.
    for (int i = 1; i < 15; ++i) {
        clips << ", \"c" << i << R"(": {"show": [)";
        for (int n = 0; n < 3; ++n) clips << (n ? ", " : "") << R"({"clip": "c)" << i - 1 << "\"}";
        clips << "]}";
    }
    clips << "}}";
    EXPECT_THROW(Package::read(withContents(clips.str())), BadData);
}

TEST(Package, RefusesAHugeListOfContents)
{
    // The JSON itself is valid, an empty record followed by 9,437,184 spaces, so only its length
    // can be the reason to refuse it.
    EXPECT_THROW(Package::read(withContents("{}" + std::string(9 << 20, ' '))), BadData);
}

TEST(Domain, TellsOfNamesThatItCannotMake)
{
    PackageWriter writer;
    writer.data("test.Known", record());
    const auto domain = Domain::child();
    domain->add(*Package::read(writer.take()));

    std::vector<std::string> lacked;
    onLackedName([&](std::string_view name) { lacked.emplace_back(name); });
    domain->make("test.Known");
    // Merely asking whether a name exists isn't reported. Only a make() that finds nothing is.
    domain->has("test.OnlyAskedFor");
    domain->make("test.Lacked");
    // Takes the listener away, which also matters because it refers to a local vector. The name
    // asked for next must not be added.
    onLackedName({});
    domain->make("test.Later");
    EXPECT_EQ(lacked, std::vector<std::string>{"test.Lacked"});
}

TEST(Domain, LooksInProgramItselfAndParent)
{
    struct Native : Object {};
    // Classes of the program are registered for the whole process, so the name has to be removed
    // again before other tests run.
    classes::add<Native>("test.Native");
    const auto parent = create<Domain>();
    const auto child = Domain::child(parent.get());
    child->add(*Package::read(withPicture("test.Native", 0xFF000001)));
    child->add(*Package::read(withPicture("test.A", 0xFF000001)));
    // A name that the domain already has isn't replaced: the colour ending in 1 is the one found
    // below.
    child->add(*Package::read(withPicture("test.A", 0xFF000002)));
    // Asked before the parent gets the name. The later success shows that a failed search isn't
    // remembered.
    EXPECT_FALSE(child->has("test.B"));
    parent->add(*Package::read(withPicture("test.A", 0xFF000003)));
    parent->add(*Package::read(withPicture("test.B", 0xFF000003)));

    EXPECT_TRUE(child->make<Native>("test.Native"));
    classes::remove("test.Native");
    // With the program's own class gone, the same name now leads to the picture that it had
    // hidden.
    EXPECT_TRUE(child->make<Bitmap>("test.Native"));
    EXPECT_EQ(child->make<Bitmap>("test.A")->pixel(0, 0), 0xFF000001);
    EXPECT_EQ(child->make<Bitmap>("test.B")->pixel(0, 0), 0xFF000003);
    // The search goes from child to parent and never the other way, nor does a child's name reach
    // the program's domain.
    EXPECT_FALSE(parent->has("test.Native"));
    EXPECT_FALSE(Domain::program()->has("test.A"));
}

TEST(PackageLoader, FindsOutWhatItHas)
{
    const auto loader = create<PackageLoader>();
    const auto domain = Domain::child();
    Log log(*loader);
    // The loader is told nothing about the format and has to see it from the bytes. Each of the
    // three pictures is 4 wide.
    for (const Bytes& file : {pictures::writePng(filled(4, 3, 0xFF0000FF)),
                              pictures::writeJpeg(filled(4, 3, 0xFF0000FF)), readFile("tests/data/pictures.gif")}) {
        log.text.clear();
        loader->load(file, domain);
        EXPECT_EQ(log.text, "");
        // From the second round on there was content from the load before. It has to be gone as
        // soon as load() returns, not only when the new one is ready.
        EXPECT_FALSE(loader->content());
        wait(log);
        EXPECT_EQ(log.text, "complete ");
        const auto* view = cast<BitmapView>(loader->content());
        ASSERT_TRUE(view);
        EXPECT_EQ(view->width(), 4);
    }
}

TEST(PackageLoader, DefinesNamesInItsDomain)
{
    PackageWriter out;
    out.clip("load.Main", record({{"size", list({30, 20})}, {"show", list({record({{"box", "#FF0000"}})})}}));
    out.main("load.Main");
    auto domain = Domain::child();
    const auto loader = create<PackageLoader>();
    Log log(*loader);
    loader->load(out.take(), domain);
    wait(log);
    ASSERT_EQ(log.text, "complete ");
    EXPECT_EQ(loader->content()->width(), 30);
    EXPECT_EQ(loader->content()->className(), "load.Main");
    EXPECT_TRUE(domain->has("load.Main"));
    EXPECT_FALSE(Domain::program()->has("load.Main"));

    const Weak<Domain> gone(domain);
    // Made while the domain is still there. The instance must work on without keeping the domain
    // alive.
    const auto instance = domain->make<Clip>("load.Main");
    domain = nullptr;
    // The loader holds the domain as well, so the weak reference becomes empty only after both
    // have let go.
    loader->unload();
    EXPECT_FALSE(gone);
    EXPECT_EQ(instance->width(), 30);
}

TEST(PackageLoader, TellsErrorsAndEndsQuietly)
{
    const auto loader = create<PackageLoader>();
    Log log(*loader);
    // Bytes of no known kind don't make load() throw. The error comes as an event.
    loader->load(Bytes(std::string_view("nonsense")));
    wait(log);
    EXPECT_EQ(log.text, "ioError ");

    // When loads follow each other at once, only the last one is reported.
    log.text.clear();
    loader->load(Bytes(std::string_view("nonsense")));
    // The second load takes the place of the first, whose error must not be told any more.
    loader->load(withPicture("x", 0xFF000000), Domain::child());
    wait(log);
    EXPECT_EQ(log.text, "complete ");

    log.text.clear();
    loader->load(withPicture("x", 0xFF000000), Domain::child());
    loader->close();
    // Gives a load that was still running the turns it would need to report, so that the empty log
    // means something.
    for (int i = 0; i < 10; ++i) loop::turn(5);
    EXPECT_EQ(log.text, "");
}

TEST(PackageLoader, LivesUntilItIsDone)
{
    bool done = false;
    Weak<PackageLoader> alive;
    {
        const auto loader = create<PackageLoader>();
        // A weak reference doesn't keep the loader alive. After this block only the running load
        // does, and it has to let go once complete has been sent.
        alive = loader;
        loader->on(ev::complete, [&] { done = true; });
        loader->load(withPicture("x", 0xFF000000), Domain::child());
    }
    EXPECT_TRUE(waitFor([&] { return done; }));
    EXPECT_FALSE(alive);
}

TEST(PackageLoader, LoadsFromAnAddress)
{
    const Bytes art = withPicture("web.Red", 0xFFFF0000);
    // Answers one address with the package and any other with 404, which the loader has to tell as
    // ioError.
    const FakeWeb web([&](const HttpRequest&, const std::string& address) {
        return address == "http://a.test/art" ? FakeWeb::Reply{200, std::string(art.view())} : FakeWeb::Reply{404, ""};
    });
    const auto domain = Domain::child();
    const auto loader = create<PackageLoader>();
    Log log(*loader);
    bool progress = false;
    loader->on(ev::progress, [&] { progress = true; });
    loader->load("http://a.test/art", domain);
    // Even with an answer at hand, load() sends nothing before it returns, so listeners may still
    // be added after it.
    EXPECT_EQ(log.text, "");
    wait(log);
    EXPECT_EQ(log.text, "complete ");
    EXPECT_TRUE(progress);
    EXPECT_TRUE(domain->has("web.Red"));

    log.text.clear();
    loader->load("http://a.test/none", domain);
    wait(log);
    EXPECT_EQ(log.text, "ioError ");
    // An address that isn't for the web is refused by the call itself, without an event.
    EXPECT_THROW(loader->load("ftp://a.test/art", domain), Error);
    // Only the variable here still holds the loader: neither the finished loads nor the refused
    // one left a reference behind.
    EXPECT_EQ(loader->references(), 1U);
}
