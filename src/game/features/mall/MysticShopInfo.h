#pragma once

#include "game/core/bus/DataEvent.h"

#include <array>
#include <map>

class PackageIn;

// A slot of the mystic shop.
struct MysticShopItemInfo {
    int seqId = 0;
    int templateId = 0;
    int pirce = 0;
    int hasBought = 0;
};

// A line of its history. What the fields after the id mean is between the server and the module.
struct MysticShopHistory {
    int id = 0;
    int64_t number = 0;
    std::string text;
    int kind = 0;
    std::array<int, 4> values{};
};

// The state of the mystic shop.
class MysticShopInfo : public Model {
public:
    static constexpr size_t SHOW_NUM = 20; // lines of history

    // Replaces the slots, and adds to the history.
    void parseData(PackageIn& in);
    const MysticShopItemInfo* getItem(int seqId) const;
    const MysticShopHistory* getHis(int hisId) const;

    // For who has changed the lists: sorts them, and drops the oldest of too many lines.
    void setItemList();
    void setShowHisList();

    std::vector<int> itemList; // keys of itemDic, ascending
    std::map<int, MysticShopItemInfo> itemDic;
    std::vector<int> historyList; // keys of historyDic, ascending
    std::map<int, MysticShopHistory> historyDic;
    int refreshDeadLine = 0;
    int freeRefeshTime = 0; // free refreshes left
    int totalFreeTime = 0;
    std::vector<int> serverItems; // rows of the table that the server has switched on; the module fills it
};
