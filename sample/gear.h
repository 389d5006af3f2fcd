#pragma once

#include "atlas.h"

#include <string_view>

// The equipment of the sample world, for the site's tables and the server's bags.
namespace atlas {

inline constexpr int fineWeapon = 400002;
inline constexpr int amulet = 9002;
inline constexpr int vipCard = 353003;
inline constexpr int tea = 9001;
inline constexpr int teaOffer = 1;

struct Gear {
    int id;
    std::string_view name;
    int model, icon, quality;
    int place; // place on the role sheet; the sub-category is one more
    int attack, defence;
};
inline constexpr Gear gear[]{
    {cloth, "Túnica simples", cloth, 7, 0, 1, 0, 8},
    {weapon, "Arma de treino", weapon, 8, 0, 2, 12, 0},
    {fineWeapon, "Arma do luar", weapon, 9, 3, 2, 45, 0},
};

} // namespace atlas
