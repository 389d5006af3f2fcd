/*
 * Holds line drawings as constant data: each sign is one text of letters and numbers, which draw()
 * takes together with a place and a size. The texts are literals, so these signs can be copied
 * freely without their views losing the text. No letter closes a path, so an outline that should
 * look closed must end at the point where it began.
 */
#pragma once

#include "site/paint.h"

// The line drawings on icons, each on a square of 20 by 20. "M x y" moves the pen, "L x y" draws a line, "Q x y x y" a
// curve, and "O x y radius" a circle.
namespace sign {

struct Sign {
    std::string_view strokes;
};

inline constexpr Sign bag{"M 7 6 Q -2 19 10 19 Q 22 19 13 6 L 7 6 L 5 1 L 15 1 L 13 6"};
inline constexpr Sign bolt{"M 12 1 L 4 11 L 9 11 L 8 19 L 16 8 L 11 8 L 12 1"};
inline constexpr Sign calendar{"M 2 4 L 18 4 L 18 18 L 2 18 L 2 4 M 6 1 L 6 6 M 14 1 L 14 6 M 6 12 L 9 15 L 14 9"};
inline constexpr Sign card{"M 4 1 L 16 1 L 16 19 L 4 19 L 4 1 M 10 6 L 13 10 L 10 14 L 7 10 L 10 6"};
inline constexpr Sign cart{"M 1 3 L 4 3 L 5 12 L 17 12 L 19 5 L 5 5 O 7 16 2 O 15 16 2"};
// After the circle an M sets the pen anew, so the hands don't depend on where O leaves it. A
// radius of 9 around 10 reaches from 1 to 19.
inline constexpr Sign clock{"O 10 10 9 M 10 5 L 10 10 L 14 12"};
inline constexpr Sign coin{"O 10 10 9 M 7 7 L 13 7 L 13 13 L 7 13 L 7 7"};
inline constexpr Sign crown{"M 3 17 L 1 5 L 7 10 L 10 2 L 13 10 L 19 5 L 17 17 L 3 17"};
inline constexpr Sign cup{"M 4 2 L 16 2 Q 16 12 10 12 Q 4 12 4 2 M 10 12 L 10 18 M 5 18 L 15 18"};
// The first pair after Q is the control point, the second the end. A control point may lie outside
// the square while the curve stays inside: here x is 10, -3 and 10, which gives 2.5 - 1.5 + 2.5 =
// 3.5 halfway.
inline constexpr Sign drop{"M 10 1 Q -3 19 10 19 Q 23 19 10 1"};
inline constexpr Sign fish{"M 1 10 Q 8 0 19 15 L 19 5 Q 8 20 1 10"};
inline constexpr Sign flame{"M 10 1 Q 11 6 7 10 L 5 7 Q 0 19 10 19 Q 23 17 10 1"};
inline constexpr Sign friends{"O 6 6 3 O 15 7 2.5 M 1 17 Q 6 7 11 17 M 13 13 Q 17 11 19 17"};
inline constexpr Sign gift{"M 2 7 L 18 7 L 18 18 L 2 18 L 2 7 M 10 18 L 10 7 Q 1 1 7 1 L 10 7 Q 19 1 13 1 L 10 7"};
inline constexpr Sign heart{"M 10 18 Q -3 8 3 3 Q 8 1 10 6 Q 12 1 17 3 Q 23 8 10 18"};
// Numbers may be fractions, even without a leading zero.
inline constexpr Sign horns{
    "M 5 8 Q 1 6 2 1 L 8 6 L 12 6 L 18 1 Q 19 6 15 8 Q 17 16 10 19 Q 3 16 5 8 O 8 11 .5 O 12 11 .5"};
inline constexpr Sign lamp{"O 10 9 6 M 7 2 L 13 2 M 10 3 L 10 19"};
inline constexpr Sign leaf{"M 4 16 Q 1 2 18 2 Q 18 19 4 16 M 1 19 L 12 8"};
inline constexpr Sign moon{"M 11 1 Q 1 3 2 11 Q 4 19 12 19 Q 16 18 18 14 Q 5 14 11 1"};
inline constexpr Sign mountain{"M 1 17 L 8 3 L 12 11 L 15 7 L 19 17 L 1 17"};
inline constexpr Sign page{"M 3 2 L 17 2 L 17 18 L 3 18 L 3 2 M 7 7 L 13 7 M 7 12 L 13 12"};
inline constexpr Sign parted{"O 4 10 3.5 O 16 10 3.5 M 11 2 L 9 18"};
inline constexpr Sign rings{"O 7 10 6 O 13 10 6"};
inline constexpr Sign robe{"M 7 2 L 1 7 L 3 10 L 6 8 L 4 19 L 16 19 L 14 8 L 17 10 L 19 7 L 13 2 L 10 7 L 7 2"};
inline constexpr Sign shield{"M 10 1 L 18 4 Q 18 15 10 19 Q 2 15 2 4 L 10 1 L 10 19"};
inline constexpr Sign star{"M 10 1 L 12.5 7 L 19 8 L 14 12 L 16 18 L 10 15 L 4 18 L 6 12 L 1 8 L 7.5 7 L 10 1"};
inline constexpr Sign steam{"M 1 12 Q 10 25 19 12 L 1 12 M 5 8 Q 8 5 5 2 M 10 8 Q 13 5 10 2 M 15 8 Q 18 5 15 2"};
inline constexpr Sign sword{"M 6 12 L 14 2 L 18 2 L 18 6 L 8 14 M 3 9 L 11 17 M 7 13 L 2 18"};
inline constexpr Sign tower{"M 3 7 L 10 1 L 17 7 L 3 7 M 6 7 L 6 19 L 14 19 L 14 7 M 2 13 L 18 13"};

void draw(rt::Container& parent, const Sign& sign, rt::Point middle, double side);

} // namespace sign
