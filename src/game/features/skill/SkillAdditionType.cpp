/*
 * Turns the numeric type of a skill addition into the word that the player reads, and tells
 * whether a number belongs beside it. `getStringByType` first replaces the one type that depends
 * on the career, then searches a fixed list for the language key and fetches its word.
 * `needShowNum` judges the type alone and does not consult that list, so a new type has to be
 * considered in both places. Nothing is kept between calls.
 */
#include "game/features/skill/SkillAdditionType.h"

#include "game/core/common/characters.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

namespace SkillAdditionType {

namespace {

// Pairs a type with the key of its word. Types that look alike are separate rows: `WEAK` has
// `weak` and `WEEK` has `weakDown`, `ACTOR_DUCK` has `duck3` and `DUCK` has `geDang`. `ATTACK` has
// `attackYao` and stands with the attacks on humans, beasts and ghosts. Keys are passed on letter
// for letter and need not match the constant, as `RUIN_HELMET` with `ruinHemmet` shows, so
// respelling a key here alone would ask for a different word.
constexpr std::pair<int, std::string_view> nameKeys[]{
    {ACTOR_ATTACK, "qorv.common.physicalAttack"},
    {ACTOR_DEFENCE, "qorv.common.physicalDefense"},
    {ACTOR_HURT, "qorv.common.physicalHurt"},
    {ACTOR_MUMPATTACK, "qorv.common.mumpAttack"},
    {ACTOR_MAGICATTACK, "qorv.common.magicAttack"},
    {ACTOR_FARATTACK, "qorv.common.farAttack"},
    {ACTOR_MUMPDEFENCE, "qorv.common.mumpDefence2"},
    {ACTOR_MAGICDEFENCE, "qorv.common.magicDefence2"},
    {ACTOR_FARDEFENCE, "qorv.common.farDefence2"},
    {ACTOR_MUMPHURT, "qorv.common.mumpHurt"},
    {ACTOR_MAGICHURT, "qorv.common.magicHurt"},
    {ACTOR_FARHURT, "qorv.common.farHurt"},
    {ACTOR_HP, "qorv.common.lifeUpLine"},
    {ACTOR_MP, "qorv.common.mpUpLine"},
    {ACTOR_POWERHIT, "qorv.common.powerHit3"},
    {ACTOR_DELIGENCY, "qorv.common.deligency3"},
    {ACTOR_HITTARGET, "qorv.common.hittargeth"},
    {ACTOR_DUCK, "qorv.common.duck3"},
    {MUMP_FECTH, "qorv.common.mumpFetch"},
    {FAR_FECTH, "qorv.common.farFetch"},
    {MAGIC_FECTH, "qorv.common.magicFetch"},
    {ATTACK_WIN, "qorv.common.vindictiveAttack2"},
    {DEFENCE_WIN, "qorv.common.vindictiveDefense2"},
    {HP_BACK_SPEED, "qorv.common.lifeBackSpeed"},
    {MP_BACK_SPEED, "qorv.common.mpBackSpeed"},
    {ATTACK_VS_HUMAN, "qorv.common.attackHuman"},
    {ATTACK_VS_BEAST, "qorv.common.attackBeast"},
    {ATTACK_VS_GHOST, "qorv.common.attackGhost"},
    {ATTACK, "qorv.common.attackYao"},
    {DEFENCE_VS_HUMAN, "qorv.common.defenseHuman"},
    {DEFENCE_VS_BEAST, "qorv.common.defenseBeast"},
    {DEFENCE_VS_GHOST, "qorv.common.defenseGhost"},
    {DEFENCE_VS_DEVIL, "qorv.common.defenseYao"},
    {HURT_VS_HUMAN, "qorv.common.hurtHuman"},
    {HURT_VS_BEAST, "qorv.common.hurtBeast"},
    {HURT_VS_GHOST, "qorv.common.hurtGhost"},
    {HURT_VS_DEVIL, "qorv.common.hurtYao"},
    {HURT_TO_XIANGWU, "qorv.common.hurtShangWu"},
    {HURT_TO_XIAOYAO, "qorv.common.hurtXiaoYao"},
    {HURT_TO_LIUXING, "qorv.common.hurtLIuXing"},
    {HURT_BY_XIANGWU, "qorv.common.hurtByShangWu"},
    {HURT_BY_XIAOYAO, "qorv.common.hurtByXiaoYao"},
    {HURT_BY_LIUXING, "qorv.common.hurtByLiuXing"},
    {DUCK, "qorv.common.geDang"},
    {ATTACK_SPEED, "qorv.common.attackSpeed"},
    {SPEED, "qorv.common.moveSpeed"},
    {CARRAY_PARALYSIS_STATE, "qorv.common.carrayParalysis"},
    {CARRAY_SLEEP_STATE, "qorv.common.carraySleep"},
    {CARRAY_CURSE_STATE, "qorv.common.carrayCurse"},
    {CARRAY_CLOSE_FOOT, "qorv.common.carrayCloseFoot"},
    {CARRAY_CLOSR_SKILL, "qorv.common.carrayCloseSkill"},
    {CARRAY_PARALYSIS_RESISTANCE_STATE, "qorv.common.carrayParalysisResistance"},
    {CARRAY_SLEEP_RESISTANCE_STATE, "qorv.common.carraySleepResistance"},
    {CARRAY_CURSE_RESISTANCE_STATE, "qorv.common.carrayCurseResistance"},
    {CARRAY_CLOSE_RESISTANCE_FOOT, "qorv.common.carrayCloseFootResistance"},
    {CARRAY_CLOSR_RESISTANCE_SKILL, "qorv.common.carrayCloseSkillResistance"},
    {DOUBLE_SIT_GET_LIFEEXP, "qorv.common.doubleSitGetLifeExp"},
    {SIT_GET_LIFEEXP, "qorv.common.sitGetLifeExp"},
    {DOUBLE_SIT_GET_EXP, "qorv.common.doubleSitGetExp"},
    {SIT_GET_EXP, "qorv.common.sitGetExp"},
    {STRONG_DOWM, "qorv.common.strongHitDown"},
    {INVINCEBLE, "qorv.common.invinceble"},
    {HARD_LINE, "qorv.common.hardLine"},
    {SLEEP, "qorv.common.sleep"},
    {CLOSR_FOOT, "qorv.common.closeFoot"},
    {POISIONING, "qorv.common.poisioning"},
    {RUIN_HELMET, "qorv.common.ruinHemmet"},
    {WEAK, "qorv.common.weak"},
    {MAD_CATTLE, "qorv.common.madcattle"},
    {REDUCE_SPEED, "qorv.common.speedDown"},
    {ADD_SPEED, "qorv.common.speedUp"},
    {RAGE, "qorv.common.rage"},
    {DULL, "qorv.common.dull"},
    {LIFE_REPLY, "qorv.common.lifeReback"},
    {MAGIC_REPLY, "qorv.common.mpReback"},
    {BLOOD, "qorv.common.blood"},
    {WEEK, "qorv.common.weakDown"},
    {FREEZE, "qorv.common.freeze"},
    {MORE_EXPERIENCE, "qorv.common.multiExp"},
    {TARGET_ATTACK, "qorv.common.attackTarget"},
    {TARGET_DEFENCE, "qorv.common.defenseTarget"},
    {TARGET_HITTARGET, "qorv.common.hitTarget"},
    {TARGET_DUCK, "qorv.common.duckTarget"},
    {TARGET_DELIGENCY, "qorv.common.delicencyTarget"},
    {TARGET_POWERHIT, "qorv.common.powerHitTarget"},
    {TARGET_KEEPOFF, "qorv.common.keepoffTarget"},
    {TARGET_MUMPATTACK, "qorv.common.mumpAttackTarget"},
    {TARGET_FARATTACK, "qorv.common.farAttackTarget"},
    {TARGET_MAGICATTACK, "qorv.common.magicAttackTarget"},
    {TARGET_MUMPDEFENCE, "qorv.common.mumpDefenseTarget"},
    {TARGET_FARDEFENCE, "qorv.common.farDefenseTarget"},
    {TARGET_MAGICDEFENCE, "qorv.common.magicDefenseTarget"},
    {TARGET_MUMPAVOIDINHURT, "qorv.common.mumpAvoidTarget"},
    {TARGET_FARAVOIDINHURT, "qorv.common.farAvoidTarget"},
    {TARGET_MAGICAVOIDINHURT, "qorv.common.magicAvoidTarget"},
    {TARGET_HP, "qorv.common.targetLife"},
    {TARGET_MP, "qorv.common.targetMp"},
    {TARGET_SPEED, "qorv.common.targetMoveSpeed"},
    {TARGET_ATTACKSPEED, "qorv.common.targetAttackSpeed"},
    {TARGET_RELIVE, "qorv.common.targetRelive"},
    {CLUB_EXP, "qorv.common.clubExp"},
    {CLUB_TRANSPORT, "qorv.common.openClubTransport"},
    {CANCELTARGETACTION, "qorv.common.breakSkill"},
    {HITDOWN, "qorv.common.hitDown"},
    {SLOW, "qorv.common.slow"},
    {REPEL, "qorv.common.repel"},
    {POISON, "qorv.common.poison"},
};

// Picks the attack type that belongs to a career. Its three results all have rows in the list
// above, which the caller relies on to find a word.
int attackOf(int career)
{
    switch (career) {
    case CareerType::WUSHENG:
        return ACTOR_MUMPATTACK;
    case CareerType::FEIYU:
        return ACTOR_MAGICATTACK;
    case CareerType::TIANSHI:
        return ACTOR_FARATTACK;
    default:
        // The caller does not test for this 0 but searches the list for it as for any other type.
        return 0;
    }
}

} // namespace

std::string getStringByType(int type)
{
    // `ATTACK_ATTR` has no row of its own, so it must be replaced before the search. For a player
    // of career `WUSHENG` it becomes `ACTOR_MUMPATTACK` and ends at the key
    // `qorv.common.mumpAttack`. The career is that of the player at this client, whoever's skill
    // is being described.
    if (type == ATTACK_ATTR) type = attackOf(selfPlayer().getCareer());
    // The first match ends the search, so a second row for the same type would have no effect. The
    // word is fetched anew at each call, which is why the list can be a constant.
    for (const auto& [code, key] : nameKeys)
        if (code == type) return LanguageManager::getWord(key);
    // A type without a row gives an empty string and no error, so a caller that builds a line of
    // text has to expect one without a name.
    return {};
}

bool needShowNum(int type)
{
    // These types have a name but no amount to show, so `SLOW` gives false and `SPEED` gives true.
    // The answer is true for any type not listed, even one that `getStringByType` has no word for,
    // so a new type without an amount must be added here.
    constexpr int withoutValue[]{TARGET_RELIVE, HITDOWN, SLOW, REPEL, POISON};
    return !holds(withoutValue, type);
}

} // namespace SkillAdditionType
