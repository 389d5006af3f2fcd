/*
 * Names the events by which the player's records and the role module announce changes. An event is
 * known by its text, so sender and listener should both use the constant and not write the text
 * out. The structs only group the names; no object of them is needed. The own player's record is
 * also a player's record and can send the events of both groups, so their texts must differ from
 * one another.
 */
#pragma once

#include <string_view>

// Events of any player's record. They carry no data.
struct PlayerInfoUpdateEvent {
    // The texts follow no single pattern and can't be worked out from the names of the constants.
    // As there is no data, a listener has to read the new state from the record itself.
    static constexpr std::string_view PLAYER_BASE_INFO_UDPATE = "playerBaseInfoUpdate";
    static constexpr std::string_view PKVALUE_CHANGE = "PKValueChange";
    static constexpr std::string_view UPDATE_BASE_CLUB_INFO = "updateBaseClubInfo";
    static constexpr std::string_view UPDATE_SIT_STATE = "update_sit_state";
    static constexpr std::string_view TRANSFORM_UPDATE = "transformUpdate";
    static constexpr std::string_view SAINT_PET_CHANGE = "saintPetChange";
    static constexpr std::string_view UPDATE_STRENGTH = "update_strength";
    static constexpr std::string_view UPDATE_GODCAST = "update_godcast";
    static constexpr std::string_view TITLE_UPDATE = "title_update";
};

// The common prefix keeps these texts apart from those of the other groups.
struct SpaSceneEvent {
    static constexpr std::string_view PLAY_LABBER = "spaSceneEvent_playLabber";
    static constexpr std::string_view PLAY_COVER = "spaSceneEvent_playCover";
    static constexpr std::string_view PLAY_STATE_CHANGE = "spaSceneEvent_playStateChange";
};

// Announces that the enemy guilds have changed, and with them the colours of names.
struct TitleNameEvents {
    // Not the same as `TITLE_UPDATE`, which belongs to a single player's record.
    static constexpr std::string_view TITLE_NAME_UPDATE = "titleNameUpdate";
};

// Events of the own player's record. The comments tell what they carry.
struct SelfPlayerInfoUpdateEvent {
    static constexpr std::string_view SEX_UPDATE = "sexUpdate";
    // A listener must therefore be registered on `userMoney`; one on the player won't hear it.
    static constexpr std::string_view MONEYUPDATE = "moneyUpdata"; // emitted by `userMoney`, not by the player
    static constexpr std::string_view SELFEXPLOIT_UPDATE = "selfExploitUpdate";
    // With the previous value a listener can work out the gain. If reputation goes from 100 to
    // 130, the event carries 100, the record already holds 130, and the gain is 30. The other
    // events that carry a previous value work in the same way.
    static constexpr std::string_view SELFREPUTATION_UPDATE = "selfReputationUpdate"; // the previous value
    static constexpr std::string_view SELFHONOR_UPDATE = "selfHonorUpdate";
    static constexpr std::string_view TASK_ACCEPT = "taskAccept";               // quest id
    static constexpr std::string_view TASK_SUBMIT = "taskSubmit";               // quest id
    static constexpr std::string_view EQUIP_UPDATE = "selfPlayer_equip_update"; // from the bag: the changed places
    static constexpr std::string_view PROPERTY_UPDATE = "selfPlayer_property_update";
    static constexpr std::string_view HP_UPDATE = "selfPlayer_HP_update";
    static constexpr std::string_view PHYSICAL_UPDATE = "selfPlayer_Physical_update";
    // The login record holds `extraPhysical` beside `currentPhysical` as a number of its own, so a
    // view that shows both needs this event and `PHYSICAL_UPDATE`.
    static constexpr std::string_view EXTRA_PHYSICAL_UPDATE = "selfPlayer_ExtraPhysical_update";
    // Because the first event carries the new value, the difference is 0 then, and the experience
    // that the player already had doesn't look like a gain.
    static constexpr std::string_view EXP_UPDATE = "selfPlayer_exp_update"; // previous value; at first the new one
    static constexpr std::string_view UPDATE_YUANBAO_SCORE = "updateYuanBaoScore";
    static constexpr std::string_view LIFEEXP_UPDATE = "lifeExpUpdate"; // the previous value
    static constexpr std::string_view FREE_PROPERTY_UPDATE = "freePropertyUpdate";
    static constexpr std::string_view TOTAL_LIFE_EXP_UPDATE = "totalLifeExpUpdate";
    static constexpr std::string_view ENTER_MULTI_DUP_TIEMS_UPDATE = "enterMultiDupTimesUpdate"; // MultiDupType
    static constexpr std::string_view ENTER_MULTI_ATH_TIEMS_UPDATE = "enterMultiAthTimesUpdate";
    // A listener for one counter must also react to `FreeInfoConst::NONE`, which stands for all
    // counters.
    static constexpr std::string_view FREE_INFO_UPDATE = "freeInfoUpdate"; // FreeInfoConst
    static constexpr std::string_view ZHAOCAI_NUM_UPDATE = "zhaocai_num_update";
    static constexpr std::string_view JUHUN_NUM_UPDATE = "juhun_num_update";
    static constexpr std::string_view SPA_DATA_UPDATE = "spa_data_update";
    static constexpr std::string_view AMIMA_UPDATE = "amimaUpdate"; // the previous value
    static constexpr std::string_view FUMOZHEN_STATE_UPDATE = "fumozhenStateUpdate";
    static constexpr std::string_view TEAM_FIGHT_UPDATE = "teamFightUpdate"; // the previous value
    static constexpr std::string_view MEILI_HUHUA = "meili_huhua";
    static constexpr std::string_view USED_PHYSIC = "used_physic";
    static constexpr std::string_view RIDE_VALUE = "ride_value";
    static constexpr std::string_view TIANFU_FREE_VALUE = "tianfu_free_value";
    static constexpr std::string_view TODAY_HONOR_UPDATE = "todayHonorUpdate";
};

// Events on bus::role().
struct RoleModuleEvent {
    // Sent by RoleInfoSocketHandler once the whole reply is read, so listeners get a complete
    // sheet. It isn't in `rankRoleInfo` yet at that moment, so they should use the one in the
    // event.
    static constexpr std::string_view ROLEINFO_INITIAL = "roleInfoInitial"; // the RoleInfo
    static constexpr std::string_view ROLEBTN_CHANGE = "roleBtnChange";
    static constexpr std::string_view CLOSE_ROLE_PANEL = "closeRolePanel";
    static constexpr std::string_view SHOW_MIX_EFFECT = "show_mix_effect";
    static constexpr std::string_view PARTNER_INHERIT_PANEL = "partnerInherit";
    static constexpr std::string_view PARTNER_INHERIT_SUCESS = "partnerInheritSucess";
    static constexpr std::string_view CHECK_IMMORTALS_PANEL = "checkImmortalsPanel"; // another player's weapons
    static constexpr std::string_view FASHION_CLOSET_PANEL = "fashionClosetPanel";   // another player's fashion
    static constexpr std::string_view WARDROBE_UP_PANEL = "wardrobeUpPanel";
    // A separate event from `WARDROBE_UP_PANEL`, though the texts differ only in their ending.
    static constexpr std::string_view WARDROBE_UP = "wardrobeUp";
    static constexpr std::string_view UPDATE_FAHION_INFO = "updateFashionInfo";
};
