#pragma once

#include "game/core/common/game.h"
#include "runtime/controls/ScrollPane.h"

namespace ui {

// Shows a part of one container, without a background. Vertically it scrolls by whole lines.
class ContentPane : public ScrollPane, public virtual IDispose {
public:
    static ControlClass& getStyleDefinition();
    const ControlClass& styleClass() const override { return getStyleDefinition(); }

    // Neither removes nor disposes the content.
    void dispose() override;

protected:
    void configUI() override;
    void drawLayout() override;
    void scrollVertically(double position) override;
    void scrollHorizontally(double position) override;

    Ref<Control> container_;
    const Ref<Container> wheelArea_ = create<Container>(); // invisible, beneath everything else

private:
    Rect window_ = firstWindow;
};

// A scroll panel for any content. It never measures the content: its owner calls update() after every change.
class MScrollPanel : public ContentPane {
public:
    // Returns nullptr after dispose().
    Control* getContainer() const { return container_.get(); }
    // Sets the size of the content. −1 leaves the width or height that the container has.
    void update(double width = -1, double height = -1);
    void dispose() override;

    bool useBitmapScrolling = false; // draws the content once into a picture; counts from the next layout on

protected:
    void drawBackground() override {}
    void drawLayout() override;
    virtual void setMouseTiggerLayer();
};

class MainScreenSrollBar : public ScrollBar {
protected:
    void configUI() override;
};

// A scroll panel with the bars of the main screen. It takes the wheel before its content does.
class MScrollPanel2 : public MScrollPanel {
protected:
    void configUI() override;
    Ref<ScrollBar> createBar() override { return create<MainScreenSrollBar>(); }
};

} // namespace ui
