#pragma once

#include "game/core/module/IPanel.h"
#include "runtime/display/Container.h"

#include <map>

// A feature's own part of the screen, created by class name and placed on a layer. Feature modules derive from
// BaseModule. Announces its end with "moduleDispose".
class IModule : public Container, public virtual IDispose {
public:
    using Panels = std::map<int, std::vector<Ref<DisplayObject>>>;

    int moduleId = 0;

    // Once, after it was placed. `data` is the open parameter.
    virtual void setup(IModule* previous, const Value& data) = 0;
    // Ends the module; `next` takes its place, or none.
    virtual void free(IModule* next) = 0;
    // Asked for again while it is open.
    virtual void configure(const Value& data) = 0;
    virtual int getBackTo() const = 0;
    virtual Value getBackToParam() const = 0;
    // What it tells of itself, a record; read through moduleData().
    virtual Value getModuleData() const = 0;
    // 0 stands for the module's own id.
    virtual void addPanel(DisplayObject* panel, int subModuleId = 0) = 0;
    virtual void setPanelToTop(DisplayObject* panel) = 0;
    virtual void setToTop() = 0;
    // By sub-module id, oldest first.
    virtual const Panels& modulePanels() const = 0;
    virtual bool canDispose() const = 0;
};
