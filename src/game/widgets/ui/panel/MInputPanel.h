#pragma once

#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/panel/MPanel.h"
#include "runtime/base/text.h"
#include "runtime/input/events.h"

namespace ui {

// Asks for a line of text. The owner puts the panel on a layer. No button closes the panel by itself: the buttons'
// handlers do that.
class MInputPanel : public MPanel {
public:
    using Handler = std::function<void(MInputPanel&, const std::string&)>;

    // `inputTipText` shows in the empty field, `inputTipText2`, which is marked up, below it.
    // With `focusAll`, the field takes the focus, and the first key that is pressed doesn't reach the shortcuts.
    MInputPanel(const DialogTitle& title, std::string_view labelText, std::string_view inputText,
                std::string_view inputTipText, std::string_view inputTipText2, Texts btnStrArray,
                std::vector<Handler> clickHandlers, bool focusAll = false);

    MAssetLabel& input() const { return *input_; }
    // Typing is refused once the text is wider than `maxChars`, measured by widthUnits(). 0 stands for no limit.
    virtual void configInput(int maxChars = 999, bool isPsd = false, std::string_view restrict = {});
    // A number above `maxCount` that is typed becomes `maxCount`.
    void inputLimit(int maxCount);
    // Returns 0 when the text isn't a number.
    int value() const;
    void dispose() override;

protected:
    static constexpr int PANEL_WIDTH = 315;
    static constexpr int PANEL_HEIGHT = 170;
    static constexpr int BTN_SPACE = 50;
    static constexpr int PADDING_W = 10;
    static constexpr int PADDING_H = 10;

    void initConfigDatas() override { setContentSize(PANEL_WIDTH, PANEL_HEIGHT); }
    void configUI() override;
    void drawLayout() override;
    virtual void onTextInput(TextEvent& event);
    // Places the buttons below the background, in the middle of `width`.
    void layOutButtons(double width);

    std::string labelText_;
    std::string inputText_;
    std::string inputTipText_;
    std::string inputTipText2_;
    Texts btnStrArray_;
    std::vector<Handler> clickHandlers_;
    bool focusAll_;
    int maxCount_ = 0;

    Ref<skin::ScaleImage> bg_;
    Ref<MAssetLabel> label_;
    Ref<DisplayObject> inputBg_;
    Ref<MAssetLabel> input_;
    Ref<MAssetLabel> inputTip_; // nullptr when there is no such text; so is inputTip2_
    Ref<MAssetLabel> inputTip2_;
    std::vector<Ref<MCacheAsset1Btn>> btns_;

private:
    void createInput();
    void createTips();
    void hideTip() { inputTip_->setVisible(false); }
    void showTip() { inputTip_->setVisible(input_->text().empty()); }
    void limit();
    void clicked(Event& event);
    void entered();
    void left();
    void firstKey(KeyEvent& event);
};

// Asks for a name, and cuts it where it gets 12 units wide.
class RenamePanel : public MInputPanel {
public:
    // How much wider than other input panels the latest RenamePanel was made.
    static int& APPEND_WIDTH();

    RenamePanel(std::string_view inputMsg, std::string_view tipMsg, const DialogTitle& title, Handler cbConfirm = {},
                std::string_view topTip = {}, int appendWidth = 10);

protected:
    void configUI() override;
    void drawLayout() override;

private:
    void cut();

    std::string topTipText_;
    int appendWidth_;
    Ref<MAssetLabel> topTip_;
};

} // namespace ui
