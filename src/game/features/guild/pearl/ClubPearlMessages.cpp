/*
 * Turns the server's messages about the guild's pearl into changes of the models, prompts and
 * events. Opening concerns the guild's model and charging the pearl's, while entering and
 * collecting go on as events on the club and scene buses. Entry is checked twice, here before
 * sending and by the server in its answer.
 */
#include "game/features/guild/pearl/ClubPearlMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/pearl/ClubPearlInfo.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

// Tells what the player has earned so far.
struct UpdateClubPearlExpSocketHandler : Handler<ProtocolType::PP_GUILD_PEARL_EXP> {
    void handlePackage(PackageIn& in) override
    {
        // Read into locals first, because C++ doesn't fix the order in which arguments are
        // evaluated and the two numbers could change places.
        const int exp = in.readInt();
        const int experience = in.readInt();
        game().clubPearlInfo->setAchieveNum(exp, experience);
    }
};

} // namespace

void OpenGuildPearlHandler::handlePackage(PackageIn& in)
{
    const Ref<ClubMainInfo> guild = game().clubInfo;
    if (!guild) return;
    guild->changeClubPearlOpenTime(in.readInt());
    // The new time is stored in any case, but a pearl that has already closed gets no prompt.
    // endMembership() cancels the prompt when the player loses the guild.
    if (!guild->getClubPearlHadClose())
        PromptTipUtil::waitSceneModule(PromptTipUtil::CLUB_PEARL, PromptTipUtil::openOne);
}

void EnterGuildPearlHandler::send()
{
    if (ModuleOpenUtil::judgeClubActivityCanEnter()) sendPacket(code);
}

void EnterGuildPearlHandler::handlePackage(PackageIn& in)
{
    // 0 lets the player in, 1 means that the pearl isn't open, and any other result gives the text
    // about the time limit.
    if (const int result = in.readShort())
        return notice(result == 1 ? "tarne.club.notInPearlTime" : "tarne.club.enterTimeLimite");
    if (game().clubInfo) game().clubInfo->clubPearlTipTime = GameTime::currServerTime();
    // Goes out even without guild data; only the time above needs the model.
    bus::club().emit(ClubModuleEvent::ENTER_CLUB_PEARL_SCENE);
}

void UpgradePearlHandler::handlePackage(PackageIn& in)
{
    const int level = in.readShort();
    const int exp = in.readInt();
    const int charging = in.readInt();
    const int64_t chargedBy = in.readNumber();
    const int players = in.readInt();
    // The comparison decides about the notice: charges by other members update the numbers
    // silently.
    game().clubPearlInfo->setData(level, exp, charging, chargedBy == selfPlayer().userId, players);
}

void CollectClubPearSocketHandler::handlePackage(PackageIn& in)
{
    const int collectId = in.readInt();
    const int type = in.readByte();
    const int result = in.readByte();
    // Only an accepted start is announced. Answers with another type or a result other than 0 have
    // no effect here.
    if (type == 0 && result == 0) bus::scene().emit(SceneModuleEvent::START_COLLECT_CLUB_PEARL, collectId);
}

void addClubPearlHandlers(Registrar& add)
{
    add.handler<OpenGuildPearlHandler>();
    add.handler<EnterGuildPearlHandler>();
    add.handler<UpgradePearlHandler>();
    add.handler<UpdateClubPearlExpSocketHandler>();
    add.handler<CollectClubPearSocketHandler>();
}
