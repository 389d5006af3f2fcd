/*
 * Loads the buff table, keyed by template id and level together, and reads buffs from packets. A
 * packet brings the remaining time, which readBuff turns into an end time on the server's clock,
 * so the buff needs no countdown of its own. The buff itself carries just the template id and
 * level, not the row.
 */
#include "game/features/skill/buffs.h"

#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "game/core/net/PackageIn.h"

#include <algorithm>

namespace {
PerGame<Table<std::pair<int, int>, Ref<BuffTemplateInfo>>> buffs;
}

void BuffTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto buff = create<BuffTemplateInfo>();
        buff->setTemplateId(row.i32());
        buff->lv = row.i32();
        buff->effect_value = row.text();
        buff->effect_place = row.text();
        buff->limitTotalTime = row.i32();
        buff->name = row.text();
        buff->setPicPath(row.text());
        buff->setIconPath(buff->picPath());
        buff->descript = row.text();
        buff->isBenefit = row.i8() == 1;
        buffs->add({buff->templateId(), buff->lv}, buff);
    });
}

BuffTemplateInfo* BuffTemplateList::getBuff(int templateId, int level)
{
    return rowAt(buffs(), {templateId, level});
}

BuffTemplateInfo* BuffTemplateList::getBuffByName(std::string_view name)
{
    // The name isn't part of the key, so this searches by field, and levels that share a name
    // can't be told apart here.
    return firstWith(buffs(), &BuffTemplateInfo::name, name);
}

void BuffItemInfo::readBuff(PackageIn& in)
{
    type = in.readByte();
    templateId = in.readInt();
    // Other types send just the type and id, so the fields read here keep the values they had.
    if (type == ACTIVE || type == TITLED) {
        lv = in.readShort();
        stackNum = in.readShort();
        restNum = in.readShort();
        restTime = in.readInt();
    }
    if (type == TITLED) title = in.readString();
    // The sum is clamped, because a very long time would wrap into the past.
    const int64_t end = int64_t{GameTime::currServerTime()} + restTime;
    // With a server time of 1700000000 and a restTime of 1000000000 the sum is 2700000000, which
    // is stored as 2147483647.
    endTime = static_cast<int>(std::clamp<int64_t>(end, INT32_MIN, INT32_MAX));
}
