// Invitations to a room: by name, and by a link in the chat.

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/core/common/numberedNotices.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/core/service/settings.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/team/MultiAthMessages.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamRoom.h"
#include "game/widgets/ui/panel/TimedQuestion.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/objects/BaseSceneObj.h"

namespace {

using ui::TimedQuestion;

constexpr int COUNT_TIME = 10'000;

struct Questions {
    TimedQuestion dungeon{COUNT_TIME, MAlertFlag::AGREE};
    TimedQuestion arena{COUNT_TIME, MAlertFlag::AGREE};
    TimedQuestion startedRoom{COUNT_TIME, MAlertFlag::AGREE, &ui::LanguageUI::Captions::CANCEL_LABEL};
};
PerGame<Questions> questions;

// Tells whether an invitation may be shown, or accepted, at this moment.
bool mayJoinRoom()
{
    // A param of 1 blocks invitations. The other conditions ask for a common scene and for none of
    // the listed activities or modules.
    return game().setting->getById(SettingType::REJUEST_ROOM)->param() != 1 && MapTemplateList::isInCommonScene()
           && !busy::escorting() && !busy::towerSweep() && !busy::dungeonTeam() && !busy::arenaTeam()
           && !busy::godRoom() && !api().moduleManager->getModule(ModuleType::JUMP_POINT) && !saintBeastsCoverMap();
}

void stopWalking()
{
    // There may be no figure in the scene, and then nothing has to stop.
    if (const auto& player = game().selfScenePlayer) player->stopMoving();
}

// What differs between an invitation to a dungeon and one to the arena; offer() and accept() treat
// both alike. `send` carries the room's ids with it, so the answer can be sent long after the
// packet was read.
struct Invitation {
    std::string text;
    std::string title;
    int systemId = 0;
    std::string systemClosedText;
    std::function<void(bool deny)> send;
};

void accept(const Invitation& invitation)
{
    // The state may have changed while the question was open, so the check made on arrival is
    // repeated.
    if (!mayJoinRoom()) return notice("qrov.common.canNotDoByState");
    bus::scene().emit(SceneModuleEvent::CANCEL_DOUBLE_SIT);
    stopWalking();
    invitation.send(false);
}

// Shows the invitation and turns the player's choice into an answer. The callbacks capture the
// invitation by value, because the callers pass a temporary that is gone by the time the player
// decides.
void offer(TimedQuestion& question, const Invitation& invitation)
{
    question.ask({.text = invitation.text, .title = invitation.title, .textAlign = "left", .mode = -1},
                 [invitation](bool agreed) {
                     // Tested before the choice is looked at: while the system is closed, agreeing
                     // and refusing both lead to the text alone.
                     if (!SystemOpenTemplateList::isOpen(invitation.systemId))
                         return noticeText(invitation.systemClosedText);
                     const auto refuse = [invitation] { invitation.send(true); };
                     if (!agreed) return refuse();
                     // `refuse` is handed on too, so that a player who would rather keep sitting
                     // turns the invitation down with deny = true.
                     askEndDoubleSit([invitation](bool) { accept(invitation); }, refuse);
                 });
}

// Returns who invites the player where, and a warning when the player would earn nothing there.
std::string dungeonInvitationText(const Words& word, const std::string& inviter, const CopyTemplateItem* dungeon)
{
    // Without a template there is neither a name nor a level range, so text 0 stands in for the
    // dungeon.
    if (!dungeon) return word(3, inviter, word(0));
    const bool qixi = dungeon->copyId == CopyTemplateItem::COPY_QIXI;
    const std::string name = dungeon->multiCopyName();
    // Text 3 frames the inviter and the place. The place is the name alone for COPY_QIXI, and the
    // level range with the name for other dungeons.
    const std::string text =
        word(3, inviter, qixi ? word(2, name) : word(1, dungeon->minLevel, dungeon->maxLevel, name));
    // The rest is looked up by kind and dungeon. When none is left, the warning is text 5 for
    // COPY_QIXI and text 4 otherwise.
    const bool earns = MultiDupType::hasEnoughRest(qixi ? MultiDupType::QIXI : MultiDupType::NORMAL, dungeon->copyId);
    return text + (earns ? "" : word(qixi ? 5 : 4));
}

} // namespace

// --- Dungeons ---

void MultiDupInviteRequestSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.dup.MultiDupInviteRequestSocketHandler."};
    // Returns before anything is read, so the invitation passes without a question.
    if (!mayJoinRoom()) return;
    in.readNumber(); // the inviter
    // The name goes into a text that can hold markup, where unescaped characters could be taken
    // for tags.
    const std::string inviter = escapeMarkup(in.readString());
    const int roomId = in.readInt();
    const int copyId = in.readInt();
    const int createTime = in.readInt();
    // The lambda keeps roomId and createTime by value. `deny` comes from offer() and accept():
    // true after a refusal, false once the player really joins.
    offer(questions->dungeon,
          {.text = dungeonInvitationText(word, inviter, CopyTemplateList::getCopy(copyId)),
           .title = LanguageManager::getAlertTitle(),
           .systemId = ModuleType::MULTI_INSTANCE,
           .systemClosedText = word(8),
           .send = [=](bool deny) { MultiDupInviteResponseSocketHandler::send(roomId, createTime, deny); }});
}

void MultiDupInviteResponseSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.dup.MultiDupInviteResponseSocketHandler."};
    noticeNumbered(in.readByte(), word, {.last = 2});
}

void MultiDupWorldSearchRoomSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.dup.MultiDupWorldSearchRoomSocketHandler."};
    // Only the result 0 goes on to the room's fields; any other value ends with text 4.
    if (in.readByte() != 0) return noticeText(word(4));
    const int roomId = in.readInt();
    const int ownRoom = game().multiDupTeamData->roomId;
    // The player's own room is tested first, since the next line would catch it as well. In room
    // 12, a link to 12 gives text 0 and a link to 15 gives text 1. An own id of 0 means no room
    // and passes both tests.
    if (roomId == ownRoom) return noticeText(word(0));
    if (ownRoom != 0) return noticeText(word(1));

    const bool started = in.readBoolean();
    const int createTime = in.readInt();
    // A room whose run hasn't begun is joined at once, without a question.
    if (!started) return MultiDupWorldInviteResponseSocketHandler::send(roomId, createTime);
    questions->startedRoom.ask({.text = word(2), .title = word(3)}, [=](bool agreed) {
        if (!agreed) return;
        stopWalking();
        MultiDupWorldInviteResponseSocketHandler::send(roomId, createTime);
    });
}

void MultiDupWorldInviteRetSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.dup.MultiDupWorldInviteRetSocketHandler."};
    noticeNumbered(in.readByte(), word, {.last = 3});
}

// --- Arena ---

void MultiAthInviteRequestSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.ath.MultiAthInviteRequestSocketHandler."};
    if (!mayJoinRoom()) return;
    in.readNumber(); // the inviter
    const std::string inviter = escapeMarkup(in.readString());
    const int roomId = in.readInt();
    // Not used here, only returned with the answer.
    const int isKF = in.readByte();
    // The comparison is strict: as soon as the count reaches the maximum, text 2 is added as a
    // warning.
    const bool earns = selfPlayer().enterMultiAthTimes < PlayerConfig::MULTI_ATH_MAX_AWARD_TIMES;
    offer(questions->arena,
          {.text = word(0) + inviter + word(1) + (earns ? "" : word(2)),
           .title = word(3),
           .systemId = ModuleType::MULTI_ATHLETICS,
           .systemClosedText = word(4),
           .send = [=](bool deny) { MultiAthInviteResponseSocketHandler::send(roomId, deny, isKF); }});
}

void MultiAthInviteResponseSocketHandler::handlePackage(PackageIn& in)
{
    // The replies to both ways of inviting share the table of codes in getTip().
    MultiAthErrorCodes::showTip(in.readByte());
}

void MultiAthWorldInviteResponseSocketHandler::handlePackage(PackageIn& in)
{
    MultiAthErrorCodes::showTip(in.readByte());
}

std::string MultiAthErrorCodes::getTip(int code)
{
    constexpr Words word{"qorv.core.data.errorCodes.MultiAthErrorCodes."};
    // Pairs of a code and the number of its text. Several codes share a text: 1 and 6 give text 0,
    // 4 and 20 give text 3, 9 and 12 give text 7. Because of this and the gaps, such as 14 to 19,
    // a code can't serve as the number itself.
    constexpr std::pair<int, int> textOfCode[]{{1, 0},   {2, 1},   {3, 2},   {4, 3},   {5, 4},   {6, 0},   {7, 5},
                                               {8, 6},   {9, 7},   {10, 8},  {11, 9},  {12, 7},  {13, 10}, {20, 3},
                                               {21, 11}, {22, 12}, {23, 13}, {24, 14}, {25, 15}, {30, 16}};
    for (const auto& [known, text] : textOfCode)
        if (known == code) return word(text);
    // A code that isn't listed, such as 0, has an empty text.
    return {};
}

void MultiAthErrorCodes::showTip(int code)
{
    noticeText(getTip(code));
}
