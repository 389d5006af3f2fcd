/*
 * Drives the web server and the game server over local sockets, as a browser and a game client
 * would. The fixture makes a small site in a temporary folder; ask() does one web request and
 * waits for its end, and a Line is one game connection that writes packets and reads them back one
 * by one. The time and the sign from the web login go into the account login and the game login,
 * so a test has to keep that order. Some tests reach into the servers' world to prepare a player
 * or to look up a captcha.
 */
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/net/ProtocolType.h"
#include "game/features/item/BagInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/Json.h"
#include "runtime/base/dates.h"
#include "runtime/event/types.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/net/Socket.h"
#include "runtime/package/pictures.h"
#include "server/Servers.h"
#include "support/TemporaryFolder.h"
#include "support/wait.h"

#include <gtest/gtest.h>

#include <fstream>

namespace {

struct ServerTest : testing::Test {
    ServerTest()
    {
        // The servers are members and exist before this body runs. The files are put under their
        // root afterwards, but before the first request.
        std::filesystem::create_directories(folder.path / "site/client");
        std::ofstream(folder.path / "site/client/words.txt") << "lanterna";
        // Lies beside the site folder, so a path that climbs out of the site with ".." would lead
        // here.
        std::ofstream(folder.path / "secret.txt") << "x";
    }

    std::string ask(const std::string& path, TextPairs fields = {})
    {
        const auto request = create<HttpRequest>();
        // Fields turn the request into a POST; without them it keeps the method that it was
        // created with.
        if (!fields.empty()) request->method = HttpRequest::Method::post;
        request->fields = std::move(fields);
        request->load("http://127.0.0.1:" + std::to_string(servers.web.number()) + "/" + path);
        EXPECT_TRUE(waitFor([&] { return !request->loading(); }));
        // Another status comes back as text, such as "status 404", so a test can compare contents
        // and failures in the same way.
        return request->status() == 200 ? request->text() : "status " + std::to_string(request->status());
    }

    // The connection of a player to the game server.
    struct Line {
        explicit Line(int port)
        {
            socket->connect("127.0.0.1", port);
            EXPECT_TRUE(waitFor([this] { return socket->connected(); }));
        }
        // Writes the fields in the order of the arguments. The C++ type of an argument decides how
        // it is written, which is why callers spell out i8(2) or int64_t{1}. The length is set
        // last, when all fields are in.
        template <class... Fields> void send(int code, const Fields&... fields)
        {
            PackageOut out(code);
            (writeField(out, fields), ...);
            out.setPackageLen();
            socket->write(out.bytes());
        }
        Ref<PackageIn> next()
        {
            // The head of a packet has 7 bytes. Its first two tell how many bytes follow them: 10
            // there means a packet of 12 bytes. Both parts are joined again because PackageIn
            // takes the packet as a whole.
            EXPECT_TRUE(waitFor([this] { return socket->available() >= 7; }));
            const Bytes head = socket->read(2);
            const Bytes rest = socket->read(ByteReader(head).u16());
            std::vector<uint8_t> packet(head.begin(), head.end());
            packet.insert(packet.end(), rest.begin(), rest.end());
            return create<PackageIn>(packet);
        }
        // Returns the next message, which has to have that code.
        Ref<PackageIn> next(int code)
        {
            auto in = next();
            EXPECT_EQ(in->code(), code);
            return in;
        }
        // Returns the next message of that code and skips all others.
        Ref<PackageIn> skipTo(int code)
        {
            // What is skipped is gone, so a test has to ask for codes in the order in which they
            // arrive.
            auto in = next();
            while (in->code() != code) in = next();
            return in;
        }

        Ref<Socket> socket = create<Socket>();
    };

    // Has to stand before the servers: their initialiser uses its path, and as members are
    // destroyed in reverse order, the folder outlives them.
    TemporaryFolder folder;
    Servers servers{folder.path / "site"};
};

TEST_F(ServerTest, GivesFilesOfTheSiteOnly)
{
    // The part from the question mark on is not part of the file's name.
    EXPECT_EQ(ask("client/words.txt?1"), "lanterna");
    EXPECT_EQ(ask("client/missing.txt"), "status 404");
    for (const std::string outside : {"/../secret.txt", "/client/../../secret.txt", "//etc/hostname", "/"}) {
        Line raw(servers.web.number());
        // A raw socket sends the path exactly as it is written here, with its ".." and double
        // slashes.
        raw.socket->write(Bytes("GET " + outside + " HTTP/1.1\r\n\r\n"));
        // "HTTP/1.1 404" has 12 characters, so these are enough to see the status.
        ASSERT_TRUE(waitFor([&] { return raw.socket->available() > 12; }));
        EXPECT_EQ(raw.socket->read(12).view(), "HTTP/1.1 404") << outside;
    }
}

// Goes the whole way: web login, account login, role, game login, map.
TEST_F(ServerTest, LeadsANewPlayerOntoTheMap)
{
    // The blanks and the ampersand in the password would break up the form's fields if they were
    // sent unescaped.
    const Value login =
        json::read(ask("mobile_flashvars.php?t=1", {{"u", "ana"}, {"p", "segredo & cia"}, {"server", "1"}}));
    const Value data = login["flashvars"];
    // Stops the test here when there is no sign, since the logins below have to send it.
    ASSERT_TRUE(data["sign"].truth());
    EXPECT_EQ(data["port"].toInt(), servers.game.number());

    Line line(servers.game.number());
    // Used twice: the list of roles is empty the first time, and after the role was made it has
    // one entry with the id from its creation.
    const auto signIn = [&] {
        line.send(10001, data["time"].toInt(), data["username"].text(), data["site"].text(), data["platform"].text(),
                  data["sign"].text(), data["cm"].text());
    };
    signIn();
    const auto empty = line.next(10002);
    EXPECT_EQ(empty->readShort(), 0);

    line.send(10004, 2, i8(2), "Ana da Ponte");
    const auto created = line.next(10004);
    EXPECT_EQ(created->readByte(), 0);
    const int64_t id = created->readNumber();
    signIn();
    const auto roles = line.next(10002);
    EXPECT_EQ(roles->readShort(), 1);
    EXPECT_EQ(roles->readByte(), 1);
    EXPECT_EQ(roles->readNumber(), id);

    line.send(20001, id, 1000, 7, false, "ana", data["site"].text(), data["time"].text(), data["sign"].text(), "1");
    const auto entered = line.next(20001);
    // The two dates aren't compared, but they have to be read to get to the byte behind them.
    entered->readDate();
    entered->readDate();
    EXPECT_EQ(entered->readByte(), 0);
    EXPECT_EQ(entered->readNumber(), id);
    EXPECT_EQ(entered->readString(), "sample");
    // The game's own reader takes the rest of the packet. With 0 bytes left over, the server has
    // written no more than the game reads.
    PackageUtil::readSelfPlayer(selfPlayer(), *entered);
    EXPECT_EQ(entered->bytesAvailable(), 0U);
    EXPECT_EQ(selfPlayer().nick, "Ana da Ponte");
    EXPECT_EQ(game().currentMapId(), 1001);
    EXPECT_EQ(game().partnerList->partnerInTeamCount(), 1);
    pergame::end();
    EXPECT_EQ(servers.world->gameLogins, 1);
    // The order of the list counts, because skipTo() drops everything before the code that it
    // looks for.
    for (const int pushed : {30006, 12600, 20130, 50002}) line.skipTo(pushed);

    line.send(12001, -1);
    EXPECT_GT(line.skipTo(12001)->readInt(), 0);
}

TEST_F(ServerTest, SendsAgainWhatWasLostWithTheLine)
{
    using namespace ProtocolType;
    // The player and the role are made directly in the servers' world, without a web login, so
    // that the login time and the cut line are set before the new line asks to recover.
    auto* player = servers.world->signIn("ana", "1");
    servers.world->makeRole(*player, "Ana da Ponte", 1, 2);
    player->loginTime = localTime(2026, 2, 3);
    player->lineCut = true;
    Line line(servers.game.number());
    line.send(PP_PLAYER_SOCKET_RECOVER, player->id);
    // next() is used instead of skipTo(), so a message that is missing, added or in another place
    // makes the test fail.
    for (const int code : {PP_PLAYER_SOCKET_RECOVER, PP_PLAYER_SYSTEM_OPEN_INIT, TASK_UPDATE_ALL}) line.next(code);
    const auto running = line.next(PP_ACTIVITY_INIT);
    running->readShort();
    running->readInt();
    EXPECT_EQ(running->readDate(), player->loginTime) << "the activities begin anew";
    for (const int code : {SKILL_INIT, DYNAMIC_UPDATE_USER_INFO}) line.next(code);
    EXPECT_EQ(line.next(ITEM_PLACE_UPDATE)->readShort(), Player::bagPlaces + BagInfo::EQUIP_PLACES);
}

TEST_F(ServerTest, RefusesWhatTheWebLoginHasNotSigned)
{
    // The name is new to these servers and gets in with the password 1; the same name with the
    // password 2 is then refused.
    const Value data = json::read(ask("mobile_flashvars.php", {{"u", "ana"}, {"p", "1"}}))["flashvars"];
    EXPECT_FALSE(json::read(ask("mobile_flashvars.php", {{"u", "ana"}, {"p", "2"}}))["ok"].truth());
    // Each sign gets a line of its own, and has to be answered by a 10012 with a text in it.
    for (const std::string sign : {"", "0123456789abcdef0123456789abcdef"}) {
        Line line(servers.game.number());
        line.send(10001, data["time"].toInt(), "ana", "S1", "sample", sign, "1");
        EXPECT_FALSE(line.next(10012)->readString().empty());
    }
    Line line(servers.game.number());
    line.send(20001, int64_t{1}, 1000, 7, false, "ana", "S1", data["time"].text(), data["sign"].text(), "1");
    // This message does get an answer. As that answer is the first thing to arrive on the line,
    // nothing was sent for the 20001 before it.
    line.send(10006, true);
    line.next(10006); // the game login, sent before the account login, got no answer
    EXPECT_EQ(servers.world->gameLogins, 0);
}

TEST_F(ServerTest, RegistersAgainstACaptcha)
{
    HttpRequest::enableCookies();
    const auto registerWith = [&](const std::string& answer) {
        return ask("AjaxRequest/AccountHandler.php",
                   {{"Action", "Register"}, {"uName", "bia"}, {"uPas", "1"}, {"sCode", answer}});
    };
    EXPECT_EQ(registerWith(""), "Captcha incorreto");
    ask("configuration/VerifyCode.php");
    // The size of 1 makes sure that begin() below is the captcha that was just asked for. Its
    // answer is taken from the servers' world, as the test doesn't read the picture.
    ASSERT_EQ(servers.world->captchas.size(), 1);
    EXPECT_EQ(registerWith(servers.world->captchas.begin()->second), "Conta criada com sucesso");
    EXPECT_EQ(registerWith("0000"), "Captcha incorreto"); // each captcha works only once
}

} // namespace
