#pragma once

#include <string_view>

// Events between the core and the scene module, which runs the map. The core sends them, unless their section says
// otherwise. The comment beside or above an event describes its data, if it has any.
struct SceneModuleEvent {
    // --- Walking ---
    // {sceneId, target, walkComplete, stopAtDistance}, or none. `target` is a Point, `walkComplete` a function.
    static constexpr std::string_view WALKTOPOINT = "walkToPoint";
    static constexpr std::string_view WALKTONPC = "walkToNpc";                       // its template id
    static constexpr std::string_view WALK_TO_CENTERCOLLECT = "walkToCenterCollect"; // id of the gathering point
    static constexpr std::string_view WALKTODUPDOOR = "walkToDupDoor"; // {doorId, showDup, showDupId, showMessage}
    // {sceneId, target, callBack}; `callBack` is called after the teleport
    static constexpr std::string_view USE_TRANSFER = "useTransfer";
    static constexpr std::string_view TO_SWIM = "toSwim"; // {side: 1 or 2, index}

    // --- Fights and keys ---
    static constexpr std::string_view ATTACKMONSTER = "attackMonster"; // {id, len}: a monster's id, and how many
    static constexpr std::string_view ATTACK_DUP_MONSTER = "attackDupMonster";
    static constexpr std::string_view TARGET_CHANGE = "targetChange";
    static constexpr std::string_view MOUNT_AVOID = "mountAvoid";
    static constexpr std::string_view APPLY_SKILLBAR = "applySkillBar"; // the place, 0 to 7
    static constexpr std::string_view BATTLE_CONSOLE = "battleConsole";

    // --- Talk and notices ---
    static constexpr std::string_view SHOW_NPC_DIALOG = "showNpcDialog"; // the NPC's template id
    static constexpr std::string_view SHOW_PAOPAO = "showPaopao";        // {id, message, platform}: who says what
    static constexpr std::string_view ADD_EVENTLIST = "addEventList";    // a line of HTML
    static constexpr std::string_view PROMPT_TIP = "prompt_tip";         // {id, data}; the id is one of PromptTipUtil
    static constexpr std::string_view PROMPT_CANCEL = "prompt_cancel";   // {id, data}
    static constexpr std::string_view TEAM_INFO_UPDATE = "scene_team_info_update"; // a TeamType, or none
    static constexpr std::string_view OFF_LINE_EXP = "off_line_exp";               // {offLineExp, offLineTime}

    // --- Panels ---
    static constexpr std::string_view SHOW_BIGMAP_PANEL = "showBigMapPanel";
    static constexpr std::string_view SHOW_NPC_COPY_PANEL = "showNpcCopyPanel"; // {npcId, levelId, copyType}
    static constexpr std::string_view SHOW_COPY_ACTION = "showCopyAction";      // `param2` of the DeployItemInfo
    // `param2` of the DeployItemInfo
    static constexpr std::string_view SHOW_CLUB_SCENE_LEAVE_PANEL = "showClubSceneLeavePanel";
    static constexpr std::string_view SHOW_TRANSPORT_PANEL = "showTransportPanel";
    static constexpr std::string_view SHOW_ACCEPT_TRANSPORT_PANEL = "showAcceptTransportPanel";
    static constexpr std::string_view SHOW_ONLINE_REWARDS = "ShowOnlineRewards";        // the icon's ActivityIconData
    static constexpr std::string_view SHOW_LEVEL_GIFT = "ShowLevelGift";                // the ItemInfo
    static constexpr std::string_view SHOW_LEVEL_GIFT_FORCE = "ShowLevelGiftForce";     // the ItemInfo
    static constexpr std::string_view SHOW_LUCKY_ROLL_GIFT = "ShowLuckyGiftRoll";       // the ItemInfo
    static constexpr std::string_view SHOW_LUCKY_ITEM = "showLuckyItem";                // a list of {id, count}
    static constexpr std::string_view SHOW_WEAR_EQUIP_PANEL = "ShowWearEquipPanel";     // the ItemInfo
    static constexpr std::string_view SHOW_TREASURE_MAP_PANEL = "showTreasureMapPanel"; // the ItemInfo
    static constexpr std::string_view SHOW_TOP_VIP_PANEL = "showTopVipPanel";
    static constexpr std::string_view OPEN_LEVELUP_GUIDE_PANEL = "openLevelGuidePanel";
    static constexpr std::string_view OPEN_ZHAOCAI_PANEL = "openZhaocaiPanel";
    static constexpr std::string_view OPEN_JUHUN_PANEL = "openJuhunPanel";
    static constexpr std::string_view UPDATE_JUHUN_INFO = "updateJuhunInfo"; // {costYuanbao, incomeSpirit}

    // --- Activities ---
    static constexpr std::string_view SHOW_SPA_ENTRY_VIEW = "showSpaEntryVIEW";
    static constexpr std::string_view ENTER_SPA_COPY = "enterSpaCopy";
    // true when the player has clicked the activity's icon to leave, else none
    static constexpr std::string_view LEAVE_SPA_COPY = "leaveSpaCopy";
    static constexpr std::string_view WORLDBOSS_ENTRY_OPEN = "worldboss_entry_open";
    // {result, activityId, growthLv, startTime, closeTime, rebornTime, autoFight, inpsirationTime, bossCurHp,
    // percentAward, autoRun}. The player may not walk from here on, until the module allows it.
    static constexpr std::string_view WORLDBOSS_SCENE_ENTER = "worldboss_scene_enter";
    static constexpr std::string_view COPPER_DUP_ENTER = "copperDupEnter"; // {copper, time}
    static constexpr std::string_view COPPER_DUP_EXIT = "copperDupExit";
    static constexpr std::string_view DUP_DOOR_OPEN = "dupDoorOpen";                      // {doorId, mapId}
    static constexpr std::string_view START_COLLECT_CLUB_PEARL = "startCollectClubPearl"; // id of the gathering point
    static constexpr std::string_view MONSTER_STATE_CHANGE = "monsterStateChange"; // {id, state}, in the guild's hunt
    // {monsterId, lifePrecent}
    static constexpr std::string_view UPDATE_CLUB_HUNT_MONSTER_LIFE = "updateClubHuntMonsterLife";
    // {id, state, platform}
    static constexpr std::string_view CLUB_HUNT_PLAYER_STATE_CHANGE = "clubHuntPlayerStateChange";
    static constexpr std::string_view CHANGE_GODS_CAMP_INFO = "changeGodsCampInfo"; // {id, platForm}
    static constexpr std::string_view CHANGE_GODS_SELF_STATU = "changeGodsSelfStatu";
    static constexpr std::string_view PLAY_GOLD = "play_gold";
    static constexpr std::string_view CAISHEN_END = "caishenEnd";
    static constexpr std::string_view PLAY_FLOWER = "play_flower"; // 0 for 99 flowers, 1 for 999
    static constexpr std::string_view RAIN_EFFECT = "rainEffect";

    // --- Sitting side by side ---
    static constexpr std::string_view SIT = "sit"; // true after a walk to the spring, false for the shortcut key
    static constexpr std::string_view DOUBLE_SIT_BTN_SHOW = "double_sit_btn_show"; // {playerId, platform}: who invites
    // {id, result, platform}; 0 accepts, 1 refuses
    static constexpr std::string_view DOUBLE_SIT_ANSWER = "double_sit_answer";
    static constexpr std::string_view CANCEL_DOUBLE_SIT = "cancel_double_sit";

    // --- Looks: a switch of SharedObjectManager has changed ---
    static constexpr std::string_view UPDATE_PLAYER_FIGURE = "updatePlayerFigure";
    static constexpr std::string_view UPDATE_PARTNER_FIGURE = "updatePartnerFigure";
    static constexpr std::string_view UPDATE_CAR_FIGURE = "updateCarFigure";
    static constexpr std::string_view UPDATE_BFCAR_FIGURE = "updateBfCarFigure";
    // This text is the same as that of UPDATE_BFCAR_FIGURE on purpose: listeners can't tell the two events apart.
    static constexpr std::string_view UPDATE_DLCAR_FIGURE = "updateBfCarFigure";
    static constexpr std::string_view UPDATE_PALYER_CHARACTER_FIGURE = "updatePlayerCharacterFigure";
    static constexpr std::string_view UPDATE_PLAYER_NAME_FIGURE = "updatePlayerNameFigure";
    static constexpr std::string_view UPDATE_MONSTER_FIGURE = "updateMonsterFigure";

    // --- Sent by the scene module to the core ---
    static constexpr std::string_view CHANGE_SCENE_COMPLETE = "changeSceneComplete";
    // {playerId}: whose invitation has lapsed
    static constexpr std::string_view DOUBLE_STI_BTN_HIDE = "double_sit_btn_hide";

    // --- Among modules: the core neither sends nor hears these ---
    static constexpr std::string_view SHOW_ROLEPANEL_EQUIP_EFFECT = "showRolePanelEquipEffect";
    static constexpr std::string_view SHOW_GROUP_PANEL = "showGroupPanel";
    static constexpr std::string_view SHOW_NEARLY_PANEL = "showNearlyPanel";
    static constexpr std::string_view SHOW_SERVER_TRANSPROT_PANEL = "showServerTransprotPanel";
    static constexpr std::string_view SHOW_BATTLE_ENTER = "ShowBattleEnter";
    static constexpr std::string_view SHOW_BATTLE_EXIT = "ShowBattleExit";
    static constexpr std::string_view result = "testResutl";
    static constexpr std::string_view ATTACK_ENTER_DOOR_MONSTER = "attackEnterDoorMonster";
    static constexpr std::string_view TEAM_ACTION = "team action";
    static constexpr std::string_view FOLLOW_PLAYER = "followPlayer";
    static constexpr std::string_view SHOW_INPUT = "showInput";
    static constexpr std::string_view PK_MODE_CHANGE = "pkModeChange";
    static constexpr std::string_view DOUBLESIT_INVITE = "doubleSitInvite";
    static constexpr std::string_view TEAM_SETTING_CHANGE = "teamSettingChange";
    static constexpr std::string_view UPDATE_PLAYER_MOUSE_STATE = "updatePlayerMouseState";
    static constexpr std::string_view OPEN_NPC_POPPANEL = "openNpcPopPanel";
    static constexpr std::string_view CLUB_TRANSPORT_UPDATE = "clubTransportUpdate";
    static constexpr std::string_view SHOW_TOP_PANEL = "showTopPanel";
    static constexpr std::string_view PK_INVITE = "pkInvite";
    static constexpr std::string_view CLEAR_WALK_PATH = "clearWalkPath";
    static constexpr std::string_view CHANGE_SCENE = "changeScene";
    static constexpr std::string_view UPDATE_ZHAOCAI_PANEL = "updateZhaocaiPanel";
    static constexpr std::string_view ZHAOCAI_COMPLETE = "zhaocaiComplete";
    static constexpr std::string_view JUHUN_COMPLETE = "juhunComplete";
    static constexpr std::string_view WORLDBOSS_ENTRY_STOP = "worldboss_entry_stop";
    static constexpr std::string_view WORLDBOSS_SCENE_OUT = "worldboss_scene_out";
    static constexpr std::string_view COLLECT_AUTO_START = "collectAutoStart";
    static constexpr std::string_view COLLECT_AUTO_STOP = "collectAutoStop";
    static constexpr std::string_view CANCEL_SIT = "cancle_sit";
    static constexpr std::string_view PROMPT_HIDE_SHOW = "prompt_hide_show";
    static constexpr std::string_view ENABLED_SMALL_MAP_BTNS = "enabled_small_map_btns";
    static constexpr std::string_view PLOT_OPERATE = "plot_operate";
    static constexpr std::string_view FIRE_WORKS_EFFECT = "fireWorksEffect";
    static constexpr std::string_view CHANGE_SELF_VIEW_CONTAINER = "change_self_view_container";
    static constexpr std::string_view CHANGE_SCENE_EVENT_VIEW_CONTAINER = "changeSceneEventViewContainer";
    static constexpr std::string_view CHANGE_ELEMENTINFO_VISIBLE = "changeElementInfoVisisble";
    static constexpr std::string_view CHANGE_SMALLMAP_VISIBLE = "changeSmallMapVisisble";
    static constexpr std::string_view MAP_TRACE_UPDATE = "mapTraceUpdate";
    static constexpr std::string_view MAP_TRACE_REMOVE = "mapTraceRemvoe";
};

// Events of the jump-point channel. Only the jump-point module uses them.
struct JumpPointModuleEvent {
    static constexpr std::string_view OUT_RANGE = "outRange";
};
