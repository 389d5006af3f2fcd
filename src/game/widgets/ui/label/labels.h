#pragma once

#include "game/widgets/ui/label/MAssetLabel.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

class BaseMovieWrapper;

namespace ui {

// A label on a background. That is the art named `backGroud`, or a shared strip when there is no such art.
class MAssetBgLabel : public Container {
public:
    // Of `bgRect` only the size counts.
    MAssetBgLabel(std::string_view label, const LabelStyle& labelType, std::string_view backGroud = {},
                  TextField::AutoSize align = TextField::AutoSize::centre, double xGrap = 0,
                  std::optional<Rect> bgRect = {}, bool autoSize = true);

    // text() returns what assignText() was last given. assignText() also centres the label vertically; setText() only
    // replaces what shows.
    const std::string& text() const { return text_; }
    void assignText(std::string_view text);
    void setText(std::string_view text) { label_->setText(text); }
    void setTextColor(uint32_t color);
    void setCenter();
    void setSize(int width, int height);
    void setPos(const Rect& area);
    // Lets the player type digits into the label.
    void setInputText();

    MAssetLabel& textField() const { return *label_; }
    DisplayObject& backGroud() const { return *background_; }

private:
    Ref<DisplayObject> background_;
    Ref<MAssetLabel> label_;
    std::string text_;
};

// A caption and a content. The background, one of BackgroundType or "" for none, lies behind the content or, with
// `fullBg`, behind both.
class MLabelText : public Container, public virtual IDispose {
public:
    MLabelText(LabelStyle labStyle, LabelStyle contStyle, std::string_view bgCls, double bgWidth, double bgHeight,
               bool fullBg = false);
    ~MLabelText() override;
    void init() override { configUI(); }

    std::string label() const { return caption_ ? caption_->text() : std::string(); }
    void setLabel(std::string_view label);
    const std::string& content() const { return content_->text(); }
    void setContent(std::string_view text);
    std::string htmlContent() const { return content_->htmlText(); }
    void setHtmlContent(std::string_view html);

    void setContentColor(uint32_t color) { setWholeFormat(*content_, {.color = color}); }
    void setLetterSpacing(double spacing) { setWholeFormat(*content_, {.letterSpacing = spacing}); }
    void setAlign(Align align) { setWholeFormat(*content_, {.align = align}); }
    void setInputType(bool input);
    // Adds a gradient glow to the caption. Each call adds one more.
    void labelUseGradientGlowFilter();
    static Filter gradientGlowFilter();

    // Lays out the parts at once.
    virtual void invalidate();
    MAssetLabel* labelTextField() const { return caption_.get(); }
    TextField* textField() const { return content_.get(); }
    void dispose() override;

protected:
    virtual void configUI();
    virtual void createLabel();
    virtual void createText();
    // Places the caption and the background, and returns the background's x.
    virtual int setBgPos();
    // Moves the background to `x`, and returns that. The background and `beside` are centred vertically on each other.
    int placeBackground(DisplayObject* beside, double x);

    Ref<MAssetLabel> caption_;
    Ref<BaseMovieWrapper> background_;
    Ref<TextField> content_;

private:
    LabelStyle captionStyle_;
    LabelStyle contentStyle_;
    std::string source_;
    Point size_; // of the background
    bool full_;
};

// A label text with an icon in place of the caption.
class MDisplayLabelText : public MLabelText {
public:
    MDisplayLabelText(Ref<DisplayObject> display, const LabelStyle& contStyle, std::string_view bgCls, double bgWidth,
                      double bgHeight);
    void init() override;

protected:
    void createLabel() override;
    int setBgPos() override;

private:
    Ref<DisplayObject> display_;
};

// A label text whose content begins at `contX`, so that the contents of several stand in one column. A hint can be
// shown beside it.
class MTipLabelText : public MLabelText {
public:
    // Of caption and background together.
    static constexpr int MAX_WIDTH = 163;

    MTipLabelText(const LabelStyle& labStyle, int contX, const LabelStyle& contStyle, std::string_view bgCls,
                  double bgWidth, double bgHeight, const Ref<Bitmap>& tipBgData = nullptr, int tipDistance = 0,
                  std::optional<LabelStyle> tipStyle = {}, bool needTip = false);

    void setTipVisible(bool visible);
    void setTipText(std::string_view text);
    void invalidate() override;
    void dispose() override;

protected:
    void configUI() override;
    int setBgPos() override;

private:
    int contX_;
    Ref<BitmapView> tip_;
    Ref<MAssetLabel> tipLabel_;
    int tipDistance_;
    std::optional<LabelStyle> tipStyle_;
    bool needTip_;
    bool tipShown_ = false;
};

// A title above paragraphs, which break only where their markup does.
class HelpTextField : public Container {
public:
    HelpTextField(std::string_view titleValue, const LabelStyle& titleStyle, double titleGrap, double contentGrap);

    void setHtmlText(std::string_view html);
    void setContentSize(int width, int height);

private:
    Ref<TextField> content_;
};

namespace MBackgroundLabel {
// Places and sizes the object, and returns it.
Ref<DisplayObject> getDisplayObject(const Rect& area, Ref<DisplayObject> object = nullptr);
} // namespace MBackgroundLabel

} // namespace ui
