#pragma once

#include "game/core/common/game.h"
#include "runtime/controls/ScrollPane.h"

namespace ui {

// Shows a part of one container, without a background. Downwards it moves by whole lines.
class ContentPane : public ScrollPane, public virtual IDispose {
public:
    static ControlClass& getStyleDefinition();
    const ControlClass& styleClass() const override { return getStyleDefinition(); }

    // What it holds is neither taken out nor disposed.
    void dispose() override;

protected:
    void configUI() override;
    void drawLayout() override;
    void scrollVertically(double position) override;
    void scrollHorizontally(double position) override;

    Ref<Control> container_;
    const Ref<Container> wheelArea_ = create<Container>(); // beneath all, unseen

private:
    Rect window_ = firstWindow;
};

// For any content. It never measures that: its owner calls update() after every change.
class MScrollPanel : public ContentPane {
public:
    // None after dispose().
    Control* getContainer() const { return container_.get(); }
    // The content's size; −1 leaves that side as the container has it.
    void update(double width = -1, double height = -1);
    void dispose() override;

    bool useBitmapScrolling = false; // keeps a picture of the content, from the next layout on

protected:
    void drawBackground() override {}
    void drawLayout() override;
    virtual void setMouseTiggerLayer();
};

// The slim bar of the main screen.
class MainScreenSrollBar : public ScrollBar {
protected:
    void configUI() override;
};

// With those bars. It takes the wheel before its content does.
class MScrollPanel2 : public MScrollPanel {
protected:
    void configUI() override;
    Ref<ScrollBar> createBar() override { return create<MainScreenSrollBar>(); }
};

} // namespace ui
