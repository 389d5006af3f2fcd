#pragma once

#include "game/core/loader/PictureRef.h"
#include "game/world/scene/gpu/MapModel.h"
#include "game/world/scene/map/BaseFogMap.h"
#include "game/world/scene/map/SceneMapInfo.h"
#include "game/world/scene/render/BaseMapRender.h"
#include "game/world/scene/render/BaseSceneObjRender.h"

// Puts the scene engine together: shows one map at a time with all that stands on it. Where the GPU draws the land, it
// gets the tiles too, and hides them during a battle.
class MapView : public Container, public virtual IDispose {
public:
    enum Kind { land, battleground };

    explicit MapView(Kind kind) : isBattle_(kind == battleground) {}
    void init() override;
    void dispose() override;

    // Loads a map. The map before stays until the grid of the new one has arrived; then `arrived` is called.
    void enter(int mapId, Point focus, const Value& fogRecords, Fn arrived);
    bool isEntering() const { return next_.mapId != 0; }
    // Scrolls just far enough for the point to be near the middle.
    void follow(Point focus);
    void centre(Point focus);

    SceneMapInfo& grid() const { return *grid_; }
    BaseMapScene& scene() const { return *scene_; }
    BaseMap& tiles() const { return *tiles_; }
    // The place on the map and the object under the pointer; the object is nullptr when there is none.
    Point pointedPlace() const;
    ISceneObj* pointedObject() const { return objects_->getMouseOverObject(); }

private:
    struct Entry {
        int mapId = 0;
        Point focus;
        Value fogRecords;
        Fn arrived;
    };

    void show(const Bytes& grid);
    void leave();
    void resized();
    void tileWanted(MapEvent& event);
    void showPreview(const Ref<Bitmap>& preview);
    void showTile(const Ref<BitmapView>& tile, int row, int col);
    acc::MapModel* gpuLand() const { return isBattle_ ? nullptr : acc::activeMapModel(); }

    const bool isBattle_;
    Entry next_;
    PictureRef preview_;
    PictureRef fogArt_;
    const Ref<SceneMapInfo> grid_ = create<SceneMapInfo>(0);
    const Ref<BaseFogMap> fog_ = create<BaseFogMap>();
    Ref<BaseViewPort> viewport_;
    Ref<BaseMapScene> scene_;
    Ref<BaseMap> tiles_;
    Ref<BaseMapRender> maps_;
    Ref<BaseSceneObjRender> objects_;
};
