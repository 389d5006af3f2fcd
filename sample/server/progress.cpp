// The game connection's part in what the HUD shows: the quest and what it opens, activities, buffs, a friend and the
// real name.

#include "server/GameConnection.h"

#include "game/core/net/ProtocolType.h"

using namespace ProtocolType;
using namespace TaskStateType;

void GameConnection::handleProgress(PackageIn& in)
{
    switch (in.code()) {
    case TASK_ACCEPT:
        if (in.readInt() == atlas::hunt) advanceQuest(CANACCEPT);
        return;
    case TASK_SUBMIT:
        if (in.readInt() == atlas::hunt && advanceQuest(FINISHNOTSUBMIT)) rewardQuest();
        return;
    case BUFF_UPDATE: // for each buff: running, id, level, stacked, uses, seconds
        return reply(BUFF_UPDATE, i16(2), i8(1), 1, i16(1), i16(1), i16(0), 3600, i8(1), 2, i16(1), i16(3), i16(0), 0);
    case FRIEND_ACCEPT: // the new friend is online; sex, level, career, single
        if (in.readNumber() == atlas::rider && in.readBoolean())
            reply(FRIEND_UPDATE, atlas::rider, i8(1), i8(1), "Lin Feng", i8(1), 12, i8(2), i8(1), 0, i8(0));
        return;
    case ENTHRAL_SUBMIT: // every applicant counts as of age; name and number aren't kept
        player_->ofAge = true;
        return reply(ENTHRAL_SUBMIT, true, i8(1));
    default:
        return;
    }
}

// Sent at each login, and after each recovery of the line.
void GameConnection::sendProgress()
{
    if (player_->quest == SUBMITED)
        reply(PP_PLAYER_SYSTEM_OPEN_INIT, i16(1), atlas::openedByHunt);
    else
        reply(PP_PLAYER_SYSTEM_OPEN_INIT, i16(0));

    PackageOut quests(TASK_UPDATE_ALL);
    const bool taken = player_->quest != CANACCEPT;
    quests.writeShort(taken ? 1 : 0);
    if (taken) writeQuest(quests);
    reply(quests);

    PackageOut running(PP_ACTIVITY_INIT);
    running.writeShort(std::size(atlas::activities));
    for (const auto& [id, minutes] : atlas::activities)
        writeFields(running, id, player_->loginTime, player_->loginTime + minutes * 60'000.0);
    reply(running);

    reply(SKILL_INIT, i8(0), i8(0), 1, int{atlas::moonSlash}, i16(1)); // no points, first scheme; level
}

void GameConnection::writeQuest(PackageOut& out) const
{
    const bool beaten = player_->quest != ACCEPTNOTFINISH;
    writeFields(out, atlas::hunt, i8(player_->quest), i16(1), i16(beaten ? 1 : 0), Date::now());
}

// Moves the quest on to its next state if it is in state `from`; otherwise returns false.
bool GameConnection::advanceQuest(int from)
{
    if (player_->quest != from) return false;
    ++player_->quest;
    PackageOut out(TASK_UPDATE);
    writeQuest(out);
    reply(out);
    return true;
}

// Hands out the quest's reward. The rider has heard of the deed and asks for friendship.
void GameConnection::rewardQuest()
{
    pay(atlas::huntCopper);
    reply(PP_PLAYER_SYSTEM_OPEN, atlas::openedByHunt);
    reply(FRIEND_RESPONSE, player_->id, atlas::rider, "Lin Feng", i8(1), i8(12), i8(2)); // sex, level, career
}
