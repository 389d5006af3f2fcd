#pragma once

#include "game/core/bus/DataEvent.h"

// Events on bus::club(). A comment behind an event names its data; the others have none.
struct ClubModuleEvent {
    static constexpr std::string_view CHANGE_CLUB_APPLY_LIMITE = "changeClubApplyLimite"; // guild id
    static constexpr std::string_view RETURN_CLUB_LIST_DATA = "ClubModuleEvt_ReturnClubListData";
    static constexpr std::string_view RETURN_CLUB_MAIN_DATA = "ClubModuleEvt_ReturnClubMainData"; // {retCode}
    static constexpr std::string_view UPDATE_CLUB_MEMBERS_INFO = "ClubModuleEvt_UpdateClubMemberInfo";
    static constexpr std::string_view RETURN_CLUB_APPLY_INFO = "ClubModuleEvt_ReturnClubApplyInfo"; // ClubApplyInfo
    static constexpr std::string_view EXIT_CLUB = "ClubModuleEvt_ExitClub";                         // ClubExit
    static constexpr std::string_view RETURN_CLUB_LOG_INFO = "ClubModuleEvent_ReturnClubLogInfo";
    static constexpr std::string_view RETURN_CLUB_SACRIFICE_INFO = "ClubModuleEvent_ReturnClubSacrificeInfo";
    static constexpr std::string_view APPLY_JOIN_CLUB_TIP = "ClubModuleEvent_ApplyJoinClubTip"; // how many applied
    static constexpr std::string_view SHOW_CLUB_CHAT = "ClubModuleEvent_showClubChat";
    static constexpr std::string_view RETURN_CLUB_TASK_RANK_INFO = "ClubModuleEvent_returnClubTaskRankInfo";
    static constexpr std::string_view RETURN_CLUB_TASK_INFO = "ClubModuleEvent_returnClubTaskInfo";
    static constexpr std::string_view ENTER_CLUB_HUNT_SCENE = "enterClubHuntScene";
    static constexpr std::string_view ENTER_CLUB_PEARL_SCENE = "enterClubPearlScene";
    static constexpr std::string_view CHANGE_PLAYER_CLUB_TALENT_INFO = "changePlayerClubTalentInfo"; // the talents
    static constexpr std::string_view CHANGE_CLUB_TALENT_INFO = "changeClubTalentInfo";              // the talents
    static constexpr std::string_view CLUB_TRANSPORT_BEGIN = "clubtransportBegin"; // seconds left, −1 at the end
};

// How a membership has ended.
enum class ClubExit { left = 1, removed = 2, dismissed = 3 };

// Emitted by the guild's models. `name` tells what has changed; each model declares the names that it uses.
class ClubDataEvent : public DataEvent {
public:
    static constexpr std::string_view CLUB_LIST_DATA_CHANGED = "ClubDataEvent_ClubListDataChanged";
    static constexpr std::string_view CLUB_DETAIL_DATA_CHANGED = "ClubDataEvent_ClubDetailDataChanged";
    static constexpr std::string_view CLUB_MAIN_DATA_CHANGED = "ClubDataEvent_ClubMainDataChanged";
    static constexpr std::string_view CLUB_APPLY_DATA_CHANGED = "ClubDataEvent_ClubApplyDataChanged";
    static constexpr std::string_view SELF_APPLY_DATA_CHANGED = "ClubDataEvent_SelfApplyDataChanged";

    ClubDataEvent(EventType type, std::string_view name, Value data = {}) : DataEvent(type, std::move(data)), name(name)
    {
    }
    std::string name;
};

// Emitted by ClubChatRecordList.
struct ClubChatUpdateEvent {
    static constexpr std::string_view UPDATE_RECORD = "ClubChatUpdateEvent_updateRecord"; // {add, remove}
};

// Events on bus::clubBattle().
struct ClubBattleModuleEvent {
    static constexpr std::string_view ENTER_CLUB_BATTLE = "ClubBattleModuleEvent_enterClubBattle";
    static constexpr std::string_view EXIT_CLUB_BATTLE = "ClubBattleModuleEvent_exitClubBattle";
    static constexpr std::string_view RETURN_OVER_RESULT = "ClubBattleModuleEvent_returnOverResult"; // the result
    static constexpr std::string_view RETURN_REWARD_BOX_INFO = "ClubBattleDataEvent_returnRewardBoxInfo";
    static constexpr std::string_view RETURN_RESULT_RANK_INFO = "ClubBattleDataEvent_returnResultRankInfo";
    static constexpr std::string_view EXIT_CLUB_HUNT_BATTLE = "eixtClubHuntBattle";

    // These are for the war module alone.
    static constexpr std::string_view MOVE_TO_PLAYER = "ClubBattleModuleEvent_moveToPlayer";
    static constexpr std::string_view MOVE_TO_MONSTER = "ClubBattleModuleEvent_moveToMonster";
    static constexpr std::string_view REBORN_TIME_COMPLETE = "ClubBattleModuleEvent_rebornTimeComplete";
    static constexpr std::string_view READY_TIME_COMPLETE = "ClubBattleModuleEvent_readyTimeComplete";
};

// Emitted by ClubBattleInfo.
struct ClubBattleDataEvent {
    static constexpr std::string_view UPDATE_AGAINST_INFO = "ClubBattleDataEvent_updateAgainstInfo";
    static constexpr std::string_view UPDATE_BOSS_INFO = "ClubBattleDataEvent_updateBossInfo";
    // The data of these events is the changed record.
    static constexpr std::string_view UPDATE_CLUB_FIGHTING_INFO = "ClubBattleDataEvent_updateClubFightingInfo";
    static constexpr std::string_view UPDATE_PLAYER_INFO = "ClubBattleDataEvent_updatePlayerInfo";
    // The data is the guild's new name. After an assignment of reward boxes it is the member's record instead, or none.
    static constexpr std::string_view UPDATE_MY_CLUB_NAME = "ClubBattleDataEvent_updateMyClubName";
};
