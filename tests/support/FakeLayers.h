/*
 * Replaces the layers of the game by a single container on a stage. Each getter of a layer returns
 * this same container, so a test finds everything that was added to them in one place. The methods
 * for panels, centring and hiding do nothing, so no test can build on their effect.
 */
#pragma once

#include "game/service/ILayerManager.h"
#include "runtime/display/Stage.h"

// One container that stands for all layers.
class FakeLayers : public ILayerManager {
public:
    explicit FakeLayers(Stage& stage) { stage.add(layer); }

    Ref<Container> layer = create<Container>();

    Container& getLayerContainer() const override { return *layer; }
    Container& getSceneLayer() const override { return *layer; }
    Container& getModuleLayer() const override { return *layer; }
    Container& getPopLayer() const override { return *layer; }
    Container& getTipLayer() const override { return *layer; }
    Container& getBattleTip() const override { return *layer; }
    Container& getBlockContainer() const override { return *layer; }

    // The result is a reference, so there is no null to return for a missing module; code that
    // comes here ends in an exception.
    IModule& getScenePanelModule() const override { throw Error("no modules here"); }
    void addScenePanel(DisplayObject*, int) override {}
    void setCenter(DisplayObject&) override {}
    void addPopPanel(DisplayObject*) override {}
    DisplayObject* getTopPopPanel() const override { return nullptr; }
    void setTopPopPanel(DisplayObject*) override {}
    void escPress() override {}
    void showOrHideLayer(const std::vector<DisplayObject*>&, bool) override {}
    void adjustModulePanels() override {}
    Ref<Bitmap> createSnapShotBMD(const std::vector<DisplayObject*>&) override { return nullptr; }
};
