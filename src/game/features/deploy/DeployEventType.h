/*
 * Numbers the kinds of action that a deploy record can ask for. DeployItemInfo reads such a number
 * from text into its `type`, and DeployEventManager finds the handler by it. The numbers are thus
 * part of the data's format and can't be changed here alone.
 */
#pragma once

// What a deploy record does.
namespace DeployEventType {

// Unscoped and based on int, so a name fits DeployItemInfo::type without a cast.
enum : int {
    // Guidance and scene
    LEAD = 1,
    POPUP = 2,
    WALK = 3,
    COPY = 4,
    MODULE_EVENT = 5,
    GUIDE_TIP = 6,
    TASK = 7,
    GO_NEXT_TWO = 8,
    LINK = 9,
    WALK_ONLY = 10,

    // Links and quests
    FACE = 100,
    ITEMTIP = 101,
    PLAYER_MENU = 102,
    TASK_NPC = 103,
    TASK_MONSTER = 104,
    TASK_TIP = 105,
    TASK_TRANSFER = 106,
    TASK_COLLECT = 107,
    ITEM_TEMPLATE_TIP = 108,
    SKILL_ICON = 109,
    QUICK_BUY = 110,
    MULTI_DUP_INVITE = 112,
    MULTI_ATH_INVITE = 113,
    TASK_DUP_MONSTER = 114,
    CLUB_ALLPY_JOIN = 115,
    SPIRITROOT_OPEN = 116,
    OPEN_MODULE = 117,
    SOUL_TIP = 118,
    SOUL_OPEN = 119,
    MYSTIC_SHOP = 120,
    EQUIP_MIX = 121,
    EQUIP_GOD_CAST = 122,
    PRE_LOADER = 123,
    GOTO_WEB = 124,
    ACCEPT_TASK = 125,
    MARRY_ASK_INVITATION = 126,
    ST_WEAPON_TIP = 127,
    ST_WEAPON_TEMPLTATE_TIP = 128,
    SEASON_ACTIVITY = 129,
    MOUNT_BEAD_TIP = 130,
    TASK_DUP_MONSTER_QUICK_OPEN = 131,
    PARTNER_TEMPLATE_TIP = 132,
    SPECIAL_TASK_NPC = 133
};

} // namespace DeployEventType
