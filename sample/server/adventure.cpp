// The game connection's part in the world: maps, their fog, and the fight.

#include "server/GameConnection.h"

#include "game/core/net/ProtocolType.h"
#include "runtime/base/numbers.h"

using namespace ProtocolType;

// Leads through a door of the player's map. With any other id the player stays at the last place.
void GameConnection::enterMap(int doorId)
{
    const auto* door = std::ranges::find(atlas::doors, doorId, &atlas::Door::id);
    if (door != std::end(atlas::doors) && door->map == player_->map) {
        player_->map = door->nextMap;
        player_->place = door->arrival;
    }
    PackageOut out(MAP_ENTER);
    for (const double number : {1.0 * player_->map, player_->place.x, player_->place.y}) out.writeInt(toInt32(number));
    const auto& uncovered = player_->fog[player_->map];
    out.writeShort(static_cast<int>(uncovered.size()));
    for (const auto& [cell, corners] : uncovered) {
        out.writeShort(cell);
        out.writeInt(corners);
    }
    reply(out);
    if (door == std::end(atlas::doors)) reply(MAP_FIRST_ENTER, player_->map);
}

void GameConnection::keepStep(PackageIn& in)
{
    if (in.readInt() == player_->map) player_->place = {1.0 * in.readInt(), 1.0 * in.readInt()};
}

void GameConnection::keepFog(PackageIn& in)
{
    if (in.readInt() != player_->map) return;
    for (int left = in.readShort(); left > 0; --left) {
        const int cell = in.readShort();
        player_->fog[player_->map][cell] = in.readInt();
    }
}

// Tells who else is on the map: in the village, one rider on the road. The fields are career, sex, mount, and the
// points of the way.
void GameConnection::sendOthers()
{
    if (player_->map == atlas::village)
        reply(MAP_USER_ADD, atlas::rider, "Lin Feng", i8(2), true, atlas::deer, i16(4), 560, 795, 900, 725, 1200, 715,
              1600, 780);
}

// Decides the whole fight in advance and sends it: the monster, the player's life, and the blows.
void GameConnection::startFight(int monster)
{
    if (monster != atlas::boar || player_->map != atlas::village) return;
    constexpr struct {
        bool byPlayer;
        int skill, damage;
        bool critical;
    } blows[]{
        {true, atlas::moonSlash, 72, false}, {false, atlas::tusks, 45, false}, {true, atlas::moonSlash, 156, true}};

    PackageOut out(BATTLE_SINGLE_PVE_INIT);
    writeFields(out, monster, Player::life, i16(std::size(blows)));
    for (const auto& blow : blows) writeFields(out, blow.byPlayer, blow.skill, blow.damage, blow.critical);
    reply(out);
    fighting_ = true;
}

// The client holds the rewards back until it has shown the fight. They are sent as the rewards of a hunt; the quest
// adds a second message of that kind.
void GameConnection::endFight()
{
    if (!std::exchange(fighting_, false)) return;
    using namespace atlas;
    reply(BATTLE_RESULT, 1);
    const bool counts = advanceQuest(TaskStateType::ACCEPTNOTFINISH);
    reply(PP_GUILD_HUNT_WIN, true, i16(3), int{copper}, 120, int{experience}, 35, int{tusk}, 2);
    give(tusk, 2);
    if (counts) reply(PP_GUILD_HUNT_WIN, true, i16(2), int{copper}, 50, int{experience}, 100);
    pay(counts ? 170 : 120);
}
