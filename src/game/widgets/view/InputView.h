#pragma once

#include "game/widgets/ui/panel/MPanel.h"

namespace ui {
class MCacheAsset1Btn;
class NumberBar;
} // namespace ui

// Asks for a number up to `maxNum`, and closes with its confirmation.
class InputView : public ui::MPanel {
public:
    // Sent when the player confirms a number above 0. Read value() in the listener: afterwards the panel is gone.
    static constexpr std::string_view INPUT_CLICK_OK = "INPUT_CLICK_OK";

    // `type` changes nothing.
    InputView(int type, int maxNum, std::string_view titleStr = {}, int maxChars = 2);
    ~InputView() override;

    int value() const;
    // Raises the title a little.
    void setTitleY();
    void dispose() override;

protected:
    void configUI() override;

private:
    void confirmed();

    Ref<ui::NumberBar> stepper_;
    Ref<ui::MCacheAsset1Btn> confirm_;
};
