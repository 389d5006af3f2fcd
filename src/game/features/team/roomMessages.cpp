// Halls and rooms, of the dungeons and of the arena.

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/Words.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/player/DetailPlayerInfo.h"
#include "game/features/player/PlayerCodes.h"
#include "game/features/result/resultPanels.h"
#include "game/features/team/MultiAthMessages.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamRoom.h"

namespace {

// What the module of a room shows when it opens.
enum View : int { running = -1, hall = 0, inRoom = 1 };
constexpr int thrownOut = 2; // a reason for leaving

// Does nothing when the module is already open. The condition goes along as a function, so the
// room view depends on whether the player is still staying when it is evaluated, not when the call
// is made. The other views pass without that test.
void openDungeonModule(View view)
{
    if (!api().moduleManager->getModule(ModuleType::MULTI_INSTANCE))
        SetModuleUtils::addMultiInstance(record({{"id", view}}),
                                         [view] { return view != inRoom || game().multiDupTeamData->isStaying(); });
}

// Doesn't check whether the module is open; openArenaModule() adds that check. The way back from a
// battle's result calls this one directly.
void showInArenaModule(View view)
{
    SetModuleUtils::addMultiAthletics(record({{"id", view}}),
                                      [view] { return view != inRoom || game().multiAthTeamData->isStaying(); });
}

void openArenaModule(View view)
{
    if (!api().moduleManager->getModule(ModuleType::MULTI_ATHLETICS)) showInArenaModule(view);
}

// --- Members. Both kinds of rooms send these groups of fields, but with others between them. ---

void readFigure(TeamPlayerInfo& member, PackageIn& in)
{
    member.nick = in.readString();
    member.setSex(in.readByte() == 1);
    member.setLevel(in.readByte());
    member.career = in.readByte();
    std::array<int, FigurePlayerInfo::styleLength> look{};
    // The parts are read one by one before they are passed on, because C++ doesn't fix the order
    // in which the arguments of a call are evaluated. Calls of readInt() as arguments could mix up
    // the parts.
    for (int& part : look) part = in.readInt();
    std::apply([&](auto... parts) { member.updateStyle(parts...); }, look);
    in.readBoolean(); // unused
    // The packet has one number for both, so a member appears with full HP.
    member.currentHP = member.totalHP = in.readInt();
}

void readSeat(TeamPlayerInfo& member, PackageIn& in)
{
    member.clubName = in.readString();
    member.displayPos = in.readByte();
    member.arrPos = in.readByte();
    member.readyState = in.readByte();
    member.isOnline = in.readBoolean();
}

void readAuras(TeamPlayerInfo& member, PackageIn& in)
{
    member.strengthLevel = in.readShort();
    member.updateGodcast(in.readByte());
}

// Beside the shared groups, a dungeon member has a platform, hasSetXianShu and a record. Its
// `fight` comes after the seat.
void readDungeonMember(TeamPlayerInfo& member, PackageIn& in)
{
    member.userId = in.readNumber();
    member.platform = in.readString();
    readFigure(member, in);
    readSeat(member, in);
    member.fight = in.readInt();
    readAuras(member, in);
    member.hasSetXianShu = in.readBoolean();
    member.record = in.readInt();
}

// Here `fight` comes before the seat, which is why the two kinds can't share one reader.
void readArenaMember(TeamPlayerInfo& member, PackageIn& in)
{
    member.userId = in.readNumber();
    readFigure(member, in);
    member.fight = in.readInt();
    readSeat(member, in);
    readAuras(member, in);
}

// --- A room as the server tells it ---

struct RoomUpdate {
    int roomId = 0;
    int64_t leaderId = 0;
    bool needPsd = false;
    std::string psd;
    bool isStart = false;
    int inviteSeconds = 0;
    int playerNum = 0;
    TeamRoom::Members members;

    // Reads everything from the password on, which is alike for both kinds of rooms. Members without a slot are left
    // out.
    void readRest(PackageIn& in, void (*readMember)(TeamPlayerInfo&, PackageIn&))
    {
        psd = in.readString();
        isStart = in.readBoolean();
        // The upper limit keeps the conversion to milliseconds in apply() within an int:
        // 2147483647 / 1000 is 2147483, and times 1000 that is 2147483000. Negative values become
        // 0.
        inviteSeconds = std::clamp(in.readInt(), 0, INT32_MAX / 1000);
        playerNum = in.readShort();
        for (int left = playerNum; left > 0; --left) {
            const auto member = create<TeamPlayerInfo>();
            readMember(*member, in);
            // The caller must have read leaderId before calling readRest(), or no member would be
            // recognised as the leader.
            member->isLeader = member->userId == leaderId;
            // Once the run or battle has begun, the leader counts as ready, whatever state was
            // sent.
            if (member->isLeader && isStart) member->readyState = 1;
            // Skipped only after all fields are read, so the next member starts at the right
            // place. It also keeps slot − 1 from running below 0.
            if (member->displayPos < 1) continue;
            const auto slot = static_cast<size_t>(member->displayPos);
            // The list only grows, and gaps stay null. If slot 3 comes first, the size becomes 3
            // and the member gets index 2; slot 1 then fills index 0, and index 1 stays free.
            members.resize(std::max(members.size(), slot));
            members[slot - 1] = member;
        }
        // When no member has a slot, the room counts as empty, whatever number was sent, and
        // apply() returns false.
        if (members.empty()) playerNum = 0;
    }
};

// Tells something about a member, in the chat and as a notice. The name stands between the texts `first` and `first` +
// 1.
void tellOf(const TeamPlayerInfo& member, const Words& word, int first)
{
    // Chat and notice need different escaping, so the sentence is built once for each. With first
    // = 2 the name stands between texts 2 and 3; the chat line also gets text 4 in front.
    const auto around = [&](const std::string& name) { return word(first) + name + word(first + 1); };
    historyLine(MessageType::SYSTEM, word(4) + around(escapeTokens(member.nick)));
    noticeText(around(escapeMarkup(member.nick)));
}

// Stores the update in the room. Then tells the player about a new leader and about members who have left. Returns
// false, and tells nothing, when the room is empty.
bool apply(RoomUpdate update, TeamRoom& room, const Words& word)
{
    const int64_t leaderBefore = std::exchange(room.leaderId, update.leaderId);
    // The old list is kept for the comparison at the end, and still holds the names of those who
    // have left.
    const TeamRoom::Members before = std::exchange(room.playerList, std::move(update.members));
    // Must come before roomId and isStart are overwritten. An update that changes neither keeps
    // the mark, so a late one can't bring back a room that the player has just asked to leave.
    if (room.roomId != update.roomId || room.isStart != update.isStart) room.setLeaving(false);
    room.roomId = update.roomId;
    room.needPsd = update.needPsd;
    room.psd = std::move(update.psd);
    room.isStart = update.isStart;
    room.playerNum = update.playerNum;
    room.setInviteTime(update.inviteSeconds * 1000);
    // Stops before the comparisons, which would otherwise report each former member as gone.
    if (room.playerNum == 0) return false;

    const Ref<TeamPlayerInfo> leader = room.member(room.leaderId);
    // A former leader of 0 means that the room was just entered, so nobody has taken over. A
    // leader without a slot isn't in the list and isn't announced.
    if (leader && leaderBefore != 0 && leaderBefore != room.leaderId) tellOf(*leader, word, 0);
    // Compared by user id, so a member who only changes slots isn't reported.
    for (const auto& member : before)
        if (member && !room.member(member->userId)) tellOf(*member, word, 2);
    return true;
}

} // namespace

// --- Dungeons ---

void MultiDupEnterHallSocketHandler::handlePackage(PackageIn& in)
{
    MultiDupType::currentDupType() = in.readByte();
    openDungeonModule(hall);
}

void MultiDupTeamInfoUpdateSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.dup.MultiDupTeamInfoUpdateSocketHandler."};
    RoomUpdate update;
    update.roomId = in.readInt();
    const int copyId = in.readInt();
    const int kind = in.readByte();
    update.leaderId = in.readNumber();
    update.readRest(in, readDungeonMember);
    // The dungeon's packet has no flag for this, so it follows from the password; the arena's
    // packet sends one.
    update.needPsd = !update.psd.empty();

    const Ref<MultiDupTeam> room = game().multiDupTeamData;
    // Must run before apply() stores the new leader, after which the two ids would be equal.
    // Pending applications were meant for the former leader.
    if (room->leaderId != update.leaderId) MultiDupRequestLeaderSocketHandler::dropApplications();
    room->copyTemplate = CopyTemplateList::getCopy(copyId);
    MultiDupType::currentDupType() = kind;
    // A room without members is left by a request to the server.
    if (!apply(std::move(update), *room, word)) return MultiDupExitRoomSocketHandler::send();

    if (room->isStart) {
        bus::scene().emit(SceneModuleEvent::TEAM_INFO_UPDATE, TeamType::MULTI_DUP);
        openDungeonModule(running);
    } else if (game().curDupId == -1 && room->isStaying()) {
        openDungeonModule(inRoom);
    }
    bus::common().emit(CommonModuleEvent::TEAM_INFO_UPDATE, TeamType::MULTI_DUP);
}

void MultiDupExitRoomSocketHandler::send()
{
    // Marked only if the packet went out. Otherwise isStaying() would deny the room for 5 s
    // although nobody had asked to leave.
    if (sendPacket(code)) game().multiDupTeamData->setLeaving(true);
}

void MultiDupExitRoomSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.dup.MultiDupExitRoomSocketHandler."};
    // Only a player who was thrown out is told, and only then is the name behind the byte read.
    if (in.readByte() != thrownOut) return;
    const std::string leader = escapeMarkup(in.readString());
    // Without a name, texts 0 and 3 follow each other directly.
    noticeText(word(0) + (leader.empty() ? "" : word(1) + leader + word(2)) + word(3));
}

// --- Arena ---

void MultiAthEnterHallSocketHandler::handlePackage(PackageIn&)
{
    openArenaModule(hall);
}

void MultiAthTeamInfoUpdateSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.ath.MultiAthTeamInfoUpdateSocketHandler."};
    RoomUpdate update;
    update.roomId = in.readInt();
    update.leaderId = in.readNumber();
    update.needPsd = in.readBoolean();
    update.readRest(in, readArenaMember);

    const Ref<MultiAthTeam> room = game().multiAthTeamData;
    if (!apply(std::move(update), *room, word)) return MultiAthExitRoomSocketHandler::send();
    // Unlike the dungeon's handler, this one opens the same view whether or not the battle has
    // begun.
    if (room->isStaying()) openArenaModule(inRoom);
    bus::common().emit(CommonModuleEvent::TEAM_INFO_UPDATE, TeamType::MULTI_ATH);
}

void MultiAthExitRoomSocketHandler::send()
{
    if (sendPacket(code)) game().multiAthTeamData->setLeaving(true);
}

void MultiAthExitRoomSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.ath.MultiAthExitRoomSocketHandler."};
    if (in.readByte() != thrownOut) return;
    const std::string leader = escapeMarkup(in.readString());
    noticeText(leader.empty() ? word(2) : word(0) + leader + word(1));
}

void MultiAthResultSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.ath.MultiAthResultSocketHandler."};
    const bool won = in.readByte() == 1;
    RewardList rewards;
    // Without a template for the id the rewards stay empty, and the result is still queued.
    if (const auto* drop = DropTemplateList::getTemplate(in.readInt()))
        rewards = {{.templateID = PlayerFieldType::COPPER, .num = drop->copper()},
                   {.templateID = PlayerFieldType::REPUTATION, .num = drop->reputation()}};

    // Membership is tested when the panel calls this, since the player may have lost the room by
    // then.
    const auto backToRoom = [] {
        if (game().multiAthTeamData->inTeam()) showInArenaModule(inRoom);
    };
    queueResult(create<PvpBattleResultPanel>(word(won ? 0 : 1), backToRoom), std::move(rewards));
}
