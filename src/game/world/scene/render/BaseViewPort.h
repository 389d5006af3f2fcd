#pragma once

#include "game/world/scene/render/SceneConfig.h"
#include "runtime/display/Container.h"

// Shows a rectangle of a map, in one container for each LayerIndex. All positions and sizes are in map pixels.
class IViewPort : public Container {
public:
    // The part of the map that is seen. It always stays the same object, so others can keep it and follow the view.
    virtual const Ref<SharedRect>& sharedViewRect() const = 0;
    const Rect& viewRect() const { return sharedViewRect()->rect; }
    // Sets the part that is seen, after moving it inside the map.
    virtual void setViewRect(const Rect& view) = 0;
    // The whole map.
    virtual const Rect& maxRect() const = 0;
    virtual void setMaxRect(const Rect& map) = 0;
    // The box in the middle of the view in which the focus can move while the view stays. Setting it takes only the
    // size.
    virtual const Rect& movableRect() const = 0;
    virtual void setMovableRect(const Rect& box) = 0;
    // The point that the view follows. Setting it moves the view just so far that the point lies in the movable box.
    // The renderers show the change at their next render().
    virtual Point focusPoint() const = 0;
    virtual void setFocusPoint(Point focus) = 0;
    // Returns nullptr for a number that is no layer.
    virtual Container* getLayerContainer(int layer) const = 0;
    // The part of the background that is seen, in the background's own pixels.
    virtual const Ref<SharedRect>& sharedBackGroundViewRect() const = 0;
    const Rect& getBackGroundViewRect() const { return sharedBackGroundViewRect()->rect; }
};

// Follows its focus and the size of the game, and blacks out the stage around the game.
class BaseViewPort : public IViewPort {
public:
    // Scale and speed of the background against the map.
    static constexpr double BACKGROUND_SCALE_PARAM = 0.5;

    // The view has the size given here until updateGameSize(). It lies at the map's corner until the focus is set. The
    // movable box lies there too, until setViewRect() or setMovableRect() puts it into the middle of the view.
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

    // Gives the view the size of the game, or that of the map if it is smaller. While the viewport is on the stage, the
    // game itself shrinks to a smaller map. With `isBattleWin` the view also moves to its focus again.
    virtual void updateGameSize(bool isBattleWin = true);
    // Makes the next setFocusPoint() place the background around the focus, instead of moving it.
    void setInitBackGround() { placeBackground_ = true; }
    virtual void clear() { placeBackground_ = false; }

protected:
    // Returns the new width and height of the view. The map doesn't shrink the game before this has run. So a subclass
    // that sizes its view by itself leaves the game as it is.
    virtual Point getUpdateSize(bool isBattleWin);
    // Sets `target` to `source`, moved inside the map at the scale `param`. A rectangle larger than the map ends at the
    // map's right or bottom edge.
    void selfAdaptionViewRect(Rect& target, const Rect& source, double param = 1) const;

private:
    void entered();
    void left();
    // Lets the game shrink to the map.
    void countMap() const;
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
    bool sized_ = false; // getUpdateSize() has run with a known map
};
