/*
 * Keeps the accounts in a map by name. A web login makes or checks an account and gives it a fresh
 * time and signature, which the later lookup compares. Map entries don't move, so the returned
 * pointers outlast the adding of other players.
 */
#include "server/World.h"

#include "runtime/base/Date.h"

#include <algorithm>
#include <random>

std::string secret()
{
    std::random_device random;
    std::string text;
    for (int i = 0; i < 32; ++i) text += "0123456789abcdef"[random() % 16];
    return text;
}

std::optional<Spot> Player::spotOf(int64_t itemId) const
{
    for (const auto& [spot, item] : items)
        if (item.id == itemId) return spot;
    return std::nullopt;
}

Spot Player::freeSpot() const
{
    // The lowest gap wins: with places 0 and 2 taken, the result is 1.
    Spot spot;
    while (items.contains(spot)) ++spot.place;
    return spot;
}

Player* World::signIn(const std::string& name, const std::string& password)
{
    // A known name keeps its stored password, which the next line compares; a new account passes
    // at once.
    auto& player = players_.try_emplace(name, Player{name, password}).first->second;
    if (player.password != password) return nullptr;
    player.time = std::to_string(static_cast<int64_t>(rt::Date::now().milliseconds / 1000));
    player.sign = secret();
    return &player;
}

Player* World::find(const std::string& name, const std::string& time, const std::string& sign)
{
    const auto found = players_.find(name);
    if (found == players_.end()) return nullptr;
    auto& player = found->second;
    return player.sign == sign && player.time == time ? &player : nullptr;
}

Player* World::recover(int64_t id)
{
    // The id is compared first, so no other player's flag is cleared.
    for (auto& [name, player] : players_)
        if (player.id == id && std::exchange(player.lineCut, false)) return &player;
    return nullptr;
}

bool World::makeRole(Player& player, const std::string& nick, int career, int sex)
{
    // Players without a role have an empty nick, so an empty one counts as taken.
    if (std::ranges::any_of(players_, [&](const auto& other) { return other.second.nick == nick; })) return false;
    player.id = ++lastId_;
    player.nick = nick;
    player.career = career;
    player.sex = sex;
    return true;
}
