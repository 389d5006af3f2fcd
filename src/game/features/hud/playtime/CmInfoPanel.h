#pragma once

#include "game/widgets/ui/panel/MInputPanel.h"

// Registers name and identity number at the operator's site, beside the page that holds the game. It stays until the
// site has taken them. Its maker puts it on the pop layer.
class CmInfoPanel : public ui::MInputPanel {
public:
    static constexpr int PANEL_WIDTH = 605;
    static constexpr int PANEL_HEIGHT = 400;

    CmInfoPanel();

    // The field of the number; input() is that of the name.
    ui::MAssetLabel& input2() const { return *input2_; }
    // Of the number's field.
    void configInput(int maxChars = 999, bool isPsd = false, std::string_view restrict = {}) override;
    // Forgets what was typed.
    void dispose() override;

protected:
    void initConfigDatas() override { setContentSize(PANEL_WIDTH, PANEL_HEIGHT); }
    void configUI() override;
    void drawLayout() override;

private:
    void addExplanation();
    void submit();

    Ref<ui::MAssetLabel> label2_;
    Ref<DisplayObject> inputBg2_;
    Ref<ui::MAssetLabel> input2_;
};
