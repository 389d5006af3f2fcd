#pragma once

#include "game/core/common/tables.h"

// What a kind of VIP may do; the numbers are limits of a day.
struct VipTemplateInfo {
    int level = 0; // the kind
    int growth = 0;
    int awardid = 0;
    int buffid = 0;
    int ad_task_numint = 0;
    int zhaocai_numint = 0;
    int tower_re_born_numint = 0;
    int free_fly_shoe_num = 0; // −1 is no limit
    std::string cultivationnumber;
    int sit_offlineint = 0;
    bool auto_signbool = false;
    bool partner_followbool = false;
    bool world_auto_attackbool = false;
    bool farmland_auto_pickbool = false;
    int max_vigourint = 200;
    int vigour_buy_numint = 3;
    int arena_fight_timeint = 0;
    bool free_kill_arena_cdbool = false;
    int num_conjureint = 0;
    bool one_click_catch_soulbool = false;
    bool auto_catch_soulbool = false;
    int mount_practice_max_daily = 0;
    double dip_luck_add = 0;
    double ruyi_up_luck_add = 0;
};

// By kind; a later row replaces.
namespace VipTemplateList {

void parseData(ByteReader& in);
// An unknown kind has the rights of a player without VIP.
const VipTemplateInfo& getVipTemplateInfo(int type);
const VipTemplateInfo& notVipTmpInfo();

} // namespace VipTemplateList
