#pragma once

#include "game/core/common/game.h"

namespace rt {
class Container;
}
class IMovieManager;
class IPanelCloseEffect;

// The services that the widgets need.
namespace ui::UIManager {

// Call this once for each game, before the first widget is made. It also gives the standard controls the game's looks.
void setup(Container& uiparent, IMovieManager& movieManager, IPanelCloseEffect& pce);

// Returns the layer for dialogs that name no parent: the pop layer.
Container* PARENT();
IMovieManager& movieWrapperApi();
IPanelCloseEffect& panelCloseEffect();

} // namespace ui::UIManager
