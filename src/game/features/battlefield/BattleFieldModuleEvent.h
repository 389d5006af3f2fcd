/*
 * Names the events of the battlefield bus, so that emitters and listeners share one spelling.
 */
#pragma once

#include <string_view>

// Events on bus::battleField().
struct BattleFieldModuleEvent {
    // BattleFieldStartHandler emits this right after asking for the module, without the gate that
    // holds back ENTER_BATTLE_FIELD_REALLY.
    static constexpr std::string_view START_BATTLE_FIELD = "startBattleField";
    static constexpr std::string_view ENTER_BATTLE_FIELD_REALLY = "enterBattleFieldReally"; // the server has agreed
    // BattleFieldEndHandler emits this before it removes the module, so that a listener in the
    // module is still there to react.
    static constexpr std::string_view END_BATTLE_FIELD = "endBattleField";
    static constexpr std::string_view SHOW_BATTLEFIELD_PANEL = "showBattleFieldPanel"; // data: the icon's system id

    // Used only by the module.
    static constexpr std::string_view ENTER_BATTLE_FIELD = "enterBattleField";
    static constexpr std::string_view LEAVE_BATTLE_FIELD = "leaveBattleField";
    static constexpr std::string_view BATTLE_FIELD_PREPARE = "battleFieldPrepare";
    static constexpr std::string_view BATTLE_FIELD_READY = "battleFieldReady";
    static constexpr std::string_view COLLECT_COMPLETE = "collectComplete";
    static constexpr std::string_view MOVE_TO_PLAYER = "moveToPlayer";
    static constexpr std::string_view CHECK_PLAYER_POS = "checkPlayerPos";
    static constexpr std::string_view MOVE_TO_NPC = "moveToNpc";
};
