/*
 * Applies the server's title messages to the shared title data. A list message replaces the listed
 * titles and then announces the change; a successful selection sends the list handler's own
 * message.
 */
#include "game/features/player/title/TitleMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/net/readList.h"
#include "game/features/player/title/TitleInfo.h"

void TitleInfoSocketHandler::handlePackage(PackageIn& in)
{
    // Must still be read, or the reads after it would start at the wrong byte.
    in.readBoolean(); // unused
    const auto held = readList(in, [](PackageIn& entry) {
        // Read in its own statement, because the order in which arguments are evaluated isn't
        // fixed.
        const int id = entry.readInt();
        return std::pair(id, entry.readBoolean());
    });
    auto& titles = *game().titleInfo;
    titles.fightForce = in.readInt();

    titles.clearPanelTitles();
    for (const auto& [id, used] : held) titles.addPanelTitle(id, used);
    bus::title().emit(TitleModuleEvent::LIST_UPDATE);
}

void TitleSelectSocketHandler::handlePackage(PackageIn& in)
{
    const bool failed = in.readBoolean();
    if (failed) return notice("qorv.core.socketHandlers.title.TitleSelectSocketHandler.lan0");
    notice("qorv.common.saveSuccess");
    TitleInfoSocketHandler::sendMessage();
}

void TitleAppendInfoHandler::handlePackage(PackageIn& in)
{
    game().titleInfo->appendId = in.readInt();
}
