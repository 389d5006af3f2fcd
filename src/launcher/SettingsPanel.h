#pragma once

#include "launcher/Panel.h"

namespace launcher {

class TarneStarter;

// Lets the player set the game's size, the sound, the effects and the touch. The settings last until the program ends.
class SettingsPanel : public Panel {
public:
    explicit SettingsPanel(TarneStarter& shell);
    void init() override;

    void toggleSettingsPanel();
    // Applies the settings to the sound, the stage and the running game.
    void applyRuntimeSettings();
    bool hasChosenSize() const { return mobileGameWidth > 0 && mobileGameHeight > 0; }
    // The chosen width and height, limited to the largest that the game supports. Without a choice they are 1200 × 675.
    int getLogicalGameWidth() const;
    int getLogicalGameHeight() const;

    // The chosen size. 0 × 0 means that the game follows the screen.
    int mobileGameWidth = 0;
    int mobileGameHeight = 0;
    int mobileSoundValue = 100;
    bool mobileEffectsOn = true;
    int mobileSensitivityValue = 100; // only shown: nothing else reads it yet

private:
    void addScreenPreset(std::string_view label, int index, int width, int height);
    void addSoundStep(std::string_view label, double x, int step);
    void addTouchStep(std::string_view label, double x, int step);
    void changed();
    void updateSettingsInfo();

    TarneStarter& shell_;
};

} // namespace launcher
