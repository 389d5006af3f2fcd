#pragma once

#include "game/core/common/game.h"

namespace rt {
class Bitmap;
class BitmapView;
} // namespace rt

// Loads the files of maps, and holds them until they are cleared. A callback may come inside the call that asks, and
// never after its clearing. Pictures and tiles that fail are asked for again until then, ever more slowly.
namespace SceneLoadMapDataProxy {

using GridDone = std::function<void(const Bytes& file)>;
using PictureDone = std::function<void(Ref<Bitmap> picture)>;
using TileDone = std::function<void(Ref<BitmapView> tile, int row, int col)>;

// The folder of a map's art; "" for an unknown map.
std::string getPath(int id);

// One for the scene and one for the battle: a new request takes the place of the earlier one. The player hears of a
// grid that fails, and has it asked for again.
void loadMapData(int id, GridDone loadComplete, bool isBattleMap = false);
// Battles have no preview of a background.
void loadMapPre(int id, PictureDone loadComplete, bool isBattleMap = false, bool isBack = false);
void loadFogMap(PictureDone loadComplete);
// The tiles of a map with a background let it through, and come as packages. Nothing happens for an unknown map.
void loadNeedMapData(int id, int row, int col, TileDone loadComplete, bool isBattleMap = false);
void loadBackGroundNeedMapData(int id, int row, int col, TileDone loadComplete, bool isBattleMap = false);

// The packaged tiles, the pictures (a tile that is still shown goes blank), and the grid file of one kind.
void clearSwfMapLoad();
void clearPicMapLoad();
void clear(bool isBattle = false);

} // namespace SceneLoadMapDataProxy
