#pragma once

#include "game/widgets/skin/HoverTip.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

// The badge of a kind of VIP. It is grey for a VIP that isn't in force.
class VipIcon : public Container, public virtual IDispose {
public:
    explicit VipIcon(int vipType = 0, bool isVip = true, bool hasTip = true, bool forceShow = false);
    void dispose() override;

    int vipType() const { return vipType_; }
    void setVipType(int type);
    bool isVip() const { return isVip_; }
    void setIsVip(bool inForce);
    bool hasTip() const { return static_cast<bool>(tip_); }
    void setHasTip(bool wanted);
    bool forceShow() const { return forceShow_; }
    // Shows the badge if `forced` is true or the VIP is in force at that moment, else hides it. A later setIsVip()
    // doesn't show or hide the badge.
    void setForceShow(bool forced);

private:
    const Ref<BitmapView> picture_ = create<BitmapView>(nullptr, true);
    Ref<HoverTip> tip_;
    int vipType_ = 0;
    bool isVip_ = true;
    bool forceShow_ = false;
};
