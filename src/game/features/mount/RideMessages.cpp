/*
 * Turns mount messages into changes of the own mount or into events on the ride and chat buses.
 * Mounts of other players and mounts shown in the chat go into fresh objects, so they leave the
 * own one alone. Bead messages start with a result byte, and the rest is read only after success.
 */
#include "game/features/mount/RideMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/readList.h"
#include "game/features/chat/ChatModuleEvent.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

constexpr int beadDone = 1; // most other messages have 0 for success

} // namespace

void RideInfoSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t id = in.readNumber();
    const std::string name = in.readString();
    const bool own = id == selfPlayer().userId;
    const Ref<RideInfo> mount = own ? Ref<RideInfo>(game().rideInfo) : create<RideInfo>();
    mount->parseData(in);
    // parseData() emits nothing, so the ride module, if there is one, is told directly. Another
    // player's mount doesn't concern it.
    if (const Ref<IModule> module = own ? api().moduleManager->getModule(ModuleType::RIDE) : nullptr)
        module->property("setRideInfo")();
    bus::ride().emit(RideModuleEvent::RETURN_RIDE_INFO, record({{"id", id}, {"name", name}, {"info", mount}}));
}

void RideInfoErrorHandler::handlePackage(PackageIn& in)
{
    bus::ride().emit(RideModuleEvent::FAIL_TO_GET_RIDE_INFO, in.readNumber());
}

void RideShowSocketHandler::handlePackage(PackageIn& in)
{
    const auto mount = create<RideShowInfo>();
    mount->ownerId = in.readNumber();
    mount->ownerName = in.readString();
    // The owner's id and name come before the mount's values, so parseData() must run after both
    // reads.
    mount->parseData(in);
    bus::chat().emit(ChatModuleEvent::ADD_RIDE, mount);
}

void OpenStyleCardSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int cardPage = 3;
    ModuleOpenUtil::open(ModuleType::RIDE, record({{"cardId", in.readInt()}, {"index", cardPage}}));
}

void RideBattlePowerUpdateHandler::handlePackage(PackageIn& in)
{
    game().rideInfo->setBattleNum(in.readInt());
}

void MoveRideBeadHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() != beadDone) return notice("ride.moveErrorTip");
    const auto moves = readList(in, [](PackageIn& move) {
        // The id gets its own statement because the arguments of pair() may be evaluated in any
        // order.
        const int id = move.readInt();
        return std::pair(id, RideBeadInfo::slotOf(move.readByte()));
    });
    // The moves are all read beforehand because each event carries their number: when two beads
    // swap places, both events have a len of 2.
    for (const auto& [id, slot] : moves) game().rideInfo->setBeadEquipIndex(id, slot, static_cast<int>(moves.size()));
}

void UpgradeRideBeadHandler::handlePackage(PackageIn& in)
{
    constexpr ResultText refusals[]{{6, "ride.upgradeFaildTip1"}};
    if (const int result = in.readByte(); result != beadDone) return noticeByResult(result, refusals);

    const int id = in.readInt();
    const int stage = in.readByte();
    const int level = in.readByte();
    // This reference keeps the mount alive while listeners run between the two setters.
    const Ref<RideInfo> mount = game().rideInfo;
    const auto* bead = mount->getBeadInfo(id);
    if (!bead) return;
    // The notices compare with the old values, so they must come before the setters. A bead that
    // goes from stage 2, level 10 to stage 3, level 0 gets only the stage notice.
    if (stage != bead->stageNum)
        notice("ride.upgradeStageSuccessTip");
    else if (level != bead->levNum)
        notice("ride.upgradeLvSuccessTip");
    // Both setters emit, even if just one value is new. Listeners of the level event still see the
    // old stage.
    mount->setBeadLev(id, level);
    mount->setBeadStageNum(id, stage);
}
