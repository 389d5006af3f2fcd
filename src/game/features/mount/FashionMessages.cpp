/*
 * Reads wardrobe messages and announces them on the role bus. Two handlers write into the own
 * wardrobe in game() and emit an event without data, while the third fills a fresh wardrobe and
 * sends it along with the event. The reads follow the packet's field order, so they can't be
 * rearranged.
 */
#include "game/features/mount/FashionMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/net/readList.h"
#include "game/features/mount/FashionInfo.h"
#include "game/features/player/PlayerEvents.h"

namespace {

FashionItem readItem(PackageIn& in)
{
    FashionItem item;
    item.itemId = in.readNumber();
    item.owner_id = in.readNumber();
    item.templateId = in.readInt();
    item.createDate = in.readInt();
    item.state = in.readByte();
    return item;
}

void readItems(FashionInfo& wardrobe, PackageIn& in)
{
    // A look with a known template id overwrites its old entry; looks that the packet leaves out
    // stay.
    for (const auto& item : readList(in, readItem)) wardrobe.fashionDic[item.templateId] = item;
}

void readLevel(FashionInfo& wardrobe, PackageIn& in)
{
    const int level = in.readInt();
    wardrobe.wardrobeExp = in.readInt();
    wardrobe.wardrobeLevel = level;
}

} // namespace

void FashionInfoUpdateHandler::handlePackage(PackageIn& in)
{
    readItems(*game().fashionInfo, in);
    bus::role().emit(RoleModuleEvent::UPDATE_FAHION_INFO);
}

void WardrobeUpSocketHandler::handlePackage(PackageIn& in)
{
    readLevel(*game().fashionInfo, in);
    bus::role().emit(RoleModuleEvent::WARDROBE_UP);
}

void FashionPlayerReferHandler::handlePackage(PackageIn& in)
{
    // A fresh object keeps the other player's looks out of the own wardrobe.
    const auto wardrobe = create<FashionInfo>();
    readLevel(*wardrobe, in);
    readItems(*wardrobe, in);
    bus::role().emit(RoleModuleEvent::FASHION_CLOSET_PANEL, wardrobe);
}
