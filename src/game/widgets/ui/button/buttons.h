#pragma once

#include "game/widgets/ui/button/MAssetButton.h"

class BDMovieWrapperFactory;

// Buttons on the common art: callers need none of their own. A type that doesn't exist is type 0.
namespace ui {

// A button whose clip has three frames in a row: at rest, under the pointer, pressed.
class FrameButton : public MAssetButton {
public:
    void init() override;

protected:
    FrameButton(Ref<Object> source, Label label, int restFrame = 1);
    void updateStyle() { showFrame(rest_); }

    void overHandler() override { showFrame(rest_ + 1); }
    void outHandler() override { updateStyle(); }
    void downHandler() override { showFrame(rest_ + 2); }
    void upHandler() override { updateStyle(); }

private:
    int rest_;
};

// The dialogs' button. `labelType` 0 is white, 1 yellow; `type` changes nothing.
class MCacheAsset1Btn : public FrameButton {
public:
    explicit MCacheAsset1Btn(int type, std::string_view label = {}, int labelType = 0);
    void init() override;

private:
    int labelType_;
};

// An MCacheAsset1Btn with larger letters.
class MCacheAsset4Btn : public FrameButton {
public:
    explicit MCacheAsset4Btn(int type, std::string_view label = {}, int labelType = 0);
    void init() override;

private:
    int labelType_;
};

// The label is white for types 1, 5 and 7 and yellow for the others. It is bold for types 0 and 4.
class MCacheAsset13Btn : public FrameButton {
public:
    explicit MCacheAsset13Btn(int type, std::string_view label = {});
    void init() override;

private:
    int type_;
};

class MCachePage1Btn : public FrameButton {
public:
    enum : int { first, previous, next, last }; // any other type is `previous`

    explicit MCachePage1Btn(int type);
};

// Type 0 is minus, any other plus.
class MCacheStep1Btn : public FrameButton {
public:
    explicit MCacheStep1Btn(int type = 0, std::string_view label = {}, int labelType = 0);
};

// Shows whether something is open.
class MCacheSelect1Btn : public MSelectButton {
public:
    MCacheSelect1Btn();
    void updateStyle() override;

protected:
    void overHandler() override { showFrame(rest() + 1); }
    void outHandler() override { showFrame(rest()); }
    void downHandler() override { showFrame(rest() + 2); }
    void upHandler() override { showFrame(rest()); }

private:
    int rest() const { return selected() ? 1 : 4; }
};

// A tab in one of several widths. A subclass sets its art and its sizes in preConfigUI().
class MBaseTabBtn : public MTabButton {
public:
    // One sheet for each scale type: tabs that share the table share the sheets.
    using Movies = std::vector<Ref<BDMovieWrapperFactory>>;

    // Style 0 is small and outlined, 1 larger.
    explicit MBaseTabBtn(int scaleType, std::string_view label = {}, int style = 0);
    void init() override;

protected:
    virtual void preConfigUI() {}
    Ref<DisplayObject> createAsset() override;

    Rect assetScale9Grid_;
    std::vector<double> xscales_; // by scale type
    std::shared_ptr<Movies> movies_;
    std::string assetCls_;
    double assetWidth_ = 0;
    double assetHeight_ = 0;

private:
    int scaleType_;
    int style_;
};

class MTab6Button : public MBaseTabBtn {
public:
    explicit MTab6Button(int scaleType, std::string_view label = {}) : MBaseTabBtn(scaleType, label) {}

protected:
    void preConfigUI() override;
};

// A tab that lights up under the pointer; type 0 shows a press too. `xScale` changes nothing.
class MCacheTab1Btn : public MTabButton {
public:
    explicit MCacheTab1Btn(int type, double xScale = 0, std::string_view label = {}, int style = 0);
    void updateStyle() override;

protected:
    Ref<DisplayObject> createAsset() override;
    void initEvent() override { MAssetButton::initEvent(); } // NOLINT(bugprone-parent-virtual-call): without clicks
    void overHandler() override { follow(3); }
    void outHandler() override { follow(1); }
    void downHandler() override;
    void upHandler() override;

private:
    void follow(int frame);

    int type_;
};

} // namespace ui
