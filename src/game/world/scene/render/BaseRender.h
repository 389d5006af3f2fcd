#pragma once

#include "game/world/scene/render/BaseScene.h"
#include "game/world/scene/render/BaseViewPort.h"

// Converts between positions on the screen and in a scene. Only modules use it.
class ICamera : public Dispatcher {
public:
    virtual Point getProjectPosition(int x, int y) const = 0;
    virtual Point getScenePosition(int x, int y) const = 0;
    virtual Rect getSceneRect(unsigned width, unsigned height) const = 0;
};

// A camera that changes no position.
class BaseCamera : public ICamera {
public:
    Point getProjectPosition(int x, int y) const override { return {1.0 * x, 1.0 * y}; }
    Point getScenePosition(int x, int y) const override { return {1.0 * x, 1.0 * y}; }
    Rect getSceneRect(unsigned width, unsigned height) const override { return {0, 0, 1.0 * width, 1.0 * height}; }
};

class IRender : public Dispatcher {
public:
    // Call this after every change of the view.
    virtual void render() = 0;
};

// A module gives a map renderer and an object renderer the same scene and viewport, and puts both on the frame clock.
class BaseRender : public IRender {
public:
    BaseRender(Ref<IScene> scene, Ref<ICamera> camera, Ref<IViewPort> viewPort)
        : scene(std::move(scene)), camera(std::move(camera)), viewPort(std::move(viewPort))
    {
    }
    void render() override {}

    Ref<IScene> scene;
    Ref<ICamera> camera;
    Ref<IViewPort> viewPort;
};
