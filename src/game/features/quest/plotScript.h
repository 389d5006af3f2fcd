#pragma once

#include <string_view>

// The words in which stories are written, for the modules that play them.

namespace PlotType {

// Kinds of actors.
enum : int { NPC_TYPE = 1, MONSTER_TYPE = 2, PLAYER_TYPE = 3, PARTNER_TYPE = 4, COLLECT_TYPE = 5 };

inline constexpr std::string_view APPEAR = "appear";
inline constexpr std::string_view MOVE = "move";
inline constexpr std::string_view DISAPPEAR = "disappear";
inline constexpr std::string_view PAOPAO = "paopao"; // a speech bubble

} // namespace PlotType

// Words for what happens in a story: those of PlotType, except for partners, and others.
namespace PlotObjType {

using PlotType::APPEAR, PlotType::MOVE, PlotType::DISAPPEAR, PlotType::PAOPAO;
using PlotType::NPC_TYPE, PlotType::MONSTER_TYPE, PlotType::PLAYER_TYPE, PlotType::COLLECT_TYPE;

inline constexpr std::string_view CAMERA = "cameraMove";
inline constexpr std::string_view EFFECT = "effect";
inline constexpr std::string_view SHAKE = "shake";
inline constexpr std::string_view ADD_FAKE_PARTNER = "addFakePartner";
inline constexpr std::string_view BELOW_TEXT = "belowText";
inline constexpr std::string_view ACTION = "action";
inline constexpr std::string_view ENTER_DUP = "enterDup";

inline constexpr std::string_view ACTION_CAMERA = "actionCameraMove";
inline constexpr std::string_view ACTION_FALL_DOWN = "fallDown";
inline constexpr std::string_view ACTION_STAND_UP = "standUp";
inline constexpr std::string_view ACTION_HIT = "hit";

enum : int { DELETE_EFFECT = 0, ADD_EFFECT = 1, NOTCHANGE_EFFECT = 2 };

} // namespace PlotObjType

// --- Battles whose course a story writes ---

struct BattlePlotAddFighterVo {
    int onlyId = 0; // id within the battle
    int type = 0;
    int typeId = 0; // id of a template of that type
    int side = 0;
    int row = 0;
    int col = 0;
    double totalHp = 0;
    double currentHp = 0;
    int totalFury = 0;
    int currentFury = 0;
    int engageEffect = 0;
    int shake = 0;
};

struct BattlePlotCastSkillVo {
    int actorId = 0; // a fighter's `onlyId`
    int skillId = 0;
    int targetTempId = 0;
    double damage = 0;
    double block = 0;
    bool isCT = false;
    bool isAD = false;
    bool isTD = false;
};

// Parses texts whose fields are separated by "|". A missing field becomes 0, not-a-number or false.
namespace BattlePlotAnalyzer {

BattlePlotAddFighterVo getAddFighterVo(std::string_view data);
BattlePlotCastSkillVo getCastSkillVo(std::string_view data);

} // namespace BattlePlotAnalyzer
