#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/clock/ITick.h"

struct CopyTemplateItem;
class TeamPlayerInfo;

// The kinds of rooms, as messages and events name them.
namespace TeamType {

inline constexpr std::string_view MULTI_DUP = "multi_dup";
inline constexpr std::string_view MULTI_ATH = "multi_arena";

} // namespace TeamType

// The room where the player's team gathers.
class TeamRoom : public Model, public ITick {
public:
    // The member in display slot s has the index s − 1. A free slot holds none.
    using Members = std::vector<Ref<TeamPlayerInfo>>;

    TeamRoom();
    ~TeamRoom() override;
    void init() override;

    int roomId = 0; // 0 while the player is in no room
    Members playerList;
    int playerNum = 0;
    int64_t leaderId = 0;
    bool needPsd = false;
    std::string psd;
    bool isStart = false;     // the run or the battle has begun
    bool isAutoReady = false; // set by the room's module

    bool inTeam() const { return roomId > 0 && playerNum > 0; }
    bool isStaying() const;
    // Marks that the player has asked to leave. The mark lapses after 5 s, because a refusal may come without a word. A
    // reconnection, or a run that begins or ends, clears it.
    void setLeaving(bool leaving);
    bool isSelfLeader() const;
    // Returns nullptr for a player who isn't in the room.
    TeamPlayerInfo* member(int64_t userId) const;

    // Returns the milliseconds until the room may invite again. They run down with the frames.
    int inviteTime() const { return inviteTime_; }
    void setInviteTime(int milliseconds);
    void update(int times, double dt) override;

protected:
    void empty();

private:
    void reconnected() { setLeaving(false); }

    int inviteTime_ = 0;
    int64_t leavingUntil_ = 0; // by clock::millis()
};

// A room for a dungeon.
class MultiDupTeam : public TeamRoom {
public:
    const CopyTemplateItem* copyTemplate = nullptr;
    int createTime = 0; // kept for the room's module

    // These return 0 without a dungeon, or without members.
    int copyId() const;
    int minLevel() const;

    // Empties the room, because the player has left it, and tells the scene.
    void clear();
};

// A room for the arena.
class MultiAthTeam : public TeamRoom {
public:
    // Returns −1 when the player isn't in the room.
    int getSelfReadyState() const;

    // Empties the room, because the player has left it, and tells the scene.
    void clear();
};
