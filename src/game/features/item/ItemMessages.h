#pragma once

#include "game/core/net/Handler.h"
#include "game/features/item/ItemInfo.h"

// Requests about items. What they change comes back as updates of places.

struct ItemSaveSocketHandler : Handler<ProtocolType::ITEM_SAVE> {
    static void send() { sendPacket(code, 1002); }
};

struct ItemSplitSocketHandler : Handler<ProtocolType::ITEM_SPLIT> {
    static void sendSplit(int64_t itemId, int splitCount) { sendPacket(code, itemId, splitCount); }
};

// Sorts the bag or the storage; the reply replaces it.
struct ItemArrangeSocketHandler : Handler<ProtocolType::ITEM_ARRANGE> {
    // The entries are sent just as the bag's view fills them.
    struct Entry {
        int64_t itemId = 0;
        int first = 0;
        int second = 0;
    };
    static void sendArrange(int len, int bagType, std::span<const Entry> entries);

    void handlePackage(PackageIn& in) override;
};

// For developers: asks the server for free items.
struct AddBagItem : Handler<ProtocolType::PP_ITEM_ADD_ITEM> {
    static void sendAddItem(int templateId = 101017, int count = 1) { sendPacket(code, templateId, count); }
};

// Buys places of the bag or the storage.
struct BagExtendByYBSocketHandler : Handler<ProtocolType::PP_ITEM_EXTEND_BY_YB> {
    static void sendExtendByYB(int bagType, int place, int payType);

    void handlePackage(PackageIn& in) override;
};

// For putting on and taking off, the place is 0.
struct ItemMoveSocketHandler : Handler<ProtocolType::ITEM_MOVE> {
    static void sendItemMove(int64_t itemId, int toBagType, int toPlace, int64_t ownerId)
    {
        sendPacket(code, itemId, toBagType, toPlace, ownerId);
    }
};

struct ItemSellSocketHandler : Handler<ProtocolType::ITEM_SELL> {
    static void sendSell(int64_t itemId, int count) { sendPacket(code, itemId, count); }
};

struct ItemUseSocketHandler : Handler<ProtocolType::ITEM_USE> {
    static void sendItemUse(int64_t itemId, int count = 1) { sendPacket(code, itemId, count); }
};

// Only the server begins this exchange; the scene shows the items.
struct LuckItemGetSocketHandler : Handler<ProtocolType::LUCK_ITEM_GET> {
    static void send() {}

    void handlePackage(PackageIn& in) override;
};

// The protocol has no message for locking; modules may still ask.
struct ItemLockUpdateSocketHandler : Handler<0> {
    static void sendLock(int /*place*/, bool /*value*/) {}
};

struct ItemScoreSocketHandler : Handler<ProtocolType::ITEM_SCORE> {
    static void send(int place) { sendPacket(code, place); }
};

struct ItemRepairSocketHandler : Handler<ProtocolType::ITEM_REPAIR> {
    static void sendRepair(int place) { sendPacket(code, place); }
};

// Asks for anybody's item. "loadItemInfoComplete" brings the ItemInfo, or a number when there is none.
struct ItemReferSocketHandler : Handler<ProtocolType::ITEM_REFER> {
    static void send(int64_t userId, int64_t itemId, int templateId) { sendPacket(code, userId, itemId, templateId); }

    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addItemHandlers(Registrar& add);
