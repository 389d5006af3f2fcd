/*
 * Keeps what the server tells about the player's sign-ins and about missed activities that can be
 * made up for. Each half has a function that reads a packet into a local value and then replaces
 * the stored one, and getters that read the stored value. The getters return references or
 * pointers into that storage, so callers should ask again after a new packet instead of keeping
 * them.
 */
#include "game/features/reward/daily/SignData.h"

#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/net/readList.h"
#include "runtime/base/dates.h"
#include "runtime/base/lists.h"

namespace {

struct SignIns {
    std::vector<Date> days;
    std::vector<SignData::Award> awards;
    int month = 1;
};
PerGame<SignIns> signIns;

struct Regains {
    std::vector<ActivityRegainItem> items;
    bool isInit = false;
    uint32_t gameInitTime = 0;
};
PerGame<Regains> regains;

SignData::Award readAward(PackageIn& in)
{
    SignData::Award award;
    award.id = in.readByte();
    award.state = in.readByte();
    return award;
}

ActivityRegainItem readRegain(PackageIn& in)
{
    ActivityRegainItem item;
    item.systemId = in.readInt();
    item.seq = in.readByte();
    item.count = in.readByte();
    item.regainYubao = in.readShort();
    item.regainFreePercent = in.readByte();
    // A count of 0 or less leaves `awards` empty. The id is read in a statement of its own because
    // an assignment evaluates its right side first, which would swap the two numbers. If an id
    // comes twice, the later amount stays.
    for (int left = in.readShort(); left > 0; --left) {
        const int templateId = in.readInt();
        item.awards[templateId] = in.readInt();
    }
    return item;
}

bool hasTimesLeft(const ActivityRegainItem& item)
{
    return item.count > 0;
}

} // namespace

// --- Sign-ins ---

void SignData::init(PackageIn& in)
{
    // Starts from the month known so far, so that an empty or shorter list of days can't lower it.
    SignIns told{.month = signIns->month};
    told.days = readList(in, &PackageIn::readDate);
    told.awards = readList(in, readAward);
    const auto now = GameTime::currServerDate().local();
    for (const Date day : told.days) {
        const auto then = day.local();
        // With a sign-in in November 2023 and a server date in January 2024 this gives 12 * 1 + 1
        // - 11 + 1 = 3. A day in a future month gives less than 1 and is ignored by the maximum.
        told.month = std::max(told.month, 12 * (now.year - then.year) + now.month - then.month + 1);
    }
    signIns() = std::move(told);
}

const std::vector<Date>& SignData::days()
{
    return signIns->days;
}

const std::vector<SignData::Award>& SignData::awards()
{
    return signIns->awards;
}

int SignData::month()
{
    return signIns->month;
}

bool SignData::Today()
{
    // The server date is taken once, so all days are compared with the same moment.
    return std::ranges::any_of(days(), [now = GameTime::currServerDate()](Date day) { return sameDay(day, now); });
}

// --- What was missed ---

void ActivityRegainInfo::parseData(PackageIn& in)
{
    auto items = readList(in, readRegain);
    // Given (count 0, seq 1), (count 2, seq 5) and (count 1, seq 3), the order becomes seq 3, 5,
    // 1.
    sortBy(items, desc(hasTimesLeft), asc(&ActivityRegainItem::seq));
    regains->items = std::move(items);
    regains->isInit = true;
}

bool ActivityRegainInfo::isInit()
{
    return regains->isInit;
}

const std::vector<ActivityRegainItem>& ActivityRegainInfo::list()
{
    return regains->items;
}

// Returns the first match or nullptr. The pointer leads into the stored list, which the next
// `parseData` replaces.
const ActivityRegainItem* ActivityRegainInfo::getRegainItemBySystemId(int systemId)
{
    return firstWith(regains->items, &ActivityRegainItem::systemId, systemId);
}

bool ActivityRegainInfo::hasRegainAward()
{
    return std::ranges::any_of(regains->items, hasTimesLeft);
}

uint32_t ActivityRegainInfo::gameInitTime()
{
    return regains->gameInitTime;
}

void ActivityRegainInfo::setGameInitTime(uint32_t time)
{
    // 0 stands for "not set yet", so passing 0 leaves the value open for a later call.
    if (regains->gameInitTime == 0) regains->gameInitTime = time;
}
