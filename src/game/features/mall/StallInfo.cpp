/*
 * Holds a stall's name, description, wanted items and two logs, and tells listeners about changes
 * through events. Each method changes the data first and emits afterwards, so a listener that
 * reads the stall finds the new state.
 */
#include "game/features/mall/StallInfo.h"

#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/features/item/ItemTemplateInfo.h"

#include <algorithm>

ItemTemplateInfo* StallBuyCellInfo::getTemplateById() const
{
    return ItemTemplateList::getTemplate(templateId);
}

void StallInfo::setStallName(std::string name)
{
    name_ = std::move(name);
    emit(StallDealPanelEvents::STALL_NAME_UPDATE);
}

void StallInfo::setStallContent(std::string content)
{
    content_ = std::move(content);
    emit(StallDealPanelEvents::STALL_CONTENT_UPDATE);
}

// --- Wanted items ---

void StallInfo::addToBegBuyVector(const Ref<StallBuyCellInfo>& cell)
{
    begBuyInfoVector.push_back(cell);
    emit(StallGoodsPanelEvents::STALL_BUY_GOODS_UPDATE, begBuyInfoVector.back()->templateId);
}

StallBuyCellInfo* StallInfo::getBuyItemFromBegBuyVector(int templateId) const
{
    return firstWith(begBuyInfoVector, &StallBuyCellInfo::templateId, templateId);
}

void StallInfo::removeFromBegBuyVector(int templateId)
{
    const auto found = std::ranges::find(begBuyInfoVector, templateId, &StallBuyCellInfo::templateId);
    // Erases only the first item with this id; a later one with the same id stays and is found
    // next time.
    if (found != begBuyInfoVector.end()) begBuyInfoVector.erase(found);
    emit(StallGoodsPanelEvents::STALL_BUY_GOODS_UPDATE, templateId);
}

void StallInfo::updateBegBuyVector(int templateId, int remainCount)
{
    auto* cell = getBuyItemFromBegBuyVector(templateId);
    if (!cell) {
        alert({.text = LanguageManager::getWord("qorv.common.noDataInWaitBuy")});
        return;
    }
    // The count is set even when the item is about to go, so whoever still holds the cell sees 0.
    // The removal emits the event itself, and the return avoids a second one.
    cell->num = remainCount;
    if (remainCount == 0) return removeFromBegBuyVector(templateId);
    emit(StallGoodsPanelEvents::STALL_BUY_GOODS_UPDATE, templateId);
}

void StallInfo::clearBegBuyVector()
{
    while (!begBuyInfoVector.empty()) {
        // The id must be read before pop_back(), which may destroy the cell.
        const int templateId = begBuyInfoVector.back()->templateId;
        begBuyInfoVector.pop_back();
        emit(StallGoodsPanelEvents::STALL_BUY_GOODS_UPDATE, templateId);
    }
}

// --- Logs ---

void StallInfo::addToDealItemVector(const Ref<StallDealItemInfo>& line)
{
    // emplace_back() returns the stored entry, which the event then carries. Both logs use the
    // same event, so a listener has to go by the type of the entry.
    emit(StallDealPanelEvents::STALL_CONTENT_UPDATE, dealItemVector.emplace_back(line));
}

void StallInfo::addToMessageItemVector(const Ref<StallMessageItemInfo>& line)
{
    emit(StallDealPanelEvents::STALL_CONTENT_UPDATE, messageItemVector.emplace_back(line));
}

void StallInfo::clearContentVector()
{
    // These two calls emit nothing themselves, so listeners get one event, once both logs are
    // empty.
    ClearDealItemVector();
    ClearMessageItemVector();
    emit(StallDealPanelEvents::STALL_CLEAR_CONTENT);
}
