#pragma once

#include <array>

// Key codes by the names that modules know.
namespace KeyType {

// clang-format off
enum : int { ENTER = 13, SHIFT = 16, CTRL = 17, Alt = 18, ESC = 27, SPACE = 32, LEFT = 37, UP, RIGHT, DOWN };
enum : int { N0 = 48, N1, N2, N3, N4, N5, N6, N7, N8, N9 };
enum : int { KEY0 = N0, KEY1, KEY2, KEY3, KEY4, KEY5, KEY6, KEY7, KEY8, KEY9 };
enum : int { A = 65, B, C, D, E, F, G, J = 74, K, L, M, N, O, P, Q, R, S, T, V = 86, X = 88, Y, Z };
enum : int { PAD0 = 96, PAD1, PAD2, PAD3, PAD4, PAD5, PAD6, PAD7, PAD8, PAD9 };
enum : int { F8 = 119, CONSOLE = 192, CHANGETARGET = CONSOLE };
// clang-format on

// The keys to hold while CONSOLE is released. Keypad 1 to 8 can't be among them, as they fire skills.
inline constexpr std::array<int, 2> CONSOLE_COMBIN{CTRL, PAD0};

} // namespace KeyType
