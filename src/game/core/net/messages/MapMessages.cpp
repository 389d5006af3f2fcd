/*
 * Enters the player into maps and reports movement and uncovered fog. A request sets a flag that
 * the answer clears; when the connection recovers in between, the request goes out again without a
 * door. The answer builds the scene first and only then updates the game's current map, which
 * later movement packets carry as their map id.
 */
#include "game/core/net/messages/MapMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/ISocketManager.h"
#include "game/features/hud/BelowPrompt.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/RecentTargetModel.h"
#include "game/world/scene/FogData.h"
#include "game/world/scene/MapTemplateList.h"

namespace {

struct MapRequest : Object {
    void init() override { bus::common().on(CommonModuleEvent::RECONNECT_SUCCESS, this, &MapRequest::repeat); }
    // The server may have led the player through the door already, so no door is named.
    void repeat()
    {
        if (answerIsDue) MapEnterSocketHandler::sendMapEnter(-1);
    }

    bool answerIsDue = false;
};
PerGame<MapRequest> request;

} // namespace

void MapEnterSocketHandler::sendMapEnter(int doorId)
{
    // Set whatever sendPacket() returns, so a request that couldn't go out is also repeated at the
    // next RECONNECT_SUCCESS.
    request->answerIsDue = true;
    sendPacket(code, doorId);
}

void MapEnterSocketHandler::handlePackage(PackageIn& in)
{
    // Cleared before the id is checked, because an answer with id 0 is an answer too: it leaves
    // the current map as it is and must not be asked for again.
    request->answerIsDue = false;
    ToSceneData scene{.id = in.readInt()};
    if (scene.id == 0) return;
    selfPlayer().sceneChangeCallBack->hasRun = false;
    scene.bornX = in.readInt();
    scene.bornY = in.readInt();
    scene.fogData = list();
    // The packet gives the number of cells but not of corners: each cell takes as many bytes as
    // its `fogData` has elements. A count of 0 leaves an empty list, not a null one.
    for (int left = in.readShort(); left > 0; --left) {
        const auto cell = create<FogData>();
        cell->xIndex = in.readUnsignedByte();
        cell->yIndex = in.readUnsignedByte();
        for (int& corner : cell->fogData) corner = in.readByte();
        scene.fogData->items.emplace_back(cell);
    }

    // The current map changes only after this call, for the scene needs the old one while it is set up.
    SetModuleUtils::setToScene(scene);
    if (!MapTemplateList::isDupTypeMap(scene.id)) game().curDupId = -1;
    game().setCurrentMapId(scene.id);
    game().recentTargetModel->setMapId(scene.id);
    bus::task().emit(TaskModuleEvent::CLOSE_NPCTASKPANEL);
}

void MapFirstEnterSocketHandler::handlePackage(PackageIn& in)
{
    const int mapId = in.readInt();
    if (mapId != 0) BelowPrompt::firstEnterMap(mapId);
}

void PlayerMoveStepSocketHandler::send(int64_t userId, int x, int y, int index)
{
    auto* connection = api().getSocketManager(userId);
    if (!connection) return; // nullptr for a user who isn't known, and while the game ends
    PackageOut out(code);
    out.writeInt(game().currentMapId());
    out.writeInt(x);
    out.writeInt(y);
    out.writeShort(index);
    connection->send(out);
}

void SendFogmapDataHandler::sendFogMapData(int mapId, const std::vector<Ref<FogData>>& cells)
{
    // With nothing uncovered, no packet is sent at all, not even one with a count of 0.
    if (cells.empty()) return;
    PackageOut out(code);
    out.writeInt(mapId);
    out.writeShort(static_cast<int>(cells.size()));
    for (const auto& cell : cells) {
        out.writeByte(cell->xIndex);
        out.writeByte(cell->yIndex);
        for (const int corner : cell->fogData) out.writeByte(corner);
    }
    sendPacket(out);
}
