/*
 * Collects reward lines by reward type and then by floor, merging lines of the same template.
 * Adding creates the missing levels of the map, while the lookups never do. The description is
 * built from the stored lines and leaves them sorted.
 */
#include "game/features/tower/TowerRewardList.h"

#include "game/core/common/types/CategoryType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

void TowerRewardList::addRewardInfo(int rewardType, const TowerRewardItemInfo& rewardInfo)
{
    Lines& lines = types_[rewardType][rewardInfo.floor];
    // Lines match by template alone. Adding 2 of a template that already has 3 leaves one line
    // with 5.
    const auto same = std::ranges::find(lines, rewardInfo.templateID, &TowerRewardItemInfo::templateID);
    if (same == lines.end())
        lines.push_back(rewardInfo);
    else
        same->num = wrappedSum(same->num, rewardInfo.num);
}

void TowerRewardList::cleanFloorRewardInifo(int rewardType, int floor)
{
    // Only the floor is removed. The type stays in the map, even with no floors left.
    if (auto* floors = getRewardInfo(rewardType)) floors->erase(floor);
}

TowerRewardList::Floors* TowerRewardList::getRewardInfo(int rewardType)
{
    const auto found = types_.find(rewardType);
    return found == types_.end() ? nullptr : &found->second;
}

TowerRewardList::Lines* TowerRewardList::getFloorRewardInfo(int rewardType, int floor)
{
    auto* floors = getRewardInfo(rewardType);
    // The test comes first because at() throws for a missing floor.
    return floors && floors->contains(floor) ? &floors->at(floor) : nullptr;
}

std::string TowerRewardList::getRewardHtmlDesc(int rewardType, int floor)
{
    auto* lines = getFloorRewardInfo(rewardType, floor);
    if (!lines) return "";
    sortBy(*lines, asc(&TowerRewardItemInfo::templateID));

    // With an empty separator the final cut is skipped, as it would take the last digit of an
    // amount.
    const auto separator = LanguageManager::getWord("qorv.core.data.tower.TowerRewardList.lan0");
    std::string html;
    for (const auto& line : *lines) {
        const auto* item = ItemTemplateList::getTemplate(line.templateID);
        // A template without an item is left out of the text, but its line stays in the list.
        if (!item) continue;
        html += "<font color='#" + std::string(CategoryType::getQualityColorString(item->quality)) + "'>";
        html += item->name() + "x" + std::to_string(line.num) + separator;
    }
    // The separator ends with a mark that is left out after the last line.
    return separator.empty() ? html : std::string(inner(html, 0, 1));
}
