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

// Returns the player for −1 and for the own user id, and the partner for any other id; none when there is no such
// partner.
std::optional<SheetOwner> sheetOwner(int64_t ownerId);
