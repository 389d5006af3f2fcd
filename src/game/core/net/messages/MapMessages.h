#pragma once

#include "game/core/net/Handler.h"

class FogData;

// Asks to enter a map. The answer opens the scene on that map. When it was lost with the line, it is asked for again.
struct MapEnterSocketHandler : Handler<ProtocolType::MAP_ENTER> {
    // A `doorId` of −1 names no door.
    static void sendMapEnter(int doorId);
    void handlePackage(PackageIn& in) override;
};

struct MapFirstEnterSocketHandler : Handler<ProtocolType::MAP_FIRST_ENTER> {
    void handlePackage(PackageIn& in) override;
};

struct PlayerMoveStepSocketHandler : Handler<ProtocolType::PLAYER_MOVE_STEP> {
    static void send(int64_t userId, int x, int y, int index);
};

// Tells the server what the player has uncovered of a map.
struct SendFogmapDataHandler : Handler<ProtocolType::PP_FOG_MAP_DATA> {
    static void sendFogMapData(int mapId, const std::vector<Ref<FogData>>& cells);
};
