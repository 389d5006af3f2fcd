/*
 * Lets the mall tests write table rows and packet records by naming just the values they care
 * about. The row structs lay their members out in column or wire order. The Mall fixture then
 * loads the results as tables or feeds them to the game as received packets.
 */
#pragma once

#include "game/features/player/SelfPlayerInfo.h"
#include "support/LoggedInGame.h"
#include "support/columns.h"
#include "support/itemRecords.h"

enum Currency : int { copper = 1, ingots = 2, vouchers = 3 };

// A row of MallTemplateList.txt.
struct GoodsRow {
    int id = 0;
    std::string tabs = "1";
    int item = 0;
    int currency = ingots;
    int price = 10;
    int index = 0;
    int state = 0;

    // The column before the price is the original price, here twice the price: 20 and 10 by
    // default.
    Fields fields() const { return {id, tabs, item, i8(state), i8(currency), 2 * price, price, index, 99}; }
};

// A discount as it stands in packets.
struct OfferRecord {
    int uid = 0;
    int item = 0;
    int price = 5;
    int left = 9;
    int priority = 0;
    int type = 1;

    Fields fields() const { return {uid, item, 0, 0, 2 * price, price, left, i8(0), priority, i8(type)}; }
};

template <class Row> std::vector<Fields> rowsOf(const std::vector<Row>& rows)
{
    return column(rows, &Row::fields);
}

struct Mall : LoggedInGame {
    static void addItems(const std::vector<ItemRow>& items) { table("ItemTemplateList.txt", itemRows(items)); }
    static void addGoods(const std::vector<GoodsRow>& goods) { table("MallTemplateList.txt", rowsOf(goods)); }
    void offer(const std::vector<OfferRecord>& offers) { receive(44004, counted(rowsOf(offers))); }

    void fillBag(const std::vector<ItemRecord>& items)
    {
        std::vector<Fields> places;
        places.reserve(items.size());
        // The place is read before the push, so items take places 0, 1, 2 in the order given.
        for (const auto& item : items) places.push_back(item.at(1, static_cast<int>(places.size())));
        receive(14006, counted(places));
    }
};
