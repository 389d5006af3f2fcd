#pragma once

#include "game/core/module/IModule.h"
#include "runtime/display/Bitmap.h"

// Holds the layers on which the game is drawn, and places the panels on them.
class ILayerManager : public Object {
public:
    virtual Container& getLayerContainer() const = 0;
    // The layers in getLayerContainer(), from the bottom up.
    virtual Container& getSceneLayer() const = 0;
    virtual Container& getModuleLayer() const = 0;
    virtual Container& getPopLayer() const = 0;
    virtual Container& getTipLayer() const = 0;
    virtual Container& getBattleTip() const = 0;
    virtual Container& getBlockContainer() const = 0;

    virtual IModule& getScenePanelModule() const = 0;
    // Shows a panel of the system `subModuleId` above the scene; 0 stands for the scene itself.
    virtual void addScenePanel(DisplayObject* panel, int subModuleId = 0) = 0;
    virtual void setCenter(DisplayObject& display) = 0;
    virtual void addPopPanel(DisplayObject* panel) = 0;
    virtual DisplayObject* getTopPopPanel() const = 0;
    virtual void setTopPopPanel(DisplayObject* panel) = 0;
    // Lets the topmost panel handle the Esc key.
    virtual void escPress() = 0;
    virtual void showOrHideLayer(const std::vector<DisplayObject*>& layers, bool visible = false) = 0;
    // Lays the two topmost panels side by side when they belong together.
    virtual void adjustModulePanels() = 0;
    // Returns a new bitmap of the size of the game, with the objects drawn over white.
    virtual Ref<Bitmap> createSnapShotBMD(const std::vector<DisplayObject*>& objects) = 0;
};
