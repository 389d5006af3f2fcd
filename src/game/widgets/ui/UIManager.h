#pragma once

#include "game/core/common/game.h"

namespace rt {
class Container;
}
class IMovieManager;
class IPanelCloseEffect;

// The services that the widgets stand on.
namespace ui::UIManager {

// Once for each game, before the first widget. Also gives the standard controls the game's looks.
void setup(Container& uiparent, IMovieManager& movieManager, IPanelCloseEffect& pce);

// Where boxes show that name no parent: the pop layer.
Container* PARENT();
IMovieManager& movieWrapperApi();
IPanelCloseEffect& panelCloseEffect();

} // namespace ui::UIManager
