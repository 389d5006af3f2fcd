#pragma once

// The player's sign-ins of the month.
namespace SignData {

// Whether one of them was today.
bool Today();

} // namespace SignData
