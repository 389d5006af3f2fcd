#pragma once

#include <string>

namespace MoneyChecker {

// Returns "" when the player can pay, else the text that tells what is short. Checks only copper, ingots and gift
// vouchers: any other MoneyType passes.
std::string priceEnough(int count, int price, int payType);

} // namespace MoneyChecker
