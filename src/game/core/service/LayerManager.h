/*
 * Declares the layer manager that draws everything under one root container. The constructor just
 * stores the root; init() creates the layers and the module for scene panels. The getters
 * dereference these members, so they can be used only after init().
 */
#pragma once

#include "game/core/service/ILayerManager.h"

class LayerManager : public ILayerManager {
public:
    explicit LayerManager(Container& root) : root_(&root) {}
    void init() override;

    Container& getLayerContainer() const override { return *root_; }
    Container& getSceneLayer() const override { return *scene_; }
    Container& getModuleLayer() const override { return *modules_; }
    Container& getPopLayer() const override { return *pop_; }
    Container& getTipLayer() const override { return *tip_; }
    Container& getBattleTip() const override { return *battleTip_; }
    Container& getBlockContainer() const override { return *block_; }

    IModule& getScenePanelModule() const override { return *scenePanels_; }
    void addScenePanel(DisplayObject* panel, int subModuleId = 0) override;
    void setCenter(DisplayObject& display) override;
    void addPopPanel(DisplayObject* panel) override;
    DisplayObject* getTopPopPanel() const override;
    void setTopPopPanel(DisplayObject* panel) override;
    void escPress() override;
    void showOrHideLayer(const std::vector<DisplayObject*>& layers, bool visible = false) override;
    void adjustModulePanels() override;
    Ref<Bitmap> createSnapShotBMD(const std::vector<DisplayObject*>& objects) override;

private:
    /* Creates a layer on top of those already in the root. */
    Ref<Container> addLayer();

    Ref<Container> root_;
    Ref<Container> scene_;
    Ref<Container> modules_;
    Ref<Container> pop_;
    Ref<Container> tip_;
    Ref<Container> battleTip_;
    Ref<Container> block_;
    /* Also a child of `modules_`, so its panels take part in escPress() and adjustModulePanels()
       like those of other modules. */
    Ref<IModule> scenePanels_;
};
