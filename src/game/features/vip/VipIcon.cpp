/*
 * Draws a VIP badge whose picture follows the kind and whose colour follows whether the VIP is in
 * force, with a tip and a visibility that are set separately.
 */
#include "game/features/vip/VipIcon.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/art/ColorUtils.h"
#include "game/core/common/characters.h"

VipIcon::VipIcon(int vipType, bool isVip, bool hasTip, bool forceShow)
{
    add(picture_);
    setHasTip(hasTip);
    setVipType(vipType);
    setIsVip(isVip);
    // Must come after setIsVip(), since it decides visibility from isVip_ at the time of the call.
    setForceShow(forceShow);
}

void VipIcon::dispose()
{
    tip_ = nullptr;
    picture_->setBitmap(nullptr);
    removeFromParent();
}

void VipIcon::setVipType(int type)
{
    vipType_ = type;
    picture_->setBitmap(AssetUtil::getAsset<Bitmap>(type == VipType::BESTVIP     ? "VIPIcon3Asset"
                                                    : type == VipType::BETTERVIP ? "VIPIcon2Asset"
                                                                                 : "VIPIcon1Asset"));
}

void VipIcon::setIsVip(bool inForce)
{
    isVip_ = inForce;
    ColorUtils::setGray(*picture_, !inForce);
}

void VipIcon::setHasTip(bool wanted)
{
    if (wanted == hasTip()) return;
    // The function reads the members when it runs, not when it is made. A VIP that isn't in force
    // gets the name of VipType::NORMAL.
    const auto text = [this] {
        const auto name = VipType::getNameByType(isVip_ ? vipType_ : VipType::NORMAL);
        return "<font color='#ddd16f'>" + std::string(name) + "</font>";
    };
    tip_ = wanted ? textTip(*this, text) : nullptr;
}

void VipIcon::setForceShow(bool forced)
{
    forceShow_ = forced;
    setVisible(forced || isVip_);
}
