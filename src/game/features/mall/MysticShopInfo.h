#pragma once

#include "game/core/bus/DataEvent.h"

#include <array>
#include <map>

class PackageIn;

struct MysticShopItemInfo {
    int seqId = 0;
    int templateId = 0;
    int pirce = 0;
    int hasBought = 0;
};

// An entry of the shop's history. Only the server and the module know what the fields after `id` mean.
struct MysticShopHistory {
    int id = 0;
    int64_t number = 0;
    std::string text;
    int kind = 0;
    std::array<int, 4> values{};
};

class MysticShopInfo : public Model {
public:
    static constexpr size_t SHOW_NUM = 20; // entries of the history that are kept

    // Replaces the slots and adds new entries to the history.
    void parseData(PackageIn& in);
    const MysticShopItemInfo* getItem(int seqId) const;
    const MysticShopHistory* getHis(int hisId) const;

    // Call these after changing the lists. They sort the ids; setShowHisList() also drops the oldest entries beyond
    // SHOW_NUM.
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
