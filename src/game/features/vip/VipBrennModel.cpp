/*
 * Reads operator VIP records from packets and keeps the latest one per user and platform. The new
 * record is stored before the event goes out, so a listener that calls getVipInfo() already gets
 * it.
 */
#include "game/features/vip/VipBrennModel.h"

#include "game/core/common/rows.h"
#include "game/core/net/PackageIn.h"

void VipBrennInfo::parse(PackageIn& in)
{
    userId = in.readNumber();
    platform = in.readString();
    vipLevel = in.readInt();
    isValid = in.readByte() > 0;
    viptype = in.readInt();
    awardGot = in.readByte() > 0;
}

VipBrennInfo* VipBrennModel::getVipInfo(int64_t userId, const std::string& platform) const
{
    return rowAt(players_, {userId, platform});
}

void VipBrennModel::updateOneOffVipInfo(const Ref<VipBrennInfo>& info)
{
    if (!info) return;
    players_[{info->userId, info->platform}] = info;
    emit(EVENT_ONE_OFF_UPDATE, info);
}
