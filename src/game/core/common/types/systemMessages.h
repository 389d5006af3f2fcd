#pragma once

// Colour byte of a system message.
namespace MessageColorType {

enum : int { WRITE = 1, BLUE = 2, ORANGE = 3, GREEN = 4, RED = 5 };

} // namespace MessageColorType

// Results that come with system messages.
namespace ErrorCode {

enum : int {
    DropItemSuccess = 401,
    DropItemNoItem = 402,
    DropItemToFar = 403,
    DropItemNoOwn = 404,
    DropItemNoEnough = 405,
    TeamSamePlayer = 601,
    TeamBothHaveTeam = 602
};

} // namespace ErrorCode
