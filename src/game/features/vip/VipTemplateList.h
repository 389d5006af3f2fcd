#pragma once

#include "game/core/common/tables.h"

#include <array>

struct VipPlayerInfo;

// The rights of one kind of VIP. Numbers of uses are limits for a day.
struct VipTemplateInfo {
    // The columns of the privileges that the VIP panel lists. Privilege 1 is at index 1.
    static constexpr int VIP_PRI_NUM = 17;
    static constexpr std::array<std::string_view, VIP_PRI_NUM + 1> VIP_PRI{"",
                                                                           "ad_task_numint",
                                                                           "zhaocai_numint",
                                                                           "tower_re_born_numint",
                                                                           "free_fly_shoe_num",
                                                                           "cultivationnumber",
                                                                           "sit_offlineint",
                                                                           "auto_signbool",
                                                                           "partner_followbool",
                                                                           "world_auto_attackbool",
                                                                           "farmland_auto_pickbool",
                                                                           "max_vigourint",
                                                                           "vigour_buy_numint",
                                                                           "arena_fight_timeint",
                                                                           "free_kill_arena_cdbool",
                                                                           "num_conjureint",
                                                                           "one_click_catch_soulbool",
                                                                           "auto_catch_soulbool"};

    // Returns the value of a column. Its name is one of VIP_PRI.
    Value property(std::string_view column) const;

    int level = 0; // the kind of VIP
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

// Rows are found by kind of VIP. Of two rows for one kind the later one counts.
namespace VipTemplateList {

void parseData(ByteReader& in);
// Returns the rights of a player without VIP for an unknown kind.
const VipTemplateInfo& getVipTemplateInfo(int type);
// Returns the rights of the VIP's kind while the VIP is in force, else those of a player without VIP.
const VipTemplateInfo& rightsOf(const VipPlayerInfo& vip);
const VipTemplateInfo& notVipTmpInfo();

} // namespace VipTemplateList
