/*
 * Checks the wire form of messages in both directions: PackageOut writes a 7-byte header and then
 * the fields, and PackageIn takes the finished bytes apart again. The header holds two bytes of
 * length, a flag byte and four bytes of code, high byte first. A packet is filled, compressed if
 * wanted and measured last, since setPackageLen stores the size as it stands at that moment.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/common/PerGame.h"
#include "game/core/net/PackageIn.h"
#include "game/core/net/ProtocolType.h"
#include "game/core/net/sendPacket.h"

#include <gtest/gtest.h>

namespace {

struct Packets : testing::Test {
    ~Packets() override { pergame::end(); }

    static std::vector<uint8_t> bytes(const PackageOut& out) { return {out.bytes().begin(), out.bytes().end()}; }
};

std::vector<uint8_t> packet(std::initializer_list<uint8_t> bytes)
{
    return bytes;
}

} // namespace

TEST_F(Packets, BeginWithLengthFlagAndCode)
{
    PackageOut out(ProtocolType::LOGIN);
    // The length stays 0 until setPackageLen, which leaves out the field's own two bytes: 7 - 2 =
    // 5.
    EXPECT_EQ(bytes(out), packet({0, 0, 0, 0, 0, 0x4E, 0x21}));
    EXPECT_TRUE(out.setPackageLen());
    EXPECT_EQ(bytes(out), packet({0, 5, 0, 0, 0, 0x4E, 0x21}));
}

TEST_F(Packets, CarryEveryFieldBothWays)
{
    PackageOut out(16001);
    const auto write = [&](const auto&... fields) { (writeField(out, fields), ...); };
    // The type of each argument picks its width. The text takes 2 bytes of length and 5 of UTF-8,
    // the empty one just its 2, and the date 4 bytes of whole seconds, so the 999 ms are lost.
    write(true, i8(-2), i16(-300), -70000, i64(4294967296), "剑 x", std::string(), Date(1'700'000'000'999));
    EXPECT_EQ(out.length(), 7U + 1 + 1 + 2 + 4 + 8 + 7 + 2 + 4);
    out.setPackageLen();

    PackageIn in(bytes(out));
    EXPECT_EQ(in.code(), 16001);
    EXPECT_TRUE(in.readBoolean());
    EXPECT_EQ(in.readByte(), -2);
    EXPECT_EQ(in.readShort(), -300);
    EXPECT_EQ(in.readInt(), -70000);
    EXPECT_EQ(in.readNumber(), 4294967296);
    EXPECT_EQ(in.readString(), "剑 x");
    EXPECT_EQ(in.readString(), "");
    EXPECT_EQ(in.readDate(), Date(1'700'000'000'000));
    EXPECT_THROW(in.readByte(), EndOfData);
}

TEST_F(Packets, ShrinkAndGrowAgain)
{
    PackageOut out(16001);
    for (int i = 0; i < 100; ++i) out.writeInt(7);
    out.doCompress();
    out.setPackageLen();
    EXPECT_LT(out.length(), 60U);
    EXPECT_EQ(out.bytes()[2], 1);

    PackageIn in(bytes(out));
    // Unpacking restores the full length, header included: 7 + 100 * 4 = 407.
    EXPECT_EQ(in.packageLen(), 407);
    EXPECT_EQ(in.position(), 7U);
    for (int i = 0; i < 100; ++i) ASSERT_EQ(in.readInt(), 7);
    EXPECT_EQ(in.bytesAvailable(), 0U);
}

TEST_F(Packets, ThatAreNoneAreRefused)
{
    EXPECT_THROW(PackageIn(packet({0, 5, 0})), EndOfData);
    // The length fits these 9 bytes, but the flag announces compressed data and just a zlib header
    // follows.
    EXPECT_THROW(PackageIn(packet({0, 7, 1, 0, 0, 0, 1, 0x78, 0x9C})), BadData);

    // A small packet that unpacks to more than any message holds.
    PackageOut bomb(16001);
    bomb.writeBytes(Bytes(std::vector<uint8_t>(size_t{2} << 20)));
    bomb.doCompress();
    ASSERT_TRUE(bomb.setPackageLen());
    EXPECT_THROW(PackageIn{bytes(bomb)}, BadData);
}

TEST_F(Packets, AreMeasuredUpToTheirLimit)
{
    PackageOut out(33000);
    out.writeBytes(Bytes(std::vector<uint8_t>(65530)));
    EXPECT_TRUE(out.setPackageLen());
    // 65530 + 7 = 65537 is stored as 65535, the most two bytes can hold, so one more byte can't be
    // recorded.
    EXPECT_EQ(PackageIn(bytes(out)).packageLen(), 65537);
    out.writeByte(0);
    EXPECT_FALSE(out.setPackageLen());
}

TEST_F(Packets, ListTheirFieldsForTheLogButNeverALogin)
{
    PackageOut silent(16001);
    silent.writeInt(5);
    EXPECT_TRUE(silent.list().empty());

    config().ISDEBUG = true;
    PackageOut out(16001);
    out.writeDate(Date(3000));
    out.make(TypeData::_typeBooble, "false");
    out.make(TypeData::_typeBooble, "0");
    // Three header entries, the date and two booleans. The date is listed in seconds, and the text
    // "0" counts as true, unlike "false".
    ASSERT_EQ(out.list().size(), 6U);
    EXPECT_EQ(out.list()[1].value.toInt(), 16001);
    EXPECT_EQ(out.list()[3].value.toInt(), 3);
    EXPECT_EQ(out.bytes()[11], 0);
    EXPECT_EQ(out.bytes()[12], 1);

    for (const int code : {ProtocolType::LOGIN, ProtocolType::ACCOUNT_GUEST_LOGIN}) {
        PackageOut login(code);
        login.writeString("account");
        EXPECT_TRUE(login.list().empty());
    }
}
