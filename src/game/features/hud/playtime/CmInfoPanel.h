#pragma once

#include "game/widgets/ui/panel/MInputPanel.h"

// Registers the player's name and identity number at the operator's site, at an address beside the page that holds the
// game. The panel stays open until the site has accepted them. Whoever creates it must put it on the pop layer.
class CmInfoPanel : public ui::MInputPanel {
public:
    static constexpr int PANEL_WIDTH = 605;
    static constexpr int PANEL_HEIGHT = 400;

    CmInfoPanel();

    // Returns the field of the identity number. input() is the field of the name.
    ui::MAssetLabel& input2() const { return *input2_; }
    // Configures the field of the identity number.
    void configInput(int maxChars = 999, bool isPsd = false, std::string_view restrict = {}) override;
    // Also clears both fields.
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
