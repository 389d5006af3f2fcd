#pragma once

#include "launcher/Panel.h"

namespace launcher {

class TarneStarter;

// Size of the game, sound, effects and touch, for this run of the program.
class SettingsPanel : public Panel {
public:
    explicit SettingsPanel(TarneStarter& shell);
    void init() override;

    void toggleSettingsPanel();
    // To the sound, the stage and the running game.
    void applyRuntimeSettings();
    bool hasChosenSize() const { return mobileGameWidth > 0 && mobileGameHeight > 0; }
    // The chosen size, as far as the game goes; or 1200 × 675.
    int getLogicalGameWidth() const;
    int getLogicalGameHeight() const;

    // 0 × 0 follows the screen.
    int mobileGameWidth = 0;
    int mobileGameHeight = 0;
    int mobileSoundValue = 100;
    bool mobileEffectsOn = true;
    int mobileSensitivityValue = 100;

private:
    void addScreenPreset(std::string_view label, int index, int width, int height);
    void addSoundStep(std::string_view label, double x, int step);
    void addTouchStep(std::string_view label, double x, int step);
    void changed();
    void updateSettingsInfo();

    TarneStarter& shell_;
};

} // namespace launcher
