#pragma once

#include <string>
#include <string_view>
#include <vector>

class TaskTemplateInfo;

namespace TaskType {

enum : int { MAINLINE = 1, BRANCHLINE = 2, DAILY = 3, REWARD = 4, ACTIVITY = 5 };

// Returns the kinds in the order of the quest log.
inline std::vector<int> getTaskTypes()
{
    return {MAINLINE, BRANCHLINE, DAILY, REWARD, ACTIVITY};
}
// These return a kind's name, short name and tag, or "" for any other code.
std::string getNameByType(int type);
std::string getNameByType2(int type);
std::string getNameByType3(int type);

} // namespace TaskType

namespace TaskStateType {

enum : int { ERROR, CANNOTACCEPT, CANACCEPT, ACCEPTNOTFINISH, FINISHNOTSUBMIT, SUBMITED, OUTOFDATE, FAILED };

// Returns whether a quest in that state is in progress.
constexpr bool isAcceptNoSubmit(int state)
{
    return state == ACCEPTNOTFINISH || state == FINISHNOTSUBMIT;
}
std::string getStrByState(int state);

} // namespace TaskStateType

// What a requirement of a quest counts.
namespace TaskConditionType {

enum : int {
    DIALOG = 1,
    KILLMONSTER = 2,
    COLLECT = 3,
    COLLECT_ITEM = 4,
    TRANSPORT = 6, // an escort
    EQUIP_STRENGTHEN = 10,
    EQUIP_POLISH = 11,
    SOUL = 12,
    GEM = 13,
    GUILD_CONTRIBUTE = 14,
    PAY = 15,
    RECRUIT_PARTNER = 16,
    MATRIX_PARTNER = 17,
    TOWER_SHOP_BUY = 18,
    GUILD_SHOP_BUY = 19,
    SINGLE_DUPE = 20,
    MUL_DUP = 21,
    PASS_TOWER = 22,
    PASS_EIGHT = 23,
    PASS_FUMOZHEN = 24,
    WORLD_BOSS = 30,
    SINGLE_ARENA = 31,
    MUL_ARENA = 32,
    BATTLE_FIELD = 33,
    SPRING = 34,
    COPPER_DUP = 36,
    GEOM_COMBINE = 40,
    KILL_NPC = 42,
    TRAIN_PARTNER = 43,
    EQUIP_COMBINE = 44,
    ZHAOCAI = 45,
    TRAIN_MOUNT = 46,
    FAVORITE = 50, // bookmark the game; this, LAUNCHER and BOX are reported by the client
    LAUNCHER = 51,
    XIAN_JING = 52,
    USE_ITEM = 53,
    SHOP_BUY = 54,
    MYSTIC_SHOP_REFRESH = 55,
    JU_HUN = 56,
    BOX = 57,
    ACTIVITY_TRANSPORT = 60,
    FINISH_AWARD = 61,
    JOIN_CLUB = 200,
    FILL = 999 // top up
};

bool canShowRequireCount(int type);

// clang-format off
constexpr bool canShowInFollow(int type) { return type != FILL; }
constexpr bool isFindNpc(int type) { return type == DIALOG || type == TRANSPORT || type == FILL; }
constexpr bool isKillMonster(int type) { return type == KILLMONSTER; }
constexpr bool isCollectTask(int type) { return type == COLLECT; }
constexpr bool isCollectItemTask(int type) { return type == COLLECT_ITEM; }
constexpr bool isTransportTask(int type) { return type == TRANSPORT; }
constexpr bool isSingleDupTask(int type) { return type == SINGLE_DUPE; }
constexpr bool isKillNpc(int type) { return type == KILL_NPC; }
constexpr bool isFavoriteTask(int type) { return type == FAVORITE; }
constexpr bool isLanucherTsk(int type) { return type == LAUNCHER; }
constexpr bool isBoxTask(int type) { return type == BOX; }
// clang-format on

} // namespace TaskConditionType

// Battles that come with the taking of a quest.
namespace TaskAcceptEventType {

inline constexpr std::string_view BATTLE = "battle";
inline constexpr std::string_view BATTLE_NPC = "battle_npc";
inline constexpr std::string_view BATTLE_SELF = "battle_self";
inline constexpr std::string_view BATTLE_V3 = "battle_v3";

// Returns whether the battle starts as soon as the quest is taken. That with an NPC waits until a module asks for it.
constexpr bool startsAtOnce(std::string_view type)
{
    return type == BATTLE || type == BATTLE_SELF || type == BATTLE_V3;
}
std::string getStrByType(std::string_view type);
// Requests the quest's battle, whichever of the four kinds it is.
void triggerEvent(const TaskTemplateInfo* quest);

} // namespace TaskAcceptEventType
