/*
 * Turns item packets from the server into changes of the game's state and into events, and writes
 * the requests that take more than one line. A packet is read as a stream, so fields must be taken
 * in the order in which they were sent, and a list begins with its count. Bag contents go to
 * bagInfo, capacities to the own player, and gained or looked-up items to the event buses. A
 * purchase of places leaves its payment type in lastPurchase, where the reply's handler finds it
 * on failure.
 */
#include "game/features/item/ItemMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/MoneyType.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/placeRecords.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/quest/TaskMessages.h"
#include "game/features/tower/EnumSkyPalace.h"
#include "game/features/weapon/StweaponTables.h"

#include <algorithm>

using namespace CommonBagType;
using LanguageManager::getWord;

namespace {

// The last purchase of places. The reply doesn't tell how it was paid.
struct Purchase {
    int payType = 0;
};
PerGame<Purchase> lastPurchase;

// Tells what now lies at each changed place.
struct ItemPlaceUpdateSocketHandler : Handler<ProtocolType::ITEM_PLACE_UPDATE> {
    // The whole list is read before updateItems() runs, so the bag gets the changes in one call. A
    // quest report goes out earlier, while the records are still being read.
    void handlePackage(PackageIn& in) override
    {
        ItemList records;
        for (int count = in.readShort(); count > 0; --count) {
            // The reference is good until the next emplace_back(), which may move the list's
            // elements.
            const auto& item = records.emplace_back(readPlaceRecord(in, PlaceForm::ifThere));
            if (item->isEquip() && item->strengthenLevel > 0) reportStrengthening();
        }
        game().bagInfo->updateItems(records);
    }

    // The server leaves it to the client to see that the beginners' quest is done.
    static void reportStrengthening()
    {
        constexpr int id = TaskItemList::EQUIP_STRENGHT_TASK;
        const auto quest = game().taskInfo->getTaskExist(id);
        // A missing or finished quest needs no report, so the requests stop once the quest counts
        // as finished.
        if (quest && !quest->isFinish()) TaskClientSocketHandler::send(id, 0);
    }
};

// Tells of gained items: a line for each, then one event with all of them by template id.
struct AddItemNoticeHandler : Handler<ProtocolType::PP_ITEM_ADD_ITEM_NOTICE> {
    void handlePackage(PackageIn& in) override
    {
        const auto gained = record();
        for (int count = in.readShort(); count > 0; --count) {
            const int templateId = in.readInt();
            const int amount = in.readInt();
            // Stored before the branch, so that ids without a template reach the listeners too.
            // For the weapon id the second number is the weapon's own template id, not an amount,
            // which is why one piece is told below.
            gained->set(std::to_string(templateId), amount);
            if (templateId == EnumSkyPalace::WEAPON_TEMPLATE_ID) {
                if (const auto* weapon = StweaponTemplateList::getTemplate(amount))
                    tell(weapon->quality, weapon->name, 1);
            } else if (const auto* item = ItemTemplateList::getTemplate(templateId)) {
                tell(item->quality, item->name(), amount);
            }
        }
        bus::common().emit(CommonModuleEvent::BAG_ITEM_ADD, gained);
    }

    static void tell(int quality, const std::string& name, int count)
    {
        sceneLine(getWord("qorv.common.eventStr", CategoryType::getQualityColorString(quality), name,
                          getWord("qorv.core.socketHandlers.bag.AddItemNoticeHandler.lan0") + std::to_string(count)));
    }
};

// The server makes the player put these items on.
struct ItemNeedWearHandler : Handler<ProtocolType::PP_ITEM_NEED_WEARING> {
    void handlePackage(PackageIn& in) override
    {
        // The id is read in the initializer of the if, so it is consumed even when the bag holds
        // no such item, and the next read starts at the right place. Of several matching items the
        // first is put on.
        for (int count = in.readShort(); count > 0; --count)
            if (const auto items = game().bagInfo->getItemById(in.readInt()); !items.empty())
                ItemMoveSocketHandler::sendItemMove(items.front()->itemId, BAG_TYPE_EQUIP, 0, selfPlayer().userId);
        notice("qorv.core.socketHandlers.bag.ItemNeedWearHandler.lan0");
    }
};

// The remembered payment type picks the answer. USER_LJ has a message of its own; for other types
// a game that allows charging offers a top-up, and one that doesn't shows a message.
void tellFailedPurchase()
{
    if (lastPurchase->payType == MoneyType::USER_LJ)
        BagInfo::extendBagErr(getWord("qorv.core.socketHandlers.bag.BagExtendByYBSocketHandler.lan2"));
    else if (game().canCharge)
        askTopUp();
    else
        BagInfo::extendBagErr(getWord("qorv.core.socketHandlers.bag.BagExtendByYBSocketHandler.lan0"));
}

} // namespace

// Sends nothing for containers other than the bag and the storage. The packet holds len, the
// container and then three numbers for each entry; len is written as given, not taken from
// entries.size().
void ItemArrangeSocketHandler::sendArrange(int len, int bagType, std::span<const Entry> entries)
{
    if (bagType != BAG_TYPE && bagType != BAG_TYPE_STORE) return;
    PackageOut out(code);
    out.writeInt(len);
    out.writeInt(bagType);
    for (const auto& entry : entries) {
        out.writeNumber(entry.itemId);
        out.writeInt(entry.first);
        out.writeInt(entry.second);
    }
    sendPacket(out);
}

// A container without a record stays as it is.
void ItemArrangeSocketHandler::handlePackage(PackageIn& in)
{
    // The count is an argument, so it is read before the records that follow it.
    const ItemList records = readPlaceRecords(in, in.readShort(), PlaceForm::always);
    const auto names = [&](int bagType) {
        return std::ranges::any_of(records, [&](const auto& item) { return item->bagType == bagType; });
    };
    // Both calls get the full list, including records of the other container.
    if (names(BAG_TYPE)) game().bagInfo->arrangeItems(records);
    if (names(BAG_TYPE_STORE)) game().bagInfo->arrangeStorage(records);
}

void BagExtendByYBSocketHandler::sendExtendByYB(int bagType, int place, int payType)
{
    // Stored before sending, so that it is there when the reply comes.
    lastPurchase->payType = payType;
    sendPacket(code, bagType, place, payType);
}

// In this reply 0 means failure. Capacities only grow.
void BagExtendByYBSocketHandler::handlePackage(PackageIn& in)
{
    // On failure the handler leaves without reading a container or a capacity.
    if (in.readByte() == 0) return tellFailedPurchase();
    int bagType = in.readInt();
    const int capacity = in.readInt();
    auto& player = selfPlayer();
    if (bagType == BAG_TYPE) {
        // With 40 places held, a reply of 35 leaves 40.
        player.bagMaxCount = std::max(player.bagMaxCount, capacity);
    } else if (capacity > player.wareHouseMaxCount) {
        // A larger capacity for a type other than the bag counts as the storage's, and the type is
        // set to match. Without growth the type is passed on as received.
        player.wareHouseMaxCount = capacity;
        bagType = BAG_TYPE_STORE;
    }
    game().bagInfo->extendBagSizeByYB(bagType);
}

void LuckItemGetSocketHandler::handlePackage(PackageIn& in)
{
    const auto items = list();
    // This count is read as an int, where the other lists here start with a short.
    for (int count = in.readInt(); count > 0; --count) {
        const auto item = record();
        item->set("id", in.readInt());
        item->set("count", in.readInt());
        items->items.emplace_back(item);
    }
    bus::scene().emit(SceneModuleEvent::SHOW_LUCKY_ITEM, items);
}

void ItemReferSocketHandler::handlePackage(PackageIn& in)
{
    Value answer;
    // The flag tells which form follows, a full item or a single number. One event carries either,
    // so a listener must test what the value holds.
    if (in.readBoolean()) {
        const auto item = create<ItemInfo>();
        PackageUtil::readItem(*item, in);
        answer = item;
    } else {
        answer = in.readInt();
    }
    bus::common().emit(CommonModuleEvent::LOAD_ITEMINFO_COMPLETE, answer);
}

void addItemHandlers(Registrar& add)
{
    // Three of the handlers sit in the unnamed namespace above, so they can be registered from
    // this file alone. The list also takes in types that just send.
    add.handler<ItemLockUpdateSocketHandler>();
    add.handler<ItemSaveSocketHandler>();
    add.handler<ItemSplitSocketHandler>();
    add.handler<ItemArrangeSocketHandler>();
    add.handler<AddBagItem>();
    add.handler<BagExtendByYBSocketHandler>();
    add.handler<ItemPlaceUpdateSocketHandler>();
    add.handler<ItemMoveSocketHandler>();
    add.handler<ItemSellSocketHandler>();
    add.handler<ItemUseSocketHandler>();
    add.handler<LuckItemGetSocketHandler>();
    add.handler<AddItemNoticeHandler>();
    add.handler<ItemNeedWearHandler>();
    add.handler<ItemScoreSocketHandler>();
    add.handler<ItemRepairSocketHandler>();
    add.handler<ItemReferSocketHandler>();
}
