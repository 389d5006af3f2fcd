/*
 * Compares the total price of a purchase with what the player holds in the given currency and
 * picks the text for a shortage.
 */
#include "game/features/mall/MoneyChecker.h"

#include "game/core/common/types/MoneyType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/player/SelfPlayerInfo.h"

std::string MoneyChecker::priceEnough(int count, int price, int payType)
{
    // The total is taken in 64 bits: 50,000 pieces at 50,000 make 2,500,000,000, more than an int
    // holds. Holding exactly the total is enough.
    const auto check = [total = int64_t{price} * count](int held, std::string_view shortage) {
        return total > held ? LanguageManager::getWord(shortage) : std::string();
    };
    const auto& purse = *selfPlayer().userMoney;
    switch (payType) {
    case MoneyType::USER_COPPER:
        return check(purse.copper, "qorv.common.copperNotEnoughshort");
    case MoneyType::USER_YB:
        return check(purse.yuanBao, "qorv.common.yuanBaoNotEnoughShort");
    case MoneyType::USER_LJ:
        return check(purse.liJin, "qorv.common.liJinNotEnoughshort");
    default:
        return {};
    }
}
