/*
 * Takes over the mystic shop's state from a packet. The slots are replaced each time, while the
 * history grows by unknown entries and is then cut to the highest ids. Each list of ids belongs to
 * a map with the same keys, so the two must be changed together.
 */
#include "game/features/mall/MysticShopInfo.h"

#include "game/core/common/rows.h"
#include "game/core/net/readList.h"

#include <algorithm>

namespace {

MysticShopItemInfo readSlot(PackageIn& in)
{
    MysticShopItemInfo slot;
    slot.seqId = in.readByte();
    slot.templateId = in.readInt();
    slot.pirce = in.readInt();
    slot.hasBought = in.readByte();
    return slot;
}

MysticShopHistory readHistory(PackageIn& in)
{
    MysticShopHistory line;
    line.id = in.readInt();
    line.number = in.readNumber();
    line.text = in.readString();
    line.kind = in.readByte();
    for (int& value : line.values) value = in.readInt();
    return line;
}

} // namespace

void MysticShopInfo::parseData(PackageIn& in)
{
    const auto slots = readList(in, readSlot);
    const auto lines = readList(in, readHistory);
    refreshDeadLine = in.readInt();
    freeRefeshTime = in.readByte();
    totalFreeTime = in.readByte();

    itemList.clear();
    itemDic.clear();
    for (const auto& slot : slots) {
        itemList.push_back(slot.seqId);
        itemDic[slot.seqId] = slot;
    }
    // An entry that is already known is kept as it is, and its id isn't listed a second time.
    for (const auto& line : lines)
        if (historyDic.try_emplace(line.id, line).second) historyList.push_back(line.id);
    setShowHisList();
    setItemList();
}

const MysticShopItemInfo* MysticShopInfo::getItem(int seqId) const
{
    return rowAt(itemDic, seqId);
}

const MysticShopHistory* MysticShopInfo::getHis(int hisId) const
{
    return rowAt(historyDic, hisId);
}

void MysticShopInfo::setItemList()
{
    std::ranges::sort(itemList);
}

void MysticShopInfo::setShowHisList()
{
    // Sorting must come first, because the cut takes the front of the list: of 23 entries the
    // three lowest ids go. The map is cleared of them before the list, which supplies the ids.
    std::ranges::sort(historyList);
    if (historyList.size() <= SHOW_NUM) return;
    const auto kept = historyList.end() - SHOW_NUM;
    for (auto id = historyList.begin(); id != kept; ++id) historyDic.erase(*id);
    historyList.erase(historyList.begin(), kept);
}
