/*
 * Builds the small world that the scene tests share: table rows, one-coloured pictures, a
 * configurable scene object and a fixture that joins stage, viewport, scene and map. The frame
 * event of the stage drives the tick manager, so time that passes on the stage also reaches
 * whatever is registered with the ticks. Tests choose the view and then mostly read the outcome
 * from the stage's pixels.
 */
#pragma once

#include "game/world/scene/map/BaseFogMap.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "game/world/scene/render/BaseScene.h"
#include "game/world/scene/render/BaseViewPort.h"
#include "runtime/host/TestStage.h"
#include "support/LoggedInGame.h"

namespace rt {

// Lies in namespace rt so that GoogleTest finds it through the type of its argument and prints
// coordinates when a comparison fails.
inline void PrintTo(const Point& point, std::ostream* out)
{
    *out << point.x << ',' << point.y;
}
inline void PrintTo(const Rect& rect, std::ostream* out)
{
    *out << rect.x << ',' << rect.y << ' ' << rect.width << 'x' << rect.height;
}

} // namespace rt

// A row of the map table. The map's art lies in the folder with the number id + 1.
inline Fields mapRow(int id, int kind, bool background = false)
{
    return {id, id + 1, kind, "map", false, true, "", 0, "", 0, int{background}, false};
}

inline Fields npcRow(int id, int mapId, int x, int y, const std::string& platform = "", const std::string& show = "",
                     const std::string& hide = "")
{
    return {id, "npc", "", "", "700", "", mapId, i16(x), i16(y), "", i8(0), 0, i8(0), "", platform, show, hide};
}

// The default size is that of one map tile, so such a picture fills a whole cell of the grid.
inline Ref<Bitmap> plain(uint32_t argb, int width = 512, int height = 512)
{
    return Bitmap::make(width, height, {.fill = argb});
}

// A scene object of any kind. It covers a square of 20 pixels around its place.
struct Thing : BaseSceneObj {
    struct Info : MapElementInfo {
        int getObjType() const override { return type; }
        int type = MapElementType::EMPTY;
    };

    // The base class receives a fresh Info, which is why the cast back to Info holds. The square
    // is drawn from -10 to 10 around the origin, so the place of the object is its middle.
    Thing(Point at, int id = 0, int type = MapElementType::EMPTY) : BaseSceneObj(create<Info>())
    {
        auto& record = *cast<Info>(info());
        record.setScenePos(at.x, at.y);
        record.templateId = id;
        record.type = type;
        graphics().fill(0xFF0000);
        graphics().rect(-10, -10, 20, 20);
    }

    int layerType() const override { return layer; }
    bool overBrost() const override { return large; }
    bool isMouseOver() override { return underPointer; }

    int layer = SceneObjLayerType::DEFAULT;
    bool large = false;
    bool underPointer = false;
};

// An empty scene of 5000 × 3000, of which the stage shows 1000 × 600. The frame clock runs with the stage.
struct SceneTest : LoggedInGame {
    struct MapSize : IMapData {
        int getWidth() const override { return 5000; }
        int getHeight() const override { return 3000; }
        void dispatchRender() override {}
    };

    SceneTest()
    {
        stage->on(ev::frame, ticks.get(), &TickManager::pass);
        stage->add(viewport);
        scene->setMap(map);
    }

    // Takes the upper left corner in map pixels: after lookAt(600, 0), stage x 10 shows map x 610.
    void lookAt(double x, double y) { viewport->setViewRect({x, y, 1000, 600}); }
    Container& layer(int index) { return *viewport->getLayerContainer(index); }

    TestStage stage{1000, 600};
    // Must stay above scene, whose initialiser uses it: members are initialised in the order of
    // their declaration.
    Ref<BaseViewPort> viewport = create<BaseViewPort>(5000, 3000);
    Ref<BaseMapScene> scene = create<BaseMapScene>(create<MapSize>(), viewport);
    Ref<BaseMap> map = create<BaseMap>();
};
