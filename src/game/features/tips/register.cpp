/*
 * Hands the Registrar a callback for Moment::models that fills the shared NewTipsUtil with the
 * kinds of tips and then starts listening to tip links.
 */
#include "game/features/tips/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/battleTips.h"
#include "game/features/tips/kinds/buffTips.h"
#include "game/features/tips/kinds/guildTips.h"
#include "game/features/tips/kinds/itemTips.h"
#include "game/features/tips/kinds/mountTips.h"
#include "game/features/tips/kinds/partnerTips.h"
#include "game/features/tips/kinds/simpleTips.h"
#include "game/features/tips/kinds/skillTips.h"
#include "game/features/tips/kinds/suitTips.h"
#include "game/features/tips/kinds/weaponTips.h"
#include "game/features/tips/linkTips.h"

void registerTips(Registrar& add)
{
    add.at(Moment::models, [] {
        // The braced list deduces a single function pointer type, so a new group of kinds must
        // have the same signature as the others.
        for (const auto addKinds : {addSimpleTips, addItemTips, addSkillTips, addBuffTips, addPartnerTips,
                                    addBattleTips, addMountTips, addWeaponTips, addGuildTips, addSuitTips})
            addKinds(NewTipsUtil::getInstance());
        listenToTipLinks();
    });
}
