/*
 * Builds the settings panel, whose buttons write straight into the public mobile* fields. The
 * buttons for size, sound and effects then go through changed(), which applies the values before
 * it renews the text in `status`; the touch buttons only renew the text. The panel opens and
 * closes by being added to the launcher and removed from it, so the values stay in the object
 * while it is closed.
 */
#include "launcher/SettingsPanel.h"

#include "game/core/app/CommonConfig.h"
#include "launcher/TarneStarter.h"
#include "runtime/display/Stage.h"
#include "runtime/media/Sound.h"

#include <algorithm>

namespace launcher {

SettingsPanel::SettingsPanel(TarneStarter& shell)
    : Panel({520, 560, 0.92, 0.9, 0.72, 1.25}, "CONFIGURACOES"), shell_(shell)
{
}

void SettingsPanel::init()
{
    Panel::init();
    addButton("FECHAR", {404, 18, 92, 32}, [this] { toggleSettingsPanel(); });

    const auto heading = [this](std::string_view text, double y) {
        add(mobileLabel(text, {32, y, 400, 26}, {.size = 16, .color = look::gold, .bold = true}));
    };
    heading("Tamanho de tela", 76);
    addScreenPreset("AUTO tela real", 0, 0, 0);
    addScreenPreset("HD 1200x675", 1, 1200, 675);
    addScreenPreset("Padrao 1600x900", 2, 1600, 900);
    addScreenPreset("Full HD 1920x1080", 3, 1920, 1080);
    addScreenPreset("Tablet 2560x1440", 4, 2560, 1440);
    addScreenPreset("4K 3840x2160", 5, 3840, 2160);

    heading("Som", 204);
    addSoundStep("- SOM", 32, -10);
    addSoundStep("+ SOM", 189, 10);
    addButton("EFEITOS ON/OFF", {346, 234, 142, 34}, [this] {
        mobileEffectsOn = !mobileEffectsOn;
        changed();
    });

    heading("Sensibilidade do toque", 290);
    addTouchStep("- TOQUE", 32, -10);
    addTouchStep("+ TOQUE", 189, 10);

    drawMobileInputFrame(*this, {32, 378, 456, 152});
    // `status` has to exist before updateSettingsInfo() runs, since that writes to it without a
    // check.
    status = mobileLabel("", {52, 394, 416, 124}, {.size = 16});
    add(status);
    updateSettingsInfo();
}

void SettingsPanel::addScreenPreset(std::string_view label, int index, int width, int height)
{
    // Three presets stand in a row: index 4 gives row 1 and column 1, so its button lies at x = 32
    // + 157 = 189 and y = 106 + 42 = 148.
    const int row = index / 3;
    addButton(label, {32 + 157.0 * (index % 3), 106 + 42.0 * row, 142, 34}, [this, width, height] {
        mobileGameWidth = width;
        mobileGameHeight = height;
        changed();
    });
}

void SettingsPanel::addSoundStep(std::string_view label, double x, int step)
{
    addButton(label, {x, 234, 142, 34}, [this, step] {
        // The limits keep the master volume, which is this value divided by 100, between 0 and 1.
        // A step beyond either end changes nothing: 100 + 10 stays 100.
        mobileSoundValue = std::clamp(mobileSoundValue + step, 0, 100);
        changed();
    });
}

void SettingsPanel::addTouchStep(std::string_view label, double x, int step)
{
    addButton(label, {x, 320, 142, 34}, [this, step] {
        mobileSensitivityValue = std::clamp(mobileSensitivityValue + step, 50, 200);
        // applyRuntimeSettings() doesn't read this value, so renewing the text is enough here.
        updateSettingsInfo();
    });
}

void SettingsPanel::changed()
{
    applyRuntimeSettings();
    updateSettingsInfo();
}

void SettingsPanel::updateSettingsInfo()
{
    const std::string size = std::to_string(mobileGameWidth) + "x" + std::to_string(mobileGameHeight);
    status->setText("Tela: " + (hasChosenSize() ? size : "AUTO") + "\nSom: " + std::to_string(mobileSoundValue)
                    + "%\nEfeitos: " + (mobileEffectsOn ? "ligados" : "leves") + "\nSensibilidade: "
                    + std::to_string(mobileSensitivityValue) + "%\nOs links ficam no arquivo de configuracao.");
}

void SettingsPanel::toggleSettingsPanel()
{
    // Having a parent is what counts as open, so the close button and the button that opens the
    // panel can share this method.
    if (parent()) return removeFromParent();
    shell_.add(this);
    // Has to follow add(), because layout() returns at once without a parent.
    layout();
}

int SettingsPanel::getLogicalGameWidth() const
{
    // A width of 0 or less counts as no choice and gives 1200, so callers needn't handle the
    // automatic mode themselves.
    return mobileGameWidth > 0 ? std::min(mobileGameWidth, CommonConfig::GAME_MAX_WIDTH) : 1200;
}

int SettingsPanel::getLogicalGameHeight() const
{
    return mobileGameHeight > 0 ? std::min(mobileGameHeight, CommonConfig::GAME_MAX_HEIGHT) : 675;
}

void SettingsPanel::applyRuntimeSettings()
{
    audio::setMaster(mobileSoundValue / 100.0);
    // Before the launcher is on a stage there is no quality to set. It then takes another call to
    // apply the effects setting.
    if (auto* stage = shell_.stage()) stage->setQuality(mobileEffectsOn ? Stage::Quality::high : Stage::Quality::low);
    shell_.applyGameSizeToLoadedGame();
}

} // namespace launcher
