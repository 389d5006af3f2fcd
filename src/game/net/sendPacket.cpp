/*
 * Sends packets over the game's connection and chooses the form of player queries.
 */
#include "game/net/sendPacket.h"

#include "game/app/GlobalAPI.h"
#include "game/net/ISocketManager.h"

bool sendPacket(PackageOut& out)
{
    const auto& connection = api().socketManager;
    // Without a socket manager the packet is dropped and the caller gets false.
    return connection && connection->send(out);
}

bool sendPlayerQuery(int code, int64_t userId, std::string_view platform)
{
    // An empty platform isn't written at all, so the packet is one field shorter.
    return platform.empty() ? sendPacket(code, userId) : sendPacket(code, userId, platform);
}
