#pragma once

#include "game/core/common/game.h"

namespace rt {
class Bitmap;
class BitmapView;
} // namespace rt

// Loads the files of maps, and holds them until they are cleared. A callback may run inside the call that asks for a
// file, and never runs after the file was cleared. Until then files that fail to load are tried again, at ever longer
// intervals.
namespace SceneLoadMapDataProxy {

using GridDone = std::function<void(const Bytes& file)>;
using PictureDone = std::function<void(Ref<Bitmap> picture)>;
using TileDone = std::function<void(Ref<BitmapView> tile, int row, int col)>;

// The folder of a map's art; "" for an unknown map.
std::string getPath(int id);

// Loads the grid file of a map. There is one request for the scene and one for the battle; a new one replaces the
// earlier one. The player is told once when the file fails to load.
void loadMapData(int id, GridDone loadComplete, bool isBattleMap = false);
// Loads the preview of a map, or with `isBack` that of its background. Battles have no preview of a background.
void loadMapPre(int id, PictureDone loadComplete, bool isBattleMap = false, bool isBack = false);
void loadFogMap(PictureDone loadComplete);
// Load one tile. In a map with a background, the map's own tiles are partly transparent and come as art packages. For
// an unknown map loadNeedMapData() does nothing.
void loadNeedMapData(int id, int row, int col, TileDone loadComplete, bool isBattleMap = false);
void loadBackGroundNeedMapData(int id, int row, int col, TileDone loadComplete, bool isBattleMap = false);

// These clear the tiles that came as packages, the pictures, and the grid file of the scene or of the battle. A
// picture's tile that is still shown goes blank.
void clearSwfMapLoad();
// Not for battles: they share the list of pictures with the scene, whose map would stay black after the fight.
void clearPicMapLoad();
void clear(bool isBattle = false);

} // namespace SceneLoadMapDataProxy
