/*
 * Answers questions about a skill from its template row and manages the callbacks around its
 * display. The movement checks go through getActType() to mode(), which picks the row's number for
 * the phase. The row is looked up again at each call, so a changed skill id takes effect at once.
 */
#include "game/world/battle/actionInfos.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/characters.h"
#include "game/core/service/settings.h"
#include "game/world/battle/SkillTables.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "runtime/host/errors.h"

using namespace SkillActionType;
using namespace SkillPhraseType;

const SkillActionTemplateInfo* BaseBattleActionInfo::getTemplate() const
{
    return SkillActionTemplateList::getSkillActionInfo(skill);
}

int BaseBattleActionInfo::mode(int phase) const
{
    const auto* row = getTemplate();
    // Without a row the result is 0, which is the standing mode in all three phases, so an unknown
    // skill moves nobody. Otherwise 302 means action 2 with model effect 3.
    if (!row) return 0;
    switch (phase) {
    case CHARGE_PHRASE:
        return row->chargeMode;
    case ATTACK_PHRASE:
        return row->attackMode;
    case RETREAT_PHRASE:
        return row->retreatMode;
    default:
        return 0;
    }
}

bool BaseBattleActionInfo::chargeIsMove() const
{
    const int type = getActType(CHARGE_PHRASE);
    // Relies on the order of the enum: the four modes that end in front of someone are 1 to 4, and
    // CHARGE_VANISH, 5, stays out.
    return type >= CHARGE_RUN_INTO_TARGET_FACE && type <= CHARGE_VANISH_TO_CORWD_FACE;
}

bool BaseBattleActionInfo::attackIsMove() const
{
    const int type = getActType(ATTACK_PHRASE);
    return type == ATTACK_MOVE_TO_TARGET || type == ATTACK_MOVE_TO_CROWND_FACE;
}

bool BaseBattleActionInfo::retreatIsMove() const
{
    return getActType(RETREAT_PHRASE) == RETREAT_RUN_BACK;
}

ActionViewInfo::ActionViewInfo(int skillId)
{
    skill = skillId;
}

ActionViewInfo::~ActionViewInfo() = default;

void ActionViewInfo::setPoint(Point selfPoint, Point targetPoint)
{
    direct = DirectType::checkDir(selfPoint, targetPoint);
}

bool ActionViewInfo::hasEffect() const
{
    if (game().setting->getById(SettingType::SKILL_EFFECT)->param() == 1) return false;
    const auto* row = getTemplate();
    if (!row || !(row->castEffectId || row->bulletEffectId || row->hitEffectId || row->friendlyHitEffectId))
        return false;
    if (!row->isLegitimate) trace("技能动作配置表不合法 : " + std::to_string(skill));
    return row->isLegitimate;
}

void ActionViewInfo::dispose()
{
    hitCallback = nullptr;
    countCallback = nullptr;
}

void CastActionInfo::doCast() const
{
    // A copy: the call may dispose of this record.
    if (const Fn call = castCallBack_) call();
}
