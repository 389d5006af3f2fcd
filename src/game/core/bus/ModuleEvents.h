#pragma once

#include <string_view>

class DataEvent;

// The event types of the bus, one struct for each channel. Modules rely on these texts, so odd spellings stay. The
// comment beside or above an event describes its data, if it has any.

struct ModuleEvent {
    static constexpr std::string_view MODULE_SETUP = "moduleSetup";   // the module's id
    static constexpr std::string_view MODULE_FAILED = "moduleFailed"; // id of a module that failed or was cancelled
    static constexpr std::string_view MODULE_CHANGE = "moduleChange";
    static constexpr std::string_view MODULE_DISPOSE = "moduleDispose"; // emitted by the module itself
};

struct CommonModuleEvent {
    static constexpr std::string_view LOGIN = "login";
    static constexpr std::string_view SEX_UPDATE = "sexUpdate"; // {playerID, sex}
    static constexpr std::string_view CM_STATE_UPDATE = "cmStateUpdate";
    static constexpr std::string_view DATETIME_UPDATE = "dateTimeUpdate";
    static constexpr std::string_view SHOW_ITEMTIP = "showItemTip"; // {userId, itemId, itemTempId, posX, posY}
    static constexpr std::string_view LOAD_ITEMINFO_COMPLETE = "loadItemInfoComplete"; // the ItemInfo, or none
    static constexpr std::string_view ACTIVATE = "activate";
    static constexpr std::string_view DEACTIVATE = "deactivate";
    static constexpr std::string_view SET_GUIDETIP = "setGuideTip";
    static constexpr std::string_view FINISH_GUIDETIP = "finishGuideTip";  // the guide's id
    static constexpr std::string_view GOTO_NEXT_DEPLOY = "gotoNextDeploy"; // id of the guide tip that may come next
    static constexpr std::string_view GOTO_LAST_DEPLOY = "gotoLastDeploy"; // id of the guide tip that was given up
    static constexpr std::string_view GAME_SIZE_CHANGE = "gameSizeChange";
    static constexpr std::string_view DRAG_COMPLETE = "dragComplete";
    static constexpr std::string_view VOICE_CHANGE = "voiceChange";
    static constexpr std::string_view UPGRADE = "upgrade";
    static constexpr std::string_view UPGRADE_PARTNER = "upgradePartner"; // the PartnerInfo
    static constexpr std::string_view REFRESH_ALL_FREE_INFO = "refreshAllFreeInfo";
    static constexpr std::string_view GAIN_ITEM_UPDATE = "gainItemUpdate"; // a ToBoxData
    static constexpr std::string_view LEFT_PRESS = "leftPress";
    static constexpr std::string_view RIGHT_PRESS = "rightPress";
    static constexpr std::string_view UP_PRESS = "upPress";
    static constexpr std::string_view DOWN_PRESS = "DownPress";
    static constexpr std::string_view ROLE_RENAME = "roleRename";       // {playerID, newName, platform}
    static constexpr std::string_view TEAM_JOIN = "team_join";          // a TeamType
    static constexpr std::string_view TEAM_LEAVE = "team_leave";        // a TeamType
    static constexpr std::string_view TEAM_INFO_UPDATE = "team_update"; // a TeamType
    static constexpr std::string_view SHOW_MAIL_EFFECT = "showMailEffect";
    static constexpr std::string_view BAG_ITEM_ADD = "bagItemAdd"; // a record of counts by template id
    static constexpr std::string_view SYSTEM_ALL_UPDATE = "systemAllUpdate";
    static constexpr std::string_view SYSTEM_OPEN = "systemOpen"; // a list of SystemOpenTemplate
    static constexpr std::string_view ACTIVITY_DATA_UPDATE = "activityDataUpdate";
    static constexpr std::string_view BUFF_DATA_UPDATE = "buffDataUpdate"; // the BuffItemInfo
    static constexpr std::string_view CLOSE_COLLECT_REWARD_VIEW = "closeCollectRewardView";
    static constexpr std::string_view UPDATE_SET_ICON_BAR = "updateSetIconBar";
    // {userId, itemId, templateId, posX, posY}
    static constexpr std::string_view SHOW_ST_WEAPON_TIP = "showStWeaponTip";
    static constexpr std::string_view LOAD_ST_INFO_COMPLETE = "loadStInfoComplete"; // the StweaponItem, or none
    static constexpr std::string_view RECONNECT_SUCCESS = "reconnectSuccess";
    static constexpr std::string_view TEST_RECONNECT = "testReconnect";
    static constexpr std::string_view ADD_ACTIVITY_ICON = "addActivityIcon"; // {icon, index}
    static constexpr std::string_view CREATE_ROLE_SUCCESS = "createRoleSuccess";
    static constexpr std::string_view UPDATE_ITEM_CD = "updateItemCD";
    static constexpr std::string_view SKILL_REFRESH = "skillRefresh";
    static constexpr std::string_view SCENE_ASSET_COMPLETE = "sceneAssetComplete";
    static constexpr std::string_view PLAYERICON_ASSET_COMPLETE = "playerIconAssetComplete";
    static constexpr std::string_view RANK_ITEM_CHANGE = "rankItemChange";
    static constexpr std::string_view CLOSE_BAG = "closeBag";
    static constexpr std::string_view TEAM_READY = "team_ready";
    static constexpr std::string_view HIDE_SELF_ELEMENT_INFO_BAR = "hideSelfElementInfo";
    static constexpr std::string_view SHOW_SELF_ELEMENT_INFO_BAR = "showSelfElementInfo";
};

struct NavigationModuleEvent {
    // {type, param}: a module id; 0 ends its effect
    static constexpr std::string_view SHOW_NAVIGATION_EFFECT = "showNavigationEffect";
    static constexpr std::string_view APPEND_NEW_BTNS = "appendNewBtns";
    static constexpr std::string_view SHOW_NAVIGATION = "showNavigation";
    static constexpr std::string_view HIDE_NAVIGATION = "hideNavigation";
    static constexpr std::string_view OPEN_NAVIGATION = "openNavigation";
    static constexpr std::string_view ENABLED_NAVIGATION = "enabledNavigation";
    static constexpr std::string_view SET_NAVIGATION_EXP_EFFECT_FIGURE = "setNavigationExpEffectFigure";
};

struct CellEvent {
    static constexpr std::string_view CELL_DOUBLECLICK = "cellDoubleClick"; // the cell
    static constexpr std::string_view DROG_CELL = "drogCell";               // the ItemInfo to throw away
    static constexpr std::string_view USE_BATCH = "useBatch";               // the ItemInfo to use several of
    static constexpr std::string_view CELL_CHANGE = "cellChange";           // emitted by the cell itself
    static constexpr std::string_view CELL_CLICK = "cellClick";
    static constexpr std::string_view CELL_MOVE = "cellMove";
    static constexpr std::string_view CELL_DELETE = "cellDelete";
};

struct CreateRoleModuleEvent {
    static constexpr std::string_view CREATE_ROLE_SUCCESS = "createRoleSuccess";
    static constexpr std::string_view CREATE_ROLE_FAILURE = "createRoleFailure"; // the reason
};

struct SettingModuleEvent {
    static constexpr std::string_view UPDATE_SETTING = "updateSetting"; // the SettingInfo
};

struct GardenModuleEvent {
    static constexpr std::string_view CLOSE_GARDEN = "close_garden";
    static constexpr std::string_view PROMPT_LAND_UP = "prompt_land_up";
    static constexpr std::string_view GARDEN_ASSIST_STATUS_UPDATE = "garden_assist_status_update";
};

struct BattleModuleEvent {
    static constexpr std::string_view BATTLE_INIT = "battleInit";           // the PackageIn, at its first field
    static constexpr std::string_view BATTLE_REPLAY = "battleReplay";       // the PackageIn, at its first field
    static constexpr std::string_view BATTLE_ILLUSION = "battleIllusion";   // the PackageIn, at its first field
    static constexpr std::string_view BATTLE_RECONNETC = "battleReconnect"; // the PackageIn, at its first field
    static constexpr std::string_view BATTLE_RESULT = "battleResult";       // 1 is a victory
    static constexpr std::string_view CLOSE_BATTLE_REUSLT = "closeBattleResult";
    // The ResultPanel to show; none when one has closed
    static constexpr std::string_view BATTLE_CHECK_NEXT_CACHE = "nextCache";
    static constexpr std::string_view BATTLE_SCENE_EXIT = "battleSceneExit";
    static constexpr std::string_view NEXT_PLOT = "nextPlot";
    static constexpr std::string_view BATTLE_SCENE_ENTER = "battleSceneEnter";
    static constexpr std::string_view SCENE_SNAP_SHOT = "sceneSnapShot";
    static constexpr std::string_view FORCE_REFRESH_SCENE = "forceFreshScene";
    static constexpr std::string_view BATTLE_NEW_WAVE = "newWave";
    static constexpr std::string_view BATTLE_RESULT_PROCESS_START = "processStart";
};

struct SeasonActivityModuleEvent {
    static constexpr std::string_view SPECIAL_BRENN_CLOSE = "special_brenn_close";
    static constexpr std::string_view SUMMER_QUELLOR_CLOSE = "summer_quellor_close";
    static constexpr std::string_view SCROLL_ACT_CLOSE = "scrollActClose";                      // the timer's id
    static constexpr std::string_view LUCKY_DICE_GET_CUR = "lucky_dice_get_cur";                // a number
    static constexpr std::string_view LUCKY_DICE_FETCH = "lucky_dice_fetch";                    // a list of {id, count}
    static constexpr std::string_view CHARGE_FEEDBACK_INFO_UPDATE = "chargeFeedbackInfoUpdate"; // a list of packs
    static constexpr std::string_view DONATE_INFO_UPDATE = "donateInfoUpdate";
    static constexpr std::string_view CIRCLE_CHARGE_INFO = "circleChargeInfo";
    static constexpr std::string_view CIRCLE_CHARGE_FETCH = "circleChargeFetch";
};

struct EnthralModuleEvent {
    static constexpr std::string_view SHOW_ENTHRAL_ICON = "showEnthralIcon";
    static constexpr std::string_view REMOVE_ENTHRAL_ICON = "removeEnthralIcon";
};

struct OperateModuleEvent {
    static constexpr std::string_view ACT_UPDATE = "act_update";
    static constexpr std::string_view GIFT_STATE_UPDATE = "gift_state_update"; // a list of [id, state]
    static constexpr std::string_view UPDATE_EVERYDAY_CHARGE = "updateEverydayCharge";
    static constexpr std::string_view UPDATE_EVERYDAY_ACC = "updateEverydayAcc";
    static constexpr std::string_view UPDATE_EVERYDAY_GIFT = "updateEverydayGift";
    static constexpr std::string_view UPDATE_CONSUME_GIFT = "updateConsumeGift";
    static constexpr std::string_view ZJ_AWARD_UPDATE = "zjAwardUpdate";
    static constexpr std::string_view UPDATE_77_COUNT = "update77Count";
};

struct SignModuleEvent {
    static constexpr std::string_view SIGN = "sign";
    static constexpr std::string_view UPDATE_LIVENESS = "updateLiveness";
    static constexpr std::string_view UPDATE_LIVENESS_AWARD = "updateLivenessAward"; // the award's id
    static constexpr std::string_view UPDATE_LIVENESS_ITEM = "updateLivenessItem";
    static constexpr std::string_view UPDATE_REGAIN_AWARD = "updateRegainAward";
    static constexpr std::string_view UPDATE_LETTER_INFO = "updateLetterInfo";
};

struct FumozhenModuleEvent {
    static constexpr std::string_view SHOW_FUMOEZHEN_PANEL = "showFumozhenPanel";
    static constexpr std::string_view ENTER_FUMOZHEN = "enterFumozhen"; // 1 asks for the countdown
    static constexpr std::string_view LEAVE_FUMOZHEN = "leaveFumozhen";
    static constexpr std::string_view COLLISION_TO_MONSTER = "collisionToMonster";
    static constexpr std::string_view MOVE_TO_MONSTER = "moveToMonster";
    static constexpr std::string_view MONSTER_MOVE_TO_NPC = "monsterMoveToNpc";
};

struct TaskModuleEvent {
    static constexpr std::string_view TASK_SETSTATE = "taskSetState";
    static constexpr std::string_view TASK_CHECKSTATE = "taskCheckState"; // the NPC's id; 0 or none for whoever is near
    static constexpr std::string_view TASK_STATE_UPDATE = "taskStateUpdate";     // the quest's id, or none
    static constexpr std::string_view TASK_ADD = "taskAdd";                      // the quest's id
    static constexpr std::string_view TASK_FINISH = "taskFinish";                // the TaskItemInfo
    static constexpr std::string_view TASK_ENTRUST_UPDATE = "taskEntrustUpdate"; // the quest's id
    static constexpr std::string_view UPDATE_CLUB_TASK = "updateClubTask";
    static constexpr std::string_view UPDATE_AWARD_TASK = "updateAwardTask"; // true: the whole board is new
    static constexpr std::string_view SHOW_MAINPANEL = "showMainPanel";      // as given to ModuleOpenUtil::open
    static constexpr std::string_view SHOW_AWARD_TASK = "showAwardTask";
    static constexpr std::string_view CLOSE_NPCTASKPANEL = "closeNpcTaskPanel";
    static constexpr std::string_view GET_CLUB_WAR_REWARDS = "getClubWarRewards";
    static constexpr std::string_view SET_NPC_PANEL_VISIBLE_STATE = "setNpcPanelVisibleState"; // 0 hides it, 1 shows it
    static constexpr std::string_view SHOW_NPCTASKPANEL = "showNpcTaskPanel";
    static constexpr std::string_view SET_FOLLOW_VISIBLE_STATE = "setFollowVisibleState";
    static constexpr std::string_view SHOW_GUIDE = "showGuide";
};

struct TowerModuleEvent {
    static constexpr std::string_view START_SWEEP = "towerModEvt_StartSweep";
    static constexpr std::string_view ONE_FLOOR_SWEEP_DONE = "towerModEvt_OneFloorSweepDone"; // {floorID}
    static constexpr std::string_view END_SWEEP = "towerModEvt_EndSweep";
    static constexpr std::string_view EXIT_SWEEP = "towerModEvt_ExitSweep";
    static constexpr std::string_view SPEED_UP_SWEEP = "towerModEvt_SpeedUpSweep";    // {currSweepFloor, endSweepFloor}
    static constexpr std::string_view START_CHALLENGE = "towerModEvt_StartChallenge"; // {challengeFloor}
    // {isWin, curFloorID, isFirstTimeWin}
    static constexpr std::string_view CHALLENGE_FINISH = "towerModEvt_ChallengeFinish";
    static constexpr std::string_view MAX_FLOOR_UPDATE = "maxFloorUpdate";
    static constexpr std::string_view RESET_SUCCESS = "towerModEvt_ResetSuccess";
    static constexpr std::string_view USE_DOUBLE_REWARD = "towerModEvt_useDoubleReward";       // {optType}
    static constexpr std::string_view REBORN = "towerModEvt_reborn";                           // {rebornType}
    static constexpr std::string_view RETURN_REWARD_RESULT = "towerModEvt_returnRewardResult"; // {rewardType}
    static constexpr std::string_view UPDATE_TOWER_INFO = "update_info";
};

struct PlotModuleEvent {
    static constexpr std::string_view PLOT_PLAY_START = "plotPlayStart";
    static constexpr std::string_view PLOT_PLAY_END = "plotPlayEnd";         // the story's id
    static constexpr std::string_view PLOT_PLAY_PROCESS = "plotPlayProcess"; // the line's PlotTemplateInfo
    static constexpr std::string_view PLOT_BATTLE_ASSET = "plotBattleAsset";
    static constexpr std::string_view PLOT_BATTLE_ASSET_REBOT = "plotBattleAssetRebot";

    // Whether the objects of the map are hidden, as the event's record says; 1 when it says nothing. The setter does
    // nothing for an event without a record.
    static int getHideMapObj(const DataEvent& event);
    static void setHideMapObj(const DataEvent& event, int needed);
};
