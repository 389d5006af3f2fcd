#pragma once

#include "game/world/scene/render/SceneConfig.h"
#include "runtime/display/Container.h"

// Shows a rectangle of a map, in one container for each LayerIndex. All is in map pixels.
class IViewPort : public Container {
public:
    // What is seen. It stays the same object, for those who follow it.
    virtual const Ref<SharedRect>& sharedViewRect() const = 0;
    const Rect& viewRect() const { return sharedViewRect()->rect; }
    // Brought into the map.
    virtual void setViewRect(const Rect& view) = 0;
    // The whole map.
    virtual const Rect& maxRect() const = 0;
    virtual void setMaxRect(const Rect& map) = 0;
    // The box in the middle of the view, inside which the focus moves without the view. Only its size is taken.
    virtual const Rect& movableRect() const = 0;
    virtual void setMovableRect(const Rect& box) = 0;
    // Moves the view just so far that the point lies in the box. The renderers show that at their next render().
    virtual Point focusPoint() const = 0;
    virtual void setFocusPoint(Point focus) = 0;
    // None for what is no layer.
    virtual Container* getLayerContainer(int layer) const = 0;
    // What is seen of the background, in its own pixels.
    virtual const Ref<SharedRect>& sharedBackGroundViewRect() const = 0;
    const Rect& getBackGroundViewRect() const { return sharedBackGroundViewRect()->rect; }
};

// Follows its focus and the size of the game, and blacks out the stage around the game.
class BaseViewPort : public IViewPort {
public:
    // Scale and speed of the background against the map.
    static constexpr double BACKGROUND_SCALE_PARAM = 0.5;

    // The view lies at the map's corner until the focus is set.
    BaseViewPort(double mapWidth, double mapHeight, double focusX = 500, double focusY = 300, double movWidth = 300,
                 double movHeight = 150, double viewWidth = 1000, double viewHeight = 600);
    void init() override;

    const Ref<SharedRect>& sharedViewRect() const override { return view_; }
    void setViewRect(const Rect& view) override;
    const Rect& maxRect() const override { return map_; }
    void setMaxRect(const Rect& map) override { map_ = map; }
    void setMapSize(double width, double height) { map_ = {map_.x, map_.y, width, height}; }
    const Rect& movableRect() const override { return box_; }
    void setMovableRect(const Rect& box) override;
    Point focusPoint() const override { return focus_; }
    void setFocusPoint(Point focus) override;
    Container* getLayerContainer(int layer) const override;
    const Ref<SharedRect>& sharedBackGroundViewRect() const override { return background_; }

    // Takes the size of the game, or that of a smaller map. On the stage the game shrinks to such a map, for as long as
    // it is there. `isBattleWin` also follows the focus once more.
    virtual void updateGameSize(bool isBattleWin = true);
    // The next focus places the background around itself, instead of moving it.
    void setInitBackGround() { placeBackground_ = true; }
    virtual void clear() { placeBackground_ = false; }

protected:
    // Width and height for the view.
    virtual Point getUpdateSize(bool isBattleWin);
    // `source` inside the map at that scale. What is too large for it ends at its right or bottom edge.
    void selfAdaptionViewRect(Rect& target, const Rect& source, double param = 1) const;

private:
    void entered();
    void left();
    void gameSizeChanged() { updateGameSize(false); }
    void drawOutside(Point size);

    Rect map_;
    Rect box_;
    Point focus_;
    Ref<SharedRect> view_;
    Ref<SharedRect> background_;
    std::vector<Ref<Container>> layers_;
    std::array<Ref<Shape>, 4> outside_; // black, one for each side
    bool placeBackground_ = false;
    bool shown_ = false; // on the stage
};
