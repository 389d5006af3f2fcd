/*
 * Turns the rows of the VIP table into rights per kind of VIP and answers which rights hold for a
 * player. A lookup ends in a row of the table or in one shared default row, so callers get a
 * reference and need no null check. Until parseData() has run, each kind counts as unknown.
 */
#include "game/features/vip/VipTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/vip/VipPlayerInfo.h"
#include "runtime/base/numbers.h"

// Builds a record of all 17 privileges on each call and picks one by name. A new privilege needs
// an entry here as well as in VIP_PRI, spelled alike. Fields outside that list, such as
// dip_luck_add, can't be read this way.
Value VipTemplateInfo::property(std::string_view column) const
{
    return record({{"ad_task_numint", ad_task_numint},
                   {"zhaocai_numint", zhaocai_numint},
                   {"tower_re_born_numint", tower_re_born_numint},
                   {"free_fly_shoe_num", free_fly_shoe_num},
                   {"cultivationnumber", cultivationnumber},
                   {"sit_offlineint", sit_offlineint},
                   {"auto_signbool", auto_signbool},
                   {"partner_followbool", partner_followbool},
                   {"world_auto_attackbool", world_auto_attackbool},
                   {"farmland_auto_pickbool", farmland_auto_pickbool},
                   {"max_vigourint", max_vigourint},
                   {"vigour_buy_numint", vigour_buy_numint},
                   {"arena_fight_timeint", arena_fight_timeint},
                   {"free_kill_arena_cdbool", free_kill_arena_cdbool},
                   {"num_conjureint", num_conjureint},
                   {"one_click_catch_soulbool", one_click_catch_soulbool},
                   {"auto_catch_soulbool", auto_catch_soulbool}})
        ->get(column);
}

namespace {

PerGame<Table<int, VipTemplateInfo>> kinds;

} // namespace

void VipTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        // The order of these reads is the format of a row: adding or swapping one shifts the
        // values after it. Flags are whole numbers of which only 1 means true.
        VipTemplateInfo vip;
        vip.level = row.i32();
        vip.growth = row.i32();
        vip.awardid = row.i32();
        vip.buffid = row.i32();
        vip.ad_task_numint = row.i32();
        vip.zhaocai_numint = row.i32();
        vip.tower_re_born_numint = row.i32();
        vip.free_fly_shoe_num = row.i32();
        vip.cultivationnumber = fixedText(row.i32(), 1);
        vip.sit_offlineint = row.i32();
        vip.auto_signbool = row.i32() == 1;
        vip.partner_followbool = row.i32() == 1;
        vip.world_auto_attackbool = row.i32() == 1;
        vip.farmland_auto_pickbool = row.i32() == 1;
        vip.max_vigourint = row.i32();
        vip.vigour_buy_numint = row.i32();
        vip.arena_fight_timeint = row.i32();
        vip.free_kill_arena_cdbool = row.i32() == 1;
        vip.num_conjureint = row.i32();
        vip.one_click_catch_soulbool = row.i32() == 1;
        vip.auto_catch_soulbool = row.i32() == 1;
        vip.mount_practice_max_daily = row.i32();
        vip.dip_luck_add = tableFactor(row);
        vip.ruyi_up_luck_add = tableFactor(row);
        kinds->add(vip.level, vip);
    });
}

const VipTemplateInfo& VipTemplateList::getVipTemplateInfo(int type)
{
    const auto* vip = kinds->find(type);
    return vip ? *vip : notVipTmpInfo();
}

const VipTemplateInfo& VipTemplateList::rightsOf(const VipPlayerInfo& vip)
{
    // The type stays set after the VIP ends, so isVip must be tested before the kind is looked up.
    return vip.isVip ? getVipTemplateInfo(vip.type) : notVipTmpInfo();
}

const VipTemplateInfo& VipTemplateList::notVipTmpInfo()
{
    // Holds the defaults of the struct, such as 200 for max_vigourint and 3 for vigour_buy_numint.
    // It is static because references to it are handed out.
    static const VipTemplateInfo none;
    return none;
}
