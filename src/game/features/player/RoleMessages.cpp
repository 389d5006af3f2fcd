/*
 * Handles three server messages: the sheet of a player that was asked for, a change of name, and
 * the honour of today. The sheet is built up in a new RoleInfo, and only when it is complete is it
 * announced and then stored with the ranking data.
 */
#include "game/features/player/RoleMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/item/placeRecords.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/RoleInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/rank/RankPlayerInfoList.h"

namespace {

void readPlayer(DetailPlayerInfo& player, PackageIn& in)
{
    // The sheet's own reader knows neither id nor guild, so these come first. The id is needed
    // again as the owner of the partners.
    player.userId = in.readNumber();
    player.clubName = in.readString();
    player.reputation = in.readInt();
    player.honor = in.readInt();
    PackageUtil::readDetailPlayer(player, in);
    PackageUtil::readPlayerScores(player, in);
    player.vipPlayerInfo.type = in.readByte();
    player.vipPlayerInfo.isVip = in.readBoolean();
}

void readEquipment(RoleInfo& role, PackageIn& in)
{
    for (const auto& item : readPlaceRecords(in, in.readShort(), PlaceForm::always)) {
        // Empty places are sent too. Items from bags other than the two below are dropped.
        if (!item->isExist) continue;
        if (item->bagType == CommonBagType::BAG_TYPE_EQUIP) role.playerEquipList.push_back(item);
        if (item->bagType == CommonBagType::BAG_TYPE_EQUIP_PARTNER)
            role.partnerEquipList[item->owner_id].push_back(item);
    }
}

} // namespace

void RoleInfoSocketHandler::handlePackage(PackageIn& in)
{
    const auto role = create<RoleInfo>();
    readPlayer(*role->playerInfo, in);
    // Kept in a local even if it stays empty, because the formation below is marked on it in
    // either case.
    const auto partners = create<PartnerList>();
    PackageUtil::readPartners(*partners, in, role->playerInfo->userId);
    // The sheet shares this list and doesn't copy it, so formation marks that are set later show
    // up there too.
    if (partners->partnerCount() > 0) role->partnerList = partners;
    readEquipment(*role, in);
    // The formation; the player stands in it too.
    for (int left = in.readShort(); left > 0; --left) partners->setIsInMatrix(in.readNumber(), true);
    role->gemRefineLv = in.readInt();
    role->culFightInfo->setData(in);
    role->marryState = in.readByte();
    role->spouseNick = in.readString();

    // A packet that is cut short throws before this line, so a half-read sheet is neither
    // announced nor stored.
    bus::role().emit(RoleModuleEvent::ROLEINFO_INITIAL, role);
    game().rankRoleInfo->addPlayerData(role);
}

void PlayerRenameSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t playerId = in.readNumber();
    const std::string newName = in.readString();
    const std::string platform = in.readString();
    // Sent for whichever player was renamed, not just for the own one.
    bus::common().emit(DataEvent(CommonModuleEvent::ROLE_RENAME,
                                 record({{"playerID", playerId}, {"newName", newName}, {"platform", platform}}), true));
    // The name changes last, because listeners may still look for the old one.
    auto& self = selfPlayer();
    // The id alone isn't enough when the message names a platform: it must then be the own one. An
    // empty platform matches by id. Sex and career are passed on unchanged.
    if (playerId == self.userId && (platform.empty() || platform == self.platform))
        self.updateBaseInfo(self.sex(), self.career, newName);
}

void HonorTodayHandler::handlePackage(PackageIn& in)
{
    selfPlayer().setTodayHonor(in.readInt());
}
