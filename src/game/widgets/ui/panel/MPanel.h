#pragma once

#include "game/core/module/IPanel.h"
#include "runtime/base/Callback.h"
#include "runtime/controls/Control.h"

namespace rt {
class BitmapView;
}
namespace skin {
class Button;
class ScaleImage;
class StageDrag;
} // namespace skin

namespace ui {

// A window with a title, a close button and a shade that keeps the pointer from what lies beneath. Its owner puts it on
// a layer; it waits outside the screen until its first draw has placed it. Emits "close" when it is disposed.
//
// A subclass adds its content in configUI(), after the base's. It sets its size there too, or in initConfigDatas(): the
// base's configUI() undoes an earlier size.
class MPanel : public Control, public IPanel {
public:
    // `mode` is the opacity of the shade, below 0 for none.
    explicit MPanel(Ref<DisplayObject> title = nullptr, bool dragable = true, double mode = 0.5, bool closeable = true,
                    bool toCenter = true, bool helpable = true);
    ~MPanel() override;
    void init() override;

    double contentWidth() const { return contentWidth_; }
    double contentHeight() const { return contentHeight_; }
    // The panel is 8 wider and 38 higher than its content.
    void setContentSize(double width, double height);
    void setPanelSize(double width, double height);
    void setSize(double width, double height) override { setPanelSize(width, height); }
    // Returns the width that was set last, times the scale. bounds() covers all that is drawn, also the shade.
    double width() const override { return Control::width() * scaleX(); }
    double height() const override { return Control::height() * scaleY(); }
    Rect boundsThrough(const Matrix& matrix) const override;
    Point layoutSize() override;

    // Content that is in the panel already stays where it lies.
    void addContent(const Ref<DisplayObject>& content);
    // Adds the content in the middle of the panel's width, on whole pixels.
    void addCentred(const Ref<DisplayObject>& content, double y);
    void addContentAt(const Ref<DisplayObject>& content, int index);
    void swapContent(DisplayObject* content1, DisplayObject* content2);

    // Centres the panel in the game, with the next draw.
    void setCenter();
    void setToTop();
    // The place is rounded to whole pixels. Before the first draw it is only kept in mind.
    void setX(double x) override;
    void setY(double y) override;

    virtual void doEnterHandler() {}
    // At first Escape does what the close button does. With an empty handler it does nothing.
    void doEscHandler() override { escHandler_(); }
    void setEscHandler(Callback<> handler) { escHandler_ = std::move(handler); }
    static void setStyleToChild(Control& component, const Styles& styles);

    void disposeWithEffect(bool isLoc = true) override;
    void dispose() override;
    bool isDisposed() const { return disposed_; }

protected:
    virtual void initConfigDatas();
    void configUI() override;
    void draw() override;
    virtual void drawLayout();
    virtual void createBg(double width, double height);

    virtual void closeClickHandler() { disposeWithEffect(); }
    virtual void innerEscHandler() { closeClickHandler(); }
    // The help button shows once a subclass has given it a skin and added it to container_.
    virtual void helpClickHandler() {}
    virtual void helpOverHandler() {}
    virtual void helpOutHandler() {}

    // These may be changed before the first layout.
    double minWidth_ = 280;
    double minHeight_ = 80;
    double paddingWidth_ = 4;
    double paddingTop_ = 4;
    double paddingBottom_ = 4;
    double titleHeight_ = 30;
    double containerX_ = -3;
    double buttonWidth_ = 22;
    std::string_view bandArt_ = "shared.pubImage1";
    Point titleOffset_{0, -5}; // from the middle of the band
    double bandOffset_ = 0;
    Point closeBtnOffset_{28, 10}; // from the top right corner

    Ref<Container> container_;    // holds the frame
    Ref<Container> subContainer_; // holds the content
    Ref<DisplayObject> title_;
    Ref<skin::ScaleImage> bigBg_;
    Ref<skin::Button> closeBtn_;
    Ref<skin::Button> helpBtn_;

private:
    void createButtons();
    void layOutTitle(double width);
    void drawWithoutArt();
    void grab();

    Ref<Container> shade_;
    Ref<Container> dragArea_;
    Ref<BitmapView> titleBg_;
    Ref<BitmapView> titleLeft_;
    Ref<BitmapView> titleRight_;
    Ref<skin::StageDrag> drag_;
    Callback<> escHandler_;
    double contentWidth_ = 0;
    double contentHeight_ = 0;
    Point wanted_; // the place that was asked for before the first draw
    double mode_;
    bool dragable_;
    bool closeable_;
    bool setCenter_;
    bool helpable_;
    bool hadDraw_ = false;
    bool disposed_ = false;
};

// A panel whose background begins below the title, and keeps the size of the first layout.
class MPanel2 : public MPanel {
public:
    explicit MPanel2(Ref<DisplayObject> title = nullptr, bool dragable = true, double mode = 0.5, bool closeable = true,
                     bool toCenter = true);

protected:
    void createBg(double width, double height) override;
};

// A dialog's title: any display object, or a text. "Aviso" has a picture of its own; "" is no title.
struct DialogTitle {
    DialogTitle(std::string_view text = {});
    DialogTitle(const char* text) : DialogTitle(std::string_view(text)) {}
    DialogTitle(const std::string& text) : DialogTitle(std::string_view(text)) {}
    template <class T> DialogTitle(const Ref<T>& object) : object(object) {}

    Ref<DisplayObject> object;
};

} // namespace ui
