#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// The result of a purchase arrives in a message of its own, PP_MALL_ERROR, which other shops use too.

struct ItemBuySocketHandler : Handler<ProtocolType::ITEM_BUY> {
    static bool sendBuy(int shopItemId, int count, bool isUse = false)
    {
        return sendPacket(code, shopItemId, count, isUse);
    }
};

struct ItemDiscountBuySocketHandler : Handler<ProtocolType::ITEM_DISCOUNT_BUY> {
    static bool send(int uniqueId, int count, bool isUse = false) { return sendPacket(code, uniqueId, count, isUse); }
    void handlePackage(PackageIn& in) override;
};

// Each reply replaces both lists of offers, whatever `type` was asked for.
struct ItemDiscountSocketHandler : Handler<ProtocolType::ITEM_DISCOUNT> {
    static void sendDiscount(int type = 1) { sendPacket(code, i8(type)); }
    void handlePackage(PackageIn& in) override;
};

// Buys equipment and puts it on its wearer at once. The client only sends this message.
struct ShopBuyAndUseSocketHandler : Handler<ProtocolType::PP_MALL_BUY_EQUIP_USE> {
    static void send(int shopItemId, int count, int toBagType, int64_t toOwnerId)
    {
        sendPacket(code, shopItemId, count, toBagType, toOwnerId);
    }
};

struct MysticShopInfoHandler : Handler<ProtocolType::PP_MYSTERIOUS_GET_INFO> {
    static void send(int hisId = 0) { sendPacket(code, hisId); }
    void handlePackage(PackageIn& in) override;
};

void addMallHandlers(Registrar& add);
