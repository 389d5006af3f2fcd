/*
 * Keeps the held titles in two indexes, by id and by group, plus a list of ids in the order of the
 * server's list. The maps hold pointers to the rows of the title table, so `isUsed` is written to
 * the shared row itself. addTitle() and removeTitle() must change both indexes together.
 */
#include "game/features/player/title/TitleInfo.h"

#include "game/core/common/rows.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

void TitleInfo::addTitle(int id)
{
    auto* title = TitleTemplateList::getTitle(id);
    if (!title) return;
    held_[id] = title;
    groups_[toInt(title->type)].push_back(title);
}

void TitleInfo::removeTitle(int id)
{
    auto* title = getTitle(id);
    if (!title) return;
    title->isUsed = false;
    held_.erase(id);
    const int group = toInt(title->type);
    std::erase(groups_[group], title);
    if (groups_[group].empty()) groups_.erase(group);
}

void TitleInfo::addPanelTitle(int id, bool used)
{
    auto* title = TitleTemplateList::getTitle(id);
    if (!title) return;
    title->isUsed = used;
    addTitle(id);
    if (!holds(panelIds_, id)) panelIds_.push_back(id);
}

void TitleInfo::clearPanelTitles()
{
    // The list is emptied before the loop, which runs over the old ids.
    for (const int id : std::exchange(panelIds_, {})) removeTitle(id);
}

TitleTemplateInfo* TitleInfo::getTitle(int id) const
{
    return rowAt(held_, id);
}

Titles TitleInfo::getTypeTitleArr(int group) const
{
    const auto found = groups_.find(group);
    return found == groups_.end() ? Titles() : found->second;
}

int TitleInfo::getTypeTitleNum(int group) const
{
    size_t count = 0;
    for (const auto& [type, titles] : groups_)
        if (group == 0 || type == group) count += titles.size();
    return static_cast<int>(count);
}

Titles TitleInfo::getTitleArr(int page, int perPage, int tab)
{
    Titles listed;
    if (tab == 0) {
        for (const int id : panelIds_)
            if (auto* title = getTitle(id)) listed.push_back(title);
    } else {
        // A row marked `isShowOnOwn` is listed only while the title is held.
        for (const auto* row : TitleTemplateList::getIndexTitleArr(tab, appendId))
            if (!row->isShowOnOwn || getTitle(row->id)) listed.push_back(TitleTemplateList::getTitle(row->id));
    }
    totalNum = static_cast<int>(listed.size());

    // pageOf() takes pages from 0. Rows with id 0 are dropped after paging, so they still count in
    // `totalNum` and can leave a page shorter.
    Titles shown = pageOf(listed, perPage, int64_t{page} - 1);
    std::erase_if(shown, [](const auto* title) { return title->id == 0; });
    return shown;
}

std::map<int, int> TitleInfo::getUsedTitleAttr() const
{
    std::map<int, int> sums;
    for (const auto& [id, title] : held_)
        for (const auto& effect : title->titleTemplateEffectArr) {
            // Widened so that neither the negation nor the sum overflows an int. A state other
            // than "+" subtracts: "+" 30 and "-" 10 give 20.
            const int64_t value = effect.value;
            sums[effect.type] = toInt32(sums[effect.type] + (effect.state == "+" ? value : -value));
        }
    return sums;
}
