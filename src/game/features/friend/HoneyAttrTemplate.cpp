/*
 * Keeps the table of intimacy levels and finds a level by intimacy or by number. setup() must run
 * first; running it again discards the rows to which earlier results point.
 */
#include "game/features/friend/HoneyAttrTemplate.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "runtime/base/numbers.h"

#include <deque>

namespace {

PerGame<std::deque<HoneyAttrTemplateInfo>> levels;

} // namespace

void HoneyAttrTemplate::setup(ByteReader& in)
{
    levels->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        HoneyAttrTemplateInfo info;
        info.level = static_cast<int>(levels->size()) + 1;
        info.intimacyMin = row.i32();
        info.intimacyMax = INT32_MAX;
        info.attributes = row.text();
        info.attributesList = NormalAttributeInfo::parse(info.attributes);
        // A row holds only its minimum, so each new row closes the one before: minimums 0, 100 and
        // 300 give 0 to 99, 100 to 299, and 300 upwards. This needs rows in ascending order.
        if (!levels->empty()) levels->back().intimacyMax = wrappedDifference(info.intimacyMin, 1);
        levels->push_back(std::move(info));
    });
}

const HoneyAttrTemplateInfo* HoneyAttrTemplate::getInfoByIntimacy(int intimacy)
{
    return firstWhere(levels(),
                      [&](const auto& info) { return info.intimacyMin <= intimacy && intimacy <= info.intimacyMax; });
}

const HoneyAttrTemplateInfo* HoneyAttrTemplate::getInfoByLevel(int level)
{
    return level >= 1 && level <= std::ssize(levels()) ? &levels()[static_cast<size_t>(level) - 1] : nullptr;
}
