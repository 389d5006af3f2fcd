#pragma once

#include <string_view>

class DataEvent;
class PackageIn;

// Events of a PartnerInfo.
struct PartnerInfoUpdateEvent {
    static constexpr std::string_view EQUIP_UPDATE = "partner_equip_update";
    static constexpr std::string_view PROPERTY_UPDATE = "partner_property_update";
    static constexpr std::string_view EXP_UPDATE = "partner_exp_update";
    static constexpr std::string_view HP_UPDATE = "partner_HP_update";
    static constexpr std::string_view TOTALHP_UPDATE = "partner_totalHP_update";
    static constexpr std::string_view UPDATE_BATTLE_INFO = "updateBattleInfo";
};

// Events on bus::partner(). The comments tell what they carry.
struct PartnerModuleEvent {
    static constexpr std::string_view PARTNER_ADD = "partnerAdd";                  // partner id
    static constexpr std::string_view PARTNER_DEL = "partnerDel";                  // partner id
    static constexpr std::string_view EQUIP_UPDATE = "partner_equip_update";       // from the bag: places by partner id
    static constexpr std::string_view PROPERTY_UPDATE = "partner_property_update"; // the partner, of any player
    static constexpr std::string_view EXP_UPDATE = "partner_exp_update";
    static constexpr std::string_view HPMP_UPDATE = "partner_HPMP_update";
    static constexpr std::string_view RECRUIT_PARTNER_CLOSE = "recruitPartnerClose";
    static constexpr std::string_view UPDATE_TIANFU = "updateTianfu";
};

// Events on bus::matrix(), about the formation and the training house.
struct MatrixModuleEvent {
    static constexpr std::string_view ENTER_MATRIX = "enterMatrix";       // the reply's packet, unread
    static constexpr std::string_view UPDATE_EXERCISE = "updateExercise"; // id of the training place
    static constexpr std::string_view ENTER_EXERCISE = "enterExercise";

    // Returns the packet that ENTER_MATRIX carries, set to its first field, whatever other listeners have read. The
    // packet must not be kept.
    static PackageIn& reply(const DataEvent& event);
};
