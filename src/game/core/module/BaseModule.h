#pragma once

#include "game/core/module/IModule.h"
#include "game/core/module/ModuleList.h"
#include "runtime/tween/Tween.h"

// Holds the panels of a module by sub-module id, and keeps the one last used in front. Feature modules derive from it.
class BaseModule : public IModule {
public:
    void setup(IModule* previous, const Value& data) override;
    void free(IModule* next) override;
    void configure(const Value&) override {}
    int getBackTo() const override { return 0; }
    Value getBackToParam() const override { return nullptr; }
    Value getModuleData() const override { return nullptr; }
    void addPanel(DisplayObject* panel, int subModuleId = 0) override;
    void setPanelToTop(DisplayObject* panel) override;
    void setToTop() override;
    const Panels& modulePanels() const override { return panels_; }
    bool canDispose() const override { return true; }
    // Takes the module and its panels off the screen. The panels aren't disposed.
    void dispose() override;

protected:
    // initEvent() is called at the end of setup(), removeEvent() at the beginning of dispose().
    virtual void initEvent() {}
    virtual void removeEvent() {}
    virtual void playPanelShowEffect(DisplayObject& panel);
    virtual void panelPressed(Event& event);
    virtual void panelClosed(Event& event);

    // The module's entry in ModuleList. None before setup(), after dispose(), and for an id that isn't listed.
    const ModuleInfo* moduleInfo = nullptr;

private:
    void endFade(DisplayObject& panel);

    Panels panels_;
    std::map<const DisplayObject*, Ref<Tween>> fades_; // fade-ins of the panels that are listed
};

// --- More contracts that modules may build on ---

struct IBaseModule : virtual IDispose {
    virtual void init(const Value& data) = 0;
    virtual void setup(IModule* previous, const Value& data) = 0;
    virtual void configure(const Value& data) = 0;
};

class BaseMediator : public Object {
public:
    virtual void initMediator() {}
    virtual void disposeMediator() {}

protected:
    virtual void addEvent() {}
    virtual void removeEvent() {}
};
