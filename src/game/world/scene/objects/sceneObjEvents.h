#pragma once

#include <string_view>

// What the records of scene objects announce, as DataEvents. The comments name the data; events without one have no
// data.
struct BaseSceneObjInfoUpdateEvent {
    static constexpr std::string_view WALK_START = "walkStart";           // {path, walkComplete, stopAtDistance}
    static constexpr std::string_view POSITION_UPDATE = "positionUpdate"; // only the scene module uses it
    static constexpr std::string_view SELECTED_CHANGE = "selectedChange";
    static constexpr std::string_view MOVE = "move";
    static constexpr std::string_view MOVETYPE_UPDATE = "moveTypeUpdate";
    static constexpr std::string_view SCENEREMOVE = "sceneRemove";
};

struct BaseRoleInfoUpdateEvent {
    static constexpr std::string_view ADDACTION = "addAction";   // the action
    static constexpr std::string_view ADDBUFF = "addBuff";       // the buff
    static constexpr std::string_view REMOVEBUFF = "removeBuff"; // the buff
    static constexpr std::string_view INFO_UPDATE = "infoUpdate";
    static constexpr std::string_view TOTALHP_UPDATE = "totalHpUpdate";
    static constexpr std::string_view TOTALMP_UPDATE = "totalMpUpdate";
    static constexpr std::string_view SPEED_UPDATE = "speedUpdate";
    static constexpr std::string_view UPGRADE = "upgrade";      // the player's own model sends it too
    static constexpr std::string_view DIR_UPDATE = "dirUpdate"; // the direction
    static constexpr std::string_view DO_WALK_ACTION = "doWalkAction";
    static constexpr std::string_view WALK_COMPLETE = "walkComplete";
    static constexpr std::string_view SPEC_MOVE_STATE_UPDATE = "specMoveStateUpdate";

    // Only the scene and battle modules use these.
    static constexpr std::string_view ACTION_FINISH = "actionFinish";
    static constexpr std::string_view ADD_BATTLE_BUFF = "addBattleBuff";
    static constexpr std::string_view REMOVE_BATTLE_BUFF = "removeBattleBuff";
    static constexpr std::string_view UPDATE_BATTLE_BUFF = "UpdateBattleBuff";
    static constexpr std::string_view TRANSPORT_UPDATE = "transportUpdate";
};

struct PlayerStateUpdateEvent {
    static constexpr std::string_view STATE_CHANGE = "stateChange";
    static constexpr std::string_view CLIENT_STATE_CHANGE = "clientStateChange";
};

// What the pointer does to a scene object. These events are sent to the scene object itself.
struct BaseSceneObjectEvent {
    static constexpr std::string_view SCENEOBJ_CLICK = "sceneObjClick";
    static constexpr std::string_view SCENEOBJ_OVER = "sceneObjOver";
    static constexpr std::string_view SCENEOBJ_OUT = "sceneObjOut";
};
