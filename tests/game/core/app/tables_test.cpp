/*
 * Feeds small zip archives to the table parser and emits the frame event by hand, so that a test
 * can tell which files are read in which frame. Loaders registered under a slot append to one
 * shared string, which frame() clears and then returns. Slot 0 is read during parse() itself;
 * later slots wait for frames and need begin() before parse(). The last tests compare the
 * registered tables with a list on disk and read prompt templates from bytes.
 */
#include "game/core/app/ParseData.h"
#include "game/core/app/ParseTemplate.h"
#include "game/core/app/PromptTemplateList.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "runtime/display/Container.h"
#include "runtime/event/types.h"

#include <fstream>
#include <gmock/gmock.h>

namespace {

// Shared between the plain function load() and the fixture, whose constructor empties it so that
// no letters carry over from the test before.
std::string parsed;

// Notes the first letter of the file. Some letters make the loader fail.
void load(ByteReader& in)
{
    const std::string text = in.text(1);
    // The letter is noted before the throw, so a failing file still shows up in the result.
    parsed += text;
    if (text == "!") throw std::out_of_range("no such row");
}

struct TableArchive : testing::Test {
    TableArchive() { parsed.clear(); }
    ~TableArchive() override { pergame::end(); }

    void begin()
    {
        ParseData::start(*frames, [this] { ++ends; });
    }
    // Parses an archive of these files, each a name and a content.
    void parse(std::initializer_list<std::pair<const char*, const char*>> files)
    {
        ZipWriter writer;
        for (const auto& [name, content] : files) writer.add(name, Bytes(std::string_view(content)));
        for (const auto& file : Zip(writer.take())) ParseTemplate::parse(file, registrar);
    }
    std::string frame()
    {
        parsed.clear();
        frames->emit(ev::frame);
        return parsed;
    }

    clock::Fake time;
    Ref<Container> frames = create<Container>();
    Registrar registrar;
    int ends = 0;
};

} // namespace

TEST_F(TableArchive, IsParsedSlotBySlot)
{
    // The first frame reads nothing and slot n is read in frame n + 1, so slot 11 comes in frame
    // 12 and frame 13 ends the run. Within a slot the files are read from the last in the archive
    // to the first, whatever their table: c, b, a. Names must match exactly, with folder and case.
    registrar.table("now.txt", 0, load);
    for (int slot = 1; slot <= 11; ++slot) registrar.table(std::to_string(slot) + ".txt", slot, load);
    registrar.table("also1.txt", 1, load);
    begin();
    parse({{"11.txt", "k"},
           {"1.txt", "a"},
           {"now.txt", "0"},
           {"also1.txt", "b"},
           {"dir/1.txt", "x"},
           {"NOW.txt", "x"},
           {"1.txt", "c"},
           {"2.txt", "d"}});
    EXPECT_EQ(parsed, "0");
    EXPECT_EQ(frame(), "");
    EXPECT_EQ(frame(), "cba");
    EXPECT_EQ(frame(), "d");
    for (int i = 3; i < 11; ++i) EXPECT_EQ(frame(), "");
    EXPECT_EQ(frame(), "k");
    EXPECT_FALSE(ParseData::over());
    frame();
    EXPECT_TRUE(ParseData::over());
    EXPECT_EQ(ParseData::index(), 13);
    frame();
    EXPECT_EQ(ends, 1);

    // A new start begins again at the first slot, while the tables stay registered.
    begin();
    EXPECT_FALSE(ParseData::over());
    parse({{"1.txt", "a"}});
    frame();
    EXPECT_EQ(frame(), "a");
}

TEST_F(TableArchive, NamesItsFilesAndTellsWhichAreNoTables)
{
    registrar.table("now.txt", 0, load);
    testing::internal::CaptureStderr();
    parse({{"now.txt", "0"}, {"tables/now.txt", "x"}});
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "now.txt\ntables/now.txt is no table\n");
}

TEST_F(TableArchive, OutlivesABrokenTable)
{
    registrar.table("1.txt", 1, load);
    begin();
    parse({{"1.txt", "a"}, {"1.txt", "!"}, {"1.txt", ""}});
    frame();
    // Reading backwards, the empty file adds nothing, "!" throws, and "a" is read all the same.
    EXPECT_EQ(frame(), "!a");
    frame();
    EXPECT_EQ(ends, 1);
}

TEST_F(TableArchive, HoldsNoFrameForLong)
{
    // Static, so that the loader below can reach it without a capture.
    static clock::Fake* machine;
    machine = &time;
    registrar.table("slow.txt", 1, [](ByteReader& in) {
        load(in);
        machine->advance(10);
    });
    registrar.table("next.txt", 2, load);
    begin();
    parse({{"next.txt", "n"}, {"slow.txt", "c"}, {"slow.txt", "b"}, {"slow.txt", "a"}});
    frame();
    // Two files bring the fake clock to 20, which ends the frame; after the first, at 10, there
    // was still time. Slot 2 waits until slot 1 is finished.
    EXPECT_EQ(frame(), "ab");
    EXPECT_EQ(frame(), "c");
    EXPECT_EQ(frame(), "n");

    begin();
    // The temporary string lives until parse() returns, so the pointer to its characters stays
    // valid.
    parse({{"slow.txt", std::string(2'000'000, 'L').c_str()}, {"slow.txt", "a"}});
    frame();
    EXPECT_EQ(frame(), "a");
    EXPECT_EQ(frame(), "L") << "a large table waits for a frame of its own";
}

TEST_F(TableArchive, IsDroppedWithItsGame)
{
    registrar.table("1.txt", 1, load);
    begin();
    parse({{"1.txt", "a"}});
    // Cancelling drops the files in waiting, skips the end callback and removes the frame
    // listener.
    ParseData::cancel();
    for (int i = 0; i < 3; ++i) EXPECT_EQ(frame(), "");
    EXPECT_EQ(ends, 0);
    EXPECT_FALSE(frames->has(ev::frame));
}

// The list holds every table of the archive with its slot. Features may register no other tables.
TEST(Features, LoadTheTablesInTheirSlots)
{
    std::map<std::string, int> slots;
    std::ifstream list("tests/game/core/app/tables.txt");
    std::string file;
    for (int slot = 0; list >> slot >> file;) slots[file] = slot;
    for (const auto& [name, table] : features().tables()) {
        // Checked first, because slots[name] would insert a missing name with slot 0.
        ASSERT_TRUE(slots.contains(name)) << name;
        EXPECT_EQ(table.slot, slots[name]) << name;
        slots.erase(name);
    }
    EXPECT_THAT(slots, testing::IsEmpty()) << "not registered";
}

TEST(PromptTemplateList, KeepsTheLaterOfEqualIds)
{
    ByteWriter out;
    out.flag(true);
    out.text("note");
    // The count of entries; each consists of an id, a description, a label and a picture number.
    out.i32(2);
    for (const char* label : {"first", "second"}) {
        out.i32(5);
        out.text("description");
        out.text(label);
        out.i32(17);
    }
    ByteReader in(out.take());
    PromptTemplateList::setup(in);
    ASSERT_TRUE(PromptTemplateList::getTemplate(5));
    EXPECT_EQ(PromptTemplateList::getTemplate(5)->btnLabel, "second");
    EXPECT_EQ(PromptTemplateList::getTemplate(5)->picPath, 17);
    EXPECT_FALSE(PromptTemplateList::getTemplate(6));
    pergame::end();
}
