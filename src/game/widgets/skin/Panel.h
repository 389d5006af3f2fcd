#pragma once

#include "game/core/module/IPanel.h"
#include "game/widgets/skin/Button.h"

namespace skin {

// The root of a whole view. It always takes its node's name.
class Panel : public Container {
public:
    std::string name() const override { return skin() ? skin()->name : std::string(); }
    void setName(std::string_view) override {}
};

// A window: a shade that keeps the pointer from what lies beneath, a button "close" and maybe one "help". Emits "close"
// when it is disposed.
class HPanel : public Panel, public IPanel {
public:
    static constexpr std::string_view CHILD_NAME_CLOSE = "close";
    static constexpr std::string_view CHILD_NAME_HELP = "help";

    // `mode` is the shade's opacity, below 0 for no shade. With `toCenter`, the window goes to the middle of the game
    // when its node is set.
    explicit HPanel(double mode = 0.5, bool toCenter = true);

    void setMode(double alpha);
    // Closes the window with the close effect.
    virtual void doClose() { disposeWithEffect(isLoc()); }
    void doEscHandler() override { doClose(); }
    void disposeWithEffect(bool isLoc = true) override;
    void dispose() override;
    void close() override { doClose(); }
    Point layoutSize() override { return {panelWidth(), panelHeight()}; }

    void setCenter();
    void setToTop();
    // The size in the layout. width() and height() are larger, because they include the shade.
    double panelWidth() const { return skin() ? skin()->width : 0; }
    double panelHeight() const { return skin() ? skin()->height : 0; }

protected:
    void configChildren() override;
    virtual void onClickCloseBtn() { doClose(); }
    virtual void onClickHelpBtn() {}
    // Whether the close effect may shrink the window towards its icon.
    virtual bool isLoc() const { return true; }

private:
    Ref<Shape> shade_;
    Ref<Button> closeBtn_;
    Ref<Button> helpBtn_;
    bool toCenter_;
    bool announcing_ = false;
};

} // namespace skin
