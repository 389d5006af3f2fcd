/*
 * Keeps the table of goods for the mystic shop and works out which of them the player can see at
 * the moment. setup() loads the rows, and getShowList() filters them by platform, server, career,
 * level and time before it turns them into items. Whether an offer is open is worked out from the
 * server's clock at each call, so the answer changes without a reload. Rows of the type byServer
 * depend on the list in MysticShopInfo instead.
 */
#include "game/features/mall/MysteriousMallTemplateList.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "game/core/common/tables.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mall/MysticShopInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

#include <cmath>

namespace {

// Differences between dates are in milliseconds.
constexpr double minute = 60'000;
constexpr std::string_view everybody = "all";

PerGame<Table<int, MysteriousMallTemplateInfo>> rows;

// Reads a list such as ["a","b"]. Returns none for "all".
std::optional<Texts> quotedList(std::string_view text)
{
    if (text == everybody) return std::nullopt;
    Texts names;
    for (const auto& quoted : enclosedTexts(text)) names.emplace_back(inner(quoted));
    return names;
}

bool admits(const auto& list, const auto& value)
{
    // A missing list and an empty one are opposites: the first admits everybody, the second
    // nobody.
    return !list || holds(*list, value);
}

bool isDisplayed(const MysteriousMallTemplateInfo& row)
{
    const auto& player = selfPlayer();
    // Both ends of the level range count: a row from 10 to 20 is shown at level 10 and at level
    // 20.
    return row.index > 0 && admits(row.platForm, game().platform) && admits(row.serverId, game().tmpSite)
           && admits(row.careerList, player.career) && player.level() >= row.fromLv && player.level() <= row.toLv
           && row.isShow();
}

} // namespace

void MysteriousMallTemplateInfo::parseData(ByteReader& row)
{
    uniqueId = row.i32();
    fromLv = row.i32();
    toLv = row.i32();
    itemList = enclosedInts(row.text());
    displayList = listedInts(row.text());
    index = row.i32();
    broadcast = row.i8();
    showType = row.i8();
    triggerDay = row.i32();
    // The text is read for every type, since the next column would otherwise be misread. Only
    // onDate rows turn it into a date, which is why showType must be read before.
    if (const auto start = row.text(); showType == onDate) start_ = localTime(enclosedInts(start));
    lastMinute = row.i32();
    platForm = quotedList(row.text());
    serverId = quotedList(row.text());
    if (const auto careers = row.text(); careers != everybody) careerList = enclosedInts(careers);
    loop = row.i32();
}

Date MysteriousMallTemplateInfo::latestStart() const
{
    constexpr int farthestDay = 1'000'000;
    const auto opened = Date(config().OPEN_SERVER_TIME).local();
    const Date first =
        localTime(opened.year, opened.month, opened.day + std::clamp(triggerDay, -farthestDay, farthestDay) - 1);
    const double since = GameTime::currServerDate() - first;
    // Written as a negation so that NaN, for which every comparison is false, also ends here.
    if (!(since > 0)) return {};
    // The next offer starts `loop` minutes after the last one ended, so both times make up the
    // period. With a loop of 60 and a length of 30 it is 90 minutes; 200 minutes after the first
    // start the remainder is 20, and the latest offer began at minute 180.
    const double period = loop * minute + lastMinute * minute;
    return loop > 0 && period > 0 ? first + (since - std::fmod(since, period)) : first;
}

bool MysteriousMallTemplateInfo::isShow() const
{
    const auto openSince = [this](Date start) {
        const double since = GameTime::currServerDate() - start;
        // The last moment still counts as open. With an invalid start the difference is NaN, both
        // comparisons fail and the offer is closed.
        return since >= 0 && since <= lastMinute * minute;
    };
    switch (showType) {
    case always:
        return true;
    case onDate:
        return openSince(start_);
    case afterOpening:
        return openSince(latestStart());
    case byServer:
        return holds(game().mysticShopInfo->serverItems, uniqueId);
    default:
        return false;
    }
}

Date MysteriousMallTemplateInfo::startDate() const
{
    return showType == afterOpening ? latestStart() : start_;
}

Date MysteriousMallTemplateInfo::endDate() const
{
    return startDate() + lastMinute * minute;
}

void MysteriousMallTemplateList::setup(ByteReader& in)
{
    // Reads into a table of its own, so that a failed load leaves the old rows in use. After a
    // successful one, pointers from getTemplate() must be fetched again.
    Table<int, MysteriousMallTemplateInfo> read;
    const bool ok = readTable(in, AlertTitle::none, [&](ByteReader& row) {
        MysteriousMallTemplateInfo goods;
        goods.parseData(row);
        read.add(goods.uniqueId, goods);
    });
    if (ok) rows() = std::move(read);
}

const MysteriousMallTemplateInfo* MysteriousMallTemplateList::getTemplate(int uniqueId)
{
    return rows->find(uniqueId);
}

std::vector<ItemTemplateInfo*> MysteriousMallTemplateList::getShowList()
{
    auto displayed = rowsWhere(rows(), isDisplayed);
    sortBy(displayed, asc(&MysteriousMallTemplateInfo::index));
    std::vector<ItemTemplateInfo*> items;
    // One row can add several items, in the order of its displayList. Ids without a template are
    // skipped.
    for (const auto* row : displayed)
        for (const int id : row->displayList)
            if (auto* item = ItemTemplateList::getTemplate(id)) items.push_back(item);
    return items;
}

bool MysteriousMallTemplateList::getIsBroadcast(int templateId)
{
    // Looks in itemList, not in displayList, and checks neither the time nor who may see the row.
    return firstWhere(rows(), [templateId](const auto& row) {
        return (row.broadcast == 1 || row.broadcast == 3) && holds(row.itemList, templateId);
    });
}
