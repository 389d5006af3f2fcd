#pragma once

#include "game/features/quest/TaskTypes.h"
#include "gear.h"
#include "runtime/base/Date.h"
#include "runtime/base/Object.h"

#include <filesystem>
#include <map>
#include <optional>
#include <set>

// A place in the bag or on the role sheet.
struct Spot {
    bool worn = false;
    int place = 0;

    auto operator<=>(const Spot&) const = default; // NOLINT(modernize-use-nullptr): it sees the compiler's own 0
};

struct Stack {
    int id = 0; // id of the item's template
    int count = 0;
};

// An account, and its role once it has one.
struct Player {
    std::string name;
    std::string password;
    // The time and signature that the last web login gave out. The game server accepts a login only with them.
    std::string time;
    std::string sign;

    int64_t id = 0; // 0 while there is no role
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
    // The uncovered cells of each map. A key holds the two bytes that name a cell, its value a byte for each of the
    // four corners.
    std::map<int, std::map<int, int>> fog;

    static constexpr int bagPlaces = 42;
    std::map<Spot, Stack> items{
        {{true, 1}, {atlas::cloth, 1}}, {{true, 2}, {atlas::weapon, 1}}, {{false, 0}, {atlas::fineWeapon, 1}}};
    std::optional<Spot> spotOf(int64_t itemId) const;
    Spot freeSpot() const; // the first free place in the bag

    rt::Date loginTime;   // of the last game login, at which the activities began
    bool lineCut = false; // the server has cut the line and waits for a new one
};

// The data that both servers share.
class World : public rt::Object {
public:
    std::filesystem::path site; // folder of the resource site
    int gamePort = 0;
    int gameLogins = 0;                // number of game logins that were accepted
    std::set<std::string> lackedFiles; // files that were asked for and that the site doesn't have
    // The digits that a visitor of the web server has to type in, by the cookie that came with their picture.
    std::map<std::string, std::string> captchas;

    // The first login with a new name makes the account. Returns nullptr for a wrong password.
    Player* signIn(const std::string& name, const std::string& password);
    bool isTaken(const std::string& name) const { return players_.contains(name); }
    // Returns nullptr unless `time` and `sign` are those of the account's last web login.
    Player* find(const std::string& name, const std::string& time, const std::string& sign);
    // Returns the player whose line the server has cut, once for each cut; else nullptr.
    Player* recover(int64_t id);
    // Returns false when the name is taken.
    bool makeRole(Player& player, const std::string& nick, int career, int sex);

private:
    std::map<std::string, Player> players_; // by account name
    int64_t lastId_ = 0;
};

// Returns 32 random digits that nobody can guess.
std::string secret();
