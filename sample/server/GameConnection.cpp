#include "server/GameConnection.h"

#include "game/core/net/ProtocolType.h"
#include "runtime/base/dates.h"
#include "runtime/host/errors.h"

namespace {

constexpr int firstPartner = 1;

// Writes the player's record in the reply to the login, with the values of a beginner.
void writePlayer(PackageOut& out, const Player& player)
{
    const auto write = [&out](const auto&... fields) { writeFields(out, fields...); };
    constexpr int8_t level = 1;
    constexpr int8_t single = 1;
    constexpr int life = Player::life;

    write(player.nick, i8(player.sex), level, i8(player.career));
    write(0, 0, 0, 0, 0, 0);                                   // cloth, weapon, mount, wing, fashion
    write(i8(0), i8(0), i8(0));                                // strengthened, god-cast, unused
    write(i8(0), i8(-1), false, false);                        // sitting, direction, sweeping, in a team
    write(i8(0), false, false);                                // escort
    write(false, false, false, false, false, false, false, 0); // battlefield, world boss, dream lake, unused
    write(i8(0), single, int64_t{0}, "");                      // saint beast, marriage
    write(10, 10, 10, 20, 10, 20, 10);                         // strength, intellect, armour, attack and defence
    write(life, life, 5, 150, 5, 5, 5, 100, 120);              // life, chances, speed, fight power

    write(120, 0, 0, 0, 0);                                // power of the team, flowers and charm
    write(player.name, int64_t{0}, Player::bagPlaces, 42); // experience, bag, storage
    write(0, 0, int16_t{200}, int16_t{0});                 // reputation, honour, vigour
    write(100, player.copper, 0, 50, 0, int64_t{0}); // ingots, copper, life experience, gift money, god stones, souls
    write(player.map, i8(0));                        // no first login

    // There is one partner, who is in the team.
    write(int16_t{1}, firstPartner, int64_t{0}, 80); // experience, fight power
    write(8, 12, 8, true, int{level});               // strength, intellect, armour
    write(12, 8, 24, 12, life, life);                // attack and defence
    write(5, 150, 5, 5, 5, 90);                      // chances, speed
    write(i8(0), 0, i8(0), 0, 0, 0);                 // two talents, inheritance
}

} // namespace

void GameConnection::received()
{
    while (in.size() >= 2) {
        const size_t length = 2 + ByteReader(Bytes(in.substr(0, 2))).u16();
        if (in.size() < length) return;
        const std::vector<uint8_t> packet(in.begin(), in.begin() + static_cast<ptrdiff_t>(length));
        in.erase(0, length);
        guarded([&] {
            PackageIn package(packet);
            handle(package);
        });
    }
}

void GameConnection::handle(PackageIn& in)
{
    using namespace ProtocolType;
    switch (in.code()) {
    case ACCOUNT_LOGIN:
        return accountLogin(in);
    case ACCOUNT_PASSWORD_LOGIN:
        return passwordLogin(in);
    case ACCOUNT_GUEST_CREATE:
        return guestLogin();
    case PP_PLAYER_SOCKET_RECOVER:
        return recover(in.readNumber());
    case ACCOUNT_HEARTBEAT:
        return reply(ACCOUNT_HEARTBEAT, Date::now());
    default:
        break;
    }
    if (!player_) return;

    switch (in.code()) {
    case ACCOUNT_CREATE:
        return createRole(in);
    case LOGIN:
        return gameLogin(in);
    case ACCOUNT_GUEST_LOGIN:
        return enterGame();
    case MAP_ENTER:
        return enterMap(in.readInt());
    case MAP_ROUND_INFO:
        return sendOthers();
    case PLAYER_MOVE_STEP:
        return keepStep(in);
    case PP_FOG_MAP_DATA:
        return keepFog(in);
    case BATTLE_SINGLE_PVE_INIT:
        return startFight(in.readInt());
    case BATTLE_LOAD_FIN:
        return endFight();
    case PP_UPDATE_USER_DAILY_INFO:
        return reply(PP_UPDATE_USER_DAILY_INFO, int16_t{0});
    case CHAT:
        return chat(in);
    case ITEM_BUY:
        return buy(in);
    case ITEM_MOVE:
        return moveItem(in);
    case ITEM_USE:
        return useItem(in.readNumber());
    case ITEM_REFER:
        return describeItem(in);
    case PP_SYS_SET:
        return keepSettings(in);
    case PP_SYS_SET_INIT:
        return sendSettings();
    default:
        return handleProgress(in);
    }
}

// --- Before the game ---

void GameConnection::accountLogin(PackageIn& in)
{
    const std::string time = std::to_string(in.readInt());
    const std::string name = in.readString();
    in.readString(); // site
    in.readString(); // operator
    sign_ = in.readString();
    player_ = world_->find(name, time, sign_);
    sendRoles();
}

void GameConnection::passwordLogin(PackageIn& in)
{
    const std::string name = in.readString();
    player_ = world_->signIn(name, in.readString());
    sendRoles();
}

void GameConnection::guestLogin()
{
    const std::string name = "Visitante " + secret().substr(0, 6);
    player_ = world_->signIn(name, secret());
    world_->makeRole(*player_, name, 1, 1);
    sendRoles();
}

void GameConnection::sendRoles()
{
    if (!player_) return refuse("Entre de novo.");
    PackageOut out(ProtocolType::ACCOUNT_USERSLIST_RETURN);
    const bool hasRole = player_->id != 0;
    out.writeShort(hasRole ? 1 : 0);
    out.writeByte(1); // version of the client's tables
    if (hasRole) {
        out.writeNumber(player_->id);
        out.writeBoolean(player_->sex == 1);
        out.writeInt(1); // level
        out.writeString(player_->name);
        out.writeString(player_->nick);
    }
    // The client connects there when the line drops. A server for other machines names an address that they can reach.
    out.writeString("127.0.0.1");
    out.writeShort(world_->gamePort);
    reply(out);
}

// Answers with 0 and the new id, or with 1 and the reason for the refusal.
void GameConnection::createRole(PackageIn& in)
{
    const int career = in.readInt();
    const int sex = in.readByte();
    const std::string nick = in.readString();
    if (nick.empty() || player_->id != 0 || !world_->makeRole(*player_, nick, career, sex))
        return reply(ProtocolType::ACCOUNT_CREATE, i8(1), "Esse nome já existe.");
    reply(ProtocolType::ACCOUNT_CREATE, i8(0), player_->id);
}

// --- Into the game ---

void GameConnection::gameLogin(PackageIn& in)
{
    const int64_t id = in.readNumber();
    in.readInt();     // version
    in.readInt();     // random number
    in.readBoolean(); // visitor
    const std::string name = in.readString();
    in.readString(); // site
    in.readString(); // time
    if (id != player_->id || name != player_->name || in.readString() != sign_) return refuse("Entre de novo.");
    enterGame();
}

void GameConnection::enterGame()
{
    if (player_->id == 0) return;
    using namespace ProtocolType;
    PackageOut out(LOGIN);
    out.writeDate(Date::now());
    out.writeDate(localTime(2024, 1, 1)); // the server's opening
    out.writeByte(0);                     // the server was never merged
    out.writeNumber(player_->id);
    out.writeString("sample");
    writePlayer(out, *player_);
    reply(out);

    player_->loginTime = Date::now();
    reply(SYS_DATE, player_->loginTime);
    sendProgress();
    reply(ENTHRAL_NOTICE, player_->ofAge, 0);
    reply(PP_UPDATE_USER_DAILY_INFO, int16_t{0});
    sendSettings();
    sendBelongings();
    ++world_->gameLogins;
    trace(player_->nick + " has entered the game");
}

// Sends what may have changed as well, for answers may have been lost with the line.
void GameConnection::recover(int64_t id)
{
    player_ = world_->recover(id);
    if (!player_) return refuse("Entre de novo.");
    reply(ProtocolType::PP_PLAYER_SOCKET_RECOVER);
    sendProgress();
    pay(0);
    sendBelongings();
}

// Sends each line back to its sender. A line with "grupo" also brings an invitation to a team, and one with "Lin" an
// answer from the rider. "/queda" cuts the connection, "/sair" ends the session.
void GameConnection::chat(PackageIn& in)
{
    const int channel = in.readByte();
    const std::string toNick = in.readString();
    const int64_t toId = in.readNumber();
    const std::string text = in.readString();
    if (text == "/sair") return refuse("O servidor encerrou a sua sessão.");
    if (text == "/queda") {
        player_->lineCut = true;
        return close();
    }
    const auto say = [&](const Player& from, const std::string& line) {
        reply(ProtocolType::CHAT, i8(channel), from.nick, "sample", from.id, i16(1), i16(0), // server, VIP
              i8(1), i8(from.sex), i8(from.career), toNick, toId, line, i8(0));              // level … guild post
    };
    say(*player_, text);
    if (text.find("Lin") != std::string::npos)
        say({.id = atlas::rider, .nick = "Lin Feng", .career = 2, .sex = 1},
            "{F5}{I" + std::to_string(atlas::rider) + "-1-" + std::to_string(atlas::amulet) + "}");
    if (text.find("grupo") != std::string::npos)
        reply(ProtocolType::PP_MULTI_DUP_INVITE_REQUEST, i64(0), "Mestre Li", 1, 0, 0); // room, dungeon, creation
}

void GameConnection::keepSettings(PackageIn& in)
{
    for (int left = in.readShort(); left > 0; --left) {
        const int id = in.readInt();
        player_->settings[id] = in.readByte();
    }
}

void GameConnection::sendSettings()
{
    PackageOut out(ProtocolType::PP_SYS_SET_INIT);
    out.writeShort(static_cast<int>(player_->settings.size()));
    for (const auto& [id, value] : player_->settings) {
        out.writeInt(id);
        out.writeByte(value);
    }
    reply(out);
}

// Ends the connection and tells the client why.
void GameConnection::refuse(std::string_view reason)
{
    reply(ProtocolType::ACCOUNT_LOST_CONNECT, reason);
    close();
}

void GameConnection::reply(PackageOut& out)
{
    out.setPackageLen();
    const auto bytes = out.bytes();
    send({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}
