/*
 * Sends finished packets over the player's own connection, and reports false instead of failing
 * when there is no connection.
 */
#include "game/core/net/sendPacket.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/net/ISocketManager.h"

bool sendPacket(PackageOut& out)
{
    const auto& connection = api().socketManager; // nullptr while the game ends
    return connection && connection->send(out);
}

bool sendPlayerQuery(int code, int64_t userId, std::string_view platform)
{
    return platform.empty() ? sendPacket(code, userId) : sendPacket(code, userId, platform);
}
