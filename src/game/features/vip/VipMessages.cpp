#include "game/features/vip/VipMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/units.h"
#include "game/core/net/whenConnected.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/soul/SoulMessages.h"
#include "game/features/vip/VipBrennModel.h"

void UpdateVipLvSocketHandler::handlePackage(PackageIn& in)
{
    VipPlayerInfo vip;
    vip.readData(in);
    selfPlayer().updateVipInfo(vip.type, vip.isVip, vip.vipTime);

    const int64_t seconds = int64_t{vip.vipTime} - GameTime::currServerTime();
    cancel(recheck_);
    if (vip.isVip && seconds >= 0) {
        // When the server was already asked in the very second of the end, the next request waits a second. Otherwise
        // requests and replies would follow each other without a pause.
        const bool askedAtEnd = seconds == 0 && std::exchange(endAskedAt_, vip.vipTime) == vip.vipTime;
        recheck_ = afterInGame(1000 * (askedAtEnd ? 1 : std::min<int64_t>(seconds, secondsPerDay)),
                               [] { whenConnected(send); });
    }
    // How often souls may be conjured depends on the kind of VIP.
    if (game().soulInfo) UpdateSoulConjureCount::send();
}

void PlayerVipAwardSocketHandler::handlePackage(PackageIn& in)
{
    const bool weekAwardState = in.readBoolean();
    const bool buffState = in.readBoolean();
    selfPlayer().updateVipAwardState(weekAwardState, buffState);
}

void VipBrennInfoUpdateHandler::handlePackage(PackageIn& in)
{
    const auto info = create<VipBrennInfo>();
    info->parse(in);
    game().vipBrennModel->updateOneOffVipInfo(info);
}

void TopVipRequestHandler::handlePackage(PackageIn&)
{
    JSUtils::checkTopVip();
}
