// The operations of TarneStarter that join it to the bootstrap and to the running game.

#include "launcher/TarneStarter.h"

namespace launcher {

void TarneStarter::hgPrepare(const Launch&) {}
void TarneStarter::onPrepared(TarneParam&) {}
void TarneStarter::registerCallBack(int64_t, const std::string&) {}
void TarneStarter::applyGameSizeToLoadedGame() {}
void TarneStarter::closeCurrentGame() {}
void TarneStarter::disposeCurrentPrepare() {}
void TarneStarter::disposeGlobalGameServices() {}
void TarneStarter::disposeGpuStage() {}
void TarneStarter::removeRootGameControls() {}
void TarneStarter::removeStaleGameChildren() {}
void TarneStarter::cleanupBeforeGameStart() {}
void TarneStarter::cleanupGameSessionForLogin() {}

} // namespace launcher
