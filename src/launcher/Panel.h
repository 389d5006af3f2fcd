#pragma once

#include "launcher/widgets.h"

namespace launcher {

// A framed box with a title, scaled to the stage and centred on it.
class Panel : public Container {
public:
    // The panel's own size, and how it is scaled. It grows until it fills the share `across` of the stage's width or
    // `down` of its height, but the scale stays between `least` and `most`.
    struct Fit {
        double width;
        double height;
        double across;
        double down;
        double least;
        double most;
        // Opacity of a black shade over the whole stage, which takes every click beside the panel. 0 draws no shade.
        double shade = 0;
    };

    Panel(const Fit& fit, std::string_view title, double titleSize = 26)
        : fit_(fit), title_(title), titleSize_(titleSize)
    {
    }
    void init() override;

    // Scales and centres the panel and brings it to the front. Does nothing while the panel isn't shown.
    void layout();

    // Shows messages to the player. Some panels have none.
    Ref<TextField> status;

protected:
    double buttonSize = 14; // letter size of the buttons that are added afterwards
    Ref<Container> addButton(std::string_view label, const Rect& place, std::function<void()> act);
    // Adds a centred text that is as wide as the panel.
    Ref<TextField> addText(std::string_view text, double y, double height, double size, uint32_t color = look::paper,
                           bool bold = false);

    const Fit fit_;

private:
    void cover();
    void uncover();

    std::string title_;
    double titleSize_;
    std::vector<Weak<Container>> covered_;
};

} // namespace launcher
