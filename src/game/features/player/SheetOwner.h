#pragma once

#include <cstdint>
#include <optional>

// Who wears the equipment of a role sheet: the player or one of the partners.
struct SheetOwner {
    int64_t id = 0; // user id or partner id
    int career = 0;
    int sex = 0; // 1 male, 2 female
    int level = 0;
};

// −1 and the own id are the player, any other is the partner of that id; none when there is no such partner.
std::optional<SheetOwner> sheetOwner(int64_t ownerId);
