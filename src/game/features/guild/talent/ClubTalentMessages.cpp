#include "game/features/guild/talent/ClubTalentMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/Registrar.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

// Fills the held list when it is the player's own. Other lists are new, and only the listeners of their event get them.
template <class Talents> void readInto(const LazySlot<Talents>& own, bool isOwn, int64_t id, PackageIn& in)
{
    const Ref<Talents> talents = isOwn ? Ref<Talents>(own.get()) : create<Talents>();
    talents->setData(id, in);
}

} // namespace

void PlayerTalentSkillInfoHandler::handlePackage(PackageIn& in)
{
    const int64_t playerId = in.readNumber();
    readInto(game().playerClubTalentSkill, playerId == selfPlayer().userId, playerId, in);
}

void ClubTalentSkillHandler::handlePackage(PackageIn& in)
{
    const int64_t clubId = in.readNumber();
    readInto(game().clubTalentSkill, game().clubInfo && game().clubInfo->clubID == clubId, clubId, in);
}

// A packet without a talent activates all of them.
void ActivateTalentSkillHandler::setActivate(int skillId, bool isAll)
{
    constexpr int code = ProtocolType::PP_ACTIVATE_TALENT_SKILL;
    if (isAll)
        sendPacket(code);
    else
        sendPacket(code, skillId);
}

void addClubTalentHandlers(Registrar& add)
{
    add.handler<PlayerTalentSkillInfoHandler>();
    add.handler<ClubTalentSkillHandler>();
}
