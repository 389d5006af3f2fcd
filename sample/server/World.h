#pragma once

#include "atlas.h"
#include "game/features/quest/TaskTypes.h"
#include "runtime/base/Object.h"

#include <filesystem>
#include <map>
#include <set>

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
    // False when there is somebody of that name.
    bool makeRole(Player& player, const std::string& nick, int career, int sex);

private:
    std::map<std::string, Player> players_; // by account
    int64_t lastId_ = 0;
};

// Nobody can guess it.
std::string secret();
