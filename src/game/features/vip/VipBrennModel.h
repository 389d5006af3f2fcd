#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/common/texts.h"
#include "runtime/base/text.h"

#include <map>

class PackageIn;

namespace EnumVipBrenn {

enum : int { VIP_TYPE_NONE = 0, VIP_TYPE_MONTH = 1, VIP_TYPE_YEAR = 2 };

} // namespace EnumVipBrenn

// A player's standing in the VIP scheme that one operator runs on its own platform.
class VipBrennInfo : public Object, public PlayerKey {
public:
    static constexpr std::string_view PLATFORM_BRENN = "Brenn";
    // Ignores case, because the operator's code is written with a capital and without.
    static bool isBrenn(std::string_view platform) { return lower(platform) == lower(PLATFORM_BRENN); }

    void parse(PackageIn& in);
    bool isVip() const { return viptype != EnumVipBrenn::VIP_TYPE_NONE; }
    bool isBrennUser() const { return isBrenn(platform); }

    int vipLevel = 0;
    bool isValid = false;
    int viptype = EnumVipBrenn::VIP_TYPE_NONE;
    bool awardGot = false;
};

// The VipBrennInfo of every player that was asked about.
class VipBrennModel : public Model {
public:
    static constexpr std::string_view EVENT_ONE_OFF_UPDATE = "eventOneOffUpdate"; // the record
    static constexpr std::string_view EVENT_PANEL_STATUS_SWITCH = "eventPanelStatusSwitch";

    VipBrennInfo* getVipInfo(int64_t userId, const std::string& platform) const;
    void updateOneOffVipInfo(const Ref<VipBrennInfo>& info);
    // Asks the module to open its panel, or to close it.
    void panelStatusSwitchRequest() { emit(EVENT_PANEL_STATUS_SWITCH); }

private:
    std::map<PlayerKey, Ref<VipBrennInfo>> players_;
};
