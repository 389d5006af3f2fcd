#pragma once

#include <string>

namespace MoneyChecker {

// "" when the player can pay, else the text that tells what is short. Only copper, ingots and gift vouchers are looked
// at: any other MoneyType passes.
std::string priceEnough(int count, int price, int payType);

} // namespace MoneyChecker
