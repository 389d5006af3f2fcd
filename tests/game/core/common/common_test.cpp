/*
 * Tests the shared basics: objects that live as long as a game, the readers of binary tables, and
 * small helpers for paths, values and texts. Tables are written into bytes by table() and read
 * back at once, so a test can put in counts and lengths that don't fit the content. Objects from
 * PerGame are made at first use and destroyed by pergame::end(), which the tests that use them
 * call themselves.
 */
#include "game/core/app/GlobalData.h"
#include "game/core/common/Geometry.h"
#include "game/core/common/ObjectUtil.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"
#include "support/services.h"

#include <gtest/gtest.h>

namespace {

std::string ends;

struct Counter {
    ~Counter() { ends += "c"; }
    int value = 0;
};
PerGame<Counter> counter;

struct Service : Object {
    void init() override;
    ~Service() override { ends += "s"; }
    Service* seen = nullptr;
};
PerGame<Service> service;

// Asks for the service while it is still being made. PerGame must have stored the object before it
// calls init(), or this would make another one without end.
void Service::init()
{
    seen = &service();
}

// Each table begins with a flag and a text; the body, which holds the rows, follows only where one
// is given.
Bytes table(bool ok, std::string_view text, const std::function<void(ByteWriter&)>& body = {})
{
    ByteWriter out;
    out.flag(ok);
    out.text(text);
    if (body) body(out);
    return out.take();
}

std::vector<int> versionedRows(int clientVersion)
{
    game().clientVersion = clientVersion;
    ByteReader in(table(true, "note", [](ByteWriter& out) {
        for (int version = 0; version < 4; ++version) {
            // Each block begins with its number of rows and its length in bytes, here two rows of
            // four bytes each.
            out.i32(2);
            out.i32(8);
            for (const int row : {version * 10, version * 10 + 1}) out.i32(row);
        }
    }));
    std::vector<int> rows;
    readVersionedTable(in, [&](ByteReader& row) { rows.push_back(row.i32()); });
    return rows;
}

} // namespace

TEST(PerGame, EndsWithTheGameNewestFirst)
{
    // Ends what earlier tests may have left. The log is cleared afterwards, since destructors
    // write to it.
    pergame::end();
    ends.clear();
    // The counter is made before the service, so the service has to go first: "sc".
    counter().value = 5;
    EXPECT_EQ(service().seen, &service());
    pergame::end();
    EXPECT_EQ(ends, "sc");
    EXPECT_EQ(counter().value, 0);
    pergame::end();
}

TEST(Tables, KeepRowsBeforeAnError)
{
    startServices();
    std::vector<int> rows;
    const auto read = [&](ByteReader& row) { rows.push_back(row.i32()); };
    ByteReader lying(table(true, "note", [](ByteWriter& out) {
        // Claims far more rows than follow. After the row 7 only two bytes are left, too few for
        // another; the rows read so far stay and the table still counts as read.
        out.i32(INT32_MAX);
        out.i32(7);
        out.i16(1);
    }));
    EXPECT_TRUE(readTable(lying, AlertTitle::none, read));
    EXPECT_EQ(rows, std::vector<int>{7});

    ByteReader refused(table(false, "closed"));
    EXPECT_FALSE(readTable(refused, AlertTitle::none, read));
    ByteReader negative(table(true, "", [](ByteWriter& out) { out.i32(-5); }));
    EXPECT_TRUE(readTable(negative, AlertTitle::none, read));
    EXPECT_EQ(rows.size(), 1U);
    pergame::end();
}

TEST(Tables, ReadTheBlocksOfTheClientsVersion)
{
    // Block 0 is read for everyone, then the block numbered like the client's version. For 0, 4
    // and -1 there is no further one, and block 0 isn't read twice.
    EXPECT_EQ(versionedRows(3), (std::vector<int>{0, 1, 30, 31}));
    for (const int version : {0, 4, -1}) EXPECT_EQ(versionedRows(version), (std::vector<int>{0, 1}));
    pergame::end();
}

TEST(Tables, TrustNoLengths)
{
    game().clientVersion = 2;
    std::vector<int> rows;
    // The table holds block 0, a block to skip, and the block for the client's version.
    const auto read = [&](int skipped, int own) {
        ByteReader in(table(true, "note", [&](ByteWriter& out) {
            // As count, length and rows: {1, 4, 7} is block 0, {1, skipped} a block without
            // content, {1, own, 9} the client's.
            for (const int number : {1, 4, 7, 1, skipped, 1, own, 9}) out.i32(number);
        }));
        rows.clear();
        readVersionedTable(in, [&](ByteReader& row) { rows.push_back(row.i32()); });
        return rows;
    };
    EXPECT_EQ(read(-100, 4), (std::vector<int>{7, 9}));
    // A length to skip that is too long just ends the reading, and a negative one skips nothing.
    // Too long a length of the client's own block throws, but the rows of block 0 have been passed
    // on by then.
    EXPECT_EQ(read(INT32_MAX, 4), std::vector<int>{7});
    EXPECT_THROW(read(0, INT32_MAX), Error);
    EXPECT_EQ(rows, std::vector<int>{7});
    pergame::end();
}

TEST(Tables, ReadNumbersOf48Bits)
{
    const auto read = [](int high, uint32_t low) {
        ByteWriter out;
        // The first two bytes are ignored. The next two are the signed high part: -1 * 2^32 +
        // 4294967295 = -1.
        out.i16(0x7777);
        out.i16(high);
        out.i32(low);
        ByteReader in(out.take());
        return tableNumber(in);
    };
    EXPECT_EQ(read(1, 0), 4294967296);
    EXPECT_EQ(read(-1, 4294967295), -1);
}

TEST(Paths, AreCutWhereTheWalkerStands)
{
    const std::vector<Point> path{{0, 0}, {100, 0}, {100, 100}, {0, 200}};
    // The number is how many points are left to walk. At the corner {100, 0} the corner itself
    // stays in the path. {50, 152} is 2 beside the slanting line and still counts as on it, but
    // {101, 50} is off the upright one, and then the whole path is returned.
    const std::pair<Point, size_t> cases[] = {{{50, 0}, 3},   {{100, 0}, 3},  {{100, 50}, 2}, {{50, 152}, 1},
                                              {{50, 160}, 4}, {{101, 50}, 4}, {{150, 0}, 4}};
    for (const auto& [place, left] : cases) {
        const auto rest = LineUtils::checkPath(path, place);
        EXPECT_EQ(rest, std::vector(path.end() - static_cast<ptrdiff_t>(left), path.end()))
            << place.x << ' ' << place.y;
    }
    EXPECT_EQ(LineUtils::checkPath({{1, 1}}, {1, 1}).size(), 1U);
    EXPECT_EQ(Geometry::getDegrees({5, 5}, {5, 15}), 90);
    EXPECT_NEAR(Geometry::getNextPoint({1, 1}, std::numbers::pi / 2, 10).y, 11, 1e-9);
}

TEST(Values, AreEmptyWithoutContent)
{
    // A plain true counts as empty, while 0, a blank and a list with only a null in it do not.
    for (const Value& empty :
         {Value(), Value(nullptr), Value(NAN), Value(""), Value(true), Value(list()), Value(record())})
        EXPECT_TRUE(ObjectUtil::isEmpty(empty));
    for (const Value& full : {Value(0), Value(" "), Value(list({nullptr})), Value(record({{"a", 0}}))})
        EXPECT_FALSE(ObjectUtil::isEmpty(full));
    // Looks among the values, not the keys, and takes "1" and 1 as equal.
    EXPECT_TRUE(ObjectUtil::contains(record({{"a", "1"}}), 1) && ObjectUtil::contains(list({2, 1}), "1"));
    EXPECT_FALSE(ObjectUtil::contains(record({{"1", 2}}), 1) || ObjectUtil::contains(1, 1));

    // At most one empty text goes from each end, not the whole run of them.
    Texts fields{"", "", "a", "", ""};
    EXPECT_EQ(ArrayUtil::trimStringArray(fields), (Texts{"", "a", ""}));
    fields = {""};
    EXPECT_TRUE(ArrayUtil::trimStringArray(fields).empty());
}
