/*
 * Keeps the state of the investment plan and the table of its daily payments. A message is read
 * whole and then handed to the model's setters, which announce the changes; the table is loaded
 * separately.
 */
#include "game/features/reward/charge/InvestModel.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"

#include <set>
#include <span>

void InvestModel::setState(int state)
{
    // A plan that already runs at the first message goes from -1 to 1, which emits no
    // EVENT_STATE_ACTIVE.
    if (state_ == EnumInvest::STATE_NOT_START && state == EnumInvest::STATE_START) emit(EVENT_STATE_ACTIVE);
    change(state_, state, EVENT_STATE_CHANGE);
}

void InvestSocketHandler::handlePackage(PackageIn& in)
{
    const int state = in.readByte();
    const int currentDay = in.readByte();
    const int gotIndex = in.readByte();
    // The state is set first, so its listeners still see the previous day and claim index.
    game().investModel->setState(state);
    game().investModel->setCurrentDay(currentDay);
    game().investModel->setGotIndex(gotIndex);
}

namespace InvestTemplate {

namespace {

PerGame<RowList<InvestTemplateInfo>> days;

} // namespace

void setData(ByteReader& in)
{
    days->clear();
    std::set<int> seen;
    readTable(in, AlertTitle::none, [&](ByteReader& row) {
        InvestTemplateInfo payment;
        payment.day = row.i32();
        payment.copper = row.i32();
        payment.gold = row.i32();
        // The rows before the repeated day stay in the table.
        if (!seen.insert(payment.day).second) throw Error("InvestTemplate ERROR:" + std::to_string(payment.day));
        days->add(payment);
    });
}

const InvestTemplateInfo* getDataById(int id)
{
    return days->first(&InvestTemplateInfo::day, id);
}

int max_times()
{
    return static_cast<int>(days->size());
}

Account getTotalAccountById(int id)
{
    Account total;
    // The clamp keeps the span inside the table: with 7 rows, an `id` of 9 sums all 7 and an `id`
    // of -1 sums none.
    for (const auto& payment : std::span(days->begin(), days->begin() + std::clamp(id, 0, max_times()))) {
        total.gold += payment.gold;
        total.copper += payment.copper;
    }
    return total;
}

} // namespace InvestTemplate
