#pragma once

#include "game/widgets/ui/MSprite.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"

class IScene;

namespace rt {
class Bitmap;
}

// The layer types of scene objects. Within a cell, objects of a higher type are drawn in front, wherever they stand.
namespace SceneObjLayerType {

enum : int { BOTTOM = 0, DEFAULT = 1, TOP = 2 };

} // namespace SceneObjLayerType

// An object that a scene holds, and that the scene's renderer places and sorts.
class ISceneObj : public ui::MSprite {
public:
    // Map pixels.
    virtual Point scenePos() const = 0;
    double sceneX() const { return scenePos().x; }
    double sceneY() const { return scenePos().y; }
    // Only for the scene: sets the position and tells nobody. Others call the scene's move().
    virtual void setScenePos(double x, double y) = 0;
    // A DirectType, or 0.
    virtual int dir() const = 0;
    virtual DisplayObject* getFigure() = 0;
    virtual IScene* scene() const = 0;
    virtual void setScene(IScene* scene) = 0;

    virtual bool isMouseOver() = 0;
    virtual void doMouseOver() = 0;
    virtual void doMouseOut() = 0;
    virtual void doMouseClick() = 0;
    virtual void doMouseMove() = 0;
    virtual void setMouseAvoid(bool avoid) = 0;

    virtual int layerType() const = 0;
    // Whether the object reaches beyond its cell. Then the cell is shown already while it borders on the view.
    virtual bool overBrost() const = 0;
    virtual int64_t getObjId() const = 0;
    virtual void stopMoving() = 0;
};

// What the battle's depth sort asks of a fighter.
struct IBattleSceneObj {
    virtual ~IBattleSceneObj() = default;
    virtual bool isAttacking() const = 0;
    virtual void setIsAttacking(bool attacking) = 0;
    virtual int side() const = 0;
};

// What a module's collections of scene objects implement.
struct IController {
    virtual ~IController() = default;
    virtual void addSceneObj(ISceneObj* object) = 0;
    virtual void removeSceneObj(ISceneObj* object) = 0;
    virtual bool isInList(const ISceneObj* object) const = 0;
    virtual std::vector<Ref<BaseSceneObjInfo>> getMapObjInfos(int key) const = 0;
    virtual void clear() = 0;
};

// The base of all scene objects that modules define. It owns its record. An object that walks has to answer the
// record's MOVE event by calling the scene's move(); one that the pointer can pick overrides isMouseOver().
class BaseSceneObj : public ISceneObj {
public:
    explicit BaseSceneObj(Ref<BaseSceneObjInfo> info);
    ~BaseSceneObj() override;
    // Calls build(), then initEvent().
    void init() override;
    // Disposes the record and leaves the display; the scene isn't told.
    void dispose() override;

    // Returns nullptr after dispose().
    BaseSceneObjInfo* info() const { return info_.get(); }

    // An object without a record lies outside every map.
    Point scenePos() const override { return info_ ? info_->scenePos() : Point{-500, -500}; }
    void setScenePos(double x, double y) override;
    int dir() const override { return 0; }
    DisplayObject* getFigure() override { return this; }
    IScene* scene() const override;
    void setScene(IScene* scene) override;

    bool isMouseOver() override { return false; }
    void doMouseOver() override {}
    void doMouseOut() override {}
    void doMouseClick() override {}
    void doMouseMove() override {}
    void setMouseAvoid(bool avoid) override { mouseAvoid_ = avoid; }

    int layerType() const override { return SceneObjLayerType::DEFAULT; }
    bool overBrost() const override { return false; }
    int64_t getObjId() const override { return info_ ? info_->getObjId() : 0; }
    // The player's own object answers SELF_PLAYER.
    virtual int getObjType() const { return info_ ? info_->getObjType() : MapElementType::EMPTY; }
    void stopMoving() override;

    bool selected() const { return info_ && info_->selected(); }
    void setSelected(bool selected);
    virtual bool getCanAttack() const { return scene() && info_ && info_->getCanAttack(); }

protected:
    // Makes the children.
    virtual void build() {}
    virtual void initEvent() {}
    // Called once by dispose(), while the record is still there.
    virtual void removeEvent() {}
    // Returns the picture of a shadow, which all objects share, or nullptr when its art is missing.
    Bitmap* getShadowAsset();

    bool mouseAvoid_ = false;

private:
    Ref<BaseSceneObjInfo> info_;
    Weak<IScene> scene_;
    Ref<Bitmap> shadowAsset_;
    bool disposed_ = false;
};
