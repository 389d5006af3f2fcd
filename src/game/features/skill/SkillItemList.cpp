/*
 * Keeps the learned skills and the skill bar as two models whose setters change the data first and
 * emit afterwards, so a listener reads the new state. Skills sit in a plain list that is searched
 * from the front, bar entries in a map by place. The effect for unspent points goes over the
 * navigation bus instead.
 */
#include "game/features/skill/SkillItemList.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/rows.h"
#include "game/core/module/ModuleType.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerTables.h"

#include <algorithm>

void SkillItemList::removeAllSkill()
{
    // A copy: a listener may change the list.
    for (const auto& skill : Skills(skillList)) emit(SkillListUpdateEvent::REMOVE_SKILL, skill->templateId);
}

Ref<SkillItemInfo> SkillItemList::getSkillByTempId(int templateId) const
{
    for (const auto& skill : skillList)
        if (skill->templateId == templateId) return skill;
    // Learned skills come first, so a partner's skill is made up just when the list has none with
    // that id. The new object isn't stored, so a cooldown or lock set on it doesn't show in the
    // next lookup.
    for (const auto& partner : game().partnerList->getInTeamList())
        if (const auto* kind = partner->templateInfo(); kind && kind->xsTemplateId == templateId)
            return create<SkillItemInfo>(templateId, 1);
    return nullptr;
}

SkillItemList::Skills SkillItemList::getSkillByPlace(std::span<const int> places) const
{
    Skills found;
    for (const int place : places) {
        const auto skill = std::ranges::find_if(skillList, [&](const auto& learned) {
            const auto* row = learned->getTemplate();
            // A skill without a table row has no known place and is passed over. If two skills
            // share a place, the one nearer the front of the list is taken.
            return row && row->place == place;
        });
        if (skill != skillList.end()) found.push_back(*skill);
    }
    return found;
}

void SkillItemList::setRestSkillPoint(int points)
{
    restSkillPoint_ = points;
    emit(SkillListUpdateEvent::UPDATE_SKILL_POINT);
}

void SkillItemList::setSkillScheme(int scheme)
{
    skillScheme_ = scheme;
    emit(SkillListUpdateEvent::UPDATE_SKILL_NO);
}

void SkillItemList::setOpenSkillState(int state)
{
    openSkillState_ = state;
    emit(SkillListUpdateEvent::UPDATE_SKILL_OPEN_STATE);
}

void SkillItemList::showPointsEffect() const
{
    bus::navigation().emit(NavigationModuleEvent::SHOW_NAVIGATION_EFFECT,
                           record({{"type", ModuleType::SKILL}, {"param", restSkillPoint_}}));
}

void SkillShortCutList::updateShortCut(int place, int type, int id)
{
    if (id > 0)
        entries_[place] = {type, id};
    else
        entries_.erase(place);
    // Comes after the change, so listeners that look up the place see the new state.
    // updateShortCut(3, 0, -1) erases place 3 and then announces type 0, place 3.
    announce(place, type);
}

void SkillShortCutList::announce(int place, int type)
{
    emit(SkillShortCutListUpdateEvent::UPDATE_SHORTCUT, record({{"type", type}, {"place", place}}));
}

const SkillShortCutList::Entry* SkillShortCutList::getItemIdByPlace(int place) const
{
    return rowAt(entries_, place);
}
