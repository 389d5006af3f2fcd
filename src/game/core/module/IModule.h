#pragma once

#include "game/core/module/IPanel.h"
#include "runtime/display/Container.h"

#include <map>

// A feature's own part of the screen, created by class name and placed on a layer. Feature modules derive from
// BaseModule. A module emits "moduleDispose" when it ends.
class IModule : public Container, public virtual IDispose {
public:
    using Panels = std::map<int, std::vector<Ref<DisplayObject>>>;

    int moduleId = 0;

    // Called once, after the module was placed on its layer. `data` is the parameter with which it was opened.
    virtual void setup(IModule* previous, const Value& data) = 0;
    // Ends the module. `next` is the module that takes its place, or none.
    virtual void free(IModule* next) = 0;
    // Called when the module is already open and is asked for again.
    virtual void configure(const Value& data) = 0;
    virtual int getBackTo() const = 0;
    virtual Value getBackToParam() const = 0;
    // Returns a record of what other modules may know of this one. They read it through moduleData().
    virtual Value getModuleData() const = 0;
    // A `subModuleId` of 0 stands for the module's own id.
    virtual void addPanel(DisplayObject* panel, int subModuleId = 0) = 0;
    virtual void setPanelToTop(DisplayObject* panel) = 0;
    virtual void setToTop() = 0;
    // The panels by sub-module id, oldest first.
    virtual const Panels& modulePanels() const = 0;
    virtual bool canDispose() const = 0;
};
