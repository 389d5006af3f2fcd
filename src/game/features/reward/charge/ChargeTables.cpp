/*
 * Loads four reward tables from binary data and answers lookups in them. Each setup() reads its
 * rows field by field in the stored order and adds them to the shared `tables`, so it has to run
 * before the lookups of its list can find anything. The lookups return pointers or references
 * instead of building new rows, and callers must allow for null where a pointer is returned.
 */
#include "game/features/reward/charge/ChargeTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/text.h"

namespace {

struct Tables {
    Table<int, AccConsumeAwardInfo> spending;
    Table<std::pair<int, int>, CircleChargeSpendInfo> cycles; // by type and level
    // By operator first, then by the index of the pack.
    std::map<std::string, Table<int, FeedbackTemplateInfo>> packs;
    Table<int, ChargeFeedbackInfo> returns;
    // Counts the rows read by the last setup(), and length() returns it.
    int returnRows = 0;
};
PerGame<Tables> tables;

// Reads "[{1001,2},{1002,3}]". The square brackets may be missing.
std::vector<FeedbackTemplateInfo::Item> packItems(std::string_view text)
{
    std::vector<FeedbackTemplateInfo::Item> items;
    // Splitting the example at "{" gives an empty piece, "1001,2}," and "1002,3}". The empty one
    // is skipped and the others are cut at "}", which leaves "1001,2" and "1002,3". A piece
    // without "}" is used whole.
    for (const auto& piece : split(inner(text), "{")) {
        if (piece.empty()) continue;
        const Texts fields = split(piece.substr(0, piece.find('}')), ",");
        items.push_back({.templateId = intAt(fields, 0), .num = intAt(fields, 1)});
    }
    return items;
}

} // namespace

// --- Spending ---

void AccConsumeAwardList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        AccConsumeAwardInfo step;
        step.id = row.i8();
        step.dropId = row.i32();
        step.needYuanBao = row.i32();
        step.worthYuanBao = row.i32();
        tables->spending.add(step.id, step);
    });
}

const AccConsumeAwardInfo* AccConsumeAwardList::getTemplate(int id)
{
    return tables->spending.find(id);
}

const Table<int, AccConsumeAwardInfo>& AccConsumeAwardList::getAwardByYuanbao(int spent)
{
    // This writes to the shared rows, so the flags last until the next call with another amount.
    // Having spent 500 marks a step that needs 500, but not one that needs 501.
    for (auto& [id, step] : tables->spending) step.hasGet = spent >= step.needYuanBao;
    return tables->spending;
}

// --- Cycles ---

void CircleChargeSpendList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        CircleChargeSpendInfo cycle;
        cycle.type = row.i8();
        cycle.level = row.i32();
        for (const auto& [itemId, count] : intPairs(row.text()))
            cycle.dropVector.push_back({.itemID = itemId, .originalNum = count});
        tables->cycles.add({cycle.type, cycle.level}, cycle);
    });
}

const CircleChargeSpendInfo* CircleChargeSpendList::getTemplate(int type, int level)
{
    // Picks the last matching row in table order. With levels 0, 10 and 20 in ascending order,
    // level 15 gets the row of 10.
    const auto reached =
        rowsWhere(tables->cycles, [&](const auto& row) { return row.type == type && row.level <= level; });
    // A row at level 0 matches any level from 0 up, so this fallback can find one just for a
    // negative level.
    return reached.empty() ? tables->cycles.find({type, 0}) : reached.back();
}

// --- The operators' packs ---

void FeedbackTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        FeedbackTemplateInfo pack;
        pack.index = row.i8();
        pack.platForm = row.text();
        pack.lowerBound = row.i32();
        pack.upperBound = row.i32();
        pack.itemList = packItems(row.text());
        // The operator gets an entry even if the pack has no items and isn't added, so
        // getPackDict() can return an empty table for it.
        auto& ofOperator = tables->packs[pack.platForm];
        if (!pack.itemList.empty()) ofOperator.add(pack.index, pack);
    });
}

const Table<int, FeedbackTemplateInfo>* FeedbackTemplateList::getPackDict(const std::string& platForm)
{
    return rowAt(tables->packs, platForm);
}

const FeedbackTemplateInfo* FeedbackTemplateList::getPackByIndex(const std::string& platForm, int index)
{
    const auto* packs = getPackDict(platForm);
    // Null stands for an unknown operator as well as for an unknown index.
    return packs ? packs->find(index) : nullptr;
}

// --- Returns ---

void ChargeFeedbackList::setup(ByteReader& in)
{
    // Starts again at zero, or a second load would add its rows to the former count.
    tables->returnRows = 0;
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ChargeFeedbackInfo step;
        step.index = row.i8();
        step.conditionValue = row.i32();
        step.feedbackValue = row.i32();
        tables->returns.add(step.index, step);
        ++tables->returnRows;
    });
}

const ChargeFeedbackInfo* ChargeFeedbackList::getTemplate(int index)
{
    return tables->returns.find(index);
}

const Table<int, ChargeFeedbackInfo>& ChargeFeedbackList::list()
{
    return tables->returns;
}

int ChargeFeedbackList::length()
{
    return tables->returnRows;
}
