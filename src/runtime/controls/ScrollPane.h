#pragma once

#include "runtime/controls/ScrollBar.h"

namespace rt {

enum class ScrollPolicy : uint8_t { automatic, on, off };

// Shows a part of something larger, with bars where they are needed. The subclass holds the content, says how large it
// is, and moves it in scrollVertically() and scrollHorizontally(). Pictures: "background". The pane's own styles go on
// to its bars; "contentPadding" is the margin inside them.
class ScrollPane : public Control {
public:
    ScrollPolicy verticalPolicy() const { return vertical_.policy; }
    void setVerticalPolicy(ScrollPolicy policy) { setPolicy(vertical_, policy); }
    ScrollPolicy horizontalPolicy() const { return horizontal_.policy; }
    void setHorizontalPolicy(ScrollPolicy policy) { setPolicy(horizontal_, policy); }

    // The bars tell and take positions and steps.
    ScrollBar& verticalBar() const { return *vertical_.bar; }
    ScrollBar& horizontalBar() const { return *horizontal_.bar; }

    // The part that the bars and the margin leave free.
    double visibleWidth() const { return horizontal_.visible; }
    double visibleHeight() const { return vertical_.visible; }

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    // A pane shows this part before its first layout: 100 × 100, less the bars.
    static constexpr Rect firstWindow{0, 0, 85, 85};

    void setContentSize(double width, double height);
    double margin() const { return style("contentPadding").number(); }

    // The subclass moves its content here. Called at every change of a position and at every layout.
    virtual void scrollVertically(double) {}
    virtual void scrollHorizontally(double) {}
    virtual void wheelTurned(PointerEvent& event);

    virtual Ref<ScrollBar> createBar() { return create<ScrollBar>(); }
    void configUI() override;
    void draw() override;
    virtual void drawBackground();
    virtual void drawLayout();

private:
    struct Side {
        Ref<ScrollBar> bar;
        ScrollPolicy policy = ScrollPolicy::automatic;
        double content = 0;
        double visible = 0;

        bool needsBar(double room) const
        {
            return policy == ScrollPolicy::on || (policy == ScrollPolicy::automatic && content > room);
        }
    };

    void setPolicy(Side& side, ScrollPolicy policy);
    void scrolled(ScrollEvent& event);
    void drawVeil();

    Side vertical_;
    Side horizontal_;
    Ref<Skin> background_;
    Ref<Shape> veil_;
};

} // namespace rt
