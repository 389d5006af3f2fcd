/*
 * Holds the layer kinds as compile-time string views over literals, so code can store or pass one
 * without owning or copying text. Kinds compare by their characters, and no two constants here
 * share a text. Because a text doubles as a file name, its spelling and letter case must match the
 * art files. Several texts differ from their constants' names, so a text can't be derived from the
 * name.
 */
#pragma once

#include <string_view>

// Kinds of figure and art layers. The text is also the name of that layer's art file in a figure's folder.
namespace LayerType {

inline constexpr std::string_view ICON = "icon";
inline constexpr std::string_view SCENE_PLAYER = "scenePlayer";
inline constexpr std::string_view SHOW_PLAYER = "showPlayer";
inline constexpr std::string_view BATTLE_SCENE_PLAYER = "battleScenePlayer";
inline constexpr std::string_view BATTLE_SCENE_MONSTER = "battleSceneMonster";
inline constexpr std::string_view SCENE_MOUNTS = "sceneMount";
// The text breaks the pattern of its neighbours: it is monsterCharacter, not sceneMonster.
inline constexpr std::string_view SCENE_MONSTER = "monsterCharacter";
inline constexpr std::string_view SCENE_WORLDBOSS = "sceneWorldBoss";
inline constexpr std::string_view SCENE_NPC = "sceneNpc";
inline constexpr std::string_view SCENE_ICON = "sceneIcon";
inline constexpr std::string_view SKILL_ICON = "skillIcon";
inline constexpr std::string_view BUFF_ICON = "buffIcon";
// The text says shop where the constant says store.
inline constexpr std::string_view STORE_ICON = "shopIcon";
inline constexpr std::string_view EFFECT = "effect";
inline constexpr std::string_view SCENE_SIT = "sceneSit";
inline constexpr std::string_view COLLECT = "collect";
inline constexpr std::string_view FACE = "face";
inline constexpr std::string_view CAR = "carCharacter";
inline constexpr std::string_view CAR_ICON = "carIcon";
inline constexpr std::string_view SPA = "spa";
inline constexpr std::string_view SWIM = "swim";
inline constexpr std::string_view SPA_PLAY = "spaPlay";
inline constexpr std::string_view SCENE_PARTNER = "scenePartner";
// The text keeps the word Scene, as battleScenePlayer does, though the constant drops it.
inline constexpr std::string_view BATTLE_PARTNER = "battleScenePartner";
inline constexpr std::string_view SHOW_PARTNER = "showPartner";
inline constexpr std::string_view TIPS_ICON = "tipsIcon";
inline constexpr std::string_view BODY_ICON = "bodyIcon";
inline constexpr std::string_view HEAD_ICON = "headIcon";
inline constexpr std::string_view ACTIVITY_ICON = "activityIcon";
inline constexpr std::string_view MARRY_PLAYER = "marryPlayer";
inline constexpr std::string_view SCENE_EFF = "sceneEff";

} // namespace LayerType
