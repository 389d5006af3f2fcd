#pragma once

// First parameters of deploy records.

// Pop-ups of the scene. The same parameter may also be the id of a module.
namespace PopUpDeployType {
enum : int {
    NPC_COPY_ENTER = 1101,
    COPY_SCENE_EVENT = 1102,
    TRANSPORT_PANEL = 1103,
    CLUB_SCENE_LEAVE = 1104,
    VIP_SCENE_LEAVE = 1105,
    SPA_SCENE_ENTER = 1106,
    SPA_SCENE_LEAVE = 1107,
    ACCEPT_TRANSPORT_PANEL = 1108,
    PRISON_LEAVE = 1109,
    WEAR_EQUIP_PANEL = 1110,
    LEVEL_GIFT_PANEL = 1111,
    BATTLE_SCENE_ENTER = 1998,
    BATTLE_SCENE_LEAVE = 1999
};
} // namespace PopUpDeployType

// Names that modules use. ModuleEventDeployHandler gives these numbers other meanings.
namespace ModuleEventDeployType {
enum : int { SHOW_CREATECLUB = 1, SHOW_CLUBLIST = 2 };
} // namespace ModuleEventDeployType

namespace PreLoaderDeployType {
enum : int { MAP_LOAD_COMPLETE = 1 };
} // namespace PreLoaderDeployType
