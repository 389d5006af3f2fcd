#pragma once

#include "game/features/quest/TaskTypes.h"
#include "gear.h"
#include "runtime/base/Object.h"

#include <filesystem>
#include <map>
#include <optional>
#include <set>

// A place in the bag, or on the role sheet.
struct Spot {
    bool worn = false;
    int place = 0;

    auto operator<=>(const Spot&) const = default; // NOLINT(modernize-use-nullptr): sees the 0 that the compiler writes
};

struct Stack {
    int id = 0; // of its template
    int count = 0;
};

// An account, and its role once it has one.
struct Player {
    std::string name;
    std::string password;
    // What the web login gave out last; the game server takes nobody without it.
    std::string time;
    std::string sign;

    int64_t id = 0; // 0: no role
    std::string nick;
    int career = 0;
    int sex = 0; // 1 male, 2 female
    std::map<int, int> settings;
    int quest = TaskStateType::CANACCEPT;
    int copper = 1000;
    bool ofAge = false;

    static constexpr int life = 300;
    int map = atlas::village;
    rt::Point place = atlas::birthplace;
    // What is uncovered of each map: the two bytes that name a cell, and the four of its corners.
    std::map<int, std::map<int, int>> fog;

    std::map<Spot, Stack> items{
        {{true, 1}, {atlas::cloth, 1}}, {{true, 2}, {atlas::weapon, 1}}, {{false, 0}, {atlas::fineWeapon, 1}}};
    std::optional<Spot> spotOf(int64_t itemId) const;
    Spot freeSpot() const; // in the bag

    bool lineCut = false; // by the server, which waits for a new one
};

// What the two servers share, for as long as they run.
class World : public rt::Object {
public:
    std::filesystem::path site; // folder of the resource site
    int gamePort = 0;
    int gameLogins = 0;                // that were accepted
    std::set<std::string> lackedFiles; // of the site, that were asked for
    // Digits shown to a visitor of the web server, by the cookie that came with them.
    std::map<std::string, std::string> captchas;

    // Whoever comes first with a name has it from then on. None for a wrong password.
    Player* signIn(const std::string& name, const std::string& password);
    bool isTaken(const std::string& name) const { return players_.contains(name); }
    // None unless the web login has signed this.
    Player* find(const std::string& name, const std::string& time, const std::string& sign);
    // None unless the line of this role has been cut, and only once.
    Player* recover(int64_t id);
    // False when there is somebody of that name.
    bool makeRole(Player& player, const std::string& nick, int career, int sex);

private:
    std::map<std::string, Player> players_; // by account
    int64_t lastId_ = 0;
};

// Nobody can guess it.
std::string secret();
